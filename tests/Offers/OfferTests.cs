/*
 * Covers the sale offers on the map: weekend packs, the travelling merchant, the welcome offer and
 * the growth package. The tests announce an offer through Announcing.Begin, move time by the
 * server clock, a restart or the package's own day change, and compare Wallet balances before and
 * after. After a restart the map has to be entered again before an offer can be announced or seen.
 * Purchases go through the pay button where the buying itself matters, and through direct calls
 * where only the delivery does.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Events;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Tests.Events;

namespace Harborbite.Tests.Offers;

public sealed class OfferTests : IDisposable
{
    /// <summary>
    /// A path without a panel in front, so the same constant serves the different offer panels.
    /// </summary>
    private const string Buy = "Price/BuyBtn";

    private readonly GameDriver game = new();

    public OfferTests() => EnterMap();

    /// <summary>The three that take turns at weekends, by their turn: their button, their panel and a product.</summary>
    public static TheoryData<int, string, string, string> WeekendOffers => new()
    {
        { 0, "CommonGiftBtn", Common.GiftShopCommonPanel2, "weekendpacktier2" },
        { 1, "MysteryShopPos/Merchant", Common.GiftShopCommonPanel2, "merchantpacktier2" },
        { 2, "ActivityForLimitedBundlesOfferEnter", Common.LimitedTimeOfferPanel, "limitedpacktier1" },
    };

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(WeekendOffers))]
    public void A_pack_is_bought_once_in_an_announcement(int turn, string entry, string panel, string product)
    {
        // The start lies a minute back, so the offer is already running. It is kept to repeat the
        // very same announcement after the purchase.
        DateTime start = Global.GetServerTimeUtc().AddMinutes(-1);
        Announcing.Begin("offer", turn, start);
        game.Seconds(3);
        // The merchant's offer does not open by itself. The map has to be moved to him first, and
        // he has to be tapped.
        Assert.Equal(turn != 1, game.IsShown(panel));
        if (turn == 1)
        {
            game.LookAt("MysteryShopPos");
            game.TapAndSettle(entry);
        }
        // Relies on diamonds being the first entry of the pack, as the balance check below counts
        // only them.
        Reward diamonds = ContentOf(product)[0];
        int before = Wallet.Balance(Reward.Diamonds);

        game.TapAndSettle(Buy);
        game.TapAndSettle(GameDriver.PayButton);
        Assert.Equal(before + diamonds.Count, Wallet.Balance(Reward.Diamonds));

        // What has no more to sell is gone, also when it is announced again. The other bundles are still there.
        game.TapAndSettle("BuyResultDialog/BG/EnterBtn");
        Announcing.Begin("offer", turn, start);
        game.Seconds(3);
        Assert.Equal(turn == 2, game.IsShown(entry));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 180)]
    [InlineData(40, 180)]
    public void Quitting_in_mid_purchase_loses_and_doubles_nothing_though_the_offer_ends(int framesAfterConfirming, int owed)
    {
        Announcing.Begin("offer", 0);
        game.Seconds(3);
        int before = Wallet.Balance(Reward.Diamonds);
        game.TapAndSettle(Buy);
        // With 0 frames the payment is never confirmed, so nothing is owed. With 3 or 40 frames it
        // was confirmed, and the 180 diamonds must arrive however far the purchase had got.
        if (framesAfterConfirming > 0)
            game.Tap(GameDriver.PayButton);
        game.Frames(framesAfterConfirming);
        // The first start has to deliver what is owed, and the second must not deliver it again.
        // The 20 days away let the offer end before the delivery.
        for (int start = 0; start < 2; start++)
        {
            game.Restart(away: TimeSpan.FromDays(20));
            EnterMap();
            Assert.Equal(before + owed, Wallet.Balance(Reward.Diamonds));
        }
    }

    [Fact]
    public void The_merchant_comes_and_goes_within_his_days()
    {
        DateTime start = Global.GetServerTimeUtc().AddMinutes(-1);
        Announcing.Begin("offer", 1, start);
        (double Minutes, bool IsHere)[] visits = [(0, true), (18, true), (3, false), (37, false), (4, true), (60 * 48, false)];
        // The steps add up. Counted from the start he is there at minutes 1 and 19, away at 22 and
        // 59, and back at 63. The last visit is at minute 2943, again 3 minutes past a full hour,
        // so there it is the end of his days that keeps him away.
        foreach ((double minutes, bool isHere) in visits)
        {
            Global.SetServerTimeUtc(Global.GetServerTimeUtc().AddMinutes(minutes));
            Assert.Equal(isHere, BeCtrlMysteryShopManager.IsMysteryShopCome);
        }
    }

    [Fact]
    public void The_welcome_offer_begins_at_its_level_and_ends_when_bought_or_over()
    {
        ActivityInfoTable activities = CDManager.Table<ActivityInfoTable>();
        Announcing.Begin("welcome");
        // Winning level 6 must not begin the offer, and winning level 7 must. The order counts,
        // since an offer that had begun would hide a wrong start at 6.
        foreach ((int level, bool begins) in new[] { (6, false), (7, true) })
        {
            WelcomeOffer.Instance.LevelEnded(new(PlayerRuntimeData.GetLevelInfoFromCityLevel(1, level, 1)!, LevelEnding.Won));
            Assert.Equal(begins, activities.isCurrentActivity(100011));
        }

        // A clock that is set back gives it no more than its three days.
        game.Restart(away: TimeSpan.FromDays(-10));
        EnterMap();
        Announcing.Begin("welcome");
        // Ten days back on the clock would otherwise add ten days to the time left. The upper
        // bound is three days in seconds plus one for rounding, 259201.
        Assert.InRange(WelcomeOffer.SecondsLeft, 1, 3 * 86_400 + 1);
        game.ReturnFromWin(25);
        game.WaitFor(Common.NoticeGiftDialog);

        // By itself it comes only once, and then waits at the edge of the map.
        game.Restart();
        EnterMap();
        Announcing.Begin("welcome");
        game.ReturnFromWin(26);
        // The dialog is not waited for this time. The offer is opened from its button on the map
        // instead.
        game.TapWhenReady("LevelSelectExitBtn");
        game.TapWhenReady("activity_100011");
        game.TapWhenReady(Buy);
        game.TapWhenReady(GameDriver.PayButton);
        game.Seconds(2);
        Assert.False(activities.isCurrentActivity(100011));
        Assert.Equal(60, Wallet.Balance(Reward.Diamonds));
    }

    [Fact]
    public void The_growth_package_pays_each_day_once_and_the_boosters_only_for_all_ten()
    {
        int booster = ContentOf("dailyloginpack")[0].Item;
        foreach (bool missesOne in new[] { false, true })
        {
            Announcing.Begin("growth", start: Global.GetServerTimeUtc());
            game.DismissOffers();
            // Nothing can be claimed before the package is paid for. Deliver, below, stands for
            // the completed purchase and brings 60 diamonds at once.
            Assert.Null(GrowthPackageDataMgr.Claim());
            int diamonds = Wallet.Balance(Reward.Diamonds);
            int boosters = Wallet.Balance(booster);
            GrowthPackageDataMgr.Deliver();
            int days = 0;
            for (int day = 1; day <= 10; day++)
            {
                // Skipping the day also skips its day change at the end of the loop, which is why
                // day 3 moves on by 2.
                if (missesOne && day == 4)
                    continue;
                if (GrowthPackageDataMgr.Claim() is not null)
                    days++;
                // A day's reward is used up by its claim, until the day changes.
                Assert.False(GrowthPackageDataMgr.HasReward);

                // Another announcement takes nothing from one that was paid for.
                Announcing.Begin("growth", 2);
                GrowthPackageDataMgr.ChangeDayTest(missesOne && day == 3 ? 2 : 1);
            }
            Assert.Equal(missesOne ? 9 : 10, days);
            // Ten claims give 60 + 100 diamonds and the 5 boosters. Nine give 60 + 90 and no
            // boosters.
            Assert.Equal(diamonds + 60 + days * 10, Wallet.Balance(Reward.Diamonds));
            Assert.Equal(boosters + (missesOne ? 0 : 5), Wallet.Balance(booster));
            // The package must be over after both rounds, also after a missed day, so that the
            // next round can begin a new one.
            Assert.False(GrowthPackageDataMgr.CheckGrowthPackageState());
        }
    }

    [Fact]
    public void A_growth_package_that_was_bought_for_a_replaced_save_is_delivered_to_the_one_that_counts()
    {
        // Taken before the purchase, so this save knows neither the package nor the claim that
        // follow.
        OlderSave older = OlderSave.Take();
        Announcing.Begin("growth", start: Global.GetServerTimeUtc());
        game.Seconds(2);
        GrowthPackageDataMgr.Deliver();
        GrowthPackageDataMgr.Claim();

        older.PutInPlace();
        Assert.True(GrowthPackageDataMgr.Instance.Sells("dailyloginpack"));
        int diamonds = Wallet.Balance(Reward.Diamonds);
        // The older save gets the 60 diamonds of the delivery, and its first day is open again,
        // although the replaced save had claimed it.
        GrowthPackageDataMgr.Instance.GrantLate("dailyloginpack");
        Assert.Equal(diamonds + 60, Wallet.Balance(Reward.Diamonds));
        Assert.True(GrowthPackageDataMgr.HasReward);
    }

    /// <summary>
    /// Keeps the order of the package, which the tests rely on when they take the first entry.
    /// </summary>
    private static IReadOnlyList<Reward> ContentOf(string product) =>
        Reward.Package(CDManager.Table<SalePackInfoTable>().Get(product)!.package);

    private void EnterMap()
    {
        game.EnterCity(keys: 24);
        // An announcement made while the map is still busy could have its panel held up, so the
        // tests start from a quiet map.
        game.WaitForQuietMap();
    }
}
