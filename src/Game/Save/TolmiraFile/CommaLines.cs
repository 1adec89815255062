namespace Harborbite.Save.TolmiraFile;

/// <summary>The form of the version list and the asset list: fields between commas, without quoting.</summary>
internal static class CommaLines
{
    public static IEnumerable<string[]> Read(TextReader text)
    {
        while (text.ReadLine() is { } line)
        {
            if (!string.IsNullOrWhiteSpace(line))
                yield return line.Split(',');
        }
    }

    public static FormatException Malformed(string[] fields) => new($"The line \"{string.Join(',', fields)}\" is malformed or repeated.");
}
