/*
 * Puts one row of the activity table on the map, where the address in that row decides what a
 * click does. AddTo builds the entry from a template and hands it its row, and from then on each
 * refresh looks the row up anew. One special address stands for a rewarded video instead of a
 * panel, and the click, the count-down and the offer check branch on it.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.GameAds;
using Harborbite.Offers;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Events.Map;

/// <summary>The entry of an activity of the activity table, which opens the panel that its row names.</summary>
public sealed class LocalActivityItem : EventEntry
{
    private const string EntryTemplate = Template.Folder + "Events/LocalActivity";
    private const string PictureFolder = "Assets/Textures/UI/SpecialActivity/icons/";
    private const string VideoForDiamonds = "AdsDialog";
    private const AdPlacement Placement = AdPlacement.RewardedVideoCityMap;
    private const int EntersPanel = 10;

    private int activity;

    /// <summary>
    /// A video counts as offered only while an ad is ready, so the entry can come and go with ad
    /// loading.
    /// </summary>
    public override bool IsOffered =>
        Activities.IsUsable(activity) && (IsVideo ? AdsManager.IsRewardedAdReady(Placement) : UIManager.Exists(mActPanelName));

    /// <summary>The panel to open.</summary>
    public string mActPanelName => Activities.getIconAddress(activity);

    protected override int? SecondsLeft => IsVideo ? null : LocalActivityManager.GetActivityRemainSec(Kind);

    private static ActivityInfoTable Activities => CDManager.Table<ActivityInfoTable>();

    private ELocalActType Kind => (ELocalActType)Activities.getActivityType(activity);

    private bool IsVideo => mActPanelName == VideoForDiamonds;

    /// <summary>Makes the entry of an activity, unless it has no picture.</summary>
    public static void AddTo(EventColumn column, int activity)
    {
        string name = $"activity_{activity}";
        if (Assets.TryLoad<Sprite>($"{PictureFolder}{name}.png") is not { } picture)
            return;
        Node entry = Assets.Load<Template>(EntryTemplate)!.Instantiate(column.Content);
        entry.Name = name;
        // Hidden until the first Refresh has asked IsOffered.
        entry.Active = false;
        LocalActivityItem item = entry.Require<LocalActivityItem>();
        item.activity = activity;
        item.Icon.Sprite = picture;
    }

    public override void Enter()
    {
        // The gift offer needs a connection, so a network error ends the click here, before the
        // tutorial check below.
        bool isOffer = Kind == ELocalActType.ELAT_NoticeGiftDialog;
        if (isOffer && Common.OpenCommNetErrorDialog())
            return;
        if (IsVideo)
            WatchVideo();
        else if (isOffer)
            WelcomeOffer.Show(EShopEnterSource.BUTTON_SPECIAL_OFFE);
        else
            UIManager.Open(new ActivityDescriptionPanel.Args(mActPanelName, activity));
        BeginnerGuideManager.CheckTutorial(TriggerType.EnterPanel, EntersPanel);
    }

    /// <summary>Whenever the video is offered anew, that is noted.</summary>
    protected override void Activated()
    {
        // The row is 0 until AddTo sets it, so an activation during instantiation records nothing.
        if (activity > 0 && IsVideo)
            DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    private static void WatchVideo()
    {
        // Asked again because the last refresh may be up to a second old.
        if (!AdsManager.IsRewardedAdReady(Placement))
            return;
        AdsManager.ShowRewardedAd(Placement, () => VideoRewards.PayDiamonds(WatchAdsType.NormalWatch), AdsDialog.OnRewardedAdSkipped);
        PlayerRuntimeData.ReSetWatchAdsActCdTime();
    }
}
