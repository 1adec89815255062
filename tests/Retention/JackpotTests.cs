using System.Text.Json;
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Jackpot;
using Harborbite.UI;

namespace Harborbite.Tests.Retention;

public sealed class JackpotTests : IDisposable
{
    private const string Button = $"{Common.LuckyWheelPanel}/BG/PlayBtn";

    private readonly GameDriver game = new();
    private readonly DateTime start;

    public JackpotTests()
    {
        game.WaitForTitle();
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        start = Global.GetServerTimeUtc();
        Announcing.Begin("jackpot", start: start);
    }

    private static JackpotLuckyWheelManager Jackpot => JackpotLuckyWheelManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Spins_meet_the_weights_and_a_draw_of_0_is_the_first_prizes()
    {
        StageInfo wheel = Jackpot.WheelOf(1)!.Value;
        int total = wheel.rewards.Sum(prize => prize.wt);
        int[] hits = new int[JackpotInfo.SlotCount];
        for (int spin = 0; spin < 50_000; spin++)
            hits[wheel.SlotOf(Rng.Range(0, total))]++;
        foreach ((int slot, int count) in hits.Index())
            Assert.InRange(count / 50_000.0, (double)wheel.rewards[slot].wt / total - 0.01, (double)wheel.rewards[slot].wt / total + 0.01);

        StageInfo odd = wheel with { rewards = [.. new[] { 0, 0, 5, 0, 0, 0, 0, 1 }.Select(weight => new RewardsInfo(1, 1, weight))] };
        Assert.Equal([0, 2, 2, 2, 2, 2], Enumerable.Range(0, 6).Select(odd.SlotOf));
    }

    [Fact]
    public void The_wheel_stops_on_the_prize_that_is_paid_and_quitting_brings_no_second_spin()
    {
        OpenWheel();
        game.TapWhenReady(Button);
        LuckyWheelCtrl panel = UIManager.GetExistencePanelByName<LuckyWheelCtrl>(Common.LuckyWheelPanel)!;
        game.WaitUntil(() => panel.State == LuckyWheelState.IsRolling);
        IReadOnlyList<RewardsInfo> prizes = Jackpot.WheelOf(1)!.Value.rewards;
        int[] before = [.. prizes.Select(prize => Wallet.Balance(prize.itemId))];
        game.Seconds(0.7);
        game.TapWhenReady(Button);
        game.WaitUntil(() => panel.State == LuckyWheelState.IsWaitGetReward);

        IReadOnlyList<Node> slots = panel.Node.Child("BG/Wheel/Slots").Children;
        int top = slots.Index().MaxBy(slot => slot.Item.Child("Item").Position.Y).Index;
        int[] paid = [.. prizes.Select((prize, slot) => Wallet.Balance(prize.itemId) - before[slot])];
        Assert.Equal(prizes.Select((prize, slot) => slot == top ? prize.num : 0), paid);
        Assert.Equal((2, 0), (Jackpot.NextStage, Jackpot.GetVezevSequenWinTimes()));

        game.Restart();
        game.WaitForTitle();
        Announcing.Begin("jackpot", start: start);
        Assert.Equal(2, Jackpot.NextStage);
        Assert.False(Jackpot.CheckIfCanDisplayLuckyWheel());
        Assert.Equal(prizes[top].num + before[top], Wallet.Balance(prizes[top].itemId));
    }

    [Fact]
    public void A_row_of_wins_breaks_with_a_loss_and_a_bad_announcement_changes_nothing()
    {
        foreach (bool isWin in new[] { true, true, false, true })
            Jackpot.RestaurantGameDoneProcess(isWin);
        Assert.Equal((1, 3), (Jackpot.GetVezevSequenWinTimes(), Jackpot.GetNeedWinTotalCount()));
        Assert.Throws<JsonException>(() => Jackpot.DDNAInfoSetJackpotInfo("""{"endDate":"2090-01-01 00:00:00","stages":[]}"""));
        Announcing.Begin("jackpot", start: start.AddDays(-1));
        Assert.Equal((1, 3), (Jackpot.GetVezevSequenWinTimes(), Jackpot.GetNeedWinTotalCount()));
        Announcing.Begin("jackpot", start: start.AddDays(1));
        Assert.Equal(0, Jackpot.GetVezevSequenWinTimes());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_end_takes_no_win_from_a_level_that_was_begun_before_it(bool comesInPlay)
    {
        WinTwice();
        if (comesInPlay)
            ComeToEnd(secondsBefore: 10);
        new EventLevel(LevelType.LT_Normal).Win(game);
        ComeToEnd(secondsBefore: -1);
        Assert.Equal(3, Jackpot.GetVezevSequenWinTimes());
        game.TapWhenReady("tocontinue/Button");
        for (int click = 0; click < 3; click++)
            game.TapWhenReady(Button);
        Assert.Equal((2, 0), (Jackpot.NextStage, Jackpot.GetVezevSequenWinTimes()));
        game.WaitUntil(() => MainSceneManager.instance is not null);
        game.WaitForQuietMap();
        Assert.False(game.IsShown(Common.LuckyWheelPanel) || game.IsShown("JackpotBtn"));
    }

    [Fact]
    public void A_wheel_that_was_won_waits_to_be_spun_through_a_restart_a_loss_and_the_end_of_the_jackpot()
    {
        WinTwice();
        new EventLevel(LevelType.LT_Normal).Win(game);
        Jackpot.RestaurantGameDoneProcess(isWin: false);
        game.Restart(away: TimeSpan.FromDays(5));
        game.WaitForTitle();
        game.TapWhenReady(GameDriver.PlayButton);
        game.TapWhenReady($"{Common.DailyRewardPanel}/BG/ClaimBtn");
        game.WaitFor(Common.LuckyWheelPanel);

        IReadOnlyList<RewardsInfo> prizes = Jackpot.WonWheel!.Value.rewards;
        int[] before = [.. prizes.Select(prize => Wallet.Balance(prize.itemId))];
        game.TapWhenReady(Button);
        game.TapWhenReady(Button);
        game.Frames(2);
        Assert.Single(prizes.Where((prize, slot) => Wallet.Balance(prize.itemId) == before[slot] + prize.num));

        game.TapWhenReady(Button);
        game.Seconds(1);
        double musicBegan = game.SecondsPlayed - VoiceManager.MusicSource.SecondsPlayed!.Value;
        game.WaitUntilGone(Common.LuckyWheelPanel);
        Assert.Null(Jackpot.WonWheel);

        // The map's music has come back with the prize, and the closing wheel does not begin it anew.
        game.Seconds(1);
        Assert.Equal(musicBegan, game.SecondsPlayed - VoiceManager.MusicSource.SecondsPlayed!.Value, tolerance: 0.1);
    }

    [Fact]
    public void An_introduction_that_outlives_the_jackpot_no_longer_invites_but_leads_on()
    {
        const string Play = $"{Common.LuckyWheelIntroducePanel}/BG/ContinueBtn";
        game.TapAndSettle("JackpotBtn");
        Assert.Equal(0, game.Find<Image>(Play).Grey);
        ComeToEnd(secondsBefore: -1);
        game.Seconds(1.1);
        Assert.Equal(1, game.Find<Image>(Play).Grey);
        game.Tap(Play);
        game.WaitFor(Common.LevelSelectPanel);
    }

    private static void WinTwice()
    {
        Jackpot.RestaurantGameDoneProcess(isWin: true);
        Jackpot.RestaurantGameDoneProcess(isWin: true);
    }

    private void ComeToEnd(int secondsBefore) => game.Minimise(TimeSpan.FromSeconds(Jackpot.SecondsLeft - secondsBefore));

    private void OpenWheel()
    {
        WinTwice();
        Jackpot.RestaurantGameDoneProcess(isWin: true);
        Assert.True(Jackpot.CheckIfCanDisplayLuckyWheel());
        UIManager.OpenPanel(Common.LuckyWheelPanel);
    }
}
