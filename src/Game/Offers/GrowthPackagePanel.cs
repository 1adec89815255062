/*
 * Sells the growth package and, once it is bought, pays out its days one by one. The panel stores
 * no progress: ShowState reads it anew from GrowthPackageDataMgr and the save after a purchase or
 * a claim, and ShowTime checks every second whether that is needed again. While a reward waits,
 * Close leads to Collect, which schedules Close in turn, so the waiting days are paid one after
 * another before the panel goes.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Map;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.UI;
using static Harborbite.Offers.GrowthPackageDataMgr;

namespace Harborbite.Offers;

/// <summary>Sells the growth package, and hands out its days.</summary>
public sealed class GrowthPackagePanel : StandardPanel
{
    private const int SparkCount = 4;
    private const float FlightSeconds = 1.4f;

    /// <summary>How strongly the boosters show once a day was missed.</summary>
    private const float Lost = 0.35f;

    [Child("BG/Picture")] private readonly Image picture = null!;
    [Child("BG/Clock")] private readonly Node clock = null!;
    [Child("BG/TimeTxt")] private readonly Label timeText = null!;
    [Child("BG/AtOnce/Items")] private readonly Node atOnce = null!;
    [Child("BG/AtOnce/Check")] private readonly Node atOnceCheck = null!;
    [Child("BG/Days")] private readonly Node days = null!;
    [Child("BG/Final/Items")] private readonly Node final = null!;
    [Child("BG/RulesTxt")] private readonly UIText rules = null!;
    [Child("BG/Price")] private readonly SalePrice price = null!;
    [Child("BG/ClaimBtn")] private readonly Button claim = null!;
    [Child("BG/ClaimBtn/Text")] private readonly Label claimText = null!;

    public void Buy()
    {
        if (IsPurchasedBasicReward || Common.OpenCommNetErrorDialog())
            return;
        // The price stays disabled while the purchase runs; OnBought leads to ShowState, which
        // shows it again if nothing was bought.
        price.Disable();
        string name = LanguageManager.Instance.GetText(TextIds.GrowthPackage);
        PurchaseManager.OnPurchaseClicked(Package!.productId!, OnBought, banDialog: false, picture, name, giftImage: null);
    }

    /// <summary>Collects what waits first: whoever closes it without a look has paid for that too.</summary>
    public override void Close()
    {
        // With a reward waiting, a call during an animation or before the panel is open does
        // nothing, so the reward is neither collected then nor skipped.
        if (!HasReward)
            base.Close();
        else if (IsOpened && !IsAnimationing)
            Collect();
    }

    /// <summary>Collects the oldest day's reward. After the last of them there is nothing left to do here.</summary>
    public void Collect()
    {
        if (!HasReward)
            return;
        // This must be read before Claim, which takes the oldest day away. If days 3 and 4 wait,
        // CurrentDay is 3 and the node is child 2; after the claim CurrentDay is 4.
        Node day = days.Children[CurrentDay - 1];
        if (Claim() is { } paid)
            (Flight.From(day) with { Order = Flight.AbovePanel }).Begin(paid);
        if (HasMissedNoDay)
            RewardFlyItem.SendSparks(day, final, SparkCount);
        ShowState();
        // The delay leaves time for the flight. If another day still waits by then, Close collects
        // that one instead of closing.
        After(FlightSeconds, Close);
    }

    protected override void Fill()
    {
        if (Package is not { } package)
            return;
        ItemList.Show(atOnce, [new(package.basicRewardId, package.basicRewardCount)]);
        ItemList.Show(final, FinalRewards(package));
        // A package may have fewer days than the panel has places: with 7 amounts and 10 places,
        // the last three show 0.
        foreach ((int index, GrowthDay day) in days.AllBelow<GrowthDay>().Index())
            day.Fill(index + 1, package.dailyRewardAmountList.ElementAtOrDefault(index));
        ShowState();
        EverySecond(ShowTime);
    }

    protected override void Closing() => CancelCalls();

    private void OnBought(bool isSuccess, string info, int giftID)
    {
        if (isSuccess)
        {
            // Delivery comes before any display and does not depend on the panel still being
            // there. It may also bring the first day's reward, so ShowState has to follow it.
            Payment paid = Deliver();
            BuyResultDialog.Shown?.ShowItems(paid);
        }
        this.Alive()?.ShowState();
    }

    private void ShowState()
    {
        bool isBought = IsPurchasedBasicReward;
        price.Node.Active = !isBought;
        claim.Node.Active = isBought;
        atOnceCheck.Active = isBought;
        if (!isBought)
            price.Show(Package!.productId!, Package.discount);
        claim.Interactable = HasReward;
        claimText.Text = LanguageManager.Instance.GetText(HasReward ? TextIds.CollectGift : TextIds.GrowthTomorrow);
        ShowDays();
        EventButtons.Panel?.RefreshInfo();
    }

    private void ShowDays()
    {
        List<int> received = PlayerRuntimeData.GetDailyRewardIsReceived();
        // The save marks a day as soon as its reward is brought, before the player collects it.
        // Days still waiting are therefore left out of the check marks: day 3 with a 1 in the save
        // stays unchecked until it is claimed.
        HashSet<int> waiting = [.. GrowthPackageDataMgr.Instance.Gifts.Waiting.Select(gift => gift.Number)];
        foreach ((int index, GrowthDay day) in days.AllBelow<GrowthDay>().Index())
        {
            int number = index + 1;
            bool isReceived = received.ElementAtOrDefault(number - 1) != 0 && !waiting.Contains(number);
            day.Show(isReceived, isToday: number == CurrentDay, isMissed: IsMissed(number));
        }

        // One missed day is enough to lose the boosters. Before the purchase today counts as 0, so
        // no day is missed and they show fully.
        bool areBoostersLost = Enumerable.Range(1, received.Count).Any(IsMissed);
        final.Parent!.Opacity = areBoostersLost ? Lost : 1;
        rules.ChangeKey(areBoostersLost ? TextIds.GrowthBoostersLost : TextIds.GrowthPackageRules);
    }

    /// <summary>When the day turns, the next can be collected.</summary>
    private void ShowTime()
    {
        // The button holds the state last drawn, so everything is redrawn only when a reward has
        // come or gone since.
        if (IsPurchasedBasicReward && claim.Interactable != HasReward)
            ShowState();
        TimeSpan left = LeftTime;
        clock.Active = left > TimeSpan.Zero;
        timeText.Node.Active = left > TimeSpan.Zero;
        timeText.Text = LanguageManager.Instance.GetText(
            TextIds.OfferEndsIn, Common.GetActivityRemainTimeTxt((int)Math.Max(0, left.TotalSeconds)));
        // When time has run out, a waiting reward keeps the panel open until it is collected.
        if (left <= TimeSpan.Zero && !HasReward)
            Close();
    }
}
