using Harborbite.Core;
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
        game.WaitForTitle();
        album.TakeAfter(1, "first-start");

        Global.RefreshScene();
        album.TakeLoading();
    }
}
