namespace Harborbite.Playtest.Commands;

/// <summary>The folder of the project, in which a verb is run that needs more than the built game.</summary>
public static class ProjectFolder
{
    public const string Path = ".";

    /// <summary>The path of a folder in it, which has to be there.</summary>
    public static string Find(params string[] names)
    {
        string folder = System.IO.Path.Combine([Path, .. names]);
        return Directory.Exists(folder) ? folder : throw new UsageException($"Run this in the project's folder: it needs {folder}.");
    }
}
