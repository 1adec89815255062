using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Shop;

/// <summary>
/// Sells the missing hearts for diamonds, and gives one for a video. It follows the refill while it is open, and goes when nothing is
/// missing.
/// </summary>
public sealed class EnergyBuyPanel : StandardPanel
{
    public const int DiamondsPerHeart = 3;

    private const AdPlacement Video = AdPlacement.RewardedVideoMoreHearts;
    private const int SecondsBetweenVideos = 3600;
    private const float MissingHeartAlpha = 0.35f;
    private const string HeartTemplate = Template.Folder + "Shop/Heart";

    [Child("BG/TitleImg/TitleTxt")] private readonly Label title = null!;
    [Child("BG/Card/Hearts")] private readonly Node hearts = null!;
    [Child("BG/TimeTxt")] private readonly Label timeText = null!;
    [Child("BG/Buttons/BuyBtn/Price/Text")] private readonly Label priceText = null!;
    [Child("BG/Buttons/VideoBtn")] private readonly Node videoButton = null!;
    private (int Missing, int Diamonds)? shown;
    private int? shownSeconds;
    private Action? closeCallback;

    /// <summary>A video brings one heart, once an hour.</summary>
    private static bool IsVideoOffered => AdsManager.IsRewardedAdReady(Video)
        && Global.GetLocalSeconds() - PlayerRuntimeData.GetDoubEnergyBuyPlayAdsTickes() >= SecondsBetweenVideos;

    private static int Missing => PropManager.HasSuperHeart ? 0 : Common.GetPlayerMaxEnergy() - PlayerRuntimeData.PlayerEnergy();

    /// <summary>Runs once, at the next closing.</summary>
    public void SetCloseCallback(Action? callback) => closeCallback = callback;

    public override void Open()
    {
        // The status bar's "+" stays within reach, also above a shop that this panel has led to.
        if (!IsOpened)
            base.Open();
        else if (!Node.Active)
            UIManager.ClosePanel(Common.ShopPanel);
    }

    public void Buy()
    {
        int count = Missing;
        int cost = count * DiamondsPerHeart;
        if (!IsOpened || count <= 0)
            return;
        if (PlayerRuntimeData.PlayerDiamons() < cost)
        {
            var source = closeCallback is null ? EShopEnterSource.HUD_HEART_REFILL_HEARTS : EShopEnterSource.LEVEL_PLAY_REFILL_HEARTS;
            ShopPanel.Enter(source)?.SetAutoCloseShop(true);
            return;
        }

        Wallet.Pay([new(Reward.Hearts, count)], Flight.Scattered with { Icons = IconCount.OneForEach });
        PlayerRuntimeData.PlayerDiamons(-cost, true, EExpendTargetType.Heart, Reward.Hearts, count);
        Close();
    }

    public void WatchVideo()
    {
        if (!IsOpened || !IsVideoOffered || Common.OpenCommNetErrorDialog())
            return;
        AdsManager.ShowRewardedAd(Video, PayHeart);
    }

    protected override void Fill()
    {
        shown = null;
        shownSeconds = null;
        if (IsVideoOffered)
            DataAnalysis.RecordAdPlacementImpression(Video, AdType.REWARDED_VIDEO);
        ShowChanges();
    }

    protected override void Update(float seconds)
    {
        if (IsOpened)
            ShowChanges();
    }

    protected override void Closing()
    {
        Action? callback = closeCallback;
        closeCallback = null;
        callback?.Invoke();
    }

    private static void PayHeart()
    {
        PlayerRuntimeData.SetDoubEnergyBuyPlayAdsTickes(Global.GetLocalTime().Ticks);
        Wallet.Pay([new(Reward.Hearts, 1)], Flight.Scattered);
        TaskEvents.Report(EDailyTaskType.EDTT_WatchHeartAds);
    }

    private void ShowChanges()
    {
        if (Missing <= 0)
        {
            Close();
            return;
        }
        if (shownSeconds != Global.CurrPowerRevTime)
        {
            videoButton.Active = IsVideoOffered;
            shownSeconds = Global.CurrPowerRevTime;
            timeText.Text = LanguageManager.Instance.GetText(
                TextIds.NextHeartArrives, Common.GetFormatTimeFromSecond(Global.CurrPowerRevTime));
        }
        if (shown != (Missing, PlayerRuntimeData.PlayerDiamons()))
            ShowOffer();
    }

    private void ShowOffer()
    {
        int held = PlayerRuntimeData.PlayerEnergy();
        int cost = Missing * DiamondsPerHeart;
        shown = (Missing, PlayerRuntimeData.PlayerDiamons());
        title.Text = LanguageManager.Instance.GetText(held == 0 ? TextIds.OutOfHearts : TextIds.MoreHearts);
        priceText.Text = $"{cost}";
        priceText.MarkPrice(PlayerRuntimeData.PlayerDiamons() >= cost);
        hearts.DestroyChildren();
        Template? template = Assets.Load<Template>(HeartTemplate);
        for (int i = 0; i < Common.GetPlayerMaxEnergy(); i++)
        {
            Image? heart = template?.Instantiate(hearts).Get<Image>();
            bool isMissing = i >= held;
            if (!isMissing)
                continue;
            heart?.Grey = 1;
            heart?.Alpha = MissingHeartAlpha;
        }
    }
}
