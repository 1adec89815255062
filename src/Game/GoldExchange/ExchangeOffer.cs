/*
 * Draws one offer of the exchange and hands its purchase to ExchangeLastCityGoldManager. Show has
 * to come first, because it stores the item that the other methods read; Refresh then sets stock,
 * price and which button responds. Buy takes the offer at once, while Watch reaches the same Buy
 * through the callback of the ad. A purchase refreshes the whole panel, since the gold spent also
 * decides what the other cards allow.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Shop;

namespace Harborbite.GoldExchange;

/// <summary>One card of the gold exchange: a booster for the old city's gold, or for a video.</summary>
public sealed class ExchangeOffer : Component
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoExchangeStore;

    [Child("Name")] private readonly Label itemName = null!;
    [Child("Icon")] private readonly Image icon = null!;
    [Child("Stock")] private readonly Label stock = null!;
    [Child("BuyBtn")] private readonly Button buy = null!;
    [Child("BuyBtn/Price/Icon")] private readonly Image coin = null!;
    [Child("BuyBtn/Price/Text")] private readonly Label price = null!;
    [Child("VideoBtn")] private readonly Button video = null!;

    private ExchangeItem item = null!;
    private PurchasePause pause;

    private static ExchangeLastCityGoldManager Exchange => ExchangeLastCityGoldManager.Instance;

    public void Show(ExchangeItem offer)
    {
        item = offer;
        Node.Name = $"Offer_{offer.id}";
        itemName.Text = Booster.Name(offer.id);
        icon.Sprite = Booster.Icon(offer.id);
        coin.Sprite = LastCityGoldExchangePanel.OldGoldIcon;
        bool isForVideo = offer.isAds == 1;
        video.Node.Active = isForVideo;
        buy.Node.Active = !isForVideo;
        if (isForVideo)
            DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    public void Refresh()
    {
        stock.Text = LanguageManager.Instance.GetText(TextIds.StockLeft, Exchange.StockOf(item));
        price.Text = $"{Exchange.PriceOf(item)}";
        bool canTake = Exchange.CanTake(item);
        buy.Interactable = canTake;
        // The video needs all that buying needs, stock and enough gold for the price, and a loaded
        // ad besides.
        video.Interactable = canTake && AdsManager.IsRewardedAdReady(Placement);
    }

    public void Buy()
    {
        if (!pause.IsOver)
            return;
        // The callback of a video can arrive when the card is gone. The purchase still goes
        // through then, only without a flight from the icon.
        Flight? flight = IsDestroyed ? null : Flight.From(icon.Node) with { Order = Flight.AbovePanel };
        bool isBought = Exchange.Take(item, flight);
        if (!isBought || IsDestroyed)
            return;
        pause.Begin();
        Node.GetAbove<LastCityGoldExchangePanel>()!.Refresh();
    }

    public void Watch() => AdsManager.ShowRewardedAd(Placement, PayForVideo);

    /// <summary>The exchange may have ended during the video, but that was begun in time.</summary>
    private void PayForVideo()
    {
        // With no exchange in use the stock reads 0 and Take would refuse, so the item is granted
        // directly, without a price or a count.
        if (Exchange.ActivityCityID > 0)
            Buy();
        else
            Wallet.Pay([new(item.id, 1)], new AfterVideo(new RewardsPanel.Show()));
    }
}
