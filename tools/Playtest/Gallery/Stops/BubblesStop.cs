/*
 * Returns from a won level to the map, pictures one bubble of each kind from near, then opens the
 * lucky boxes directly and pays for the second with a video.
 */
using Harborbite.City.Bubbles;
using Harborbite.GameAds;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The bubbles on a map that pay for a video, and the lucky boxes that one of them brings.</summary>
public sealed class BubblesStop : IGalleryStop
{
    public string Name => "bubbles";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 24);
        PlayerRuntimeData.MakeShopInfoIfNull(1);
        game.ReturnFromWin(25);
        game.TapWhenReady("LevelSelectExitBtn");
        album.TakeAfter(2, "map");
        // The first bubble found will do, but there has to be one: an empty list would end the
        // visit with an exception.
        game.LookAt(Scenes.FindAll<ThePop>()[0].Node.Path);
        album.TakeAfter(1, "standing-bubble");
        game.LookAt(Scenes.FindAll<AdsBubble>()[0].Node.Path);
        album.TakeAfter(1, "soap-bubble");
        UIManager.Open(new LuckyBoxDialog.Args(() => { }));
        album.TakeAfter(2, "lucky-boxes");
        game.Tap("Box2/watchAdBtn");
        game.WatchVideo();
        album.TakeAfter(3, "lucky-box-opened");
    }
}
