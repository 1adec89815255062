using Harborbite.Events;
using Harborbite.GameAds;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Events.ScoreRankSave;
using static Harborbite.Friends.PageFollowing;
using static Harborbite.GameAds.AdsSave;
using static Harborbite.Offers.GrowthPackageSave;
using static Harborbite.Offers.OffersSave;
using static Harborbite.Retention.Season.SeasonSave;
using static Harborbite.Save.CalendarSave;
using static Harborbite.Save.PlayerRuntimeData;
using static Harborbite.Save.TutorialSave;
using static Harborbite.Save.UpgradeSave;
using static Harborbite.Shop.PurchaseSave;

namespace Harborbite.Tests.Save;

public class FeatureStateTests : PlayerTest
{
    [Fact]
    public void The_two_advertisement_counters_do_not_spill_into_each_other()
    {
        for (var i = 0; i < 20; i++)
            Assert.Equal(1, GetWatchAdsGetReward(WatchAdsType.WatchMore));
        Assert.Equal(
            [5, 2, .. Enumerable.Repeat(1, 18)], Enumerable.Range(0, 20).Select(_ => GetWatchAdsGetReward(WatchAdsType.NormalWatch)));

        ReSetClearWatchAdsFlag(WatchAdsType.WatchMore);
        Assert.Equal((0, 1), (GetWatchMoreCount(), GetWatchAdsGetReward(WatchAdsType.NormalWatch)));
        ReSetClearWatchAdsFlag();
        Assert.Equal(5, GetWatchAdsGetReward(WatchAdsType.NormalWatch));
    }

    [Fact]
    public void Nothing_is_claimed_twice()
    {
        AddReward2SaveData(3, 9000);
        FollowFB(isCancel: false);
        CreatNewBattlePassDataInfo("03/01/2027 00:00:00", "03/31/2027 00:00:00", null, 7, 1);
        Assert.True(GetBattlePassRewardIsReceived(7, isPayReward: true));
        Assert.Equal(2, GetBattlePassWinScore(10010011));
        CheckUpdateBattlePassFirstWinList(10010011);
        Game.Restart();

        AddReward2SaveData(3, 9001);
        FollowFB(isCancel: false);

        Assert.Equal([0, 0, 9000, 0, 0, 0, 0], GetDailyRewardList());
        Assert.Equal((5, 1), (PlayerDiamons(), GetBattlePassWinScore(10010011)));
        Assert.False(GetBattlePassRewardIsReceived(7, isPayReward: true) || CheckBattlePassRewardIsReceived(7, isPayReward: false));
        Assert.False(CheckRefreshBattlePassDataInfo(new DateTime(2027, 3, 31)));
        Assert.True(CheckRefreshBattlePassDataInfo(new DateTime(2027, 4, 30)));
    }

    [Fact]
    public void A_new_ranked_event_retires_the_running_one()
    {
        AddNewEvent(11, eventType: 2);
        EventProgress(30, isInc: true);
        IncGameFailureToScoreRank(10010011, 1);
        IncGameFailureToScoreRank(10010011, 1);
        AddNewEvent(11, eventType: 2);
        Array.ForEach([10, 1, 11, 39, 40], SetEventRank);
        Assert.Equal((30, 2, 2), (EventProgress(), GetGameFailureCountFromScroeRank(10010011), GetCookingLevel()));

        AddNewEvent(12, eventType: 1);
        IncGameFailureToScoreRank(10010011, 1);

        Assert.Equal((11, 30, 40), (GetPreviousEventID(), GetPreviousEventProgress(), GetPreviousEventRank()));
        Assert.Equal(0, EventProgress());
        Assert.Equal(0, GetGameFailureCountFromScroeRank(10010011));
        Assert.Equal(ETopEventStatus.ETES_Running, GetEventStatus());
    }

    [Fact]
    public void The_growth_package_keeps_its_offer_and_its_claims()
    {
        CreateNewGrowthPackageDataInfo(new() { title = "Spring", startDate = "03/01/2027 00:00:00", dailyRewardAmountList = [5, 6, 7] });
        Assert.True(SetReceivedDailyReward(2));
        Assert.False(SetReceivedDailyReward(4));
        Game.Restart();

        Assert.Equal([0, 1, 0], GetDailyRewardIsReceived());
        Assert.Equal(new DateTime(2020, 1, 1), GetBuyBasicRewardDate());
        Assert.False(CheckGrowthPackageDataRefreshState("Spring", new DateTime(2027, 3, 1)));
        Assert.True(CheckGrowthPackageDataRefreshState("Summer", new DateTime(2027, 3, 1)));
    }

    [Fact]
    public void A_sale_pack_is_announced_once_and_removed_by_its_kind()
    {
        SetNotictGiftDDNAInfo("EBGT_ImageMessage", "10010071", "soon", "offer1a", 50, null);
        SetNotictGiftDDNAInfo("EBGT_ImageMessage", "10010071", "600", "offer1a", 50, new() { ["100401"] = "30" });
        SetNotictGiftDDNAInfo("EBGT_ImageMessage", "10010071", "900", "offer1b", 50, null);
        Game.Restart();

        var pack = GetNotictGiftDDNAPackData("EBGT_ImageMessage");
        Assert.Equal(600, pack.DuraSeconds);
        Assert.Equal("30", pack.RewardsDic!["100401"]);
        RemoveCommonGiftDDNAInfo(EBoughtGiftType.EBGT_ImageMessage);
        Assert.Equal(-1, GetNotictGiftDDNAPackData("EBGT_ImageMessage").EndTime);
    }

    [Fact]
    public void Tutorials_and_first_purchases_are_remembered()
    {
        SetForceTutorialID(1, 1001);
        SetForceTutorialID(1, 1002);
        SaveOptionalBeginnerGuide(2001, 1);
        SaveActivateBeginnerGuide(3001, 1);
        SaveActivateBeginnerGuide(3001, 0);
        SetFailReasonShowed(3, true);
        SetShopFirstBuy(2, true);
        Game.Restart();

        Assert.Equal((-1, 0), (ForceTutorialStatus(1001), ForceTutorialStatus(1002)));
        Assert.Equal((1, 0), (GetTutorialStatusByID(2001), GetTutorialStatusByID(3001)));
        Assert.Equal([3], Enumerable.Range(-1, 9).Where(GetFailReasonShowed));
        Assert.Equal([202], Enumerable.Range(200, 9).Where(GetShopFirstBuy));
    }

    [Theory]
    [InlineData("210", 2, "120")]
    [InlineData("111", 4, "1112")]
    [InlineData("21", 6, "11")]
    [InlineData("21", 0, "21")]
    public void At_most_one_skin_is_in_use(string before, int skin, string after)
    {
        var item = new YachtItemData { Skins = [.. before.Select(digit => (YachtItemSkinStatus)(digit - '0'))] };

        item.UseSkin(skin);

        Assert.Equal(after, string.Concat(item.Skins.Select(state => (int)state)));
    }
}
