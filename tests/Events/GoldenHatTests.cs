/*
 * Plays the golden hat contest in a driven game that starts on a Friday: invitation, points for
 * wins, boxes for first tries, result and prize. Most tests enter the contest, join, report wins
 * and then use ComeBack to move the clock and let the held announcements go. Many of them damage
 * something on the way, such as the records file, the save, the clock or the server, and check
 * that points survive and that a prize is paid once. State is read from the GoldenHatActivity
 * singleton, so a test must enter the contest before it asks for anything.
 */
using System.Text.Json;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Gating;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Web;
using Harborbite.Events.Contests;
using Harborbite.Events.GoldenHat;
using Harborbite.Events.Tournament;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.UI;
using static Harborbite.Playtest.Maps.ContestWays;

namespace Harborbite.Tests.Events;

public sealed class GoldenHatTests : IDisposable
{
    /// <summary>
    /// Given at each entry and return, so the player's progress stays the same. The last test asks
    /// for one key more to shut him out.
    /// </summary>
    private const int Keys = 44;
    private const string RecordsFile = "TmEventsDataFile.bin";

    private static readonly DateTime friday = new(2027, 3, 5, 9, 0, 0, DateTimeKind.Utc);
    /// <summary>
    /// Also a Friday, but past January 2038, when a signed 32-bit count of seconds since 1970
    /// overflows.
    /// </summary>
    private static readonly DateTime fridayIn2040 = new(2040, 3, 2, 9, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Not readonly, because the first test swaps it for a game that starts in 2040.
    /// </summary>
    private GameDriver game = new(new DriverOptions { StartUtc = friday });

    private static GoldenHatActivity Hat => GoldenHatActivity.Instance;

    /// <summary>
    /// Searched for anew at each use, since the game and its folder can change. Single throws if
    /// the file is absent, so it may only be asked for once records have been written.
    /// </summary>
    private string RecordsPath => Directory.EnumerateFiles(game.DataFolder, RecordsFile, SearchOption.AllDirectories).Single();

    private static IReadOnlyList<Reward> Due => Hat.OwnRewards;

    public void Dispose() => game.Dispose();

    [Fact]
    public void From_the_invitation_to_the_reward_by_clicks_and_also_after_2038()
    {
        // The game that the field set up runs in 2027 and has to go before another one starts.
        // Dispose later ends the new one.
        game.Dispose();
        game = new GameDriver(new DriverOptions { StartUtc = fridayIn2040 });
        game.EnterContest(Hat, Keys);
        game.TapAndSettle("GoldenHatBtn");
        game.TapAndSettle("GoldenHatIntroducePanel/BG/ContinueBtn");
        game.EnterName("Ada");
        game.TapAndSettle("GoldenHatIntroducePanel/BG/ContinueBtn");
        game.WaitFor("ScoreRankDialog");
        game.Seconds(2);
        game.TapAndSettle("ScoreRankDialog/BG/CloseBtn");

        new EventLevel(LevelType.LT_Tournament).Win(game, "GoldenHatGetScoreAnimPanel");
        game.Seconds(3);
        Assert.Equal(100, Hat.GetSelfScore());
        Assert.Equal("+100", game.Text("GoldenHatGetScoreAnimPanel/Score"));
        game.Tap("GoldenHatGetScoreAnimPanel");
        game.WaitFor(Common.GameWinPanel);

        // These wins on top of the played one carry the player to first place in his group, which
        // SelfRank confirms below.
        for (int win = 0; win < 30; win++)
            ReportWin(level: 30 + win);
        ComeBack(TimeSpan.FromDays(4));
        game.WaitFor("EventGetRewardPanel");
        game.Seconds(1.5);
        (int item, int count) = Due[0];
        // The balance is read before the click, and the game restarts two frames after it. The
        // prize must therefore be in the save by then, not at the end of the panel's animation.
        int before = Wallet.Balance(item);
        game.Tap("EventGetRewardPanel");
        game.Frames(2);
        game.Restart();
        game.WaitForLogin();
        Assert.Equal((1, before + count), (Hat.SelfRank, Wallet.Balance(item)));
        Assert.Equal(EventActivityStatus.IsJustShow, Hat.GetActivityStatus());
    }

    [Fact]
    public void The_back_key_leads_on_from_the_points_of_a_win()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        new EventLevel(LevelType.LT_Tournament).Win(game, Common.GoldenHatGetScoreAnimPanel);
        game.Seconds(3);
        // The back key has to do what a click on the panel does in the first test, or a player
        // using it would be stuck before the win screen.
        game.Press(Key.Back);
        game.WaitFor(Common.GameWinPanel);
    }

    [Fact]
    public void A_win_brings_the_more_points_the_fewer_tries_it_took()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        // The points are 100, 70, 50 and 30, and from the fourth try on they fall no further. Nine
        // tries are counted as four. The last row repeats the first to show that a good win after
        // bad ones is worth the full 100 again.
        foreach ((int tries, int points) in new[] { (1, 100), (2, 70), (3, 50), (4, 30), (9, 30), (1, 100) })
        {
            int before = Hat.GetSelfScore();
            ReportWin(level: 12, tries);
            Assert.Equal((points, Math.Min(tries, 4)), (Hat.GetSelfScore() - before, Hat.LevelPlayedCount));
        }
        // Only the two rows with a single try earn a hat.
        Assert.Equal(2, Hat.FirstWinCount);
    }

    [Fact]
    public void Five_boxes_open_one_after_another_and_pay_once_at_the_latest_with_the_place()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        game.TapAndSettle("GoldenHatBtn");
        GoldenHatBar bar = game.Find<GoldenHatBar>("ScoreRankDialog/BG/Stages");
        Assert.Equal([2, 5, 9, 14, 20], Hat.StageHats);
        // The bar is not in proportion to the hats: 1 of 20 fills 0.0675 and 2 fill 0.21. Beyond
        // the last box, as with 33, it stays full.
        Assert.Equal([0, 0.0675f, 0.21f, 1, 1], new[] { 0, 1, 2, 20, 33 }.Select(bar.SetStageHeartSlider));

        // Neither a box that has not been reached nor an index just past the last one gives
        // anything, and neither throws.
        Assert.Null(Hat.OpenStage(0));
        Assert.Null(Hat.OpenStage(Hat.StageHats.Count));
        // Two wins at the first try make two hats, just enough for the first box. It opens once,
        // and the next one needs five.
        ReportWin(level: 12);
        ReportWin(level: 13);
        Assert.Equal(Hat.RewardsOfStage(0), Hat.OpenStage(0)!.Rewards);
        Assert.Null(Hat.OpenStage(0));
        Assert.Null(Hat.OpenStage(1));

        for (int level = 20; level < 23; level++)
            ReportWin(level);
        // Three more wins make five hats. Box 0 is missing from the list because it has been
        // opened.
        Assert.Equal([1], Hat.ReadyStages);
        ComeBack(TimeSpan.FromDays(4));
        // Claiming the prize for the place also pays box 1, which was left unopened. Box 2 needs
        // nine hats and stays unpaid.
        Hat.ClaimReward(new RewardsPanel.Show());
        Assert.True(Hat.GetActivityFirstWinRewardStatus(1));
        Assert.False(Hat.GetActivityFirstWinRewardStatus(2));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_box_that_was_reached_waits_on_another_computer_and_behind_an_older_save(bool isOlderSave)
    {
        game.EnterContest(Hat, Keys);
        // Taken before joining, so neither the contest nor the two hats are in it.
        OlderSave older = OlderSave.Take();
        game.Join(Hat);
        ReportWin(level: 12);
        ReportWin(level: 13);
        if (isOlderSave)
            older.PutInPlace();
        // In one case the save lacks the hats, in the other the records file is gone. The file is
        // deleted while the game is closed, so that the next start has to do without it. What is
        // left must be enough to offer box 0 again.
        ComeBack(TimeSpan.FromHours(1), () =>
        {
            if (!isOlderSave)
                File.Delete(RecordsPath);
        });
        Assert.Equal([0], Hat.ReadyStages);
        Assert.NotNull(Hat.OpenStage(0));
    }

    [Fact]
    public void The_result_comes_when_its_time_has_come_though_the_player_stays_where_he_is()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        ReportWin(level: 12);
        long left = Hat.GetEndtimeRemainTime();
        // Five seconds past the end the contest is over but its result is not out yet, which is
        // the pending state.
        game.Minimise(TimeSpan.FromSeconds(left + 5));
        game.Seconds(2);
        Assert.Equal(EventActivityStatus.IsPending, Hat.GetActivityStatus());
        // The rest of the wait passes with the game open, without restart or return, so the change
        // has to come from the running game itself.
        game.Seconds(Hat.GetResulttimeRemainTime() + 2);
        Assert.Equal(EventActivityStatus.IsCanGetReward, Hat.GetActivityStatus());
    }

    [Fact]
    public void The_result_also_comes_if_the_shop_has_covered_the_way_up_to_it()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        for (int win = 0; win < 30; win++)
            ReportWin(level: 30 + win);
        // The driver's own method is used here, because the ComeBack below would let the
        // announcement go before the last rank has been set.
        game.ComeBack(Keys, TimeSpan.FromDays(4));
        game.WaitForQuietMap();
        // Puts the player's earlier rank at the bottom of the group, so that the ranking has a way
        // up to show before the prize.
        Hat.LastSelfRank = Hat.TempUserGroupList.Count;
        Announcing.Resume("goldenhat");
        game.WaitFor("ScoreRankDialog");
        // The shop now lies over the ranking. After it is closed, the prize panel must still
        // follow.
        game.TapAndSettle("AddDiamonsBtn");
        game.TapAndSettle($"{Common.ShopPanel}/BG/CloseBtn");
        game.TapAndSettle("EventGetRewardPanel");
        Assert.Equal(EventActivityStatus.IsJustShow, Hat.GetActivityStatus());
    }

    [Fact]
    public void A_contest_that_was_joined_under_a_clock_that_ran_ahead_gives_way_to_the_one_that_runs_and_waits()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        ReportWin(level: 12);
        int id = Hat.CurrentEventSerilaNum;
        // 364 days are 52 whole weeks, so it is the same weekday again, and with one contest a
        // week the number has risen by 52.
        ComeBack(TimeSpan.FromDays(364));
        // The old contest has to be settled first, or it would keep its place and the new one
        // could not be joined.
        Hat.ClaimReward(new RewardsPanel.Show());
        game.Seconds(1);
        Announcing.Resume("goldenhat");
        game.Seconds(1);
        game.Join(Hat);
        Assert.Equal(id + 52, Hat.CurrentEventSerilaNum);

        // Under the right clock the first contest runs again, and the later one has to wait
        // instead of blocking it.
        ComeBack(TimeSpan.FromDays(-364));
        Assert.Equal(id, Hat.CurrentEventSerilaNum);
        Assert.Equal(EventActivityStatus.IsAcitve, Hat.GetActivityStatus());
        // Join is not called again this time: the later contest must still know that it was
        // joined.
        ComeBack(TimeSpan.FromDays(364));
        Hat.ClaimReward(new RewardsPanel.Show());
        game.Seconds(1);
        Announcing.Resume("goldenhat");
        game.Seconds(1);
        Assert.Equal(id + 52, Hat.CurrentEventSerilaNum);
        Assert.Equal(EventActivityStatus.IsAcitve, Hat.GetActivityStatus());
    }

    [Fact]
    public void A_contest_that_was_over_too_early_goes_on_and_its_end_pays_only_what_is_missing()
    {
        JoinAndWin(levels: 10);
        Reward best = Hat.GetCurrentRewardsList(1)[0];
        // Measured before the early prize, so that the last line covers both payments. Together
        // they must make the first prize exactly once, whatever the early claim has already
        // brought.
        int before = Wallet.Balance(best.Item);
        TakePrizeTooEarly();
        Assert.Equal(EventActivityStatus.IsAcitve, Hat.GetActivityStatus());
        // The ten wins at 100 points each have survived the end and the return.
        Assert.Equal(1000, Hat.GetSelfScore());
        for (int win = 0; win < 30; win++)
            ReportWin(level: 20 + win);
        ComeBack(TimeSpan.FromDays(4));
        Assert.NotNull(Hat.ClaimReward(new RewardsPanel.Show()));
        Assert.Equal(before + best.Count, Wallet.Balance(best.Item));
    }

    [Fact]
    public void A_contest_whose_prize_was_had_too_early_ends_quietly()
    {
        JoinAndWin(levels: 10);
        TakePrizeTooEarly();
        ComeBack(TimeSpan.FromDays(4));
        // No win has been added since the early prize, so nothing is missing at the end and there
        // is no news to announce.
        Assert.Equal(EventActivityStatus.IsJustShow, Hat.GetActivityStatus());
        Assert.Null(Hat.GetNews());
    }

    [Fact]
    public void A_prize_from_the_server_only_gives_and_only_what_there_is()
    {
        game.WaitForLogin();
        int first = CDManager.Table<LiveRunInfoTable>().Get("goldenhat")!.rewards[0];
        List<BonusItem> package = CDManager.Table<DailyBonusInfoTable>().GetBonusItemsByTreasureID(first)!;
        // The true contents are copied before two entries are added to the package, one with an
        // item number far out of range and one with a negative count. The contest may show neither
        // of them and has to keep the rest.
        List<Reward> real = [.. Reward.Package(first)];
        package.AddRange([new() { itemId = Reward.Diamonds + 1_000_000, param = 3 }, new() { itemId = Reward.YachtGold, param = -500 }]);
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        Assert.Equal(real, Hat.GetCurrentRewardsList(1));
    }

    /// <summary>
    /// The save and the records file both know of the contest. Each row leaves them in a different
    /// state, and the outcome must be the same in all.
    /// </summary>
    [Theory]
    [InlineData("kept")]
    [InlineData("damaged")]
    [InlineData("missing")]
    [InlineData("ahead of the save")]
    public void An_earned_reward_waits_for_weeks_and_is_paid_once_whatever_became_of_the_records(string records)
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        for (int win = 0; win < 30; win++)
            ReportWin(level: 20 + win);
        game.Seconds(0.5);
        if (records == "ahead of the save")
        {
            // Moves the end in the records file far into the future, so that it contradicts the
            // save.
            TmEventsDataFile.Instance.GetEvent(ActivityEventType.goldenhat)!.ShutDownTime = EventStateManager.GetUtcTime() + 5_000_000;
            TmEventsDataFile.Instance.SaveData();
        }
        // More than three weeks after the start. The file is spoilt or deleted only while the game
        // is closed, so that the next start reads it in that state.
        ComeBack(TimeSpan.FromDays(24), () =>
        {
            if (records == "damaged")
                File.WriteAllText(RecordsPath, "?");
            if (records == "missing")
                File.Delete(RecordsPath);
        });
        Assert.Equal(EventActivityStatus.IsCanGetReward, Hat.GetActivityStatus());
        Assert.Equal(1, Hat.SelfRank);
        Reward first = Due[0];
        int before = Wallet.Balance(first.Item);
        Assert.NotNull(Hat.ClaimReward(new RewardsPanel.Show()));
        // The second claim in the same visit gives null, and the return an hour later must not pay
        // again either.
        Assert.Null(Hat.ClaimReward(new RewardsPanel.Show()));
        game.Frames(3);
        ComeBack(TimeSpan.FromHours(1));
        Assert.Equal(before + first.Count, Wallet.Balance(first.Item));
        Assert.NotEqual(EventActivityStatus.IsCanGetReward, Hat.GetActivityStatus());
    }

    [Fact]
    public void A_reward_that_went_into_a_replaced_save_is_due_to_the_one_that_counts()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        for (int win = 0; win < 30; win++)
            ReportWin(level: 20 + win);
        // This save has the wins but not the payment that follows. Once it is put back, the prize
        // is missing from the player's wallet, so the claim must succeed a second time.
        OlderSave older = OlderSave.Take();
        ComeBack(TimeSpan.FromDays(4));
        Assert.NotNull(Hat.ClaimReward(new RewardsPanel.Show()));
        game.Seconds(1);

        older.PutInPlace();
        game.Seconds(1);
        Assert.NotNull(Hat.ClaimReward(new RewardsPanel.Show()));
    }

    [Fact]
    public void A_place_without_a_win_pays_nothing()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        ComeBack(TimeSpan.FromDays(4));
        Assert.Equal(EventActivityStatus.IsJustShow, Hat.GetActivityStatus());
        // Without a win the contest counts as settled although nothing was given, so no claim
        // stays open.
        Assert.True(Hat.Mark.IsPaid);
        Assert.Null(Hat.ClaimReward(new RewardsPanel.Show()));
    }

    [Fact]
    public void An_invitation_that_nobody_takes_up_ends_with_its_contest_and_the_next_one_comes()
    {
        game.EnterContest(Hat, Keys);
        int id = Hat.CurrentEventSerilaNum;
        // The player was invited but never joined. Three days on, the contest is over and its
        // button has to disappear without any result.
        game.Minimise(TimeSpan.FromDays(3));
        game.Seconds(1.5);
        Assert.Equal(EventActivityStatus.None, Hat.GetActivityStatus());
        Assert.False(game.IsShown("GoldenHatBtn"));
        // Seven days after the start the next contest invites him, with a number one higher.
        game.Minimise(TimeSpan.FromDays(4));
        Announcing.Resume("goldenhat");
        game.Seconds(1);
        Assert.Equal(EventActivityStatus.isWaitRegister, Hat.GetActivityStatus());
        Assert.Equal(id + 1, Hat.CurrentEventSerilaNum);
    }

    [Theory]
    [InlineData(ServiceCondition.Offline)]
    [InlineData(ServiceCondition.Slow)]
    [InlineData(ServiceCondition.Failing)]
    [InlineData(ServiceCondition.Nonsense)]
    public void A_server_that_cannot_be_relied_on_holds_nobody_up(ServiceCondition condition)
    {
        game.EnterContest(Hat, Keys);
        ServiceSwitches.Set(OutsideService.GameServer, condition);
        List<bool> heard = [];
        Hat.GetEventUserDataBusily(isNeedAutoJoin: true, heard.Add);
        // Long enough for each condition to run its course, including the wait for a server that
        // does not answer.
        game.Seconds(13);
        // The callback comes exactly once, whatever happens. Only a slow server still delivers an
        // answer, and it alone spares the player the offline dialog.
        Assert.Equal([condition == ServiceCondition.Slow], heard);
        Assert.Equal(EPlayerGameStatus.EPGS_Idle, PlayerStatus.PlayerGS);
        Assert.False(game.IsShown(Common.BusynessDialog));
        Assert.Equal(condition != ServiceCondition.Slow, game.IsShown(Common.NetOffLineDialog));

        // Joining needs a server that works. The bad condition then returns before the win, whose
        // points must count without waiting for an answer.
        ServiceSwitches.Set(OutsideService.GameServer, ServiceCondition.Normal);
        game.Join(Hat);
        ServiceSwitches.Set(OutsideService.GameServer, condition);
        ReportWin(level: 12);
        game.Seconds(1);
        Assert.Equal(100, Hat.GetSelfScore());
        Assert.Equal(EventActivityStatus.IsAcitve, Hat.GetActivityStatus());
    }

    [Fact]
    public void A_question_that_the_server_drops_or_answers_without_a_group_holds_nobody_up()
    {
        game.EnterContest(Hat, Keys);
        List<bool> heard = [];
        // The player has not joined and does not ask to, so the server has no group for him and
        // the answer is false.
        Hat.GetEventUserDataBusily(isNeedAutoJoin: false, heard.Add);
        game.Seconds(1);
        // Offline, the second question gets no answer at all, yet its callback must be called as
        // well.
        CheckNetwork.IsOffline = true;
        Hat.GetEventUserData(isNeedAutoJoin: true, heard.Add);
        game.Seconds(1);
        Assert.Equal([false, false], heard);
        Assert.False(game.IsShown(Common.BusynessDialog));
    }

    [Fact]
    public void A_level_in_which_the_contest_ends_still_counts_and_the_reward_waits()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        game.EnterLevel(new LevelStart(12));
        game.Minimise(TimeSpan.FromDays(3));
        // No tries are added, because entering the level has already begun the first one. That is
        // why the win brings the full 100 points.
        ReportWin(level: 12, tries: 0);
        ComeBack(TimeSpan.FromHours(1));
        Assert.Equal(EventActivityStatus.IsCanGetReward, Hat.GetActivityStatus());
        Assert.Equal(100, Hat.GetSelfScore());
    }

    [Fact]
    public void A_clock_that_is_set_back_takes_no_points_from_anybody()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        ReportWin(level: 12);
        ComeBack(TimeSpan.FromDays(2));
        int points = Hat.TempUserGroupList.Sum(cook => cook.Score);
        // Half a day after the start the contest still runs, but the others have points from two
        // days. Their sum may not shrink to fit the earlier time.
        ComeBack(TimeSpan.FromDays(-1.5));
        Assert.Equal(EventActivityStatus.IsAcitve, Hat.GetActivityStatus());
        Assert.Equal(points, Hat.TempUserGroupList.Sum(cook => cook.Score));
    }

    [Fact]
    public void A_group_without_the_player_gets_him_and_its_ranking_scrolls()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        ReportWin(level: 12);
        // Twelve cooks with 100 to 1200 points, and the player is not among them.
        GroupUser[] others = [.. Enumerable.Range(1, 12).Select(place => new GroupUser(place * 100, 0) { userId = $"cook{place}" })];
        var standing = new GetEventUserDataResult(null) { groupId = 1, eventId = Hat.CurrentEventSerilaNum, groupUsers = [.. others] };
        var envelope = new { code = 200, data = standing };
        Network.Serve(ServerApiSettings.LocalAddress, _ => WebReply.Ok(JsonSerializer.SerializeToUtf8Bytes(envelope)));
        Hat.GetEventUserData(isNeedAutoJoin: false);
        game.Seconds(0.5);
        // He is added as the thirteenth with his own 100 points. Eleven cooks have more, and he is
        // ranked ahead of the one who is equal, which makes 12.
        Assert.Equal((13, 12, 100), (Hat.TempUserGroupList.Count, Hat.SelfRank, Hat.GetSelfScore()));

        game.TapAndSettle("GoldenHatBtn");
        game.Seconds(1);
        game.Drag("ScoreRankDialog/BG/List", new System.Numerics.Vector2(0, -1500));
        game.Seconds(1);
        Assert.True(game.IsShown("ScoreRankDialog/BG/List/Viewport/Content/0"));
    }

    [Fact]
    public void The_banner_holds_the_level_up_for_a_moment_and_a_quick_click_leaves_it_running()
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        game.EnterLevel(new LevelStart(12));
        game.WaitUntil(() => game.Level.IsPaused);
        Assert.Equal("1st try", game.Text("GoldenHatLevelBeginRemindPanel/BaseImg/Text"));
        game.Seconds(2.5);
        Assert.False(game.Level.IsPaused);

        // Opened again by hand and clicked two frames later. The early click must not leave the
        // level paused for good.
        UIManager.OpenPanel(Common.GoldenHatLevelBeginRemindPanel);
        game.Frames(2);
        game.Tap("GoldenHatLevelBeginRemindPanel");
        game.Seconds(1);
        Assert.False(game.Level.IsPaused);
    }

    [Fact]
    public void A_player_who_has_not_come_far_enough_is_never_entered()
    {
        game.EnterContest(Hat, Keys);
        string end = $"{Global.GetServerTimeUtc().AddDays(2):yyyy-MM-dd HH:mm:ss}";
        TournamentActivity contest = TournamentActivity.Instance;
        // The contest asks for one key more than the player has.
        contest.DDNATriggerMsgSetDDNACtrlInfo($$"""{"eventId":2982,"endDate":"{{end}}","needKeys":{{Keys + 1}}}""");
        Assert.Equal(EventActivityStatus.NoQualify, contest.GetActivityStatus());
        Assert.False(contest.CheckIfHaveQualificationConnectSever());
        // The general start of the events must pass him over too, not only the check of the
        // contest itself.
        EventStateManager.Instance.ESManagerSeverInit();
        game.Seconds(1);
        Assert.Equal(EventActivityStatus.NoQualify, contest.GetActivityStatus());
    }

    private void JoinAndWin(int levels)
    {
        game.EnterContest(Hat, Keys);
        game.Join(Hat);
        // The level numbers differ from win to win, and each win is worth 100 points.
        for (int win = 0; win < levels; win++)
            ReportWin(level: 10 + win);
    }

    /// <summary>Under a clock that runs ahead for one start.</summary>
    private void TakePrizeTooEarly()
    {
        ComeBack(TimeSpan.FromDays(4));
        Assert.NotNull(Hat.ClaimReward(new RewardsPanel.Show()));
        game.Seconds(1);
        // Takes back the same four days, so the contest runs again while its prize is already in
        // the wallet.
        ComeBack(TimeSpan.FromDays(-4));
    }

    /// <summary>
    /// Waits for the map to settle before the announcement is let go, so that the contest's panels
    /// do not meet others. The action runs while the game is closed and may change its files.
    /// </summary>
    private void ComeBack(TimeSpan later, Action? whileClosed = null)
    {
        game.ComeBack(Keys, later, whileClosed);
        game.WaitForQuietMap();
        Announcing.Resume("goldenhat");
        game.Seconds(1.5);
    }
}
