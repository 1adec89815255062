using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Offers;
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

    private static readonly IReadOnlyList<string> offers =
        [Common.NoticeGiftDialog, Common.GiftShopCommonPanel2, Common.LimitedTimeOfferPanel];

    /// <summary>Once it is bought, the growth package has something for the player.</summary>
    public IReadOnlyList<string> Introductions =>
        GrowthPackageDataMgr.IsPurchasedBasicReward ? offers : [.. offers, Common.GrowthPackagePanel];

    /// <summary>Takes the welcome offer when it comes up, and the day of the growth package.</summary>
    public bool Answers(string panel, LivePlayer player)
    {
        if (panel == Common.GrowthPackagePanel && GrowthPackageDataMgr.HasReward && player.Game.CanTap(Collect))
        {
            CollectDay(player);
            return true;
        }
        if (panel != Common.NoticeGiftDialog || !player.Game.CanTap(Buy))
            return false;
        player.Note("takes the welcome offer");
        player.Collect("the welcome offer", WelcomeOffer.Pack.Goods, () => player.Buy(Buy), isRegular: false);
        return true;
    }

    public void Visit(LivePlayer player)
    {
        if (!GrowthPackageDataMgr.HasReward || !player.Game.CanTap(GrowthEntry))
            return;
        player.Game.TapAndSettle(GrowthEntry);
        CollectDay(player);
    }

    public void EndDay(LivePlayer player)
    {
        if (GrowthPackageDataMgr.HasReward)
            player.Fault($"day {GrowthPackageDataMgr.CurrentDay} of the growth package did not open");
        player.WatchEntry("growth", GrowthEntry, isLeft: GrowthPackageDataMgr.IsPurchasedBasicReward);
        player.LookAfter("offer");
        foreach ((string offer, string entry, Run? run) in Weekend())
            player.WatchEntry(run, offer, entry);
    }

    /// <summary>Buys the growth package, and the first pack of an offer on its last day, if he has met them by then.</summary>
    public void Linger(LivePlayer player)
    {
        if (LivePlayer.RunDue("growth") is { } growth && player.Game.IsShown(GrowthEntry) && !GrowthPackageDataMgr.IsPurchasedBasicReward)
            Purchase(player, growth.Mark, GrowthEntry, [new(Reward.Diamonds, GrowthPackageDataMgr.Package!.basicRewardCount)]);
        foreach ((string offer, string entry, Run? run) in Weekend())
        {
            SalePackInfo pack = CDManager.Table<SalePackInfoTable>().Of(offer)[0];
            if ((run?.End - Global.GetServerTimeUtc())?.TotalDays <= 1 && player.Game.IsShown(entry))
                Purchase(player, run!.Mark, entry, [.. Reward.Package(pack.package)]);
        }
    }

    /// <summary>What each entry of an offer should stand for now.</summary>
    private static IEnumerable<(string Offer, string Entry, Run? Run)> Weekend()
    {
        Run? weekend = LivePlayer.RunDue("offer");
        yield return LivePlayer.RunDue("festival") is { } festival
            ? ("festival", "CommonGiftBtn", festival)
            : ("sale", "CommonGiftBtn", weekend?.Id % Turns == 0 ? weekend : null);
        yield return ("limited", "ActivityForLimitedBundlesOfferEnter", weekend?.Id % Turns == Turns - 1 ? weekend : null);
    }

    private static void CollectDay(LivePlayer player)
    {
        IReadOnlyList<Reward> due = DayGifts.RewardsOf(GrowthPackageDataMgr.Instance.Gifts.Oldest);
        string day = $"day {GrowthPackageDataMgr.CurrentDay} of the growth package";
        player.Collect(day, due, () => player.Game.Tap(Collect), isRegular: false);
    }

    private static void Purchase(LivePlayer player, string run, string entry, IReadOnlyList<Reward> goods)
    {
        player.Note($"buys from {run}");
        player.Game.TapAndSettle(entry);
        player.Collect(run, goods, () => player.Buy(Buy), isRegular: false);
    }
}
