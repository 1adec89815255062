using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Services.Calendar;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>Buys one pack of each weekend's offer and the growth package, and collects the latter's days.</summary>
public sealed class Offers : ILiveFeature
{
    private const string BuyButton = "Price/BuyBtn";
    private const string GrowthEntry = "GrowthPackageBtn";
    private const string CollectButton = $"{Common.GrowthPackagePanel}/BG/ClaimBtn";

    /// <summary>So many offers take turns at the weekends. The second is the merchant, who has no entry on the map.</summary>
    private const int Turns = 3;

    private static readonly IReadOnlyList<string> offers =
        [Common.NoticeGiftDialog, Common.GiftShopCommonPanel2, Common.LimitedTimeOfferPanel];

    /// <summary>Once it is bought, the growth package has something for the player.</summary>
    public IReadOnlyList<string> Introductions =>
        GrowthPackageDataMgr.IsPurchasedBasicReward ? offers : [.. offers, Common.GrowthPackagePanel];

    /// <summary>Takes the welcome offer when it comes up, and the day of the growth package.</summary>
    public bool TryAnswer(string panel, LivePlayer player)
    {
        if (panel == Common.GrowthPackagePanel && GrowthPackageDataMgr.HasReward && player.Game.CanTap(CollectButton))
        {
            CollectDay(player);
            return true;
        }
        if (panel != Common.NoticeGiftDialog || !player.Game.CanTap(BuyButton))
            return false;
        player.Note("takes the welcome offer");
        player.Collect("the welcome offer", WelcomeOffer.Pack.Goods, () => player.Buy(BuyButton), isRegular: false);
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
        player.CheckEntry("growth", GrowthEntry, isLeft: GrowthPackageDataMgr.IsPurchasedBasicReward);
        player.MarkWatched("offer");
        foreach ((string offer, string entry, Run? run) in WeekendOffers())
            player.CheckEntry(run, offer, entry);
    }

    /// <summary>Buys the growth package, and the first pack of an offer on its last day, if he has met them by then.</summary>
    public void Linger(LivePlayer player)
    {
        if (LivePlayer.RunDue("growth") is { } growth && player.Game.IsShown(GrowthEntry) && !GrowthPackageDataMgr.IsPurchasedBasicReward)
            BuyFrom(player, growth.Mark, GrowthEntry, [new(Reward.Diamonds, GrowthPackageDataMgr.Package!.basicRewardCount)]);
        foreach ((string offer, string entry, Run? run) in WeekendOffers())
        {
            SalePackInfo pack = CDManager.Table<SalePackInfoTable>().Of(offer)[0];
            if (run is not null && LivePlayer.IsLastDayOf(run) && player.Game.IsShown(entry))
                BuyFrom(player, run.Mark, entry, [.. Reward.Package(pack.package)]);
        }
    }

    /// <summary>What each entry of an offer should stand for now.</summary>
    private static IEnumerable<(string Offer, string Entry, Run? Run)> WeekendOffers()
    {
        Run? weekend = LivePlayer.RunDue("offer");
        Run? sale = weekend?.Id % Turns == 0 ? weekend : null;
        Run? limited = weekend?.Id % Turns == Turns - 1 ? weekend : null;
        if (LivePlayer.RunDue("festival") is { } festival)
            yield return ("festival", "CommonGiftBtn", festival);
        else
            yield return ("sale", "CommonGiftBtn", sale);
        yield return ("limited", "ActivityForLimitedBundlesOfferEnter", limited);
    }

    private static void CollectDay(LivePlayer player)
    {
        IReadOnlyList<Reward> due = DayGifts.RewardsOf(GrowthPackageDataMgr.Instance.Gifts.Oldest);
        string day = $"day {GrowthPackageDataMgr.CurrentDay} of the growth package";
        player.Collect(day, due, () => player.Game.Tap(CollectButton), isRegular: false);
    }

    private static void BuyFrom(LivePlayer player, string run, string entry, IReadOnlyList<Reward> goods)
    {
        player.Note($"buys from {run}");
        player.Game.TapAndSettle(entry);
        player.Collect(run, goods, () => player.Buy(BuyButton), isRegular: false);
    }
}
