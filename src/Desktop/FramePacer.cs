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
    /// <param name="framesPerSecond">The rate while nothing happens to the window. An event ends the frame early.</param>
    /// <param name="maxFramesPerSecond">The rate that events cannot exceed.</param>
    public unsafe double WaitForNextFrame(double framesPerSecond, double maxFramesPerSecond)
    {
        TimeSpan shortestWait = LeftAt(maxFramesPerSecond);
        if (shortestWait > TimeSpan.Zero)
            SDL_DelayNS((ulong)shortestWait.TotalNanoseconds);
        int milliseconds = (int)LeftAt(framesPerSecond).TotalMilliseconds;
        if (milliseconds >= 1)
            SDL_WaitEventTimeout(null, milliseconds);
        return Lap();
    }

    /// <summary>The seconds since the last frame or lap.</summary>
    public double Lap()
    {
        long previous = frameStart;
        frameStart = Stopwatch.GetTimestamp();
        return Stopwatch.GetElapsedTime(previous, frameStart).TotalSeconds;
    }

    private TimeSpan LeftAt(double framesPerSecond) =>
        TimeSpan.FromSeconds(Slack / framesPerSecond) - Stopwatch.GetElapsedTime(frameStart);
}
