/*
 * Plays the running game against a backend kept on this computer, to check how the save here and
 * its copy in the cloud are brought together. A test usually sets Diamonds, changes the cloud copy
 * through Game.PlayElsewhere or by writing Game.CloudFile, then syncs or restarts and compares
 * both numbers. Global.AfterCompareTimeStamp_NeedReplace is the third thing to watch: it is true
 * when the two saves conflict and neither may replace the other unasked. After a restart the tests
 * wait for the login or for a control before they judge, as the comparison belongs to the start.
 * BuyPackAfterPlayingElsewhere and Keep hold the steps that the purchase tests share.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Inputs;
using Harborbite.Items;
using Harborbite.LevelUI;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Services;
using Harborbite.UI;

namespace Harborbite.Tests.Online;

public sealed class CloudSaveTests : AccountTest
{
    /// <summary>
    /// A finished upload as TakeCalls spells it: names in call order with a space between, so it
    /// can be spliced into an expected string.
    /// </summary>
    private const string Upload = "InitiateUpload PUT FinalizeUpload";

    /// <summary>
    /// Parses the file anew at each use, so an assertion sees what the cloud holds now and not what
    /// the game remembers.
    /// </summary>
    private int CloudDiamonds => SaveJson.Read(File.ReadAllText(Game.CloudFile)).PlayerDiamons;

    [Fact]
    public void The_first_start_makes_an_account_and_later_ones_keep_its_copy_fresh()
    {
        // Here no GET follows ListFiles, unlike at the restart below: there is no copy to fetch
        // yet, so the upload comes straight after the listing.
        Assert.Equal($"LoginWithDevice LoginWithDevice LinkCustomId ListFiles {Upload}", TakeCalls());
        string shownId = Game.Text("PFIDText");
        Assert.Matches("^ID: [0-9A-F]{16}$", shownId);

        Diamonds = 77;
        Game.Restart();
        Game.WaitForLogin();
        // A later start goes to the cloud twice: one round that lists and gets without uploading,
        // then one that links the id, lists and gets again and ends with an upload. The strings
        // are compared whole, so an extra or a swapped call fails too.
        Assert.Equal($"LoginWithDevice ListFiles GET LoginWithDevice LinkCustomId ListFiles GET {Upload}", TakeCalls());
        Assert.Equal(77, Diamonds);
        Assert.Equal(77, CloudDiamonds);
        Assert.Equal(shownId, Game.Text("PFIDText"));

        // A sync during play needs no login, but it still reads the copy before it uploads. That
        // is how progress from another device can be noticed in time.
        Sync();
        Assert.Equal($"ListFiles GET {Upload}", TakeCalls());
    }

    [Fact]
    public void Another_devices_copy_is_never_overwritten_unasked_and_what_it_replaces_at_a_start_is_kept()
    {
        // The sync must leave the 500 in the cloud and raise the flag. Nothing has been played
        // here, so the next start may take the copy without asking.
        Game.PlayElsewhere(copy => copy.PlayerDiamons = 500);
        Sync();
        Assert.Equal(500, CloudDiamonds);
        Assert.True(Global.AfterCompareTimeStamp_NeedReplace);

        Game.Restart();
        Game.WaitForLogin();
        Assert.Equal(500, Diamonds);
        // Assert.Single wants exactly one such file: the save that was replaced is set aside, not
        // lost.
        Assert.Single(Directory.GetFiles(Game.DataFolder, "*.replaced-*"));
    }

    /// <summary>
    /// The bodies are damaged to different depths. "&lt;html&gt;" is no JSON at all, the third has
    /// a time stamp but no worlds, and the last has an empty list of worlds, so being valid JSON is
    /// not enough to count as a save.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("<html>")]
    [InlineData("""{"SaveTimeStamp":"1"}""")]
    [InlineData("""{"SaveTimeStamp":"1","PlayerWorldInfos":{"Worlds":[]}}""")]
    public void A_damaged_copy_replaces_nothing_and_is_kept_while_a_new_one_takes_its_place(string body)
    {
        Diamonds = 77;
        File.WriteAllText(Game.CloudFile, body);
        Game.Restart();
        Game.WaitForLogin();
        Assert.Equal(77, Diamonds);
        Assert.False(Global.AfterCompareTimeStamp_NeedReplace);
        Assert.Null(PlayerRuntimeData.ServerData);
        Assert.Equal(77, CloudDiamonds);
        // Single returns the one file it finds, so this checks both that one damaged copy was set
        // aside and that its text is unchanged.
        Assert.Equal(body, File.ReadAllText(Assert.Single(Directory.GetFiles(Game.DataFolder, "*.cloud-*"))));

        // A second change shows that the copy just uploaded is accepted as this device's own and
        // that syncing goes on as usual.
        Diamonds = 78;
        Sync();
        Assert.Equal(78, CloudDiamonds);
    }

    /// <summary>
    /// Each case lowers one number of the copy: 2 keys with level status 4, or 3 keys with level
    /// status 3. The copy's 500 diamonds against 10 here must not make up for that.
    /// </summary>
    [Theory]
    [InlineData(2, 4)]
    [InlineData(3, 3)]
    public void A_copy_with_less_of_anything_never_replaces_the_save_at_a_start_unasked(int copiedKeys, int copiedStatus)
    {
        GoToMap();
        PlayerRuntimeData.LastEnterMaxLevel(4, cityId: 1);
        PlayerRuntimeData.PlayerLevelInfo(1, 4, IsForce: true);
        Diamonds = 10;
        Game.PlayElsewhere(copy =>
        {
            copy.PlayerDiamons = 500;
            copy.PlayerWorldInfos[0].Keys = copiedKeys;
            copy.PlayerWorldInfos[0].Levels[0] = copiedStatus;
        });

        Game.Restart();
        Game.WaitForLogin();
        // Until the player has chosen, both sides stay as they are: 10 here, 500 in the cloud.
        Assert.Equal(10, Diamonds);
        Assert.Equal(500, CloudDiamonds);
        Assert.True(Global.AfterCompareTimeStamp_NeedReplace);
        // The conflict is found at the login, but the question is awaited only after the play
        // button has been tapped.
        Game.TapWhenReady(GameDriver.PlayButton);
        Game.WaitFor(Common.GameProgressReplaceDialog);
    }

    /// <summary>Another computer has spent diamonds. What counts is what this one has won since its last copy.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(Reward.Gold)]
    [InlineData(Reward.Tickets)]
    [InlineData(100201)]
    public void A_copy_that_has_grown_out_of_the_save_replaces_it_at_a_start_unasked(int? wonSince)
    {
        GoToMap();
        Diamonds = 70;
        Sync();
        // The 70 diamonds were synced first, so the copy with 5 is a later state of this very
        // save. That is why the lower number may win here, while less of something stops the
        // replacement in the test above.
        Game.PlayElsewhere(copy => copy.PlayerDiamons = 5);
        // Paid after the sync, so the copy can't contain it. One unit is enough to make the
        // replacement a loss.
        if (wonSince is { } item)
            Wallet.Pay([new Reward(item, 1)]);
        Game.Restart();
        Game.WaitForLogin();
        // Compares both results at once. With nothing won, 5 diamonds arrive and no question is
        // open; with 1 gold won since, the 70 stay and the flag is raised.
        Assert.Equal(wonSince is null ? (5, false) : (70, true), (Diamonds, Global.AfterCompareTimeStamp_NeedReplace));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_older_copy_that_comes_back_to_the_cloud_replaces_nothing_unasked(bool isPlayedOn)
    {
        GoToMap();
        string cloudFile = Game.CloudFile;
        // Taken before the sync, so that writing these bytes back puts the cloud behind what this
        // device has already uploaded.
        byte[] older = File.ReadAllBytes(cloudFile);
        Diamonds = 70;
        Sync();
        File.WriteAllBytes(cloudFile, older);
        // Another device goes on from the older copy. Its copy is freshly changed, but it has not
        // grown out of the 70 diamonds, so it may not replace them as in the test above.
        if (isPlayedOn)
            Game.PlayElsewhere(copy => copy.PlayerDiamons = 5);
        Game.Restart();
        Game.WaitForLogin();
        Assert.Equal(70, Diamonds);
        Assert.True(Global.AfterCompareTimeStamp_NeedReplace);
    }

    [Fact]
    public void No_new_game_is_announced_if_the_cloud_still_has_the_progress_of_a_damaged_save()
    {
        GoToMap();
        Diamonds = 77;
        Sync();
        // The files are overwritten between closing and starting, when the running game can
        // neither read them first nor write them again.
        Game.Restart(whileClosed: () =>
        {
            // The trailing * takes in each file whose name begins with the save's name, so no
            // other local file of that name can supply the 77 diamonds.
            foreach (string save in Directory.GetFiles(Game.DataFolder, Common.PlayerSaveFileName + "*"))
                File.WriteAllText(save, "?");
        });
        Game.WaitFor(Common.CSDialog);
        Assert.Equal(77, Diamonds);
        Assert.Contains("Progress restored", Game.Texts(Common.CSDialog));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_choice_between_two_saves_tells_when_each_was_last_played(bool isCopyOfEarlierVersion)
    {
        GoToMap();
        // Spending a diamond counts as playing, which starting the game does not. The time is
        // taken right after it, in the form that the dialog shows.
        PlayerRuntimeData.PlayerDiamons(-1);
        string playedHere = $"{Time.LocalNow:yyyy-MM-dd HH:mm}";

        // On the next two days the game is started, but not played.
        for (int day = 1; day <= 2; day++)
        {
            // Two starts 20 hours apart move the clock on by 40 hours. The time shown for this
            // device must still be playedHere.
            Game.Restart(TimeSpan.FromHours(20));
            GoToMap();
        }
        Game.PlayElsewhere(copy =>
        {
            copy.PlayerDiamons = 500;
            // With a played time present, it wins over the later save time of 08:00 the next day.
            // Where it is null, the save time is used instead. Both cases therefore expect 23:59.
            copy.LastPlayedTime = isCopyOfEarlierVersion ? null : "07/30/2031 23:59:00";
            copy.LastSaveTime = isCopyOfEarlierVersion ? "07/30/2031 23:59:00" : "07/31/2031 08:00:00";
        });
        Sync();
        Assert.Equal("2031-07-30 23:59", Game.Text("ServerBg/LastSaveTime"));
        Assert.Equal(playedHere, Game.Text("DeviceBg/LastSaveTime"));
    }

    /// <summary>
    /// The backend's condition varies for the local save, whose choice has to reach the cloud. It
    /// must hold even if the backend fails or is slow at that moment.
    /// </summary>
    [Theory]
    [InlineData("serverBtn", ServiceCondition.Normal, 500)]
    [InlineData("localBtn", ServiceCondition.Normal, 77)]
    [InlineData("localBtn", ServiceCondition.Failing, 77)]
    [InlineData("localBtn", ServiceCondition.Slow, 77)]
    public void The_save_that_the_player_keeps_holds_from_then_on(string button, ServiceCondition backend, int kept)
    {
        GoToMap();
        Diamonds = 77;
        Game.PlayElsewhere(copy => copy.PlayerDiamons = 500);
        Sync();
        Assert.Equal(("500", "77"), (Game.Text("ServerBg/DiamondTxt"), Game.Text("DeviceBg/DiamondTxt")));

        ServiceSwitches.Set(OutsideService.Backend, backend);
        // Picks the other save first and declines at the warning, so that a choice taken back is
        // shown to leave nothing behind.
        Game.TapWhenReady(button == "localBtn" ? "serverBtn" : "localBtn");
        Game.Tap("NoBtn");
        Game.Tap(button);
        Game.Tap("Warnning/ConfirmBtn");
        Game.TapWhenReady("Notice/ConfirmBtn");
        Game.WaitUntilGone(Common.GameProgressReplaceDialog);
        Assert.Equal(kept, Diamonds);

        // The choice must outlast the session: a start may neither bring back the rejected save
        // nor ask again, and the cloud must have the kept number by then.
        Game.Restart();
        Game.WaitForLogin();
        Assert.Equal(kept, Diamonds);
        Assert.Equal(kept, CloudDiamonds);
        Assert.False(Global.AfterCompareTimeStamp_NeedReplace);
    }

    [Theory]
    [InlineData("serverBtn", 500)]
    [InlineData("localBtn", 77)]
    public void A_purchase_made_while_the_player_chooses_is_in_the_save_that_he_keeps(string button, int before)
    {
        GoToMap();
        // A slow validator keeps the purchase pending, so that the sync finds the conflict before
        // the diamonds arrive.
        BuyPackAfterPlayingElsewhere(ServiceCondition.Slow);
        Sync();
        // More than 77 means that the pack has been delivered. The limit leaves two seconds beyond
        // the slowest answer.
        Game.WaitUntil(() => Diamonds > 77, ServiceLine.SlowSeconds + 2);
        ServiceSwitches.SetAll(ServiceCondition.Normal);
        Game.TapWhenReady("BuyResultDialog/BG/EnterBtn");
        Game.Seconds(2);
        Game.Press(Key.Back);

        Keep(button);
        Game.Seconds(3);
        // The pack's 30 diamonds are added to whichever save is kept: 500 + 30 = 530 or 77 + 30 =
        // 107.
        Assert.Equal(before + 30, Diamonds);
        Game.Restart();
        Game.WaitForLogin();
        Assert.Equal(before + 30, Diamonds);
    }

    /// <summary>The purchase itself sends the save to the cloud, which only then is found to have another copy.</summary>
    [Fact]
    public void A_purchase_made_before_another_computers_progress_is_known_comes_again_for_that()
    {
        GoToMap();
        BuyPackAfterPlayingElsewhere(ServiceCondition.Normal);
        Game.WaitFor(Common.GameProgressReplaceDialog);
        // The pack goes to the save in use first, giving 107. When the cloud's save is then
        // chosen, the 30 must be paid again on top of its 500, or the player would lose what he
        // bought.
        Assert.Equal(77 + 30, Diamonds);
        Keep("serverBtn");
        Game.Seconds(3);
        Assert.Equal(500 + 30, Diamonds);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_copy_without_any_level_begins_with_the_first_ones_orders(bool hasSeenTitleAgain)
    {
        GoToMap();
        Global.IsBackToStart = hasSeenTitleAgain;
        // Leaves a level of region 2 selected. The copy knows only world 1, so the game must drop
        // this selection and begin with region 1, level 1.
        PlayerRuntimeData.LevelInfo = CDManager.Table<LevelInfoTable>().LevelInfo.Find(level => level.region == 2);
        Game.PlayElsewhere(copy => copy.PlayerWorldInfos = new() { Worlds = [new() { ID = 1, Levels = [1] }] });
        Sync();
        Game.TapWhenReady("serverBtn");
        Game.Tap("Warnning/ConfirmBtn");
        Game.Tap("Notice/ConfirmBtn");
        Game.WaitForScene(Common.GameScene1Name);
        Assert.Equal((1, 1), (RunningLevel.Info.region, RunningLevel.Info.lvl));
    }

    [Fact]
    public void An_upload_after_which_the_game_was_killed_is_not_taken_for_another_devices()
    {
        GoToMap();
        string? stampBefore = PlayerRuntimeData.GetLocalSaveTimeStamp();
        Sync();
        PlayerRuntimeData.PlayerGolds(500, IsInc: false);
        // Putting the old stamp back gives the state of a game killed after the upload but before
        // it noted the new stamp. The 500 gold, set after the upload, must survive as well.
        PlayerRuntimeData.SetLocalSaveTimeStamp(stampBefore);

        Game.Restart();
        Game.WaitForLogin();
        Assert.Equal(500, PlayerRuntimeData.PlayerGolds());
        Assert.False(Global.AfterCompareTimeStamp_NeedReplace);
    }

    [Fact]
    public void Syncs_and_fetches_that_overlap_are_no_conflict()
    {
        // Each round starts the second sync one frame later into the first, so that they meet at
        // different stages. The number differs per round, for example 103 at a lag of 3, so a copy
        // left over from an earlier round can't pass.
        for (int lag = 0; lag < 8; lag++)
        {
            Global.SaveNetData();
            Game.Frames(lag);
            Diamonds = 100 + lag;
            var fetcher = new PlayFabSaveFetcher();
            fetcher.Fetch();
            Sync();
            Assert.Equal(100 + lag, CloudDiamonds);
            Assert.False(Global.AfterCompareTimeStamp_NeedReplace);
            Assert.False(fetcher.NeedRestore);
        }
        // Proves that at least one round really broke into an upload. Without it the loop could
        // pass with no overlap at all.
        Assert.Contains("AbortUpload", Calls);
    }

    [Theory]
    [InlineData(ServiceCondition.Normal, "Your progress is up to date")]
    [InlineData(ServiceCondition.Offline, "An error occurred")]
    [InlineData(ServiceCondition.Slow, "An error occurred")]
    public void Restoring_from_the_settings_tells_why_nothing_was_restored(ServiceCondition backend, string message)
    {
        ServiceSwitches.Set(OutsideService.Backend, backend);
        Game.Tap("SettingsBtn");
        Game.TapWhenReady("RestoreArchiveBtn");
        // The limit lets a slow backend run into the game's own time limit, which must end in the
        // same message as being offline.
        Game.WaitFor(Common.GeneralPopUpDialog, timeout: 11);
        Assert.StartsWith(message, Game.Text("GeneralPopUpDialog/BG/DescriptionTxt"));
        Assert.False(UIManager.CheckPanelOpeningByName(Common.BusyPanel));
    }

    [Theory]
    [InlineData(ServiceCondition.Offline)]
    [InlineData(ServiceCondition.Slow)]
    [InlineData(ServiceCondition.Failing)]
    [InlineData(ServiceCondition.Nonsense)]
    public void The_game_starts_on_its_own_save_whatever_the_services_do(ServiceCondition condition)
    {
        Diamonds = 77;
        Game.PlayElsewhere(copy => copy.PlayerDiamons = 500);
        Game.Restart();
        // The services go bad only after the restart call, so the copy with 500 diamonds is
        // already in place and the start has to do without it.
        ServiceSwitches.SetAll(condition);
        Game.WaitFor(GameDriver.PlayButton, timeout: 15);
        // Gives late or repeated answers time to come in. They may neither change the save nor put
        // anything over the play button.
        Game.Seconds(40);
        Assert.Equal(77, Diamonds);
        Assert.True(Game.CanTap(GameDriver.PlayButton));
    }

    /// <summary>
    /// Leaves a conflict that the game does not know of yet and a purchase that has just been paid.
    /// It returns without waiting for the delivery, so the caller decides whether a sync or the
    /// purchase finds the other copy.
    /// </summary>
    private void BuyPackAfterPlayingElsewhere(ServiceCondition validator)
    {
        Diamonds = 77;
        Game.PlayElsewhere(copy => copy.PlayerDiamons = 500);
        Game.TapAndSettle("AddDiamonsBtn");
        ServiceSwitches.Set(OutsideService.AppServices, validator);
        Game.TapAndSettle("diamond_pack1/BuyBtn");
        Game.Tap(GameDriver.PayButton);
    }

    /// <summary>
    /// Confirms a choice through to the end. The dialog has to be open or about to open, and it is
    /// gone on return.
    /// </summary>
    private void Keep(string button)
    {
        Game.TapWhenReady(button);
        Game.Tap("Warnning/ConfirmBtn");
        Game.TapWhenReady("Notice/ConfirmBtn");
        Game.WaitUntilGone(Common.GameProgressReplaceDialog);
    }
}
