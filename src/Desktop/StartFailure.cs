namespace Harborbite.Desktop;

/// <summary>Why the program ended, as the shell sees it.</summary>
internal enum ExitCode
{
    Closed = 0,
    UnexpectedError = 1,
    WrongArguments = 2,
    NoDisplay = 3,
    MissingFiles = 4,
    DataFolderNotWritable = 5,
    AlreadyRunning = 6,
    SystemTooOld = 7,
}

/// <summary>
/// The game cannot start, or could not save at its end; the message is one plain sentence that tells the player what to do.
/// </summary>
internal sealed class StartFailure(ExitCode code, string sentence) : Exception(sentence)
{
    public ExitCode Code => code;

    /// <summary>Whether a message box shows the sentence. False if another start is just opening the game for the player.</summary>
    public bool ShowsBox { get; init; } = true;
}
