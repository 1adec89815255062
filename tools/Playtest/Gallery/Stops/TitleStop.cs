using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Title;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The splash and the title as a new player first sees them, and the loading scene.</summary>
public sealed class TitleStop : IGalleryStop
{
    public string Name => "title";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForScene(SplashScene.SceneName);
        album.Take("splash");
        SplashScene splash = Scenes.Find<SplashScene>()!;
        splash.Run(FilesRefused.Tell(Common.PlayerSaveFileName, splash.Node.Parent!));
        game.Frames(2);
        album.Take("file-refused");
        game.Tap("FilesRefused/BG/EnterBtn");
        game.WaitForTitle();
        album.TakeAfter(1, "first-start");

        Global.RefreshScene();
        album.TakeLoading();
    }
}
