/*
 * Checks the gift queue from both ends: gifts are put in directly or fetched from the local
 * backend, then popped or collected through the panel. The tests look at order, at what is really
 * granted, and at a gift that the backend offers again after a failure.
 */
using Harborbite.Core;
using Harborbite.Gifts;
using Harborbite.Online;
using Harborbite.Online.Gifts;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Services.Accounts;
using Harborbite.Tests.City.Panels;

namespace Harborbite.Tests.Gifts;

public class GiftQueueTests : CityPanelTest
{
    private const string Collect = "CompensationGiftPanel/BG/EnterBtn";

    private static PushGiftManager Queue => PushGiftManager.Instance;

    [Fact]
    public void Gifts_come_in_the_order_of_their_senders_and_only_real_items_are_granted()
    {
        Game.EnterBareCity(new LevelStart(22));
        Purse = (0, 0);
        // Added in the reverse of the expected order: the backend's gift comes out first, the push
        // gift last. Of the push gift only the 7 is granted; the unknown item 5 and the negative
        // count are dropped.
        Queue.AddGiftInfo(new(RewardGiftType.RGT_PushNotificationGift, "", new() { ["100401"] = "7", ["5"] = "1", ["100402"] = "-9" }));
        Queue.AddGiftInfo(new(RewardGiftType.RGT_DDNAGift, "Empty", new() { ["x"] = "y" }));
        Queue.ReFreshPlayfabGiftList([new ItemInstance("a", "Sorry", [])]);
        Assert.Equal("Sorry", Queue.PopGiftItem()!.description);
        Queue.ConsumeCurGift();
        Assert.Equal("Empty", Queue.PopGiftItem()!.description);

        CompensationGiftPanel.OpenNext(null);
        Game.TapAndSettle(Collect);
        Assert.Equal((0, 7), Purse);
        Assert.False(Queue.IsHaveEffectiveGift());
    }

    [Fact]
    public void A_gift_of_the_backend_is_granted_once_however_often_that_offers_it()
    {
        Game.EnterBareCity(new LevelStart(22));
        Global.FBPFmanager.LoginPlayFabWithDeviceID();
        Game.Seconds(2);
        Global.FBPFmanager.CheckCompensationGiftList();
        Game.WaitUntil(Queue.IsHaveEffectiveGift);
        Purse = (0, 0);
        CompensationGiftPanel.OpenNext(null);
        // The backend fails before the gift is collected, so it cannot be told of the use. The
        // diamonds must be paid all the same.
        ServiceSwitches.Set(OutsideService.Backend, ServiceCondition.Failing);
        Game.TapAndSettle(Collect);
        int diamonds = Purse.Diamonds;
        Assert.True(diamonds > 0);
        Assert.False(Queue.IsHaveEffectiveGift());

        Game.Restart();
        // Listens before the login, so that no call is missed. The repeated offer must be used up
        // at the backend without paying again.
        bool isUsedUp = false;
        ((LocalBackend)Session.Find<IBackend>()!).Called += call => isUsedUp |= call == "ConsumeItem";
        Game.WaitForLogin();

        // The backend keeps the gift until the cloud's copy has it too.
        Game.WaitUntil(() => PlayerRuntimeData.UnsentFingerprint is null);
        Global.FBPFmanager.CheckCompensationGiftList();
        Game.WaitUntil(() => isUsedUp);
        Assert.Equal(diamonds, Purse.Diamonds);
        Assert.False(Queue.IsHaveEffectiveGift());
    }
}
