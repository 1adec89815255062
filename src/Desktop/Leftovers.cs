using Harborbite.Core;
using Harborbite.Engine.Drawing.Rasters;

namespace Harborbite.Desktop;

/// <summary>Gives back what a scene leaves in memory, behind the loading screen that follows it.</summary>
internal sealed class Leftovers
{
    /// <summary>By this picture of the loading screen the scene's own things are destroyed.</summary>
    private const int PictureToForget = 3;

    private readonly GameWindow window;

    /// <summary>Counted from when a scene was left; 0 once all is cleared.</summary>
    private int pictures;

    public Leftovers(App app, GameWindow window)
    {
        this.window = window;
        Scenes.Unloaded += _ =>
        {
            if (!Global.IsJumpingScene)
                return;
            pictures = 1;
            app.Post(GC.Collect);
        };
    }

    /// <summary>To be called after each picture.</summary>
    public void Clear()
    {
        if (!Global.IsJumpingScene)
            window.Surface.FreeSpares();
        if (pictures == 0)
            return;
        if (pictures == PictureToForget)
            window.Surface.ForgetScene();
        if (pictures++ <= PictureToForget)
            return;
        pictures = 0;
        Task.Run(PixelMemory.ReturnGaps);
    }
}
