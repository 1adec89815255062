namespace Harborbite.Playtest.Driving;

/// <summary>A driven run went wrong. The message holds all that is needed to see what happened and to play it again.</summary>
public sealed class PlayFailure : Exception
{
    private const int PictureWidth = 1280;

    private PlayFailure(string reason, string circumstances)
        : base($"{reason}\n\n{circumstances}") => Reason = reason;

    /// <summary>What went wrong, without the circumstances.</summary>
    public string Reason { get; }

    /// <summary>What to print for anything that a run threw: a failure explains itself, all else needs its stack.</summary>
    public static string Describe(Exception exception) => exception is PlayFailure ? exception.Message : exception.ToString();

    internal static PlayFailure Of(string reason, DriverOptions options, Journal journal, bool gameIsRunning)
    {
        string state = gameIsRunning
            ? $"Picture: {SavePicture(options.Seed)}\nShown:\n{SceneTree.Describe()}"
            : "The game had been closed.";
        return new PlayFailure(reason, $"Seed: {options.Seed}, {options.Circumstances}\nLast inputs:\n{journal}\n{state}");
    }

    private static string SavePicture(int seed)
    {
        string file = Path.Combine(AppContext.BaseDirectory, "failures", $"seed{seed}-{Guid.NewGuid().ToString()[..8]}.png");
        try
        {
            Snapshot.Save(file, PictureWidth);
            return file;
        }
        catch (Exception exception)
        {
            // The first fault matters more than this one, which it may well have caused.
            return $"none, as drawing failed too: {exception.Message}";
        }
    }
}
