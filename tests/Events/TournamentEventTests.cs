/*
 * Takes the tournament from its invitation through won levels and the ranking to the reward,
 * mostly by taps on the real panels. Each test case has its own game that starts on the same
 * Monday, and most enter the contest with EnterContest and then Join, which must come before any
 * win is reported. ReportWin scores a level without playing it, while the first test plays one for
 * real. Tests of the ranking's climb share SeeClimbFromTheMiddle, which prepares an earlier rank
 * before the dialog opens.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Inputs;
using Harborbite.Events.Contests;
using Harborbite.Events.GoldenHat;
using Harborbite.Events.Tournament;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Seeing;
using Harborbite.Save;
using static Harborbite.Playtest.Maps.ContestWays;

namespace Harborbite.Tests.Events;

public sealed class TournamentEventTests : IDisposable
{
    private const int Keys = 120;
    private const string Entry = "StageClearEventBtn";
    private const string Dialog = "StageClearEventDialog";

    /// <summary>
    /// Spans such as four or five days are counted from this start, and decide whether a tournament
    /// is still running.
    /// </summary>
    private static readonly DateTime monday = new(2027, 3, 1, 9, 0, 0, DateTimeKind.Utc);

    private readonly GameDriver game = new(new DriverOptions { StartUtc = monday });

    private static TournamentActivity Tournament => TournamentActivity.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void From_the_invitation_over_a_won_level_to_the_reward_by_clicks()
    {
        game.EnterContest(Tournament, Keys);
        PlayerRuntimeData.PlayerLocalName("Ada");
        game.TapAndSettle(Entry);
        game.TapAndSettle("StageClearEventFirstPanel/BG/ContinueBtn");
        game.WaitFor(Dialog);
        game.Seconds(2);
        game.TapAndSettle($"{Dialog}/BG/ContinueBtn");
        Assert.Equal("Level 1", game.Text("LevelSelectInfo/LevelTextBg/LevelTxt"));

        LevelInfo level = PlayerRuntimeData.LevelInfo!;
        // Goal and time limit are replaced before the level starts, so that 100 gold, set by hand
        // below, is enough to win within the wait of 60 seconds.
        level.goals = new Goals { gold = 100 };
        level.limits = new Limits { timer = 20 };
        // Worked out before playing, as the balance changes with the win. A level whose table
        // reward is 0 is still expected to pay 1 diamond.
        int diamonds = Wallet.Balance(Reward.Diamonds) + Math.Max(1, CDManager.Table<LevelInfoTable>().GetRewardDiamond(level.id));
        game.TapWhenReady("LevelSelectInfo/Btns/Activity/PlayBtn");
        game.WaitUntil(() => GameLogicManager.Current is not null);
        PlayerLevelData.CurEarnGolds = 100;
        game.WaitFor(Common.GameWinPanel, timeout: 60);
        game.TapWhenReady("tocontinue/Button");
        game.WaitFor(Dialog);
        Assert.Equal((1, diamonds), (Tournament.GetSelfScore(), Wallet.Balance(Reward.Diamonds)));
        game.Seconds(5);
        game.TapAndSettle($"{Dialog}/BG/CloseBtn");

        // A win brings 1 or 3 points, so the loop ends at 60 to 62, which is enough for the first
        // place checked below.
        while (Tournament.GetSelfScore() < 60)
            ReportWin(Tournament.GetTopRankActivityLevelInfo()!);
        game.ComeBack(Keys, TimeSpan.FromDays(5));
        // Another event is begun while the reward is due, to see that the reward panel comes up
        // and the wheel's hint stays away.
        Announcing.Begin("jackpot");
        game.WaitFor("EventGetRewardPanel");
        game.Seconds(1.5);
        Assert.False(game.IsShown("LuckyWheelHint"));
        Assert.Equal(1, Tournament.SelfRank);
        (int item, int count) = Tournament.GetCurrentRewardsList(1)[0];
        // Read before the tap, so the check after the restart sees exactly one payment of the
        // first item for rank 1.
        int before = Wallet.Balance(item);
        game.Tap("EventGetRewardPanel");
        game.Frames(2);
        // Closing two frames after the tap shows that the reward is stored at once and does not
        // depend on the panel finishing.
        game.Restart();
        game.WaitForLogin();
        Assert.Equal(before + count, Wallet.Balance(item));
        Assert.Equal(EventActivityStatus.IsJustShow, Tournament.GetActivityStatus());
    }

    [Fact]
    public void The_wallet_makes_room_for_the_title_of_the_levels_card_and_comes_back_with_the_ranking()
    {
        // Within this method the name hides the Wallet class used by other tests; here it is the
        // path of the diamond display.
        const string Wallet = "PlayerInfoPanel/BGImg/DiamonsBGImg";
        game.EnterContest(Tournament, Keys);
        game.Join(Tournament);
        game.TapAndSettle(Entry);
        game.TapAndSettle($"{Dialog}/BG/ContinueBtn");
        // Measures how much of the title can really be seen. Being shown is not enough, since the
        // wallet could lie over it.
        Assert.InRange(Sight.Measure([game.Find("LevelSelectInfo/LevelTextBg")]).Share, Sighting.Whole, 1);
        Assert.False(game.IsSeen(Wallet));

        game.Press(Key.Back);
        game.Seconds(1);
        Assert.True(game.IsSeen(Wallet));
    }

    [Fact]
    public void Every_win_leads_to_the_next_level_and_a_challenge_brings_three_points()
    {
        game.EnterContest(Tournament, Keys);
        game.Join(Tournament);
        int points = 0;
        for (int win = 0; win < 8; win++)
        {
            LevelInfo level = Tournament.GetTopRankActivityLevelInfo()!;
            // The points are foretold from the level before its win is reported, because the
            // report moves the tournament on to the next one. A level with a time goal counts 3,
            // another 1.
            points += level.goals.time > 0 ? 3 : 1;
            ReportWin(level);
            Assert.Equal((win + 1, points, points), (Tournament.GetActivityPoolIdx(), Tournament.GetSelfScore(), Tournament.NewPoints));
        }
        // Eight plain wins would give 8 and a single challenge makes it 10, so this proves that
        // the run met at least one challenge.
        Assert.True(points >= 10);
        // A win in a level that is not the tournament's current one must leave the score alone.
        ReportWin(CDManager.Table<LevelInfoTable>().GetLevelInfo(2, 12, 1));
        Assert.Equal(points, Tournament.GetSelfScore());

        int next = Tournament.GetTopRankActivityLevelInfo()!.id;
        game.ComeBack(Keys);
        // After the return the tournament has to become active again before its level and score
        // can be compared with those from before.
        game.WaitUntil(() => Tournament.GetActivityStatus() == EventActivityStatus.IsAcitve);
        Assert.Equal((next, points), (Tournament.GetTopRankActivityLevelInfo()!.id, Tournament.GetSelfScore()));
    }

    [Fact]
    public void A_player_without_the_keys_learns_what_he_needs_and_is_not_entered()
    {
        game.WaitForLogin();
        // 119 keys, one short of what is needed, so the refusal is tested right at its limit.
        game.EnterNewestCity(Keys - 1);
        game.WaitForQuietMap();
        Announcing.Resume("tournament");
        game.Seconds(1);
        game.TapAndSettle(Entry);
        Assert.Equal("OK", game.Text("StageClearEventFirstPanel/BG/ContinueBtn/Text"));
        game.TapAndSettle("StageClearEventFirstPanel/BG/ContinueBtn");
        Assert.False(game.IsShown("StageClearEventFirstPanel"));
        Assert.Equal(EventActivityStatus.NoQualify, Tournament.GetActivityStatus());
        // No group may have been made for a player who was turned away.
        Assert.Empty(Tournament.TempUserGroupList);
    }

    [Fact]
    public void A_tournament_that_has_no_levels_for_the_player_lets_him_go()
    {
        game.EnterContest(Tournament, Keys);
        game.Join(Tournament);
        game.TapAndSettle(Entry);
        // Taken out after joining and with the ranking open, so the lack of levels is met when the
        // player taps to continue. That tap must report one fault, close the dialog and end his
        // entry.
        CDManager.Table<LevelInfoTable>().RegionLevelInfos.Remove(5);
        game.Seconds(1);
        Assert.Single(game.ExpectFaults(() => game.TapAndSettle($"{Dialog}/BG/ContinueBtn")));
        Assert.False(game.IsShown(Dialog));
        Assert.Equal(EventActivityStatus.NoQualify, Tournament.GetActivityStatus());
        Assert.Null(Tournament.GetTopRankActivityLevelInfo());
    }

    [Fact]
    public void The_ranking_counts_the_new_points_up_and_scrolls_also_after_the_player_left_it_halfway()
    {
        const string List = $"{Dialog}/BG/List";
        SeeClimbFromTheMiddle();
        Assert.Equal("0", game.Text($"{List}/Own/Row/Score/Text"));
        game.Frames(10);
        // Ranks count from 1 and the rows from 0, so rank 25 would be row 24. The player's raised
        // row must still lie at the height of his old place, within 1 unit.
        string seenLast = $"{List}/Viewport/Content/{Tournament.LastSelfRank - 1}";
        Assert.Equal(Aim.MiddleOf(game.Find(seenLast)).Y, Aim.MiddleOf(game.Find($"{List}/Own/Row")).Y, 1f);

        game.TapAndSettle($"{Dialog}/BG/ContinueBtn");
        // Leaves and returns while the climb is under way. The drag must then move the list far
        // enough to take row 0 out of view, which fails if the unfinished climb still holds it.
        game.TapAndSettle("LevelSelectInfo/LevelSelectExitBtn");
        game.Drag(List, new Vector2(0, 600));
        game.Seconds(1);
        Assert.False(game.IsShown($"{List}/Viewport/Content/0"));
    }

    [Fact]
    public void A_climb_is_shown_once()
    {
        const string Raised = $"{Dialog}/BG/List/Own";
        SeeClimbFromTheMiddle();
        Assert.True(game.IsShown(Raised));
        // Gives the climb time to run to its end, so that it counts as seen before the dialog is
        // closed.
        game.Seconds(6);
        game.TapAndSettle($"{Dialog}/BG/CloseBtn");

        game.TapWhenReady(Entry);
        game.WaitFor(Dialog);
        Assert.False(game.IsShown(Raised));
    }

    [Fact]
    public void A_player_who_is_alone_in_his_group_sees_his_points()
    {
        game.EnterContest(Tournament, Keys);
        game.Join(Tournament);
        ReportWin(Tournament.GetTopRankActivityLevelInfo()!);
        game.Seconds(0.5);
        EventInfo record = TmEventsDataFile.Instance.GetEvent(ActivityEventType.tournament)!;
        // Removes the other members from the stored group before the ranking opens, which leaves
        // the player's own row as row 0.
        record.UserEventsGroup.RemoveAll(member => !EventActivityBaseManager.IsSelf(member));
        game.TapAndSettle(Entry);
        Assert.Equal("1", game.Text($"{Dialog}/BG/List/Viewport/Content/0/Score/Text"));
    }

    [Fact]
    public void A_reward_comes_up_before_the_next_invitation()
    {
        // Moves from Monday to Friday for the golden hat. Three days after its win a reward is
        // due, while the tournament is again waiting for players to register.
        game.Restart(TimeSpan.FromDays(4));
        GoldenHatActivity hat = GoldenHatActivity.Instance;
        game.EnterContest(hat, Keys);
        game.Join(hat);
        ReportWin(level: 12);
        game.ComeBack(Keys, TimeSpan.FromDays(3));
        game.WaitForQuietMap();
        Announcing.Resume("tournament");
        Announcing.Resume("goldenhat");
        game.Seconds(1.5);
        Assert.Equal(EventActivityStatus.isWaitRegister, Tournament.GetActivityStatus());
        // Both panels could come up on entering the city; the reward has to be first and the
        // invitation must not be there.
        game.EnterNewestCity(Keys);
        game.WaitFor("EventGetRewardPanel");
        Assert.False(game.IsShown("StageClearEventFirstPanel"));
    }

    [Fact]
    public void The_level_gives_way_to_the_ranking_when_the_time_is_up()
    {
        game.EnterContest(Tournament, Keys);
        game.Join(Tournament);
        game.TapAndSettle(Entry);
        game.Seconds(1);
        game.TapAndSettle($"{Dialog}/BG/ContinueBtn");
        Assert.True(game.IsShown("LevelSelectInfo"));
        // Four days in the background carry the game past the tournament's end with the level card
        // still open.
        game.Minimise(TimeSpan.FromDays(4));
        game.Seconds(2);
        Assert.False(game.IsShown("LevelSelectInfo"));
        Assert.True(game.IsShown($"{Dialog}/BG"));
    }

    /// <summary>Opens the ranking after a first win, with the player still shown in the middle.</summary>
    private void SeeClimbFromTheMiddle()
    {
        game.EnterContest(Tournament, Keys);
        game.Join(Tournament);
        ReportWin(Tournament.GetTopRankActivityLevelInfo()!);
        game.Seconds(0.5);
        // Must be set before the dialog opens, as the climb starts from this rank. It is half the
        // group, rounded down, so the row has places above and below it.
        Tournament.LastSelfRank = Tournament.TempUserGroupList.Count / 2;
        game.TapWhenReady(Entry);
        game.WaitFor(Dialog);
    }
}
