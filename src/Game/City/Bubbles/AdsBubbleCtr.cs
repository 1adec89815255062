/*
 * Makes the bubbles when the component starts, provided the unlock, the date, the region and a
 * ready video all allow it. Each bubble gets a callback that leads back here with its number, and
 * the dictionary holds those still standing. When the last one goes, the date is stamped and the
 * same checks decide on a new round.
 */
using Harborbite.Analytics;
using Harborbite.Engine.Templates;
using Harborbite.GameAds;
using Harborbite.Save;

namespace Harborbite.City.Bubbles;

/// <summary>Lets a few soap bubbles with lucky boxes drift over the map. Half an hour after the last is gone, the next come.</summary>
public sealed class AdsBubbleCtr : Component
{
    private const int Width = 2000;
    private const int Height = 1000;

    private readonly Dictionary<int, AdsBubble> AdsBubbleDic = [];

    /// <summary>What a bubble is made from.</summary>
    public Template bubbleItem { get; set; } = null!;

    public void ReFreshAdsBubble()
    {
        if (!AdBubbles.IsUnlocked(PlayerRuntimeData.PlayerSelectedWorld) || !AdvertisingData.CheckLastUpdateBubbleDate())
            return;
        if (!AdvertisingData.CheckNeedShowAdsNodeByRestaurantID(PlayerRuntimeData.PlayerMaxRegion(), EAdsRewardType.EART_Bubble))
            return;
        if (!AdsManager.IsRewardedAdReady(AdPlacement.RewardedVideoLuckyBox))
            return;
        AdsBubbleDic.Clear();
        // The smaller count wins: 5 left to watch and 3 per round make 3 bubbles. At zero none is
        // made.
        int count = Math.Min(AdvertisingData.GetMaxBubbleWatchCount(), AdvertisingData.GetRefreshBubbleCount());
        for (int index = 0; index < count; index++)
            CreateAdsBubble(index);
    }

    protected override void Start() => ReFreshAdsBubble();

    private void CreateAdsBubble(int index)
    {
        Node bubble = bubbleItem.Instantiate(Node);
        bubble.LocalPosition = new Vector2(Rng.Range(-Width, Width), Rng.Range(-Height, Height));
        AdsBubbleDic[index] = bubble.Require<AdsBubble>();
        // The number is this call's own parameter, so each callback removes its own bubble.
        AdsBubbleDic[index].Init(() => Remove(index));
    }

    private void Remove(int index)
    {
        if (AdsBubbleDic.Remove(index, out AdsBubble? bubble))
            bubble.Node.Destroy();
        if (AdsBubbleDic.Count > 0)
            return;
        // Stamped before the refresh, which begins by checking the date.
        AdvertisingData.ReFreshLastUpdateBubbleDate();
        ReFreshAdsBubble();
    }
}
