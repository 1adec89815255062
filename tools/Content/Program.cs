/*
 * Compiles a project folder's content into an output folder and prints the faults as error lines;
 * the exit code is 0 without faults, 1 with them and 2 for wrong arguments.
 */
using Harborbite.Content;

if (args is not [string project, string output])
{
    Console.Error.WriteLine("Usage: Harborbite.Content PROJECT_FOLDER OUTPUT_FOLDER");
    return 2;
}

IReadOnlyList<ContentFault> faults = new ContentCompiler(Path.GetFullPath(project), Path.GetFullPath(output)).CompileIfChanged();
foreach (ContentFault fault in faults)
    Console.Error.WriteLine($"{fault.Place.File}({fault.Place.Line}): error CONTENT: {fault.Message}");
return faults.Count == 0 ? 0 : 1;
