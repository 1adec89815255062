/*
 * Pictures downloads in three places: the question at the start, the dialog in the running game,
 * and the map with its download buttons. A ContentMirror with renewed bundles answers in place of
 * a server, and each answer takes SecondsPerFile. Visit sets up the network first and then steers
 * the game from the start to the map, so that the downloads are still under way when the pictures
 * are taken.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Web;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Resources;
using Harborbite.Resources.Dialogs;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>A start with a slow download server that has newer bundles.</summary>
public sealed class DownloadsStop : IGalleryStop
{
    private const string Address = "http://downloads.invalid";

    /// <summary>The shown speed is that of a whole second. At the end of one, chance would decide whether a file belongs to it.</summary>
    private const double SecondsPerFile = 2.4;

    public string Name => "downloads";

    public void Visit(GameDriver game, Album album)
    {
        // The mirror, its address and the metered connection must be in place before the first
        // wait lets the game run on, because the start is what asks about the download.
        var mirror = new ContentMirror();
        Array.ForEach(["common", "materials", "gamescene2_res", "gamescene3_res", "city2_london_res"], name => mirror.Renew(name));
        Network.Serve(Address, request => mirror.Answer(request) with { DelaySeconds = SecondsPerFile });
        StoredSettings.SetString(DownloadServer.AddressSetting, Address);
        CheckNetwork.IsMetered = true;

        game.WaitUntil(() => game.CanTap("DownloadConfirmDialog/BG/EnterBtn"));
        album.Take("question");
        game.Tap("DownloadConfirmDialog/BG/EnterBtn");
        // The picture falls 2.4 + 0.5 = 2.9 seconds after the tap, when the first answer's delay
        // is over but a third whole second is not.
        game.Seconds(SecondsPerFile + 0.5);
        album.Take("before-playing");
        game.WaitUntil(() => Global.GameInitialized);

        UIManager.OpenPanel(Common.DownloadDialog);
        album.TakeAfter(1, "offer");
        game.Tap("InnerBG/DownloadBtn");
        game.Seconds(SecondsPerFile + 0.5);
        album.Take("all");
        UIManager.ClosePanel(Common.DownloadDialog);

        game.EnterCity(keys: 3);
        game.WaitForQuietMap();
        album.TakeAfter(1.5, "on-the-map");
        game.TapWhenReady("BackstageUpdateBtn");
        AddButton(restaurant: 2, x: -560);
        AddButton(restaurant: 9, x: 560);
        album.TakeAfter(1, "background-and-buttons");
    }

    /// <summary>
    /// Puts a download button straight onto the top canvas, whatever the map itself shows. The two
    /// calls use -560 and 560, so the buttons stand on either side of the middle.
    /// </summary>
    private static void AddButton(int restaurant, float x)
    {
        Node button =
            AssetsManager.LoadInstance(Template.FullPath("Parts/DownloadItem"), UIManager.getCanvasPartByIndex(EUIRootType.EURT_Top))!;
        button.Require<RDownloadItem>().Id = restaurant;
        button.AnchoredPosition = new Vector2(x, 0);
    }
}
