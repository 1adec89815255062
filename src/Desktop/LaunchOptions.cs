/*
 * Turns the command line into the settings of one start. Parse begins with the defaults and reads
 * from left to right, so a later --data replaces an earlier one, and an unknown option ends the
 * start with a StartFailure.
 */
namespace Harborbite.Desktop;

/// <summary>What the command line asks for.</summary>
internal sealed record LaunchOptions(string DataFolder, bool Developer)
{
    private const string Usage = "start Harborbite with no options, or with --data FOLDER and --developer";

    public static LaunchOptions Parse(string[] arguments)
    {
        var options = new LaunchOptions(DefaultDataFolder(), Developer: false);
        // A queue lets --data take the argument after it as its folder.
        var remaining = new Queue<string>(arguments);
        while (remaining.TryDequeue(out string? option))
        {
            switch (option)
            {
                case "--developer":
                    options = options with { Developer = true };
                    break;
                case "--data":
                    if (!remaining.TryDequeue(out string? folder) || folder == "")
                        throw new StartFailure(ExitCode.WrongArguments, $"--data needs a folder: {Usage}.");
                    // Made absolute at once, so the folder no longer depends on the current
                    // directory.
                    options = options with { DataFolder = Path.GetFullPath(folder) };
                    break;
                default:
                    throw new StartFailure(ExitCode.WrongArguments, $"There is no option \"{option}\": {Usage}.");
            }
        }

        return options;
    }

    private static string DefaultDataFolder()
    {
        // Unverified, the path comes back even if the directory does not exist yet; DataFolderLock
        // creates it.
        string applicationData = Environment.GetFolderPath(
            Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(applicationData, "Harborbite");
    }
}
