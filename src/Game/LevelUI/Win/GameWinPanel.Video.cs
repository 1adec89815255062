/*
 * Offers a rewarded video as the gold or diamond slot begins to count, and pays that reward again
 * once the video completes. ShowVideoBtn brings in the button, PlayAdsBtnClick registers the
 * completion handler and starts the ad, and OnRewardedAdCompleted pays first and updates the
 * display afterwards. The level type picks the currency throughout: LT_Normal pays gold, other
 * types pay diamonds. The results stay in FinalGolds and videoDiamonds, which the reveal's
 * routines read as they count.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.GameAds;
using Harborbite.Save;

namespace Harborbite.LevelUI.Win;

// The video that pays the reward a second time: gold in a city, diamonds in the tournament.
public sealed partial class GameWinPanel
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoDoubleCoins;
    private const int VideoCoolDownSeconds = 14400;
    private const int VideoFromLevel = 15;

    [Child("GameWin/bg/Buttons/Video")] private readonly Node Video_Ads = null!;
    [Child("GameWin/bg/Buttons/Video/Image")] private readonly Image videoReward = null!;
    [Child("GameWin/bg/Buttons/Video/Text")] private readonly Label videoText = null!;

    private bool isDoubled;
    private int videoDiamonds;

    private static bool PaysGold => RunningLevel.Type == LevelType.LT_Normal;

    public void ShowVideoBtn()
    {
        double sinceLast = Global.GetLocalTime().Ticks / TimeSpan.TicksPerSecond - PlayerRuntimeData.GetDoubWinPanelAdsTickes();
        // An active button ends the call here, so a reveal that is run again does not offer twice.
        // Gold already doubled by the booster gets no video.
        if (Video_Ads.Active || BeginCloseAnim || (PaysGold && isDoubleGolds) || sinceLast <= VideoCoolDownSeconds
            || !AdsManager.IsRewardedAdReady(Placement) || PlayerRuntimeData.PlayerPassedMaxLevel(1) < VideoFromLevel)
            return;
        SetVideoBtnInfo();
        Video_Ads.Active = true;
        Run(Pop(Video_Ads));
        DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    public void PlayAdsBtnClick()
    {
        if (BeginCloseAnim || !AdsManager.IsRewardedAdReady(Placement))
            return;
        AdsManager.SetRewardAdsHandlers(OnRewardedAdCompleted, null);
        AdsManager.ShowRewardedAd(Placement);
    }

    /// <summary>Pays whether or not the panel is still shown: the player has watched, and the wait for the next video begins.</summary>
    public void OnRewardedAdCompleted()
    {
        // Completion reported twice must pay only once.
        if (isDoubled)
            return;
        isDoubled = true;
        PlayerRuntimeData.SetDoubWinPanelAdsTickes(Global.GetLocalTime().Ticks);
        WatchVideoCompletedGetDouble();
        if (!IsDestroyed)
            ShowDoubled();
    }

    private void SetVideoBtnInfo()
    {
        videoReward.Sprite = Assets.Load<Sprite>($"UI/Icons/Common/{(PaysGold ? "DoubleVideoGold" : "DoubleVideoDiamond")}");
        videoText.Text = LanguageManager.Instance.GetText(PaysGold ? TextIds.DoubleTheGold : TextIds.DoubleTheDiamonds);
    }

    private void WatchVideoCompletedGetDouble()
    {
        if (PaysGold)
        {
            // Pays the current total before doubling it: with FinalGolds at 120, 120 more are paid
            // and the panel's total becomes 240. Swapping the lines would pay 240.
            PlayerRuntimeData.PlayerGolds(FinalGolds);
            FinalGolds *= 2;
        }
        else
        {
            PlayerRuntimeData.PlayerDiamons(diamonds);
            videoDiamonds = diamonds;
        }
    }

    private void ShowDoubled()
    {
        Video_Ads.Active = false;
        // A running goldCount loops until it shows FinalGolds, so it picks up the new total
        // itself; only a finished or missing routine needs a new count.
        if (!PaysGold)
            diamondSlot.Bump(diamonds + videoDiamonds);
        else if (goldCount is not { IsDone: false })
            goldSlot.CountTo(FinalGolds);
    }
}
