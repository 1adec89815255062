using System.IO.Enumeration;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Sound;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Storage;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Playtest.Driving;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Tests.Save;

/// <summary>Files that another program holds for a while.</summary>
public sealed class HeldFileTests
{
    private const string TryAgain = "FilesRefused/BG/Buttons/EnterBtn";
    private const string GoOn = "FilesRefused/BG/Buttons/GoOnBtn";
    private const string Promise = "Your progress is saved.";

    [Theory]
    [InlineData(0.1, false)]
    [InlineData(1, false)]
    [InlineData(10, true)]
    [InlineData(60, true)]
    public void A_start_a_purchase_a_save_and_a_setting_survive_them_and_only_a_long_wait_for_a_start_is_told(double seconds, bool isTold)
    {
        OtherProgram program = new(seconds);
        using var game = new GameDriver(new DriverOptions
        {
            Prepare = () =>
            {
                program.LookAtAllFiles();

                // The window's host asks before the game begins.
                Assert.True(AssetsManager.IsPackageUsable());
            },
        });
        game.WaitForLogin();
        string device = HostDevice.Id;
        string account = game.Text("PFIDText");
        PlayerRuntimeData.SetAccessToken("t0ken");
        game.EnterBareCity(new LevelStart(22));
        PlayerRuntimeData.PlayerDiamons(70, IsInc: false);
        VoiceManager.ChangeMusicVolume(0.3f);
        game.TapAndSettle("AddDiamonsBtn");
        game.TapAndSettle("diamond_pack1/BuyBtn");
        game.TapAndSettle(GameDriver.PayButton);

        for (int start = 1; start <= 2; start++)
        {
            game.Restart();
            game.WaitUntil(() => game.CanTap(TryAgain) || game.CanTap(GameDriver.PlayButton));
            Assert.Equal(isTold, game.CanTap(TryAgain));
            while (game.CanTap(TryAgain))
            {
                Assert.Null(Session.Find<SettingsFile>());
                game.Tap(TryAgain);
                game.Seconds(1);
            }
            game.WaitForLogin();
            Assert.Equal((SaveOrigin.SaveFile, 100), (PlayerRuntimeData.ProgressOrigin, PlayerRuntimeData.PlayerDiamons()));
            Assert.Equal((device, account, "t0ken"), (HostDevice.Id, game.Text("PFIDText"), PlayerRuntimeData.GetAccessToken()));
            Assert.Equal(0.3f, StoredSettings.GetFloat("MusicVolume"));
            Assert.False(PlayerRuntimeData.HasSaveNotice);
        }
        Assert.Empty(Directory.GetFiles(game.DataFolder, $"*{SafeFile.DamagedSuffix}*", SearchOption.AllDirectories));
        Assert.DoesNotContain(game.Warnings, warning => warning.Contains("could not be written"));
    }

    [Fact]
    public void What_was_changed_while_the_files_were_held_for_good_is_there_at_the_next_start()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        PlayerRuntimeData.SaveNow();
        Session.Get<Disk>().Touching = path => throw new IOException(path);
        PlayerRuntimeData.PlayerDiamons(70);
        VoiceManager.ChangeMusicVolume(0.3f);
        game.Frames();
        Assert.Contains(Promise, WordsOfFarewell(game));

        game.Restart();
        game.WaitForTitle();
        Assert.Equal((SaveOrigin.SaveFile, 70), (PlayerRuntimeData.ProgressOrigin, PlayerRuntimeData.PlayerDiamons()));
        Assert.Equal(0.3f, StoredSettings.GetFloat("MusicVolume"));
        Session.Get<DiskQueue>().Wait();
        Assert.Empty(Directory.GetFiles(game.DataFolder, $"*{SafeFile.DraftSuffix}*"));
    }

    [Theory]
    [InlineData("settings.json")]
    [InlineData("TmPlayerSave.save.backup")]
    [InlineData("data/*")]
    [InlineData("AssetBundles/*/Version.ini")]
    [InlineData("services/notifications.json")]
    public void A_file_without_which_one_can_play_keeps_nobody_out_and_is_kept_untouched(string name)
    {
        using GameDriver game = RestartWithout(name, out Dictionary<string, byte[]> unreadable);
        game.WaitForTitle();
        Assert.Equal(70, PlayerRuntimeData.PlayerDiamons());
        AssertKept(game, unreadable);
    }

    [Theory]
    [InlineData("settings.json*")]
    [InlineData("services/accounts.json*")]
    public void Nobody_becomes_another_player_because_a_program_looks_at_a_file_and_its_backup(string name)
    {
        using GameDriver game = RestartWithout(name, out Dictionary<string, byte[]> unreadable);
        game.TapWhenReady(TryAgain);
        game.WaitUntil(() => game.CanTap(GoOn));
        unreadable.Clear();
        game.Tap(TryAgain);
        game.WaitForLogin();
        Session.Get<DiskQueue>().Wait();
        Assert.Empty(Directory.GetFiles(game.DataFolder, $"*{SafeFile.DamagedSuffix}*", SearchOption.AllDirectories));
    }

    [Theory]
    [InlineData("TmPlayerSave.save", 70, false)]
    [InlineData("TmPlayerSave.save*", 0, false)]
    [InlineData("TmPlayerSave.save", 70, true)]
    [InlineData("TmPlayerSave.save*", 0, true)]
    public void Who_cannot_read_his_save_can_go_on_with_the_last_good_copy_once_trying_again_has_not_helped(
        string name, int diamonds, bool isHeldInPlace)
    {
        using GameDriver game = RestartWithout(name, out Dictionary<string, byte[]> unreadable, isHeldInPlace);
        game.WaitUntil(() => game.CanTap(TryAgain));
        Assert.False(game.CanTap(GoOn));
        game.Tap(TryAgain);
        game.TapWhenReady(GoOn);
        game.TapWhenReady("CommonSmallDialog/BG/EnterBtn");
        Assert.Equal(diamonds, PlayerRuntimeData.PlayerDiamons());
        AssertKept(game, unreadable);

        PlayerRuntimeData.PlayerDiamons(5);
        PlayerRuntimeData.SaveNow();
        Dictionary<string, byte[]> kept = new(unreadable);
        game.Restart(whileClosed: unreadable.Clear);
        game.WaitForTitle();
        Assert.Equal((SaveOrigin.SaveFile, diamonds + 5), (PlayerRuntimeData.ProgressOrigin, PlayerRuntimeData.PlayerDiamons()));
        PlayerRuntimeData.SaveNow();
        PlayerRuntimeData.SaveNow();
        AssertKept(game, kept);
    }

    [Fact]
    public void Nobody_who_leaves_is_promised_a_save_that_the_disk_refuses_or_has_not_taken_yet()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        Session.Get<Disk>().Writing = path => throw new IOException(path);
        PlayerRuntimeData.SaveNow();
        game.TapWhenReady("CommonSmallDialog/BG/EnterBtn");
        Assert.DoesNotContain(Promise, WordsOfFarewell(game));

        Session.Get<Disk>().Writing = null;
        PlayerRuntimeData.SaveNow();
        Assert.Contains(Promise, WordsOfFarewell(game));

        using var disk = new SemaphoreSlim(0);
        Session.Get<Disk>().Writing = _ => disk.Wait(TimeSpan.FromSeconds(20));
        Assert.DoesNotContain(Promise, WordsOfFarewell(game));
        disk.Release(1000);
    }

    private static string WordsOfFarewell(GameDriver game)
    {
        game.Seconds(1);
        game.Press(Key.Back);
        game.Seconds(2);
        string words = game.Text($"{Common.QuitGamePanel}/BG/DescriptionTxt");
        game.Press(Key.Back);
        return words;
    }

    /// <summary>A game that was played before, and to which some of its files are refused for good.</summary>
    private static GameDriver RestartWithout(string name, out Dictionary<string, byte[]> refused, bool isHeldInPlace = false)
    {
        Dictionary<string, byte[]> unreadable = [];
        var game = new GameDriver(new DriverOptions
        {
            Prepare = () =>
            {
                Session.Get<Disk>().Reading = Refuse;
                Session.Get<Disk>().Touching = isHeldInPlace ? Refuse : null;
            },
        });
        game.WaitForLogin();
        PlayerRuntimeData.PlayerDiamons(70);
        PlayerStatistics.Instance.Save();
        PlayerRuntimeData.SaveNow();
        PlayerRuntimeData.SaveNow();
        game.Restart(whileClosed: () =>
        {
            foreach (string path in Directory.GetFiles(game.DataFolder, "*", SearchOption.AllDirectories))
            {
                if (FileSystemName.MatchesSimpleExpression(name, Path.GetRelativePath(game.DataFolder, path)))
                    unreadable[path] = File.ReadAllBytes(path);
            }
        });
        Assert.NotEmpty(unreadable);
        refused = unreadable;
        return game;

        void Refuse(string path)
        {
            if (unreadable.TryGetValue(Path.GetFullPath(path), out byte[]? content) && File.ReadAllBytes(path).SequenceEqual(content))
                throw new IOException("Input/output error");
        }
    }

    /// <summary>In its place, or under another name.</summary>
    private static void AssertKept(GameDriver game, Dictionary<string, byte[]> unreadable)
    {
        FileWriter.For(game.DataFolder).Wait();
        foreach ((string path, byte[] content) in unreadable)
        {
            string[] places = Directory.GetFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + "*");
            Assert.Contains(places, place => File.ReadAllBytes(place).SequenceEqual(content));
        }
    }
}
