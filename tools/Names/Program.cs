using Harborbite.Names;

if (args is not [string content, string output])
{
    Console.Error.WriteLine("Usage: Harborbite.Names CONTENT_FOLDER OUTPUT_FILE");
    return 2;
}

var names = new ContentNames(Path.GetFullPath(content));
string code = names.AsCode();
names.Faults.ForEach(Console.Error.WriteLine);
if (names.Faults.Count > 0)
    return 1;

// An untouched file leaves the game compiled.
if (!File.Exists(output) || File.ReadAllText(output) != code)
    File.WriteAllText(output, code);
return 0;
