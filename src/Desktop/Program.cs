using Harborbite.Desktop;
using Harborbite.Engine.Drawing.Rasters;

PixelMemory.ReturnWhenFreed();
try
{
    var options = LaunchOptions.Parse(args);
    ProgramFiles.RequireLibraries();
    using var folderLock = new DataFolderLock(options.DataFolder);
    using var log = new LogFile(options.DataFolder);
    return (int)Play(options, log);
}
catch (StartFailure failure)
{
    ShowMessage(failure.Message, failure.ShowsBox);
    return (int)failure.Code;
}

static ExitCode Play(LaunchOptions options, LogFile log)
{
    // Errors on other threads end the process without passing the catch below.
    AppDomain.CurrentDomain.UnhandledException += (_, crash) =>
    {
        log.Write(LogLevel.Error, $"{crash.ExceptionObject}");
        log.Dispose();
    };
    try
    {
        GameHost.Play(options, log);
        return ExitCode.Closed;
    }
    catch (Exception exception) when (exception is not StartFailure)
    {
        log.Write(LogLevel.Error, exception.ToString());
        ShowMessage($"Harborbite met an unexpected error and has to close: start it again, and see \"{log.FilePath}\" for the details.");
        return ExitCode.UnexpectedError;
    }
}

static void ShowMessage(string sentence, bool inBox = true)
{
    Console.Error.WriteLine(sentence);

    // After a double click nobody sees a console. A windowed program has none on Windows.
    if (inBox && (OperatingSystem.IsWindows() || Console.IsErrorRedirected))
        MessageBox.Show(sentence);
}
