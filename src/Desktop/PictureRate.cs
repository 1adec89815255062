using Harborbite.Engine.Drawing;

namespace Harborbite.Desktop;

/// <summary>
/// Decides which frames are shown: every one while something happens, half of them while little moves, and hardly any while nobody
/// looks. The game itself goes on in all of them.
/// </summary>
internal sealed class PictureRate(GameWindow window)
{
    private const double CalmPictures = 30;
    private const double UnwatchedPictures = 3;
    private const double UnwatchedFrames = 30;

    /// <summary>How long after a player's last move an answer may still be under way.</summary>
    private const double AlertSeconds = 1;

    private double sinceEvent;
    private double sincePicture;

    public double FramesPerSecond => window.IsWatched ? window.RefreshRate : UnwatchedFrames;

    private double PicturesPerSecond => !window.IsWatched ? UnwatchedPictures
        : sinceEvent < AlertSeconds || !Renderer.IsCalm ? window.RefreshRate
        : CalmPictures;

    /// <summary>Has the next frame shown: something has happened to the window, such as a click or being uncovered.</summary>
    public void Wake() => (sinceEvent, sincePicture) = (0, double.PositiveInfinity);

    /// <summary>Whether the present frame, of this length, is to be shown.</summary>
    public bool IsDue(double seconds)
    {
        sinceEvent += seconds;
        sincePicture += seconds;

        // Of two frames, the one nearer to the right moment.
        if (sincePicture + seconds / 2 < 1 / PicturesPerSecond)
            return false;
        sincePicture = 0;
        return true;
    }
}
