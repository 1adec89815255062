using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Save;
using Harborbite.Services.Calendar;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>Buys one pack of each weekend's offer and the growth package, and collects the latter's days.</summary>
public sealed class Offers : ILiveFeature
{
    private const string Buy = "Price/BuyBtn";
    private const string GrowthEntry = "GrowthPackageBtn";
    private const string Collect = $"{Common.GrowthPackagePanel}/BG/ClaimBtn";

    /// <summary>So many offers take turns at the weekends. The second is the merchant, who has no entry on the map.</summary>
    private const int Turns = 3;

    public IReadOnlyList<string> Introductions { get; } =
        [Common.NoticeGiftDialog, Common.GiftShopCommonPanel2, Common.LimitedTimeOfferPanel, Common.GrowthPackagePanel];

    /// <summary>Takes the welcome offer when it comes up.</summary>
    public bool Answers(string panel, LivePlayer player)
    {
        if (panel != Common.NoticeGiftDialog || !player.Game.CanTap(Buy))
            return false;
        player.Note("takes the welcome offer");
        player.Collect("the welcome offer", WelcomeOffer.Pack.Goods, () => player.Buy(Buy), isRegular: false);
        return true;
    }

    public void Visit(LivePlayer player)
    {
        if (!GrowthPackageDataMgr.HasRewardToday || !player.Game.CanTap(GrowthEntry))
            return;
        GrowthPackageBasicData package = GrowthPackageDataMgr.Package!;
        List<Reward> due = [new(package.basicRewardId, package.dailyRewardAmountList[GrowthPackageDataMgr.CurrentDay - 1])];
        if (PlayerRuntimeData.GetDailyRewardIsReceived().Count(day => day == 0) == 1)
            due.AddRange(GrowthPackageDataMgr.FinalRewards(package));
        player.Game.TapAndSettle(GrowthEntry);
        string day = $"day {GrowthPackageDataMgr.CurrentDay} of the growth package";
        player.Collect(day, due, () => player.Game.Tap(Collect), isRegular: false);
    }

    public void EndDay(LivePlayer player)
    {
        player.WatchEntry("growth", GrowthEntry, isLeft: GrowthPackageDataMgr.IsPurchasedBasicReward);
        if (LivePlayer.RunDue("growth") is { } growth && player.Game.IsShown(GrowthEntry) && !GrowthPackageDataMgr.IsPurchasedBasicReward)
            Purchase(player, growth.Mark, GrowthEntry, [new(Reward.Diamonds, GrowthPackageDataMgr.Package!.basicRewardCount)]);

        Run? weekend = LivePlayer.RunDue("offer");
        if (LivePlayer.RunDue("festival") is { } festival)
            Visit(player, "CommonGiftBtn", "festival", festival);
        else
            Visit(player, "CommonGiftBtn", "sale", weekend?.Id % Turns == 0 ? weekend : null);
        Visit(player, "ActivityForLimitedBundlesOfferEnter", "limited", weekend?.Id % Turns == Turns - 1 ? weekend : null);
    }

    /// <summary>Buys the first pack of an offer on its last day, if he has met the offer by then.</summary>
    private static void Visit(LivePlayer player, string entry, string offer, Run? run)
    {
        player.WatchEntry(run, offer, entry);
        SalePackInfo pack = CDManager.Table<SalePackInfoTable>().Of(offer)[0];
        if ((run?.End - Global.GetServerTimeUtc())?.TotalDays <= 1 && player.Game.IsShown(entry))
            Purchase(player, run!.Mark, entry, [.. Reward.Package(pack.package)]);
    }

    private static void Purchase(LivePlayer player, string run, string entry, IReadOnlyList<Reward> goods)
    {
        player.Note($"buys from {run}");
        player.Game.TapAndSettle(entry);
        player.Collect(run, goods, () => player.Buy(Buy), isRegular: false);
    }
}
