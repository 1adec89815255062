namespace Harborbite.Save;

/// <summary>Something about the save file that the player has to be told, as the keys of a dialog's title and message.</summary>
public sealed record SaveNotice(int TitleKey, int MessageKey)
{
    /// <summary>The save could not be read, and the one before it was loaded.</summary>
    public static SaveNotice RestoredFromBackup { get; } = new(TextIds.SaveRestoredTitle, TextIds.SaveRestored);

    /// <summary>Neither the save nor its backup could be read; they were kept aside and a new game began.</summary>
    public static SaveNotice SetAside { get; } = new(TextIds.SaveDamagedTitle, TextIds.SaveDamaged);

    /// <summary>The disk refuses the save.</summary>
    public static SaveNotice CannotWrite { get; } = new(TextIds.SaveNotWrittenTitle, TextIds.SaveNotWritten);
}
