/*
 * Adds up the time from the start of the process, through the frames until the play button can be
 * tapped, to a first snapshot. Up to one second spent in scenes after the start-up is taken off
 * again.
 */
using System.Diagnostics;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>From the start of the process to a drawn title whose play button takes taps, with frames at a display's pace.</summary>
public sealed class StartMeasurement : IMeasurement
{
    private const double SplashSeconds = 1;

    public string Name => "start";

    public int ColdProcesses => 1;

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        using var process = Process.GetCurrentProcess();
        // Covers what passed before the first frame, including the making of the driver.
        double seconds = (DateTime.Now - process.StartTime).TotalSeconds;
        double beforeTitle = 0;
        while (!game.CanTap(GameDriver.PlayButton))
        {
            if (game.SecondsPlayed > GameDriver.DefaultTimeout)
                throw game.Failure("The title never became playable.");
            if (game.SceneName is not ("" or "StartUp"))
                beforeTitle += GameDriver.FrameSeconds;
            // A quick frame counts as a full display frame, a slow one as the time it really took.
            seconds += Math.Max(GameDriver.FrameSeconds, Timing.Measure(() => game.Frames()).TotalSeconds);
        }
        seconds += Timing.Measure(() => Snapshot.Take().Dispose()).TotalSeconds;
        // With 1.4 seconds counted before the title, 1 is taken off; with 0.6, all of it.
        return [Figure.AtMost("to a playable title", seconds - Math.Min(beforeTitle, SplashSeconds), 3, "s")];
    }
}
