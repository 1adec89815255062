using System.Runtime.CompilerServices;

namespace Harborbite.Tests.Architecture;

/// <summary>The checkout that the tests were built from, for those that read its code and its documents.</summary>
internal static class Repository
{
    private static readonly string[] codeFolders = ["src", "tools", "tests"];

    public static string Root { get; } = Path.GetFullPath(Path.Combine(ThisFile(), "..", "..", ".."));

    public static IEnumerable<string> SourceFiles =>
        codeFolders.SelectMany(folder => Directory.EnumerateFiles(Path.Combine(Root, folder), "*.cs", SearchOption.AllDirectories));

    private static string ThisFile([CallerFilePath] string path = "") => path;
}
