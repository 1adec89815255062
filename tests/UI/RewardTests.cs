/*
 * Pays rewards in a driven game and checks the two ways they are presented: in a RewardsPanel that
 * the player clicks through, or as a Flight of icons to the counters that the constructor puts on
 * the top canvas. Callbacks made by Note write their names into calls, so that list tells both
 * their order and their number. The game must reach the title before the canvas can be asked for.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Messages;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Tests.UI;

public sealed class RewardTests : IDisposable
{
    private const int Gold = 100402, Diamonds = 100401, Snack = 100101;

    private readonly GameDriver game = new();
    private readonly List<string> calls = [];
    private readonly Node top;
    private readonly Node[] counters;

    public RewardTests()
    {
        game.WaitForTitle();
        top = UIManager.getCanvasPartByIndex(EUIRootType.EURT_Top)!;
        counters = [.. Enumerable.Range(0, 3).Select(i => new Node("Counter", top) { LocalPosition = new(300 * i - 800, 480) })];
    }

    private static List<RewardFlyItem> Icons => Scenes.FindAll<RewardFlyItem>();

    private Flight ToCounters => new() { TargetOf = item => counters[item switch { Gold => 0, Diamonds => 1, _ => 2 }] };

    public void Dispose() => game.Dispose();

    [Fact]
    public void Under_a_hail_of_clicks_every_gift_is_shown_and_every_callback_comes_once()
    {
        Wallet.Pay([new(Gold, 50)], new RewardsPanel.Show
        {
            Box = CommonRewardPanelBoxColor.Purple,
            BoxOpened = Note("opened"),
            Closed = Note("closed", () => Give("third")),
            Landed = Note("landed"),
        });
        Give("second");
        // The limit of 20 played seconds ends the loop if the panels never close, and the asserts
        // then report it.
        double end = game.SecondsPlayed + 20;
        while (Global.IsHaveRewardPanel && game.SecondsPlayed < end)
        {
            game.TapAt(new(1500, 500));
            game.Seconds(0.1);
        }
        game.Seconds(1);

        Assert.Equal(["opened", "closed", "landed", "second", "third"], calls);
        Assert.Empty(Scenes.FindAll<RewardsPanel>());

        void Give(string name) =>
            Wallet.Pay([new(Snack, 1)], new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.BigRed, Closed = Note(name) });
    }

    [Theory]
    [InlineData(0.3, false)]
    [InlineData(0.8, true)]
    public void A_gift_box_that_is_clicked_as_it_lands_opens(double seconds, bool opens)
    {
        Wallet.Pay([new(Gold, 50)], new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Purple, BoxOpened = Note("opened") });
        // At 0.3 seconds the box does not take the click yet, at 0.8 it does. The two seconds
        // afterwards also show that an early click is not kept for later.
        game.Seconds(seconds);
        game.TapAt(new(960, 500));
        game.Seconds(2);
        Assert.Equal(opens, calls.Count == 1);
    }

    [Fact]
    public void A_panel_that_is_destroyed_while_open_frees_its_gate_and_listens_no_more()
    {
        Wallet.Pay([new(Gold, 5)], new RewardsPanel.Show());
        Node panel = game.Find(Common.RewardsPanel);
        Node confetti = panel.Child("bg/BoxShowPart/ColorBelt");
        Assert.True(Global.IsHaveRewardPanel);
        panel.Destroy();
        // The confetti node is still held here, so a handler left behind by the destroyed panel
        // would show by switching it on.
        MessageManager.Instance.DispatchMessage("UI", "RewardsPanel_ColorBelt");
        Assert.False(Global.IsHaveRewardPanel);
        Assert.False(confetti.Active);
    }

    [Theory]
    [InlineData(Gold, 1000, 3, 7)]
    [InlineData(Snack, 4, 4, 4)]
    [InlineData(Snack, 12, 5, 7)]
    [InlineData(Snack, 0, 0, 0)]
    public void The_end_callback_comes_with_the_last_icon_or_at_once_if_none_flies(int item, int amount, int fewest, int most)
    {
        Wallet.Pay([new(item, amount)], ToCounters with { Icons = IconCount.Generous, Landed = Note("landed") });
        Assert.InRange(Icons.Count, fewest, most);
        // No time has passed since the payment: a flight without icons must already have reported
        // its end, and one with icons must not have.
        Assert.Equal(most == 0, calls.Count == 1);
        game.Seconds(3);
        Assert.Single(calls);
        Assert.Empty(Icons);
    }

    [Fact]
    public void A_counter_counts_when_the_icon_has_reached_it()
    {
        Wallet.Pay([new(Diamonds, 3)], ToCounters with { Style = FlightStyle.OffPicture, Icons = _ => 1, Delay = (0.3f, 0) });
        game.Seconds(0.9);
        Assert.False(IsCounted(Diamonds));
        // The arrival has to fall between 0.9 and 1.05 seconds, the delay of 0.3 included.
        game.Seconds(0.15);
        Assert.True(IsCounted(Diamonds));
        Assert.InRange(Vector2.Distance(counters[1].ScreenPosition, Icons.Single().Node.ScreenPosition), 0, 1);
    }

    [Fact]
    public void A_flight_ends_although_its_counter_is_gone()
    {
        Wallet.Pay([new(Diamonds, 1)], ToCounters with { Landed = Note("landed") });
        counters[1].Destroy();
        game.Seconds(3);
        Assert.Equal((1, 0), (calls.Count, Icons.Count));
    }

    [Fact]
    public void Collecting_one_hovering_icon_lets_the_others_wait_anew()
    {
        Wallet.Pay(
            [new(Diamonds, 1), new(Reward.Tickets, 1)],
            ToCounters with { Style = FlightStyle.Hover, Starts = [new(360, 340), new(1560, 340)], Delay = (0.3f, 0) });
        game.Seconds(4);
        game.TapAt(Icons[0].Node.ScreenPosition);
        // Five seconds after the tap, nine after the payment, the tickets still hover. They are
        // counted by 7.2 seconds after the tap, so their wait runs from there.
        game.Seconds(5);
        Assert.True(IsCounted(Diamonds));
        Assert.False(IsCounted(Reward.Tickets));
        game.Seconds(2.2);
        Assert.True(IsCounted(Reward.Tickets));
    }

    [Fact]
    public void Waits_and_tickers_end_with_their_object_or_by_their_id()
    {
        // The ticker starts from 1 and reports 0 after one second and -1 after two, so it does not
        // stop at zero by itself. Destroying its counter at 2.5 seconds ends it before -2 and
        // takes the linked call, due at 3, with it.
        CDoTween.Common.OneSecondUpdate(1, counters[0], left => calls.Add($"{left}"));
        CDoTween.Common.delayCallLinkObj(counters[0], 3, Note("linked"));
        CDoTween.Common.delayCall(3, Note("killed"), "id");
        game.Seconds(2.5);
        counters[0].Destroy();
        CDoTween.Common.KillByTargetOrId("id");
        game.Seconds(2);
        Assert.Equal(["0", "-1"], calls);
    }

    /// <summary>
    /// The balance rises with the payment, while the arrived amount follows the icon; the two are
    /// equal once nothing is in flight.
    /// </summary>
    private static bool IsCounted(int item) => Wallet.Arrived(item) == Wallet.Balance(item);

    /// <summary>
    /// Writes the name before the further action runs. Adding a null delegate leaves the first one
    /// as it is.
    /// </summary>
    private Action Note(string name, Action? then = null) => (() => calls.Add(name)) + then;
}
