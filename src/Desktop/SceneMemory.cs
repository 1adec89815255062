using Harborbite.Core;
using Harborbite.Engine.Drawing.Rasters;

namespace Harborbite.Desktop;

/// <summary>Gives back what a scene leaves in memory, behind the loading screen that follows it.</summary>
internal sealed class SceneMemory
{
    /// <summary>By this picture of the loading screen, nothing of the scene is drawn or waits to be freed.</summary>
    private const int PictureToForget = 3;

    private readonly GameWindow window;

    /// <summary>How many pictures there were since a scene was left; null once it is forgotten.</summary>
    private int? pictures;

    public SceneMemory(App app, GameWindow window)
    {
        this.window = window;
        Scenes.Unloaded += _ =>
        {
            if (!Global.IsJumpingScene)
                return;
            pictures = 0;

            // Takes longer than another collection, and gives the room back to the system. Loading ends with one that does not.
            app.Post(() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive));
        };

        // Not sooner: the next scene fills many of the gaps, and its first picture would come late if it had to ask for room anew.
        Scenes.Entered += _ => app.Post(() => Task.Run(PixelMemory.ReturnGaps));
    }

    /// <summary>To be called after each picture.</summary>
    public void Clear()
    {
        if (!Global.IsJumpingScene)
            window.Surface.FreeSpares();
        pictures++;
        if (pictures != PictureToForget)
            return;
        window.Surface.ForgetScene();
        pictures = null;
    }
}
