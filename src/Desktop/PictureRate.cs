using Harborbite.Engine.Drawing;

namespace Harborbite.Desktop;

/// <summary>
/// Decides how often the game is shown: at the display's rate while something happens, half as often while little moves, and hardly
/// ever while nobody looks. The game itself goes on all the time.
/// </summary>
internal sealed class PictureRate(GameWindow window)
{
    private const double CalmFrames = 30;
    private const double UnwatchedPictures = 3;

    /// <summary>How long after a player's last move an answer may still be under way.</summary>
    private const double AlertSeconds = 1;

    private double sinceEvent;
    private double sincePicture;

    public double FramesPerSecond
    {
        get
        {
            bool isMoving = sinceEvent < AlertSeconds || !Renderer.IsCalm;
            return window.IsWatched && isMoving ? window.RefreshRate : CalmFrames;
        }
    }

    /// <summary>Has the next frame shown: something has happened to the window, such as a click or being uncovered.</summary>
    public void Wake()
    {
        sinceEvent = 0;
        sincePicture = double.PositiveInfinity;
    }

    /// <summary>Whether the present frame, of this length, is to be shown.</summary>
    public bool TryBeginPicture(double seconds)
    {
        sinceEvent += seconds;
        sincePicture += seconds;
        if (!window.IsWatched && sincePicture < 1 / UnwatchedPictures)
            return false;
        sincePicture = 0;
        return true;
    }
}
