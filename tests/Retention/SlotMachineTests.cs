/*
 * Checks the slot machine on three levels: the odds alone through SlotOdds, single pulls through
 * SlotMachine.Instance, and the dialog as a player taps it in a driven game. Tests of a pull first
 * set the balances and the free pulls in the save, because these decide what the next pull costs:
 * a free pull, yacht gold, a video or diamonds. ForcedSymbols takes chance out where the prize
 * matters. Balances are set with IsInc: false, which replaces the amount instead of adding to it.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Inputs;
using Harborbite.Online.Outside;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Daily;
using Harborbite.Retention.Slots;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.Retention;

public sealed class SlotMachineTests : IDisposable
{
    /// <summary>
    /// About four draws in ten are triples, so some 16,000 of them carry the shares of the symbols.
    /// At that number the tolerance of 0.012 is about three standard deviations for the largest
    /// share, 60 percent.
    /// </summary>
    private const int Draws = 40_000;
    private const string Button = "slot_machine_dashboard_bg/tapBtn";

    private readonly GameDriver game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Each row adds up to 100, and the place in the row is the symbol less one. Free pulls have
    /// their own odds: symbols 3, 4 and 8 stand at 0 there.
    /// </summary>
    [Theory]
    [InlineData(false, new[] { 11, 12, 2, 1, 23, 11, 16, 14, 10 })]
    [InlineData(true, new[] { 8, 3, 0, 0, 60, 5, 13, 0, 11 })]
    public void Many_pulls_meet_the_odds(bool isFree, int[] percentages)
    {
        var odds = new SlotOdds();
        List<SlotResult> results = [.. Enumerable.Range(0, Draws).Select(_ => odds.Draw(isFree))];
        var triples = results.FindAll(result => result.IsTriple);
        for (int symbol = 1; symbol <= percentages.Length; symbol++)
            Assert.Equal(percentages[symbol - 1] / 100.0, Share(triples, result => result.Symbols[0] == symbol), tolerance: 0.012);

        // Ten draws in a row without a triple are rare, so the pity hardly moves these shares.
        Assert.Equal(0.15, Share(results, result => result.Symbols.Distinct().Count() == 3), tolerance: 0.012);
        Assert.Equal(0.45, Share(results, result => result.Symbols.Distinct().Count() == 2), tolerance: 0.012);
        // Two equal symbols in a loss include the first one; the second and third never match
        // without it.
        Assert.DoesNotContain(results, result => !result.IsTriple && result.Symbols[1] == result.Symbols[2]);
        Assert.All(results, result => Assert.Equal(
            result.IsTriple ? SlotOdds.Items[result.Symbols[0] - 1] : Reward.YachtGold, result.Prize.Item));
        // The pity allows ten losses in a row at most, so the eleventh draw is a triple at the
        // latest.
        Assert.True(LongestDrought(results) <= 10);
    }

    /// <summary>
    /// Negative values force a loss: -2 gives three different symbols and 30 yacht gold, -3 gives a
    /// pair and 50. A positive value, as used further down, forces the triple of that symbol.
    /// </summary>
    [Theory]
    [InlineData(-2, 3, 30)]
    [InlineData(-3, 2, 50)]
    public void A_developer_can_have_each_kind_of_loss(int wanted, int symbols, int yachtGold)
    {
        SlotResult result = new SlotOdds { ForcedSymbols = wanted }.Draw(isFree: false);
        Assert.Equal(symbols, result.Symbols.Distinct().Count());
        Assert.Equal(new Reward(Reward.YachtGold, yachtGold), result.Prize);
    }

    [Fact]
    public void Leaving_in_mid_pull_keeps_the_price_and_the_prize()
    {
        game.EnterYacht();
        PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
        Open();
        game.Tap("pullrod");
        game.Seconds(0.5);
        // The back key must not close the dialog in mid-pull. Price and prize are booked when the
        // rod is pulled, so after the restart one free pull is gone and the 40 diamonds are there,
        // though the reels never came to rest.
        game.Press(Key.Back);
        Assert.True(UIManager.CheckPanelOpeningByName(Common.SlotMachineDialog));
        game.Restart();
        game.WaitForTitle();
        Assert.Equal((40, 2), (PlayerRuntimeData.PlayerDiamons(), SlotMachine.FreeTimes));
        Assert.True(PlayerRuntimeData.IsSlotFirstPlay());
    }

    [Fact]
    public void Yacht_gold_comes_before_a_video_and_a_video_before_diamonds()
    {
        game.EnterYacht();
        PlayerRuntimeData.SlotPlayed(1);
        // Free pulls would come before the three kinds compared here, so they are taken away. The
        // 100 yacht gold and 10 diamonds pay for exactly one pull each.
        PlayerRuntimeData.SaveDataRef!.SlotMachineFreeTimes = 0;
        PlayerRuntimeData.YachtGolds(100, IsInc: false);
        PlayerRuntimeData.PlayerDiamons(10, IsInc: false);
        // The triple of symbol 1 wins a booster, so no prize disturbs the balances that are
        // compared.
        SlotMachine.Instance.Odds.ForcedSymbols = 1;
        Assert.Equal(PullType.YachtGold, SlotMachine.NextPull);
        Assert.Equal((int)EProp.EP_PropNoBurn, SlotMachine.Instance.Pull()!.Result.Prize.Item);
        Assert.Equal(0, PlayerRuntimeData.YachtGolds());
        Assert.Equal(10, PlayerRuntimeData.PlayerDiamons());
        Assert.Equal(PullType.Video, SlotMachine.NextPull);

        // A video that does not come begins no wait.
        ServiceSwitches.Set(OutsideService.Ads, ServiceCondition.Offline);
        SlotMachine.Instance.WatchVideo(null);
        Assert.Equal(0, PlayerRuntimeData.WatchSlotMachineAdv(checkOnly: true));
        // With no video to be had the choice falls through to diamonds, although the wait for the
        // next video stands at 0.
        Assert.Equal(PullType.Diamonds, SlotMachine.NextPull);
        ServiceSwitches.Set(OutsideService.Ads, ServiceCondition.Normal);

        Open();
        game.Tap(Button);
        game.WatchVideo();
        // A watched video doesn't pull by itself but leaves a free pull, which the next tap uses.
        // The events still name the video as its cost.
        game.WaitUntil(() => SlotMachine.NextPull == PullType.Free);
        Assert.InRange(PlayerRuntimeData.WatchSlotMachineAdv(checkOnly: true), 14_000, 14_400);
        game.TapWhenReady(Button);
        game.WaitFor("RewardPanel");
        game.Seconds(1);
        game.Press(Key.Back);
        game.TapWhenReady($"{Common.NotificationsSetPanel}/BG/CanleBtn");
        game.TapWhenReady(Button);
        Assert.Equal(0, PlayerRuntimeData.PlayerDiamons());
        game.WaitFor("RewardPanel");
        Assert.Equal(
            ["CREDITS", "REWARD_VIDEO", "DIAMONDS"],
            game.Events("slotPlayed").Select(played => played.GetProperty("slotCost").GetString()));
    }

    [Fact]
    public void Gold_goes_to_the_furthest_city_and_not_to_the_one_that_the_player_has_left()
    {
        game.EnterYacht();
        PlayerRuntimeData.SlotPlayed(1);
        PlayerRuntimeData.MakeWorldInfoIfNull(2);
        int left = PlayerRuntimeData.GetGoldsOfCity(1);
        int furthest = PlayerRuntimeData.GetGoldsOfCity(2);
        // Symbols count from 1 and the table from 0, hence the added 1.
        SlotMachine.Instance.Odds.ForcedSymbols = SlotOdds.Items.Index().First(prize => prize.Item == Reward.Gold).Index + 1;
        int won = SlotMachine.Instance.Pull()!.Result.Prize.Count;
        // City 2 is the furthest one as soon as its record exists, so the prize goes there and
        // city 1 keeps its amount.
        Assert.Equal((left, furthest + won), (PlayerRuntimeData.GetGoldsOfCity(1), PlayerRuntimeData.GetGoldsOfCity(2)));
    }

    [Fact]
    public void Whoever_is_short_of_diamonds_is_led_to_the_shop_and_back()
    {
        game.EnterYacht();
        PlayerRuntimeData.SaveDataRef!.SlotMachineFreeTimes = 0;
        // One diamond short of the price of 10. Free pulls are gone and the wait for a video is
        // started below, so only diamonds are left to pay with.
        PlayerRuntimeData.PlayerDiamons(9, IsInc: false);
        PlayerRuntimeData.WatchSlotMachineAdv(checkOnly: false);
        Open();
        game.TapAndSettle(Button);
        game.TapAndSettle($"{Common.ShopPanel}/BG/CloseBtn");
        game.WaitFor(Common.SlotMachineDialog);
        Assert.Equal(9, PlayerRuntimeData.PlayerDiamons());

        game.TapAndSettle(Button);
        game.TapAndSettle("diamond_pack1/BuyBtn");
        game.TapAndSettle(GameDriver.PayButton);
        game.TapAndSettle("BuyResultDialog/BG/EnterBtn");
        game.Seconds(2);
        Assert.True(game.CanTap(Button));
        // The 9 diamonds and the 30 of the pack make 39: coming back from the shop must not pull,
        // and so charge, by itself.
        Assert.Equal("39", game.Text("DiamonsTxt"));
    }

    [Fact]
    public void After_a_video_that_was_broken_off_the_button_names_the_price_that_it_takes()
    {
        game.EnterYacht();
        PlayerRuntimeData.SaveDataRef!.SlotMachineFreeTimes = 0;
        PlayerRuntimeData.PlayerDiamons(10, IsInc: false);
        Open();
        Assert.Equal("(3/3)", game.Text($"{Button}/right/count"));
        game.Tap(Button);
        game.WatchVideo(skip: true);
        game.Seconds(1);
        // The video offer counts its views as (3/3). Once the video is skipped the next pull costs
        // diamonds, and the label has to follow, or the tap would take a price that isn't shown.
        Assert.Equal("10", game.Text($"{Button}/right/count"));
    }

    [Fact]
    public void A_prize_that_the_shop_covers_can_still_be_taken()
    {
        game.EnterYacht();
        SlotMachine.Instance.Odds.ForcedSymbols = 1;
        Open();
        game.Tap(Button);
        game.WaitFor("RewardPanel");
        game.Seconds(1);
        // The shop can be opened while the prize is showing; afterwards the panel must still react
        // to the tap that takes it.
        game.TapAndSettle("AddDiamonsBtn");
        Assert.True(game.IsShown(Common.ShopPanel));
        game.TapAndSettle($"{Common.ShopPanel}/BG/CloseBtn");
        game.TapAndSettle("RewardPanel");
        Assert.False(game.IsShown("RewardPanel"));
    }

    [Fact]
    public void A_daily_task_leads_from_the_map_to_the_machine()
    {
        game.EnterCity(keys: 12);
        game.WaitForQuietMap();
        DailyTaskShortcut way = DailyTaskManager.Instance.Shortcut;
        way.GoToTaskTarget(EDailyTaskType.EDTT_PlaySlot);
        game.WaitFor(Common.SlotMachineDialog);
        // The target is cleared on arrival, so that it can't lead the player to the machine again
        // later.
        Assert.Equal(EDailyTaskType.EDTT_Invalid, way.CurGotoDtType);
    }

    private void Open()
    {
        UIManager.OpenPanel(Common.SlotMachineDialog);
        game.Seconds(1.5);
    }

    /// <summary>
    /// Cast before the division, which would otherwise cut the share down to 0 or 1. An empty list
    /// gives NaN and no exception.
    /// </summary>
    private static double Share(List<SlotResult> results, Func<SlotResult, bool> isMeant) => (double)results.Count(isMeant) / results.Count;

    private static int LongestDrought(List<SlotResult> results)
    {
        int longest = 0;
        int now = 0;
        foreach (SlotResult result in results)
            longest = Math.Max(longest, now = result.IsTriple ? 0 : now + 1);
        // Loss, loss, triple, loss lets now run 1, 2, 0, 1, so the result is 2.
        return longest;
    }
}
