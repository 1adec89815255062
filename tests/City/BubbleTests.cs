/*
 * Plays through the advertising bubbles on the city map: the soap bubbles that open the lucky box
 * dialog, and the standing bubbles that pay for a video. xUnit builds a new instance for each
 * test, so each starts with its own GameDriver, already back on the map after winning level 25.
 * Return and CloseRewards carry the game past the panels that follow a win or a payment.
 */
using Harborbite.City.Bubbles;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Tests.City;

public sealed class BubbleTests : IDisposable
{
    private readonly GameDriver game = new();

    public BubbleTests()
    {
        game.EnterCity(keys: 24);
        PlayerRuntimeData.MakeShopInfoIfNull(1);
        Return(25);
    }

    /// <summary>
    /// Searches the scene at each access, so the count follows bubbles that have gone or come back.
    /// </summary>
    private static List<AdsBubble> SoapBubbles => Scenes.FindAll<AdsBubble>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_lucky_boxes_pay_also_for_a_skipped_video_and_use_their_bubble_up()
    {
        // The countdown doubles as the expected number of bubbles. The first round, with two left,
        // skips its video and the second watches it whole; either must pay one to three diamonds.
        for (int left = 2; left > 0; left--)
        {
            Assert.Equal(left, SoapBubbles.Count);
            game.LookAt(SoapBubbles[0].Node.Path);
            game.Tap(SoapBubbles[0].Node.Child("Button"));
            game.WaitFor(Common.LuckyBoxDialog);
            game.Seconds(1);
            int before = Wallet.Balance(Reward.Diamonds);
            game.Tap("Box2/watchAdBtn");
            game.WatchVideo(skip: left == 2);
            Assert.InRange(Wallet.Balance(Reward.Diamonds) - before, 1, 3);
            CloseRewards();
            game.TapAndSettle($"{Common.LuckyBoxDialog}/BG/CloseBtn");
        }

        // Another win does not bring the bubbles back, but a restart after 31 minutes away does.
        Return(26);
        Assert.Empty(SoapBubbles);
        game.Restart(away: TimeSpan.FromMinutes(31));
        game.EnterCity(keys: 24);
        Assert.Equal(2, SoapBubbles.Count);
    }

    [Fact]
    public void A_bubble_is_not_seen_behind_a_button()
    {
        // Moves the bubble to a point 60 by 60 from the button's place on the screen. Looking at
        // it afterwards moves the camera, so that it comes out from behind the button.
        Node bubble = Scenes.FindAll<ThePop>()[0].Node;
        bubble.Position = View.World.FromScreen(game.Find("ShipBtn").ScreenPosition + new Vector2(60, 60));
        game.Seconds(0.5);
        Assert.Equal(0, bubble.Opacity);

        game.LookAt(bubble.Path);
        game.Seconds(0.5);
        Assert.Equal(1, bubble.Opacity);
    }

    [Fact]
    public void The_third_lucky_box_closes_the_panel()
    {
        game.LookAt(SoapBubbles[0].Node.Path);
        game.Tap(SoapBubbles[0].Node.Child("Button"));
        // Three boxes in one opening use up a single bubble: of the two at the start, one remains.
        for (int box = 1; box <= 3; box++)
        {
            game.TapWhenReady($"Box{box}/watchAdBtn");
            game.WatchVideo();
            CloseRewards();
        }
        game.WaitUntilGone(Common.LuckyBoxDialog);
        Assert.Single(SoapBubbles);
    }

    [Fact]
    public void A_standing_bubble_pays_for_a_whole_video_and_goes_at_a_double_tap()
    {
        // The list is static and is refilled before the return, so that the bubbles found
        // afterwards are of two known kinds.
        AdPopsList.m_AdPopsList.Clear();
        AdPopsList.m_AdPopsList.AddRange([new(AdBubbles.Diamonds, 2, Reward.Diamonds), new(AdBubbles.Purse, 50, Reward.Gold)]);
        Return(26);
        ThePop diamonds = Scenes.FindAll<ThePop>().Find(pop => pop.Type == AdBubbles.Diamonds)!;
        game.LookAt(diamonds.Node.Path);
        // The skipped video comes first: it must pay nothing and leave the bubble standing for the
        // second tap, which pays 2.
        foreach (bool skips in new[] { true, false })
        {
            int before = Wallet.Balance(Reward.Diamonds);
            game.Seconds(1.5);
            game.Tap(diamonds.Node);
            game.Seconds(0.5);
            game.WatchVideo(skip: skips);
            Assert.Equal(before + (skips ? 0 : 2), Wallet.Balance(Reward.Diamonds));
        }
        game.Seconds(2);
        game.Tap(Common.WatchAdsRewardsPanel);
        game.WaitUntilGone(Common.WatchAdsRewardsPanel);

        // The first video of all is followed by the question about reminders.
        game.TapWhenReady($"{Common.NotificationsSetPanel}/BG/CanleBtn");
        game.WaitUntilGone(Common.NotificationsSetPanel);

        // Single also proves that the diamond bubble left after paying.
        ThePop purse = Scenes.FindAll<ThePop>().Single();
        game.LookAt(purse.Node.Path);
        game.Seconds(1);
        game.Tap(purse.Node);
        // Four frames between the taps make them a double tap.
        game.Frames(4);
        game.Tap(purse.Node);
        game.Seconds(1);
        Assert.Empty(Scenes.FindAll<ThePop>());
        Assert.True(game.IsShown(Common.YachtItemLockHintPanel));
        Return(27);
        Assert.Empty(Scenes.FindAll<ThePop>());
    }

    /// <summary>
    /// Wins the level and leaves the level panel that opens, so that the map can be tapped.
    /// </summary>
    private void Return(int level)
    {
        game.ReturnFromWin(level);
        game.TapWhenReady("LevelSelectExitBtn");
        game.Seconds(1);
    }

    private void CloseRewards()
    {
        game.WaitFor(Common.RewardsPanel);
        // The panel can be visible and not yet take a tap, so each round tests both and the loop
        // ends when it is gone.
        while (game.IsShown(Common.RewardsPanel))
        {
            if (game.CanTap(Common.RewardsPanel))
                game.Tap(Common.RewardsPanel);
            game.Seconds(0.5);
        }
    }
}
