namespace Harborbite.Engine.Storage;

/// <summary>
/// Notices a foreign save: one that the player, or a program that synchronises folders, has put in the place of the game's own. The game
/// then keeps both, one of them as a ".meanwhile" file, and the next start lets the player choose.
/// </summary>
internal sealed class ForeignSaves(Disk disk, MeanwhileFiles meanwhileFiles, IReadOnlyList<RequiredFile> required)
{
    /// <summary>To be called before a file is read. If it is a foreign save, keeps the game's newest draft beside it.</summary>
    public void MoveDraftAside(string path)
    {
        if (FindRule(path) is not { } rule)
            return;
        string? newest = Draft.NewestOf(disk, path);
        if (newest is null || !IsForeign(rule, newest))
            return;
        foreach (string draft in Draft.AllOf(path).Where(draft => draft != newest))
            disk.Delete(draft);
        meanwhileFiles.MoveAside(path, newest);
    }

    /// <summary>To be called before a draft takes the place of its file. If that is a foreign save, keeps it beside the new one.</summary>
    public void MoveSaveAside(string path, string draft)
    {
        if (FindRule(path) is { } rule && IsForeign(rule, draft))
            meanwhileFiles.MoveAside(path, path);
    }

    /// <summary>What is required of the file, if it is a save.</summary>
    private RequiredFile? FindRule(string path) => required.FirstOrDefault(file => file.IsSave && file.Path == path);

    /// <summary>Whether the save is of use, and neither the draft nor what the draft was to replace.</summary>
    private bool IsForeign(RequiredFile save, string draft) =>
        disk.ReadCopy(save.Path) is { } found && Draft.IsForeign(found, draft) && save.IsValid(found);
}
