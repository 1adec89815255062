namespace Harborbite.Desktop;

/// <summary>What the command line asks for.</summary>
internal sealed record LaunchOptions(string DataFolder, bool Developer)
{
    private const string Usage = "start Harborbite with no options, or with --data FOLDER and --developer";

    public static LaunchOptions Parse(string[] arguments)
    {
        var options = new LaunchOptions(UsualDataFolder(), Developer: false);
        for (int i = 0; i < arguments.Length; i++)
        {
            options = arguments[i] switch
            {
                "--developer" => options with { Developer = true },
                "--data" when i + 1 < arguments.Length && arguments[i + 1].Length > 0 =>
                    options with { DataFolder = Path.GetFullPath(arguments[++i]) },
                "--data" => throw new StartFailure(ExitCode.WrongArguments, $"--data needs a folder: {Usage}."),
                var unknown => throw new StartFailure(ExitCode.WrongArguments, $"There is no option \"{unknown}\": {Usage}."),
            };
        }

        return options;
    }

    private static string UsualDataFolder()
    {
        string applicationData = Environment.GetFolderPath(
            Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(applicationData, "Harborbite");
    }
}
