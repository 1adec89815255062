namespace Harborbite.Engine.Storage;

/// <summary>What the game knows of a file since it was read ahead. Folders have one too, which only tells whether they are held.</summary>
internal sealed class PreloadedFile
{
    /// <summary>The newest content that could be read; null if there is none.</summary>
    public byte[]? Content;

    public bool IsValid;

    /// <summary>Whether another program kept the file, or a newer draft of it, from being read.</summary>
    public bool IsHeld;

    public bool HasDraft;

    /// <summary>The content of a held file, once it could be read after all.</summary>
    public byte[]? Returned;

    /// <summary>The paths of the file's ".meanwhile" files, the newest first.</summary>
    public IReadOnlyList<string> Meanwhile = [];

    /// <summary>The content, if it makes sense.</summary>
    public byte[]? Usable => IsValid ? Content : null;
}

/// <summary>A file without which the game does not begin unless the player agrees.</summary>
/// <param name="Name">Its name in the data folder.</param>
/// <param name="IsValid">Tells whether a content can be used.</param>
/// <param name="OrBackup">Whether the game can begin with the backup instead.</param>
internal sealed record RequiredFile(string Name, string Path, Func<byte[], bool> IsValid, bool OrBackup)
{
    /// <summary>Whether the player chooses if there are two contents of the file. They do so only between saves.</summary>
    public bool IsSave => !OrBackup;
}
