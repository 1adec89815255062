/*
 * Follows the save from the record in memory to the enciphered file and back through a restart. A
 * change is written at the end of its frame, and the file before it becomes the backup; a start
 * reads the save, then the backup, and only then begins a new game. Writing goes on beside the
 * frames, so a test calls Settle or Written, or waits for the save file, before it looks at the
 * disk. RestartOn puts a text of the test's choice in place while the game is closed.
 */
using System.Text.Json.Nodes;
using Harborbite.Core.Language;
using Harborbite.Engine.Storage;
using Harborbite.Playtest.Saves;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Tests.Config;
using static Harborbite.Save.AccountSave;
using static Harborbite.Save.HeartSave;
using static Harborbite.Save.PlayerRuntimeData;
using static Harborbite.Save.ProfileSave;
using static Harborbite.Save.SeenSave;
using static Harborbite.Save.UpgradeSave;

namespace Harborbite.Tests.Save;

public class SaveFileTests : PlayerTest
{
    private string BackupPath => SavePath + TmSaveFile.BackupSuffix;

    [Fact]
    public void A_first_game_is_written_as_indented_json_without_absent_members()
    {
        Settle();
        var json = Decipher(SavePath);

        Assert.StartsWith("{\n  \"LocalName\": \";hb;\",\n  \"PersonalPhotoID\": 0,", json);
        // A double keeps its decimal point even when it is whole, so 0.0 and not 0.
        Assert.Contains("\n  \"SpecialOfferEndTime\": 0.0,\n", json);
        Assert.Contains("\"LastResettingTime\": \"03/01/2027 00:00:00\"", json);
        Assert.DoesNotContain("null", json);
        var cities = JsonNode.Parse(json)!["PlayerWorldInfos"]!;
        Assert.Equal(1, (int)cities["Count"]!);
        Assert.Equal("[1,0,0,0,0,0,0,0,0,0]", cities["Worlds"]![0]!["Levels"]!.ToJsonString());
        Assert.Equal(SaveOrigin.NewGame, ProgressOrigin);
        Assert.Equal(5, PlayerEnergy());
        Assert.Equal(1, PlayerTickets());
        Assert.Equal(10, PlayerLeftTickets());
        Assert.Null(TakeSaveNotice());
    }

    [Fact]
    public void A_text_keeps_what_it_names_and_gets_the_bare_values_for_the_rest()
    {
        var whole = SaveJson.Write(FinishedPlayer.Record());
        // Writing, reading and writing again must give the same bytes; a member lost or changed on
        // the way would show here.
        Assert.Equal(whole, SaveJson.Write(SaveJson.Read(System.Text.Encoding.UTF8.GetString(whole))));

        // Unknown members are skipped, and a null FI becomes an object with its bare values. The
        // null world is dropped and Count is not believed: 7 is named, one world is left. A device
        // without a level gets 1.
        var record = SaveJson.Read("""
            { "Unknown": [1], "FI": null, "FruitRunInfo": {}, "ActivityMapInfo": { "Levels": { "9": 2, "3": 1 } },
              "PlayerWorldInfos": { "Count": 7, "Worlds": [null, { "Shops": [{ "Devices": [{ "ID": 2 }] }] }] } }
            """);

        Assert.Equal((0, -1, 0), (record.SlotMachineFreeTimes, record.FruitRunInfo!.characterId, record.FI.firstMap));
        Assert.Equal(1, Assert.Single(record.PlayerWorldInfos.Worlds).Shops[0].Devices[0].Level);
        // The keys keep the order of the text and are not sorted.
        Assert.Equal([9, 3], record.ActivityMapInfo!.Levels!.Keys);
    }

    [Fact]
    public void The_changes_of_a_frame_are_written_once_at_its_end_and_the_save_before_is_the_backup()
    {
        PlayerDiamons(3);
        Settle();

        PlayerDiamons(10);
        PlayerDiamons(100);

        // No frame has passed since the two changes, so the file still has the 3.
        Assert.Equal(3, SaveJson.Read(Decipher(SavePath)).PlayerDiamons);
        Assert.Equal(113, Written().PlayerDiamons);
        // 3 and not 13: had each change been written by itself, the backup would hold the state
        // between them.
        Assert.Equal(3, SaveJson.Read(Decipher(BackupPath)).PlayerDiamons);
        Assert.False(PlayerNeedSave || IsSavePending);
    }

    [Fact]
    public void Pausing_and_quitting_write_at_once_also_what_nobody_asked_to_save()
    {
        // Gets the first save out of the way, as one still waiting would carry the 4 along.
        // SetEnterHomeCount itself asks for no save.
        Settle();
        SetEnterHomeCount(4);
        Game.App.SetPaused(true);
        TmFileManager.Instance.SaveFile.Wait();
        Assert.Equal(4, SaveJson.Read(Decipher(SavePath)).EnterHomeCount);

        SetEnterHomeCount(5);
        Game.Restart();
        Assert.Equal(5, GetEnterHomeCount());
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("not a save", true)]
    [InlineData("AAAAAAAAAAAAAAAAAAAAAA==", false)]
    public void An_unreadable_save_is_set_aside_and_the_backup_tried_before_a_new_game(string damaged, bool isBackupSound)
    {
        PlayerDiamons(40);
        Settle();
        // Closing the game saves once more, which makes the file with the 40 diamonds the backup.
        // The damage has to come after that, or this last save would replace it.
        Game.Restart(whileClosed: () =>
        {
            File.WriteAllText(SavePath, damaged);
            if (!isBackupSound)
                File.WriteAllText(BackupPath, "broken too");
        });

        Assert.Equal(isBackupSound ? 40 : 0, Written().PlayerDiamons);
        Assert.Equal(isBackupSound ? SaveNotice.RestoredFromBackup : SaveNotice.SetAside, TakeSaveNotice());
        // Taking the notice clears it, so the player is told once.
        Assert.Null(TakeSaveNotice());
        Assert.Equal(damaged, File.ReadAllText($"{SavePath}{SafeFile.DamagedSuffix}1"));
        // The backup is set aside only if it was tried and could not be read either.
        Assert.Equal(!isBackupSound, File.Exists($"{BackupPath}{SafeFile.DamagedSuffix}1"));
    }

    [Fact]
    public void Json_of_another_shape_is_not_taken_for_a_new_game_and_every_such_file_is_kept()
    {
        PlayerDiamons(40);
        Settle();
        string[] shapes = ["{}", "[1]", """{ "PlayerWorldInfos": null }""", """{ "PlayerWorldInfos": { "Worlds": null } }"""];

        foreach (var (index, json) in shapes.Index())
        {
            // The text is enciphered properly, so only its shape can give it away: each one lacks
            // a list of worlds.
            RestartOn(json);
            Assert.Equal(SaveOrigin.Backup, ProgressOrigin);
            Assert.Equal(40, Written().PlayerDiamons);
            // The number rises from 1 to 4, so no file set aside earlier is overwritten.
            Assert.Equal(json, Decipher($"{SavePath}{SafeFile.DamagedSuffix}{index + 1}"));
        }
    }

    [Fact]
    public void Absurd_values_are_brought_within_their_limits()
    {
        RestartOn("""
            { "PlayerDiamons": -5, "YachtGolds": 2147483647, "PlayerEnergy": -900, "LastActiveCity": 55, "LastExitTime": "soon",
              "PlayerWorldInfos": { "Worlds": [{ "ID": 8, "Golds": -1, "Levels": [77, -3],
                                                 "Shops": [{ "ID": 1, "Devices": [{ "ID": 1, "Level": 99 }] }] }] } }
            """);

        // Negative amounts become 0 and the yacht's gold is cut to the cap. The exit time that is
        // no date does not stop the loading.
        Assert.Equal((0, 999_999_999, 0, 0), (PlayerDiamons(), YachtGolds(), PlayerEnergy(), PlayerGolds()));
        // City 55 is in no table, so city 1 is selected; the device's 99 becomes 3, the highest
        // level.
        Assert.Equal((1, 3), (PlayerSelectedWorld, PlayerDeviceLevel(1, 1)));
        // A level's status lies between 0 and 4, so 77 and -3 end at the two limits.
        Assert.Equal([4, 0], GetLevels(1));
    }

    [Fact]
    public void A_refused_write_is_reported_once_keeps_the_old_file_and_is_tried_again_until_one_works()
    {
        PlayerDiamons(1);
        Settle();
        Session.Get<Disk>().Writing = path => throw new IOException(path);

        PlayerDiamons(1);
        // The record has 1 + 1 = 2 by now, but the file on the disk must still be the old one.
        Assert.Equal(1, Written().PlayerDiamons);
        Assert.True(PlayerNeedSave && IsSaveFailing);
        Assert.False(SaveNow());
        Assert.Equal(SaveNotice.CannotWrite, TakeSaveNotice());
        // Two writes have failed, the frame's and that of SaveNow, yet there is only one notice.
        Assert.Null(TakeSaveNotice());

        Game.Seconds(10);
        Session.Get<Disk>().Writing = null;
        Settle();
        // Nothing changes the record after the disk works again, so the 2 can only reach the file
        // by a repeated try, which needs game time to pass.
        Game.Seconds(5);
        Settle();
        Assert.False(PlayerNeedSave || IsSaveFailing);
        Assert.Equal(2, Written().PlayerDiamons);
    }

    /// <summary>
    /// Each row adds up the corrections later than its version: the oldest gets all three, 1.0.5
    /// only that of the last level, 1.2.8 none. A version that cannot be read gets none either.
    /// </summary>
    [Theory]
    [InlineData("0.8.7+3", 2, 1, 2)]
    [InlineData("1.0.5", 5, 0, 2)]
    [InlineData("1.2.8", 5, 0, 15)]
    [InlineData("nightly", 5, 0, 15)]
    public void An_old_save_gets_the_corrections_made_since_its_version(string version, int gifts, int entered, int lastInParis)
    {
        // The five empty worlds put the last one in sixth place, which makes it city 6. Its level
        // 2 is the highest open one, so a LastEnterMaxLevel of 15 is corrected to 2.
        RestartOn($$"""
            { "HbAppVersion": "{{version}}", "BoughtGift": 5, "SpecialOfferEndTime": 1,
              "PlayerWorldInfos": { "Worlds": [{}, {}, {}, {}, {}, { "Levels": [2, 1], "LastEnterMaxLevel": 15 }] } }
            """);

        var written = Written();
        Assert.Equal((gifts, entered, lastInParis), (written.BoughtGift, written.FI.firstEnterGame, LastEnterMaxLevelByWorld(6)));
        Assert.Equal(HarborbiteGame.Version, written.HbAppVersion);
    }

    [Fact]
    public void An_old_home_becomes_the_yacht_and_an_old_token_leaves_the_file()
    {
        RestartOn("""
            { "AccessToken": "t0ken", "PlayerWorldInfos": { "Worlds": [{ "Levels": [1] }] },
              "Home": { "LastActivieRoom": 3, "HomeItems": [{ "ID": 7004002, "Skins": [1, 0], "UsingSkin": 1, "Count": 2 },
                                                            { "ID": 7000001, "Skins": [0, 0] }] } }
            """);

        var written = Written();
        Assert.Null(written.Home);
        // The last active room, 3, stands for all rooms up to it.
        Assert.Equal([1, 2, 3], written.YachtInfo.UnlockedRooms);
        // Only the item with an owned skin moves to the yacht; the one whose skins are all 0 is
        // dropped.
        Assert.Equal((1, 2), (Assert.Single(written.YachtInfo.ActivatedYachtItems).UsingSkinIndex, written.SlotMachineFreeTimes));
        // The token can still be had after the start, although the file no longer holds it.
        Assert.Equal("t0ken", GetAccessToken());
        Assert.DoesNotContain("t0ken", Decipher(SavePath));
    }

    [Fact]
    public void The_cloud_copy_replaces_the_save_which_is_kept_but_not_the_language_that_was_chosen_here()
    {
        PlayerDiamons(12);
        // Read back from the file, so it is a record of its own and the changes below do not touch
        // the one in play.
        ServerData = Written();
        ServerData.PlayerEnergy = 0;
        // A difference in energy alone is no reason to ask the player.
        Assert.False(IsNeedPlayerConfirmReplace());
        ServerData.PlayerWorldInfos[0].Levels[0] = 3;
        ServerData.SaveTimeStamp = "1234.5";
        Assert.True(IsNeedPlayerConfirmReplace());

        PlayerDiamons(1);
        PlayerLanguage((int)LanguageType.French);
        ReplaceServerDataToLocal();
        Game.Restart();

        Assert.Equal(12, PlayerDiamons());
        Assert.Equal(3, PlayerLevelInfo(1));
        Assert.Equal("1234.5", GetLocalSaveTimeStamp());
        Assert.Equal((int)LanguageType.French, PlayerLanguage());
        // The local save had 12 + 1 = 13 diamonds when it was replaced, and that is the one kept.
        Assert.Equal(13, SaveJson.Read(Decipher($"{SavePath}{TmSaveFile.ReplacedSuffix}1")).PlayerDiamons);
    }

    [Fact]
    public void The_developers_reset_begins_a_new_game_that_the_backup_does_not_undo()
    {
        PlayerDiamons(12);
        Settle();
        // Asks for a second save, since it is the save before the last that becomes the backup.
        SaveNow();

        // Saving is forbidden before the record goes and the files are deleted, so that nothing
        // writes the old progress back in between. Without a record, balances read as -1.
        ForbidSaveData = true;
        SaveDataRef = null;
        Assert.Equal(-1, PlayerDiamons());
        Assert.Equal(-1, PlayerEnergy(1));
        Assert.False(SaveNow());
        TmFileManager.Instance.DeleteSaveFile();
        TmFileManager.IsLoadedSave = false;
        Load(isDebugClean: true);

        // The 0 shows that neither file was read, and that saving is allowed again, as Written
        // needs a new file to read.
        Assert.Equal(0, Written().PlayerDiamons);
        Assert.Null(TakeSaveNotice());
    }

    /// <summary>
    /// Six cities, because the old saves above fill up to six worlds and city 6 is the one looked
    /// at.
    /// </summary>
    protected override void PutTables() => Fixtures.PutCities([20], [20], [20], [20], [20], [20]);
}
