using System.IO.Enumeration;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Sound;
using Harborbite.Desktop;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Storage;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Online;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Saves;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Tests.Save;

/// <summary>Files that another program holds for a while.</summary>
public sealed class HeldFileTests
{
    private const string Notice = "FilesRefused";
    private const string GoOn = "FilesRefused/BG/GoOnBtn";
    private const string Promise = "Your progress is saved.";

    private string? account;

    [Theory]
    [InlineData(0.1, false)]
    [InlineData(1, false)]
    [InlineData(10, true)]
    [InlineData(60, true)]
    public void A_start_a_purchase_a_save_and_a_setting_survive_them_and_only_a_long_wait_for_a_start_is_told(double seconds, bool isTold)
    {
        OtherProgram program = new() { Seconds = seconds };
        using var game = new GameDriver(new DriverOptions
        {
            Prepare = () =>
            {
                program.Attach();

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

        for (int start = 1; start <= 3; start++)
        {
            // The last start comes when nobody holds anything any more, and must not change a file before it has read it.
            bool isLate = start == 3;
            game.Restart(whileClosed: isLate ? () => program.PassTime(seconds) : program.HoldAllFiles);
            bool wasTold = false;
            game.WaitUntil(
                () =>
                {
                    wasTold |= game.IsShown(Notice);
                    return game.CanTap(GameDriver.PlayButton);
                },
                seconds + 30);
            Assert.Equal(isTold && !isLate, wasTold);
            game.WaitForLogin();
            Assert.Equal(SaveOrigin.SaveFile, PlayerRuntimeData.ProgressOrigin);
            Assert.Equal(100, PlayerRuntimeData.PlayerDiamons());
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
        Assert.Equal(SaveOrigin.SaveFile, PlayerRuntimeData.ProgressOrigin);
        Assert.Equal(70, PlayerRuntimeData.PlayerDiamons());
        Assert.Equal(0.3f, StoredSettings.GetFloat("MusicVolume"));
        Session.Get<DiskQueue>().Wait();
        Assert.Empty(Directory.GetFiles(game.DataFolder, $"*{SafeFile.DraftSuffix}*"));
    }

    [Theory]
    [InlineData("settings.json")]
    [InlineData("TmPlayerSave (conflicted copy).save")]
    [InlineData("data/*")]
    [InlineData("AssetBundles/*/Version.ini")]
    [InlineData("services/notifications.json")]
    public void A_file_without_which_one_can_play_keeps_nobody_out_and_stays_untouched(string name)
    {
        using GameDriver game = RestartWithout(name, out Dictionary<string, byte[]> unreadable);
        game.WaitForTitle();
        Assert.Equal(70, PlayerRuntimeData.PlayerDiamons());
        game.Restart();
        AssertUntouched(unreadable);
    }

    [Theory]
    [InlineData("settings.json*")]
    [InlineData("services/accounts.json*")]
    public void Nobody_becomes_another_player_because_a_program_looks_at_a_file_and_its_backup(string name)
    {
        using GameDriver game = RestartWithout(name, out Dictionary<string, byte[]> unreadable);
        game.TapWhenReady(GoOn);
        game.WaitForTitle();
        game.Seconds(5);
        VoiceManager.ChangeMusicVolume(0.4f);
        Assert.False(Global.FBPFmanager.IsPFLogined(social: false));

        game.Restart(whileClosed: unreadable.Clear);
        game.WaitForLogin();
        Assert.Equal(account, PlayerRuntimeData.GetPrePlayFabID());
        Assert.Equal(0.4f, StoredSettings.GetFloat("MusicVolume"));
        Assert.False(Global.AfterCompareTimeStamp_NeedReplace);
        Session.Get<DiskQueue>().Wait();
        Assert.Empty(Directory.GetFiles(game.DataFolder, $"*{SafeFile.MeanwhileSuffix}*", SearchOption.AllDirectories));
    }

    [Fact]
    public void Settings_of_which_only_the_backup_can_be_read_still_tell_who_the_player_is()
    {
        using GameDriver game = RestartWithout("settings.json*", out Dictionary<string, byte[]> refused);
        game.TapWhenReady(GoOn);
        game.WaitForTitle();
        game.Seconds(5);
        game.Restart(whileClosed: () => refused.Remove(Path.Combine(game.DataFolder, "settings.json.backup")));
        game.WaitForLogin();
        Assert.Equal(account, PlayerRuntimeData.GetPrePlayFabID());
    }

    /// <summary>In the second start only their backup can be read, and in the third not what was set meanwhile.</summary>
    [Fact]
    public void Settings_that_are_held_for_a_start_come_back_with_what_was_set_before_and_meanwhile()
    {
        using GameDriver game = RestartWithout("*(conflicted copy).save", out Dictionary<string, byte[]> refused);
        game.WaitForTitle();
        StoredSettings.SetInt("Before", 1);
        StoredSettings.Save();
        StoredSettings.SetInt("Before", 2);
        game.Restart(whileClosed: () => Hold("settings.json"));
        game.WaitForTitle();
        Assert.Equal(1, StoredSettings.GetInt("Before"));
        StoredSettings.SetInt("Meanwhile", 3);

        game.Restart(whileClosed: () => Hold("settings.json.meanwhile-1"));
        game.WaitUntil(() => game.IsShown(Notice));
        refused.Clear();
        game.WaitForTitle();
        Assert.Equal((2, 3), (StoredSettings.GetInt("Before"), StoredSettings.GetInt("Meanwhile")));

        void Hold(string name)
        {
            refused.Clear();
            string path = Path.Combine(game.DataFolder, name);
            refused[path] = File.ReadAllBytes(path);
        }
    }

    /// <summary>A program that still holds what was set beside the settings keeps it from being deleted once it has joined them.</summary>
    [Fact]
    public void What_was_set_while_the_settings_were_held_joins_them_only_once()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        StoredSettings.SetInt("Volume", 7);
        game.Restart(whileClosed: () =>
        {
            LeaveSettings(game, 1, """{ "Volume": "3" }""");
            LeaveSettings(game, 2, "");
            LeaveSettings(game, 3, """{ "Language": "2" }""");
        });
        game.WaitForTitle();
        Assert.Equal((7, 2), (StoredSettings.GetInt("Volume"), StoredSettings.GetInt("Language")));
    }

    [Fact]
    public void What_was_set_in_several_starts_without_the_settings_joins_them_in_its_order_once_all_of_it_can_be_read()
    {
        using GameDriver game = RestartWithout("*(conflicted copy).save", out Dictionary<string, byte[]> refused);
        game.WaitForTitle();
        game.Restart(whileClosed: () =>
        {
            string first = LeaveSettings(game, 1, """{ "Volume": "3", "Language": "1", "Music": "6" }""");
            LeaveSettings(game, 2, """{ "Language": "2" }""");
            refused[first] = File.ReadAllBytes(first);
        });
        game.WaitForTitle();
        StoredSettings.SetInt("Volume", 4);
        game.Restart(whileClosed: refused.Clear);
        game.WaitForTitle();
        Assert.Equal(
            (4, 2, 6), (StoredSettings.GetInt("Volume"), StoredSettings.GetInt("Language"), StoredSettings.GetInt("Music")));
    }

    /// <summary>A virus scanner first holds a file and then takes it away. What was played meanwhile is the progress now.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_new_game_begins_because_a_save_that_was_held_is_gone(bool isOtherHeld)
    {
        using GameDriver game = RestartWithout("TmPlayerSave.save*", out Dictionary<string, byte[]> refused);
        game.TapWhenReady(GoOn);
        game.WaitForTitle();
        Assert.NotNull(FullScreen.WasOn);
        PlayerRuntimeData.PlayerDiamons(5);
        game.Restart(whileClosed: () =>
        {
            foreach (string path in refused.Keys)
                File.Delete(path);
            refused.Clear();
            string played = Path.Combine(game.DataFolder, "TmPlayerSave.save.meanwhile-1");
            if (isOtherHeld)
                refused[played] = File.ReadAllBytes(played);
        });
        if (isOtherHeld)
            game.WaitUntil(() => game.IsShown(Notice));
        refused.Clear();
        game.WaitForTitle();
        Assert.Equal(SaveOrigin.SaveFile, PlayerRuntimeData.ProgressOrigin);
        Assert.Equal(5, PlayerRuntimeData.PlayerDiamons());
    }

    [Fact]
    public void A_choice_between_two_saves_that_a_full_disk_does_not_take_comes_again()
    {
        using GameDriver game = RestartWithout("TmPlayerSave.save", out Dictionary<string, byte[]> refused);
        game.TapWhenReady(GoOn);
        game.WaitForTitle();
        PlayerRuntimeData.PlayerDiamons(5);
        PlayerRuntimeData.SaveNow();
        refused.Clear();
        game.WaitFor(Common.GameProgressReplaceDialog);
        Session.Get<Disk>().Writing = path => throw new IOException(path);
        Choose(game, "localBtn");
        game.Seconds(1);
        game.Restart();
        game.WaitFor(Common.GameProgressReplaceDialog);
        Assert.Equal(("55", "70"), (game.Text("ServerBg/DiamondTxt"), game.Text("DeviceBg/DiamondTxt")));
    }

    [Theory]
    [InlineData("TmPlayerSave.save", 50, false, "serverBtn")]
    [InlineData("TmPlayerSave.save", 50, true, "localBtn")]
    [InlineData("TmPlayerSave.save*", 0, false, "localBtn")]
    [InlineData("TmPlayerSave.save*", 0, true, "serverBtn")]
    public void Who_goes_on_without_his_save_chooses_between_the_two_once_it_can_be_read(
        string name, int diamonds, bool isReleasedInPlay, string button)
    {
        using GameDriver game = RestartWithout(name, out Dictionary<string, byte[]> unreadable);
        game.WaitUntil(() => game.IsShown(Notice));
        Assert.False(game.CanTap(GoOn));
        game.TapWhenReady(GoOn);
        game.WaitForTitle();
        Assert.Equal(diamonds, PlayerRuntimeData.PlayerDiamons());
        Assert.False(PlayerRuntimeData.HasSaveNotice);
        PlayerRuntimeData.PlayerDiamons(5);

        // Nothing is asked twice while it lasts.
        game.Restart();
        game.WaitForTitle();
        Assert.Equal(diamonds + 5, PlayerRuntimeData.PlayerDiamons());
        AssertUntouched(unreadable);
        if (isReleasedInPlay)
            unreadable.Clear();
        else
            game.Restart(whileClosed: unreadable.Clear);

        game.WaitFor(Common.GameProgressReplaceDialog);
        (int played, int other) = isReleasedInPlay ? (diamonds + 5, 70) : (70, diamonds + 5);
        Assert.Equal(($"{other}", $"{played}"), (game.Text("ServerBg/DiamondTxt"), game.Text("DeviceBg/DiamondTxt")));
        Choose(game, button);
        int kept = button == "serverBtn" ? other : played;
        Assert.Equal(kept, PlayerRuntimeData.PlayerDiamons());

        game.Restart();
        game.WaitForLogin();
        game.Seconds(3);
        Assert.False(game.IsShown(Common.GameProgressReplaceDialog));
        Assert.Equal(SaveOrigin.SaveFile, PlayerRuntimeData.ProgressOrigin);
        Assert.Equal(kept, PlayerRuntimeData.PlayerDiamons());
        Assert.Empty(Directory.GetFiles(game.DataFolder, $"*{SafeFile.MeanwhileSuffix}*"));
        Assert.Contains(
            Directory.GetFiles(game.DataFolder, $"*{TmSaveFile.ReplacedSuffix}*"),
            aside => TmSaveFile.Parse(File.ReadAllBytes(aside))!.PlayerDiamons == played + other - kept);
    }

    /// <summary>What he has played on an older copy has reached the cloud, and is more. Twice he closes the game at "All set!".</summary>
    [Fact]
    public void A_save_that_was_held_gives_way_to_no_cloud_copy_before_the_player_has_chosen()
    {
        using GameDriver game = RestartWithout("TmPlayerSave.save", out Dictionary<string, byte[]> refused);
        game.TapWhenReady(GoOn);
        game.WaitForLogin();
        PlayerRuntimeData.PlayerDiamons(30);
        game.WaitUntil(() => PlayerRuntimeData.UnsentFingerprint is null);
        for (int start = 1; start <= 3; start++)
        {
            game.Restart(whileClosed: refused.Clear);
            game.WaitFor(Common.GameProgressReplaceDialog);
            Assert.Equal(("80", "70"), (game.Text("ServerBg/DiamondTxt"), game.Text("DeviceBg/DiamondTxt")));
            game.TapWhenReady("localBtn");
            game.Tap("Warnning/ConfirmBtn");
        }
        game.TapWhenReady("Notice/ConfirmBtn");
        game.WaitUntilGone(Common.GameProgressReplaceDialog);

        // The map does not ask the same again.
        game.EnterCity(keys: 3);
        game.WaitForQuietMap();
        Assert.Equal(70, PlayerRuntimeData.PlayerDiamons());
    }

    /// <summary>From another computer, or from his own backup: by hand, or by a program that synchronises folders.</summary>
    [Theory]
    [InlineData(false, false, 10, 70)]
    [InlineData(true, false, 70, 10)]
    [InlineData(true, true, 70, 10)]
    public void A_save_that_is_brought_into_the_folder_is_offered_beside_what_was_played_there(
        bool comesInPlay, bool comesWithNext, int played, int offered)
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        Disk disk = Session.Get<Disk>();
        string save = Path.Combine(game.DataFolder, Common.PlayerSaveFileName);
        PlayerRuntimeData.PlayerDiamons(10);
        PlayerRuntimeData.SaveNow();
        Session.Get<DiskQueue>().WaitUntilIdle();
        byte[] brought = File.ReadAllBytes(save);
        PlayerRuntimeData.PlayerDiamons(20);
        PlayerRuntimeData.SaveNow();
        Session.Get<DiskQueue>().WaitUntilIdle();
        if (comesWithNext)
            disk.Touching = BringBeforeBackupGoes;
        else if (comesInPlay)
            File.WriteAllBytes(save, brought);
        else
            disk.Touching = path => throw new IOException(path);
        PlayerRuntimeData.PlayerDiamons(40);
        game.Restart(whileClosed: () =>
        {
            if (!comesInPlay)
                File.WriteAllBytes(save, brought);
        });
        game.WaitFor(Common.GameProgressReplaceDialog);
        Assert.Equal(($"{offered}", $"{played}"), (game.Text("ServerBg/DiamondTxt"), game.Text("DeviceBg/DiamondTxt")));

        // Until he has chosen, nobody may take it for a left-over.
        Assert.True(File.Exists($"{save}{SafeFile.MeanwhileSuffix}1"));

        // The game has looked at the save by then, and is about to replace it.
        void BringBeforeBackupGoes(string path)
        {
            if (path != save + SafeFile.BackupSuffix)
                return;
            disk.Touching = null;
            File.WriteAllBytes(save, brought);
        }
    }

    /// <summary>Meanwhile a program that cleans up has taken away all that looks like a left-over.</summary>
    [Fact]
    public void A_save_that_was_brought_never_passes_for_the_latest_progress_while_that_is_held()
    {
        using GameDriver game = RestartWithout("*(conflicted copy).save", out Dictionary<string, byte[]> refused);
        game.WaitForTitle();
        string save = Path.Combine(game.DataFolder, Common.PlayerSaveFileName);
        PlayerRuntimeData.SaveNow();
        Session.Get<DiskQueue>().WaitUntilIdle();
        File.Copy(save + SafeFile.BackupSuffix, save, overwrite: true);
        PlayerRuntimeData.PlayerDiamons(5);
        game.Restart(whileClosed: () =>
        {
            Assert.True(File.Exists($"{save}{SafeFile.MeanwhileSuffix}1"));
            Array.ForEach(Directory.GetFiles(game.DataFolder, $"*{SafeFile.DraftSuffix}*"), File.Delete);
            refused[save] = File.ReadAllBytes(save);
        });
        game.WaitUntil(() => game.IsShown(Notice) || PlayerRuntimeData.SaveDataRef is not null);
        Assert.True(game.IsShown(Notice));
    }

    [Fact]
    public void The_store_sells_nothing_until_it_can_read_what_was_bought_and_then_still_knows_it()
    {
        using GameDriver game = RestartWithout("*(conflicted copy).save", out Dictionary<string, byte[]> refused);
        game.Restart(whileClosed: () =>
        {
            string ledger = Path.Combine(game.DataFolder, "services/store.json");
            File.WriteAllText(ledger, """{ "Unfinished": [{ "TransactionId": "1", "ProductId": "bundle1", "Signature": "" }] }""");
            refused[ledger] = File.ReadAllBytes(ledger);
        });
        game.WaitForTitle();
        Assert.False(AskStore().Succeeded);
        refused.Clear();
        Assert.Equal("1", Assert.Single(AskStore().Value!.Unfinished).TransactionId);

        ServiceReply<StoreCatalog> AskStore()
        {
            ServiceReply<StoreCatalog>? answer = null;
            Session.Find<IStore>()!.Initialize(["diamond_pack1"], reply => answer = reply);
            game.WaitUntil(() => answer is not null);
            return answer!.Value;
        }
    }

    [Fact]
    public void Who_is_back_at_his_save_and_has_yet_to_choose_waits_for_it_when_it_is_held_again()
    {
        using GameDriver game = RestartWithout("TmPlayerSave.save*", out Dictionary<string, byte[]> unreadable);
        string[] held = [.. unreadable.Keys];
        game.TapWhenReady(GoOn);
        game.WaitForTitle();
        PlayerRuntimeData.PlayerDiamons(5);
        game.Restart(whileClosed: unreadable.Clear);
        game.WaitFor(Common.GameProgressReplaceDialog);

        game.Restart(whileClosed: () => Array.ForEach(held, path => unreadable[path] = File.ReadAllBytes(path)));
        game.WaitUntil(() => game.IsShown(Notice));
        unreadable.Clear();
        game.WaitFor(Common.GameProgressReplaceDialog);
        Assert.Equal(70, PlayerRuntimeData.PlayerDiamons());
    }

    /// <summary>What was played in the first of two starts without the save is still held when he takes the save again.</summary>
    [Fact]
    public void Who_has_chosen_his_save_is_not_given_what_he_played_long_before_when_it_is_held_again()
    {
        using GameDriver game = RestartWithout("TmPlayerSave.save*", out Dictionary<string, byte[]> unreadable);
        string[] saves = [.. unreadable.Keys];
        game.TapWhenReady(GoOn);
        game.WaitForTitle();
        PlayerRuntimeData.PlayerDiamons(5);
        game.Restart(whileClosed: () => Hold($"{saves.MinBy(path => path.Length)}{SafeFile.MeanwhileSuffix}1"));
        game.TapWhenReady(GoOn);
        game.WaitForTitle();
        PlayerRuntimeData.PlayerDiamons(7);
        Array.ForEach(saves, path => unreadable.Remove(path));
        game.WaitFor(Common.GameProgressReplaceDialog);
        Choose(game, "serverBtn");
        Assert.Equal(70, PlayerRuntimeData.PlayerDiamons());

        game.Restart(whileClosed: () =>
        {
            unreadable.Clear();
            Array.ForEach(saves, Hold);
        });
        game.WaitUntil(() => game.IsShown(Notice) || PlayerRuntimeData.SaveDataRef is not null);
        Assert.True(game.IsShown(Notice));

        void Hold(string path) => unreadable[path] = File.ReadAllBytes(path);
    }

    [Fact]
    public void A_data_folder_that_is_away_for_a_moment_is_waited_for()
    {
        using var game = new GameDriver();
        game.WaitForLogin();
        PlayerRuntimeData.PlayerDiamons(70);
        game.Restart(whileClosed: () =>
        {
            // Nobody can make a folder on a drive that is not there.
            Directory.Move(game.DataFolder, game.DataFolder + "-away");
            File.WriteAllText(game.DataFolder, "");
        });
        game.WaitUntil(() => game.IsShown(Notice));
        File.Delete(game.DataFolder);
        Directory.Move(game.DataFolder + "-away", game.DataFolder);
        game.WaitForLogin();
        Assert.Equal(70, PlayerRuntimeData.PlayerDiamons());
    }

    [Fact]
    public void Files_may_lie_in_the_root_of_a_disk()
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => { } });
        string root = Path.GetPathRoot(game.DataFolder)!;
        Assert.False(Session.Get<StoredFiles>().IsLeftOut(root) || Session.Get<StoredFiles>().IsLeftOut(root + "settings.json"));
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

    /// <summary>What a start has set while the settings were held.</summary>
    private static string LeaveSettings(GameDriver game, int number, string content)
    {
        string path = Path.Combine(game.DataFolder, $"settings.json{SafeFile.MeanwhileSuffix}{number}");
        File.WriteAllText(path, content);
        return path;
    }

    private static void Choose(GameDriver game, string button)
    {
        game.TapWhenReady(button);
        game.Tap("Warnning/ConfirmBtn");
        game.TapWhenReady("Notice/ConfirmBtn");
        game.WaitUntilGone(Common.GameProgressReplaceDialog);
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
    private GameDriver RestartWithout(string name, out Dictionary<string, byte[]> refused)
    {
        Dictionary<string, byte[]> unreadable = [];
        var game = new GameDriver(new DriverOptions
        {
            Prepare = () =>
            {
                Session.Get<Disk>().Touching = Refuse;
                Session.Get<Disk>().Reading = Session.Get<Disk>().Touching;
            },
        });
        game.WaitForLogin();
        PlayerRuntimeData.PlayerDiamons(50);
        PlayerStatistics.Instance.Save();
        account = PlayerRuntimeData.GetPrePlayFabID();
        PlayerRuntimeData.SaveNow();
        PlayerRuntimeData.PlayerDiamons(20);
        game.Restart(whileClosed: () =>
        {
            // Programs that sync files leave such copies.
            string save = Path.Combine(game.DataFolder, Common.PlayerSaveFileName);
            File.Copy(save, save.Replace(".save", " (conflicted copy).save"));
            File.WriteAllText(Path.Combine(game.DataFolder, "services/store.json"), "{}");
            foreach (string path in Directory.GetFiles(game.DataFolder, "*", SearchOption.AllDirectories))
            {
                if (FileSystemName.MatchesSimpleExpression(name, Path.GetRelativePath(game.DataFolder, path).Replace('\\', '/')))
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

    private static void AssertUntouched(Dictionary<string, byte[]> unreadable) =>
        Assert.All(unreadable, file => Assert.Equal(file.Value, File.ReadAllBytes(file.Key)));
}
