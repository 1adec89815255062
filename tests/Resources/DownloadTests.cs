using System.Text;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Web;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Resources;
using Harborbite.Resources.Dialogs;
using Harborbite.Title;
using Harborbite.UI;

namespace Harborbite.Tests.Resources;

public sealed class DownloadTests : DownloadTest
{
    private const string Second = "gamescene2_res";
    private const string Third = "gamescene3_res";
    private const string Fourth = "gamescene4_res";

    [Fact]
    public void Newer_start_bundles_are_downloaded_before_play_used_at_once_and_not_fetched_again()
    {
        const string Template = "Assets/Prefabs/Main/GeneralPopUpDialog";
        Mirror.Renew("common_panel", Assets.EntryName(Template, "template"), Encoding.UTF8.GetBytes("<Node name='Renewed'/>"));
        Mirror.Renew(Second);
        using GameDriver game = Start();

        game.WaitForTitle();
        Assert.Equal("Renewed", Assets.Load<Template>(Template)!.Name);
        Assert.True(game.CanTap(GameDriver.PlayButton));
        Assert.True(ResourceManager.IsNeedUpdateCityAllRes(1));
        game.Restart();
        game.WaitForTitle();

        Assert.Equal("Renewed", Assets.Load<Template>(Template)!.Name);
        string[] files = ["Version.ini", "common_panel", "AssetInfos.ini", "Version.ini"];
        Assert.Equal(files.Select(file => $"/GooglePlay/ZEL/{HarborbiteGame.Version}/{file}"), Requests);
    }

    [Fact]
    public void On_a_slow_disk_a_download_is_used_at_once_and_recorded_when_it_is_written()
    {
        const string Picture = "Assets/New";
        using var disk = new SemaphoreSlim(0);
        using GameDriver game = Start();
        game.WaitForTitle();
        Mirror.Renew(Second, Assets.EntryName(Picture, "template"), Encoding.UTF8.GetBytes("<Node name='New'/>"));
        game.Restart();
        game.WaitForTitle();
        Session.Get<Disk>().Writing = _ => disk.Wait(TimeSpan.FromSeconds(20));

        ResourceDownloader downloader = ResourceManager.OnPreDownload()!;
        game.WaitUntil(() => BundleFiles.HasDownload(Second));
        Assert.Contains(Assets.EntryName(Picture, "template"), Assets.Source.EntriesOf(Second));
        Assert.False(File.Exists(BundleFiles.Downloaded(Second)) || downloader.HasEnded);

        Session.Get<Disk>().Writing = null;
        disk.Release(int.MaxValue / 2);
        game.WaitUntil(() => downloader.Status == EDownloaderStatus.EDS_Finished);
        Assert.True(LocalVersions.LocalABVersionInfo()[Second].Describes(File.ReadAllBytes(BundleFiles.Downloaded(Second))));
    }

    [Theory]
    [InlineData("cut off")]
    [InlineData("too long")]
    [InlineData("wrong hash")]
    [InlineData("not found")]
    [InlineData("not writable")]
    public void A_bad_download_is_refused_leaves_the_old_file_in_use_and_can_be_tried_again(string mishap)
    {
        Mirror.Renew(Third);
        using GameDriver game = Start();
        game.WaitForTitle();
        Finish(game, ResourceManager.OnPreDownload());
        byte[] old = Mirror.FileNamed(Third);
        Array.ForEach([Second, Third, Fourth], name => Mirror.Renew(name, content: [2]));
        game.Restart();
        game.WaitForTitle();
        Session.Get<Disk>().Writing = path =>
        {
            if (mishap == "not writable" && Path.GetFileName(path) == Third)
                throw new IOException(path);
        };
        Mishaps[Third] = mishap switch
        {
            "cut off" => (response, file) => response.Close(file[..^1], willBlock: true),
            "too long" => (response, file) => response.Close([.. file, 0], willBlock: true),
            "wrong hash" => (response, file) => response.Close(new byte[file.Length], willBlock: true),
            "not found" => NotFound,
            _ => (response, file) => response.Close(file, willBlock: true),
        };

        Assert.Equal(EDownloaderStatus.EDS_Error, Finish(game, ResourceManager.OnPreDownload()));
        Assert.True(game.IsShown(OfflineDialog));
        Assert.Equal(old, File.ReadAllBytes(BundleFiles.Downloaded(Third)));
        Assert.True(LocalVersions.LocalABVersionInfo()[Third].Describes(old));
        List<HbAbVersionInfo> waiting = ResourceManager.GetDifferenceVersionInfo(EAbUpdateStatus.EAUS_Slient);
        Assert.Equal([Third, Fourth], waiting.Select(entry => entry.mAbName).Intersect([Second, Third, Fourth]));

        Session.Get<Disk>().Writing = null;
        Mishaps.Clear();
        Assert.Equal(EDownloaderStatus.EDS_Finished, Finish(game, ResourceManager.OnPreDownload()));
        Assert.Equal(0, ResourceManager.GetUpdateTotalSize());
    }

    [Fact]
    public void Each_bundle_goes_to_one_downloader_and_a_request_that_was_dropped_or_came_to_nothing_blocks_no_later_one()
    {
        Array.ForEach([Second, Third], name => Mirror.Renew(name));
        using GameDriver game = Start();
        game.WaitForTitle();

        ResourceManager.OnPreDownload();
        game.Frames();
        Assert.Null(ResourceManager.OnPreDownload([Second]));
        ResourceManager.ClearAllDownloader();

        Assert.NotNull(ResourceManager.OnPreDownload([Second]));
        Assert.False(ResourceManager.OnPreDownload([Second, Third])!.IsIncludeResource(Second));
        Assert.Null(ResourceManager.OnPreDownload());
        Assert.False(ResourceManager.IsAllUpdating);
        ResourceManager.UpdateLocalAbVersionFromServer(ResourceManager.GetDifferenceVersionInfo(Third)!);
        game.WaitUntil(() => !ResourceManager.IsUpdating());
        Assert.DoesNotContain(Requests, request => request.EndsWith(Third));
        Assert.False(ResourceManager.IsABNamesNeedUpdate([Second, Third, Common.AssetFilesName]));
    }

    [Fact]
    public void A_server_that_falls_silent_is_given_up_and_the_button_of_the_building_is_offered_again()
    {
        Mirror.Renew(Second);
        using GameDriver game = Start();
        game.WaitForTitle();
        bool isSilent = true, hasFinished = false;
        Network.Serve(DownloadServer.GetResourceRoot(), request => Mirror.Answer(request) with { DelaySeconds = isSilent ? 1000 : 0 });
        RDownloadItem item =
            AssetsManager.LoadInstance(Template.FullPath("Parts/DownloadItem"), UIManager.UIRoot)!.Require<RDownloadItem>();
        item.Id = 2;
        item.SetDownLoadCallBack(() => hasFinished = true);

        game.TapWhenReady("DownloadItem/DownloadBtn");
        game.WaitFor("DownloadBg");
        game.WaitFor("DownloadItem/DownloadBtn", timeout: 35);
        Assert.False(hasFinished);

        isSilent = false;
        UIManager.ClosePanel(OfflineDialog);
        game.TapWhenReady("DownloadItem/DownloadBtn");
        game.WaitUntilGone("DownloadItem");
        Assert.True(hasFinished);
    }

    [Fact]
    public void A_new_city_that_is_out_of_date_is_downloaded_from_its_card_before_the_ship_sails()
    {
        Mirror.Renew("city2_london");
        using GameDriver game = Start();
        game.WaitForTitle();
        game.EnterWorldMap(keys: 90);

        game.TapWhenReady("Chart/City2");
        game.WaitFor("DownloadItem/DownloadBtn");
        Assert.False(game.IsShown("GoBtn"));
        game.TapWhenReady("DownloadItem/DownloadBtn");
        game.TapWhenReady("GoBtn");

        game.WaitForScene("City2_London");
        Assert.False(ResourceManager.IsNeedUpdateCityMainRes(2));
    }

    [Fact]
    public void On_a_metered_connection_the_player_is_asked_first_and_the_back_key_leads_to_the_title()
    {
        Mirror.Renew("commonmapnpc");
        using GameDriver game = Start();
        CheckNetwork.IsMetered = true;

        game.WaitUntil(() => game.CanTap("DownloadConfirmDialog/BG/EnterBtn"));
        game.Press(Key.Back);
        game.TapWhenReady(GameDriver.PlayButton);
        Assert.Single(Requests);
        game.TapWhenReady("DownloadConfirmDialog/BG/EnterBtn");
        game.WaitUntil(() => game.CanTap(GameDriver.PlayButton));

        Assert.False(ResourceManager.IsNeedUpdataStartGame());
    }

    [Fact]
    public void A_start_that_needs_the_server_asks_three_times_and_then_shows_the_title_from_where_play_fetches_what_is_missing()
    {
        Mishaps[Common.VersionFileName] = NotFound;
        using GameDriver game = Start(without: "common_panel");
        game.WaitUntil(() =>
        {
            UIManager.ClosePanel(OfflineDialog);
            return Global.GameInitialized;
        });
        Assert.Equal(3, Requests.Count);

        Mishaps.Clear();
        game.TapWhenReady(GameDriver.PlayButton);
        game.TapWhenReady("CommonSmallDialog/BG/EnterBtn");
        game.WaitFor(Common.BackstageUpdateDialog);
        game.WaitUntilGone(Common.BackstageUpdateDialog);
        game.TapWhenReady(GameDriver.PlayButton);

        Assert.True(Global.Title!.IsLeaving);
    }

    private static EDownloaderStatus Finish(GameDriver game, ResourceDownloader? downloader)
    {
        game.WaitUntil(() =>
        {
            // A driven game is ahead of a disk that refuses.
            Session.Get<DiskQueue>().Wait();
            return !ResourceManager.IsUpdating();
        });
        return downloader!.Status;
    }
}
