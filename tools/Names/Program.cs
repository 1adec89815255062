/*
 * Reads the content's names, checks the numbers in the source against them and writes the
 * generated code; it exits with 2 for wrong arguments, 1 for faults and 0 otherwise.
 */
using Harborbite.Names;

if (args is not [string project, string output])
{
    Console.Error.WriteLine("Usage: Harborbite.Names PROJECT_FOLDER OUTPUT_FILE");
    return 2;
}

Faults faults = [];
var names = new ContentNames(Path.GetFullPath(Path.Combine(project, "content")), faults);
// Skipped after a fault, since an entry that could not be read would also be reported wherever its
// number is used.
if (faults.Count == 0)
    BareNumbers.Check(Path.GetFullPath(Path.Combine(project, "src")), names, faults);
faults.ForEach(Console.Error.WriteLine);
if (faults.Count > 0)
    return 1;

// An untouched file leaves the game compiled.
string code = NamesCode.Of(names);
if (!File.Exists(output) || File.ReadAllText(output) != code)
    File.WriteAllText(output, code);
return 0;
