/*
 * Checks the title screen from a player's first start to later returns: language, notices,
 * sign-in, sounds, settings, loading tips, the back key and a damaged save. Each test drives a
 * game of its own through GameDriver and disposes of it at the end. Restart begins the game again
 * on the same data, so flags set or files changed before it show their effect afterwards. Scene
 * jumps go through Global, which refuses a second one while the first is under way.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Language;
using Harborbite.Engine.Inputs;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Online;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Tests.Title;

public sealed class TitleTests
{
    [Fact]
    public void The_title_speaks_the_language_of_the_system_and_shows_its_notice_only_before_the_first_play()
    {
        using var game = new GameDriver(new DriverOptions { SystemLanguage = "de-AT" });
        game.WaitForTitle();
        Assert.Equal("Spielen", game.Text(GameDriver.PlayButton));
        Assert.Contains("13", game.Text("PrivacyPolicyDialog/DescriptionText1"));

        // Stands for a player who has the first play behind them, without playing it; the notice
        // must then be gone after the restart.
        PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_FirstEnterGame, 1);
        game.Restart();
        game.WaitForTitle();

        Assert.False(game.IsShown("PrivacyPolicyDialog"));
    }

    [Fact]
    public async Task A_rehearsed_start_leaves_the_players_files_as_they_are()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("harborbite-test-");
        AppOptions options;
        // The game is disposed of before the files are listed, so that its own writing is over and
        // a difference points to the rehearsal.
        using (var game = new GameDriver(new DriverOptions { DataFolder = folder.FullName }))
        {
            game.WaitForTitle();
            options = game.App.Options;
        }
        (string, DateTime)[] before = Files();

        await HarborbiteGame.RehearseStart(options);

        Assert.NotEmpty(before);
        Assert.Equal(before, Files());
        TempFolder.Delete(folder.FullName);

        (string, DateTime)[] Files() =>
            [.. folder.GetFileSystemInfos("*", SearchOption.AllDirectories).Select(file => (file.FullName, file.LastWriteTimeUtc)).Order()];
    }

    [Fact]
    public void Whoever_declines_to_sign_in_still_hears_the_surf()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_FirstEnterGame, 1);
        game.Restart();
        game.WaitForTitle();
        game.TapAndSettle("FacebookLoginBtn/FacebookLoginBtn");
        game.Press(Key.Back);
        // Sounds heard up to now are dropped, so the surf has to be heard after the sign-in was
        // declined.
        game.Hearing.Forget();

        game.WaitUntil(() => game.Hearing.Heard.Contains("WaveAndBird1"));
    }

    [Fact]
    public void Nobody_signs_in_before_the_first_Play_which_confirms_the_age()
    {
        const string SignIn = "SettingPanel/BG/SettingsPanel/Rows/FaceBookConnectedBtn";
        using var game = new GameDriver();
        game.WaitForTitle();
        game.TapAndSettle("SettingsBtn");
        Assert.True(game.IsShown(Common.SettingPanel));
        Assert.False(game.IsShown(SignIn));
        // The answer is still open here, which is not the same as a refusal. Play settles it, and
        // the checks below show that it holds after a restart.
        Assert.Null(Global.PublisherSettings.MayLogIn);

        game.Press(Key.Back);
        game.TapWhenReady(GameDriver.PlayButton);
        game.Restart();
        game.WaitForTitle();
        game.TapAndSettle("SettingsBtn");
        Assert.True(game.IsShown(SignIn));
        Assert.True(Global.PublisherSettings.MayLogIn);
        Assert.True(Global.PublisherSettings.MayPay);
    }

    [Fact]
    public void The_intro_has_the_screen_to_itself()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        game.TapAndSettle("SettingsBtn");
        Global.JumpGameMainScene();
        game.Seconds(1);
        Assert.True(game.IsShown("GameStartAnims"));
        Assert.False(game.IsShown(Common.SettingPanel));
    }

    [Fact]
    public void The_back_key_opens_a_dialog_with_texts_from_the_titles_first_frame_on()
    {
        using var game = new GameDriver();
        // WaitForTitle is not used here, since a key pressed as early as the title's first frame
        // is the case under test.
        game.WaitUntil(() => Global.IsOnTitle);
        game.Press(Key.Back);
        game.Seconds(1);
        Assert.All(game.Texts(Common.QuitGamePanel), text => Assert.NotEqual("", text));
        Assert.True(game.IsShown(Common.QuitGamePanel));
    }

    [Fact]
    public void The_back_key_takes_what_a_video_has_paid_as_the_player_left()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        Wallet.Pay([new(Reward.Diamonds, 1)], new WatchAdsRewardsPanel.Show());
        game.WaitFor(Common.WatchAdsRewardsPanel);
        game.Seconds(2);

        game.Press(Key.Back);
        game.WaitUntilGone(Common.WatchAdsRewardsPanel);
        // The reward panel must have used up the key; otherwise the same press would also have
        // opened the dialog for quitting.
        Assert.False(game.IsShown(Common.QuitGamePanel));
    }

    [Fact]
    public void A_jump_refuses_a_second_one_and_a_return_to_the_title_leaves_one_manager_and_no_lock()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        int world = PlayerRuntimeData.PlayerSelectedWorld;

        Assert.True(Global.RefreshScene());
        // The jump begun above is still going, so this one is refused and must leave no trace:
        // target scene and selected world stay as they were.
        Assert.False(Global.JumpActivitySceneAsync(71));
        Assert.Equal(Common.GameStartupScene, Global.NextSceneName);
        Assert.Equal(world, PlayerRuntimeData.PlayerSelectedWorld);
        Assert.True(Input.IsLocked);
        game.WaitUntil(() => !Global.IsJumpingScene && game.CanTap(GameDriver.PlayButton));

        // Hidden objects are searched too, so a second Global left over from the old scene would
        // be found.
        Assert.Same(Global.Instance, Assert.Single(Scenes.FindAll<Global>(includeHidden: true)));
        Assert.True(Global.IsBackToStart);
    }

    [Fact]
    public void No_tip_comes_again_before_all_have_been_shown()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        int count = LanguageManager.Instance.GetTipsLanguageIdList().Count;
        HashSet<string> tips = [];

        for (int i = 0; i < count; i++)
        {
            Global.RefreshScene();
            game.WaitFor("TipsTxt");
            tips.Add(game.Text("TipsTxt"));
            game.WaitForTitle();
            // The loading picture outlasts the arrival at the title. Without this wait the next
            // round could read the old tip again.
            game.WaitUntilGone("TipsTxt");
        }

        // A short list would make the next check weak. There, as many different tips as rounds
        // means that none came twice.
        Assert.True(count >= 20);
        Assert.Equal(count, tips.Count);
    }

    [Fact]
    public void A_scene_answers_while_the_loading_picture_still_dissolves_over_it()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        Global.RefreshScene();
        game.WaitForTitle();
        Assert.True(game.IsShown("TipsTxt"));

        game.Tap("SettingsBtn");
        Assert.True(game.IsShown(Common.SettingPanel));
        game.WaitUntilGone("TipsTxt", timeout: 0.3);
    }

    [Fact]
    public void The_player_is_told_on_the_title_that_an_unreadable_save_was_set_aside_and_the_back_key_closes_that()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        string save = TmFileManager.SaveFilePath;

        // The pattern also takes in files whose names merely begin with the save's, so copies kept
        // beside it become unreadable as well. They are overwritten while the game is closed, so
        // that the next start meets them.
        game.Restart(whileClosed: () =>
            Directory.GetFiles(game.DataFolder, Path.GetFileName(save) + "*").ToList().ForEach(file => File.WriteAllText(file, "?")));
        game.WaitUntil(() => game.CanTap("CommonSmallDialog/BG/EnterBtn"));
        Assert.Contains(LanguageManager.Instance.GetText(SaveNotice.SetAside.MessageKey), game.Texts(Common.CSDialog));

        // At this rate most frames have no fixed step, which must not lose the key.
        Input.Feed.PressKey(Key.Back);
        game.App.Step(0.001);
        game.WaitUntilGone(Common.CSDialog, timeout: 1);
    }
}
