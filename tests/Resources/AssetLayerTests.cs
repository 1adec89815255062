using Harborbite.Content.Packing;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Playtest.Driving;
using Harborbite.Resources;

namespace Harborbite.Tests.Resources;

public sealed class AssetLayerTests : DownloadTest
{
    [Theory]
    [InlineData("Scenes/StartUp.template", "resources")]
    [InlineData("Scenes/GameScene27.template", "gamescene27")]
    [InlineData("kitchen-27/pan.sprite", "gamescene27_res")]
    [InlineData("assets/audio/musics/gamescene5.sound", "city5_japan_rt")]
    [InlineData("assets/audio/musics/gamescene701.sound", "gamescene701_res")]
    [InlineData("assets/prefabs/main/netofflinedialog.template", "materials")]
    public void New_content_finds_its_bundle_by_its_path(string entry, string bundle) => Assert.Equal(bundle, BundleRules.BundleOf(entry));

    [Fact]
    public void Without_a_server_start_up_shows_no_bar_and_asks_for_nothing()
    {
        using GameDriver game = Start(hasServer: false);
        game.WaitUntil(() => Global.GameInitialized || game.IsShown(Common.ForceDownloadDialog));

        Assert.True(game.IsShown(GameDriver.PlayButton));
        Assert.True(AssetsManager.IsPackageUsable());
        Assert.Equal($"v:{HarborbiteGame.Version}\nc:{Mirror.List["configure"].mAbHash[..6]}", game.Text("VersionText"));
        List<string> start = AssetsManager.GetABNamesStartGame();
        Assert.Equal(["Android", "configure", "common_panel", "AssetInfos.ini"], [.. start[..3], start[^1]]);
        Assert.Distinct(start);
        List<string>[] yacht =
            [AssetsManager.GetHome2ABList(), AssetsManager.GetABNamesAllYatch(), AssetsManager.GetABNamesAllHome1Yatch()];
        Assert.Equal([16, 37, 22], yacht.Select(set => set.Count));
    }

    [Fact]
    public void Play_says_why_and_stays_alive_when_a_bundle_of_the_whole_game_is_missing()
    {
        using GameDriver game = Start(hasServer: false, without: "common_panel");
        for (int press = 0; press < 2; press++)
        {
            game.TapWhenReady(GameDriver.PlayButton);
            Assert.Contains("install", game.Text("CommonSmallDialog/BG/DescriptionTxt"));
            game.TapWhenReady("CommonSmallDialog/BG/EnterBtn");
        }
        Assert.False(AssetsManager.IsPackageUsable());
    }

    [Fact]
    public void A_scene_whose_bundle_is_missing_leads_back_and_a_restaurant_that_is_not_built_is_not_offered_for_download()
    {
        using GameDriver game = Start(without: "gamescene1");
        game.WaitForTitle();
        Assert.False(Global.JumpSceneAsync("GameScene99"));
        Assert.Equal("OK", game.Text("CommonSmallDialog/BG/EnterBtn"));
        game.TapWhenReady("CommonSmallDialog/BG/EnterBtn");

        Assert.True(Global.JumpSceneAsync(Common.GameScene1Name));
        File.Delete(BundleFiles.Downloaded("gamescene1"));
        game.WaitUntil(() => game.SceneName == Common.GameLoadingScene && game.CanTap("CommonSmallDialog/BG/EnterBtn"));
        game.Tap("CommonSmallDialog/BG/CloseBtn");
        game.WaitForScene(Common.GameStartupScene);

        game.WaitUntil(() => game.CanTap(GameDriver.PlayButton));
    }

    [Fact]
    public void A_way_back_that_fails_as_well_ends_at_the_title()
    {
        using GameDriver game = Start(hasServer: false, without: "gamescene30");
        game.WaitForTitle();
        new LevelStart(12).Prepare();
        Global.JumpSceneAsync(Common.GetCitySceneName(1));
        game.WaitForScene(Common.GetCitySceneName(1));

        Assert.True(Global.JumpSceneAsync(Common.GameScene1Name));
        foreach (string bundle in (string[])["gamescene1", "city1_losangeles"])
        {
            // Windows deletes no file that the game has open.
            AssetsManager.Reopen(bundle);
            File.Delete(Path.Combine(game.Options.ContentFolder, bundle));
        }
        for (int failure = 0; failure < 2; failure++)
            game.TapWhenReady("CommonSmallDialog/BG/EnterBtn");

        game.WaitUntil(() => game.CanTap(GameDriver.PlayButton));
    }

    [Fact]
    public void A_restaurants_customers_are_loaded_before_it_opens()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        Assert.InRange(AssetsManager.GetCustomerBinaryDBDatas("GameScene2").Count(), 5, 30);
    }

    [Fact]
    public void A_scene_that_is_left_lets_go_of_its_assets_its_people_and_the_music()
    {
        using GameDriver game = Start(hasServer: false);
        game.WaitForTitle();
        string scene = Scenes.AssetPath(Common.GameScene1Name);
        string music = ClipTable.MusicFolder + "GameScene1", sound = ClipTable.SoundFolder + "Button";
        object?[] Load() =>
            [Assets.Load<Template>(scene), Assets.Load<Rig>("people/baker"), Assets.Load<SoundClip>(music), Assets.Load<SoundClip>(sound)];
        object?[] before = Load();

        AssetsManager.DelScene(Common.GameScene1Name);

        Assert.Equal([false, false, false, true], before.Zip(Load(), ReferenceEquals));
    }
}
