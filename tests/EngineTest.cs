using Harborbite.Playtest.Driving;

namespace Harborbite.Tests;

/// <summary>Base of the tests that need a running engine but no whole game. A logged error fails the test.</summary>
public abstract class EngineTest : IDisposable
{
    protected const double FrameSeconds = 1.0 / 60;

    private readonly List<string> errors = [];

    protected EngineTest()
    {
        DataFolder = Directory.CreateTempSubdirectory("harborbite-test-").FullName;
        App = HarborbiteGame.Create(new AppOptions { DataFolder = DataFolder, ComponentAssemblies = [typeof(EngineTest).Assembly] });
        Log.Written += (level, message) =>
        {
            if (level == LogLevel.Error)
                errors.Add(message);
        };
    }

    protected App App { get; }

    protected string DataFolder { get; }

    public void Dispose()
    {
        App.Dispose();
        TempFolder.Delete(DataFolder);
        GC.SuppressFinalize(this);
        Assert.True(errors.Count == 0, string.Join('\n', errors));
    }

    protected void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
            App.Step(FrameSeconds);
    }

    protected void Seconds(double seconds) => Frames((int)Math.Round(seconds / FrameSeconds));

    /// <summary>The errors logged so far, for a test that expects some. They no longer fail it.</summary>
    protected string[] TakeErrors()
    {
        string[] taken = [.. errors];
        errors.Clear();
        return taken;
    }
}
