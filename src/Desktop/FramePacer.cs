using System.Diagnostics;
using static SDL.SDL3;

namespace Harborbite.Desktop;

/// <summary>Measures the time between frames, and holds the loop to the display's rate where showing a picture does not wait.</summary>
internal sealed class FramePacer
{
    /// <summary>Frames may come this much early, so that we never sleep past the moment for which the display itself waits.</summary>
    private const double Slack = 0.95;

    private long frameStart = Stopwatch.GetTimestamp();

    /// <summary>Waits out the rest of the frame and answers how many seconds it took in all.</summary>
    public double NextFrame(double framesPerSecond)
    {
        TimeSpan left = TimeSpan.FromSeconds(Slack / framesPerSecond) - Stopwatch.GetElapsedTime(frameStart);
        if (left > TimeSpan.Zero)
            SDL_DelayNS((ulong)left.TotalNanoseconds);
        return Lap();
    }

    /// <summary>The seconds since the last frame or lap.</summary>
    public double Lap()
    {
        long previous = frameStart;
        frameStart = Stopwatch.GetTimestamp();
        return Stopwatch.GetElapsedTime(previous, frameStart).TotalSeconds;
    }
}
