/*
 * Plays the fruit race through its panels in a driven game whose clock starts on a Tuesday, from
 * the choice of a racer to the payment. ChooseRacer is the usual way in: it enters the contest,
 * joins, opens the panel and picks a racer. ReportWin then turns combos into metres, and ComeBack
 * moves the clock on, past the end of the race where a test needs that. Results are read from the
 * FruitRunDataMgr singleton, the wallet and the screen, so the order of these steps matters.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Text;
using Harborbite.Events.Contests;
using Harborbite.Events.FruitRun;
using Harborbite.Items;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Services.Calendar;
using Harborbite.UI;
using static Harborbite.Playtest.Maps.ContestWays;

namespace Harborbite.Tests.Events;

public sealed class FruitRunTests : IDisposable
{
    private const int Keys = 64;
    private const string Entry = "FruitRunBtn";
    private const string Panel = $"{Common.FruitRunPanel}/BG";
    private const string Claim = $"{Panel}/Result/ClaimButton";

    private static readonly DateTime tuesday = new(2027, 3, 2, 9, 0, 0, DateTimeKind.Utc);

    private readonly GameDriver game = new(new DriverOptions { StartUtc = tuesday });

    private static FruitRunDataMgr Race => FruitRunDataMgr.Instance;

    private static IReadOnlyList<Reward> Due => Race.OwnRewards;

    public void Dispose() => game.Dispose();

    [Fact]
    public void From_the_choice_of_a_racer_to_the_podium_by_clicks()
    {
        ChooseRacer("4");
        Assert.Equal(4, Race.OwnRacer);
        Assert.True(Race.IfHasSelectPlayer());
        game.TapAndSettle($"{Panel}/CloseBtn");

        ReportWin(combos: 320);
        game.TapWhenReady(Entry);
        game.Seconds(1);
        Node own = OwnRacer();
        // Taken one second after opening, while most of the way is still ahead. Five seconds later
        // the racer must be more than 500 further along.
        float start = own.AnchoredPosition.X;
        game.Seconds(5);
        Assert.Equal("320 m", own.Child<Label>("Pop/ScoreText").Text);
        Assert.True(own.AnchoredPosition.X > start + 500);
        game.TapAndSettle($"{Panel}/CloseBtn");

        ReportWin(combos: 900);
        ComeBack(TimeSpan.FromDays(3));
        game.WaitFor(Claim);
        game.Seconds(2.5);
        Assert.Equal(1, Race.SelfRank);
        Assert.Equal(FruitRunActivityState.Settlement, Race.GetActivityState());
        Reward first = Due[0];
        int before = Wallet.Balance(first.Item);
        game.Tap(Claim);
        // Only two frames lie between the click and the return, so the payment cannot depend on an
        // animation that has played to its end.
        game.Frames(2);
        ComeBack(TimeSpan.FromMinutes(1));
        Assert.Equal(before + first.Count, Wallet.Balance(first.Item));
        game.TapAndSettle(Entry);
        // Once paid, the panel still opens from the map but no longer offers the claim.
        Assert.False(game.IsShown(Claim));
    }

    [Fact]
    public void Who_enters_a_name_to_join_comes_right_onto_the_track()
    {
        // Join is left out on purpose: the player has no name yet, and entering it has to do the
        // joining.
        game.EnterContest(Race, Keys);
        game.TapAndSettle(Entry);
        game.TapAndSettle($"{Common.FruitRunIntroductionPanel}/BG/ContinueBtn");
        game.EnterName("Ada");
        game.WaitFor(Panel);
        Assert.False(game.IsShown(Common.FruitRunIntroductionPanel));
    }

    [Fact]
    public void A_run_that_ends_while_its_start_is_blown_shows_an_empty_track()
    {
        ChooseRacer("4");
        game.TapAndSettle($"{Panel}/CloseBtn");
        game.TapWhenReady(Entry);
        // The race loses its data while the panel is already starting the run, so the panel has to
        // cope with having nobody to show.
        Race.ClearActLocalSaveData();
        game.Seconds(3);
        Assert.True(game.IsShown(Panel));
    }

    [Fact]
    public void The_combos_of_a_level_that_was_really_cooked_carry_the_racer_on()
    {
        ChooseRacer("5");
        game.EnterLevel(new LevelStart(30) { Upgrades = Upgrades.Full });
        Assert.True(new Cook(game, CookSkill.Good).Play().Won);
        game.WaitFor(Common.GameWinPanel);
        int distance = Race.GetSelfScore();
        // The number of combos depends on how the level goes, so only a range is certain. The text
        // on the map is then compared with the exact distance.
        Assert.InRange(distance, 5, 100);
        game.TapWhenReady("tocontinue/Button");
        game.WaitFor($"{Entry}/AdditionScoreText");
        Assert.Equal($"+{distance} m", game.Text($"{Entry}/AdditionScoreText"));
    }

    /// <summary>
    /// 2000 combos bring the reward of place 1, none at all that of place 4. Who joined but chose
    /// no racer gets nothing, which the 0 stands for.
    /// </summary>
    [Theory]
    [InlineData("0", 2000, 1)]
    [InlineData("0", 0, 4)]
    [InlineData(null, 0, 0)]
    public void A_reward_that_nobody_came_for_arrives_weeks_later_for_whoever_has_a_racer(string? racer, int combos, int paidPlace)
    {
        if (racer is null)
        {
            game.EnterContest(Race, Keys);
            game.Join(Race);
        }
        else
        {
            ChooseRacer(racer);
            ReportWin(combos: combos);
        }
        // There is no place 0, so the case without payment watches the item of place 1, whose
        // balance must then stay the same.
        Reward first = Race.GetCurrentRewardsList(Math.Max(1, paidPlace))[0];
        int before = Wallet.Balance(first.Item);
        ComeBack(TimeSpan.FromDays(24));
        game.Seconds(3);
        Assert.Equal(paidPlace > 0, game.IsShown(Common.RewardsPanel));
        // The second round looks again after another return, which would reveal a reward that is
        // paid twice.
        for (int visit = 0; visit < 2; visit++)
        {
            Assert.Equal(before + (paidPlace > 0 ? first.Count : 0), Wallet.Balance(first.Item));
            ComeBack(TimeSpan.FromMinutes(1));
        }
    }

    [Fact]
    public void Who_stands_on_the_podium_without_a_metre_is_shown_the_plain_parcel_that_he_gets()
    {
        ChooseRacer("3");
        ComeBack(TimeSpan.FromDays(3));
        game.WaitFor(Claim);
        // The scores are wiped after the ranking is settled, which leaves a podium where nobody
        // has run a metre. The panel is closed and opened again so that it is built from these
        // scores.
        foreach (UserEventsGroup racer in Race.TempUserGroupList)
            racer.Score = 0;
        UIManager.ClosePanel(Common.FruitRunPanel);
        game.Seconds(1);
        game.TapAndSettle(Entry);
        game.Seconds(1.5);
        Assert.Equal("package-4", game.Find($"{Panel}/Result/1/GiftButton").AllBelow<Image>().First().Sprite?.Name);

        Reward plain = Race.GetCurrentRewardsList(FruitRunPlayerData.PlainParcel)[0];
        int before = Wallet.Balance(plain.Item);
        game.Tap(Claim);
        game.Frames(2);
        Assert.Equal(before + plain.Count, Wallet.Balance(plain.Item));
        Assert.False(game.IsShown($"{Panel}/Result/1/LightEffect"));
    }

    [Fact]
    public void A_race_that_an_older_save_knows_nothing_of_is_still_run_and_paid()
    {
        game.EnterContest(Race, Keys);
        // Taken before joining, so this save knows neither of the entry nor of the racer nor of
        // the win.
        OlderSave older = OlderSave.Take();
        game.Join(Race);
        game.TapAndSettle(Entry);
        Choose("0");
        ReportWin(combos: 2000);
        game.Seconds(1);
        older.PutInPlace();
        // Racer 0 is a real choice and could be mistaken for none, so IfHasSelectPlayer is asked
        // as well.
        Assert.Equal(0, Race.OwnRacer);
        Assert.True(Race.IfHasSelectPlayer());

        Reward first = Race.GetCurrentRewardsList(1)[0];
        int before = Wallet.Balance(first.Item);
        game.Restart(TimeSpan.FromDays(24));
        game.WaitForLogin();
        game.Seconds(1);
        // The button's handler is called directly, as the game has only been restarted and logged
        // in, without entering the map through ComeBack.
        Race.ActivityUIIconBtnOnClick();
        Assert.Equal(before + first.Count, Wallet.Balance(first.Item));
    }

    [Fact]
    public void A_race_that_ends_on_the_screen_says_so_and_takes_its_leave()
    {
        ChooseRacer("2");
        TimeSpan left = LocalCalendar.Current("fruitrun")!.End - Global.GetServerTimeUtc();
        // Leaves three seconds of the race. The five that follow carry it over the end while the
        // panel is open.
        game.Minimise(left - TimeSpan.FromSeconds(3));
        Assert.Equal(FruitRunActivityState.Normal, Race.GetActivityState());
        game.Seconds(5);
        Assert.True(game.IsShown($"{Panel}/CcloseTipPanel"));
        // This win belongs to no level begun in time, so its 50 metres are not counted.
        ReportWin(combos: 50);
        Assert.Equal(0, Race.GetSelfScore());
        Assert.Equal(FruitRunActivityState.Resulting, Race.GetActivityState());
        game.Seconds(20);
        Assert.False(game.IsShown(Common.FruitRunPanel));

        UIManager.OpenPanel(Common.FruitRunPanel);
        game.Seconds(1);
        Assert.False(game.IsShown(Common.FruitRunPanel));
        // A panel that closes itself right after opening must not leave the input locked, or the
        // player could click nothing.
        Assert.False(Input.IsLocked);
    }

    [Fact]
    public void A_level_that_was_begun_in_time_counts_after_the_end()
    {
        ChooseRacer("2");
        game.EnterLevel(new LevelStart(12));
        // The clock passes the end while the level is open. What counts is when the level was
        // begun, so the win still brings 50 metres.
        game.Minimise(TimeSpan.FromDays(3));
        ReportWin(combos: 50);
        Assert.Equal(50, Race.GetSelfScore());
    }

    [Fact]
    public void The_server_hears_of_a_racer_that_was_chosen_without_a_connection()
    {
        game.EnterContest(Race, Keys);
        game.Join(Race);
        game.TapAndSettle(Entry);
        ServiceSwitches.Set(OutsideService.GameServer, ServiceCondition.Offline);
        Choose("7");
        game.TapAndSettle($"{Panel}/CloseBtn");
        ServiceSwitches.Set(OutsideService.GameServer, ServiceCondition.Normal);
        // With the connection back, this call gives the game the chance to pass the choice on.
        // Only afterwards is the group fetched, and without joining anew, so that the 7 comes from
        // the server.
        Race.GetFruitRunData();
        game.Seconds(1);
        Race.GetEventUserData(isNeedAutoJoin: false);
        game.Seconds(1);
        Assert.Equal(7, Race.TempUserGroupList.Single(EventActivityBaseManager.IsSelf).CharacterId);
    }

    /// <summary>
    /// The lane of the player's own entry serves as index into the tracks in their order on the
    /// panel. Single throws unless exactly one racer is his own.
    /// </summary>
    private static Node OwnRacer() => Scenes.Find($"{Panel}/Track")!
        .AllBelow<TrackCtr>()[Race.playerDataList.Single(racer => racer.IsSelf).trackIndex].Player.Node;

    private void ChooseRacer(string slot)
    {
        game.EnterContest(Race, Keys);
        game.Join(Race);
        game.TapAndSettle(Entry);
        Choose(slot);
    }

    private void Choose(string slot)
    {
        game.TapWhenReady($"Players/{slot}");
        // The pick is handled in these frames, before the confirmation is clicked.
        game.Frames(2);
        game.TapAndSettle("ComformButton");
    }

    private void ComeBack(TimeSpan later)
    {
        game.ComeBack(Keys, later);
        game.Seconds(3);
    }
}
