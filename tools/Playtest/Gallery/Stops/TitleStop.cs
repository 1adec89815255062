/*
 * Pictures the splash with a notice about refused files, then the title and the loading scene. A
 * single notice serves for all the offers, with its message replaced each time. Two frames pass
 * before each picture of it, so that the change is drawn.
 */
using System.Collections.Immutable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Title;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The splash and the title as a new player first sees them, and the loading scene.</summary>
public sealed class TitleStop : IGalleryStop
{
    private static readonly ImmutableArray<(string Picture, int Message)> offers =
    [
        ("save-in-use-older-copy", TextIds.GoOnWithOlderCopy),
        ("save-in-use-new-game", TextIds.GoOnWithNewGame),
        ("save-in-use-settings", TextIds.GoOnWithoutSettings),
    ];

    public string Name => "title";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForScene(SplashScene.SceneName);
        album.Take("splash");
        Node screen = Scenes.Find<SplashScene>()!.Node.Parent!;
        FilesRefused notice = FilesRefused.Show(screen);
        game.Frames(2);
        album.Take("save-in-use");
        foreach ((string picture, int message) in offers)
        {
            notice.OfferToContinue(message, Common.PlayerSaveFileName);
            game.Frames(2);
            album.Take(picture);
        }
        // The notice is put on by hand, so it is taken off by hand before the title is awaited.
        notice.Node.Destroy();
        game.WaitForTitle();
        album.TakeAfter(1, "first-start");

        Global.RefreshScene();
        album.TakeLoading();
    }
}
