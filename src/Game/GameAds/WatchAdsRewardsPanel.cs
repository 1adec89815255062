using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Rewards;

namespace Harborbite.GameAds;

/// <summary>Shows what a video has paid ("rewards", "counts"), flies it to its counter, and offers one more video for a diamond.</summary>
public sealed class WatchAdsRewardsPanel : WinBase
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoWatchMoreAd;
    private const string IconTemplate = Template.Folder + "UI/Rewards/RewardImgBig";
    private const string FirstWatchSetting = $"EGNT_{nameof(EGameNoticeType.EGNT_FirstWatchAD)}";
    private const int MaxWatchMore = 5;
    private const int BonusIndex = 3;
    private const int LargeAmount = 50;
    private const int FlightOrder = 150;
    private const float FlightSeconds = 0.7f;
    private const float Beat = 0.3f;
    private const float LeaveSeconds = 0.5f;

    [Child("bg")] private readonly Node bg = null!;
    [Child("bg/RewardItems")] private readonly Node itemsRoot = null!;
    [Child("bg/TitleImg")] private readonly Node title = null!;
    [Child("bg/WatchMore")] private readonly Button WatchMorebtn = null!;
    [Child("tocontinue")] private readonly Node toContinue = null!;
    [Child] private readonly Button panelBtn = null!;

    private (int Id, int Count)[] rewards = [];

    public override void Open()
    {
        if (mParam is null)
        {
            Log.Error("WatchAdsRewardsPanel  have no mParam set");
            return;
        }

        rewards = [.. (mParam.Get<IEnumerable<int>>("rewards") ?? []).Zip(mParam.Get<IEnumerable<int>>("counts") ?? [])];
        base.Open();
        Node.MoveToFront();
        PlayOpenAnimation();
        CreateIcons();
        CheckWatchMoreBtnState();
        panelBtn.Interactable = WatchMorebtn.Interactable = true;
    }

    public override void Close() => PanelBtnClose();

    public void OnClickWatchMoreBtn() => ShowRewardsAni(Global.WatchMoreAdsShow);

    public void PanelBtnClose() =>
        ShowRewardsAni(() => UIManager.UpdateOpendWindowInfo<WinBase>(Common.ActivityPanelNew, events => events.CatchUp()));

    public override void PlayOpenAnimation()
    {
        Node.Active = true;
        OpenAnimFinishCallback();
        LockInput(true);
        VoiceManager.PlayGameWin();
        bg.Scale = toContinue.Scale = title.Scale = Vector2.Zero;
        bg.ScaleTo(1, Beat);
        toContinue.ScaleTo(1, Beat);
        title.ScaleTo(1.2f, Beat).Delayed(Beat).OnComplete(() => title.ScaleTo(1, 0.2f).OnComplete(() => LockInput(false)));
    }

    public override void ReviveAnimFinishCallback()
    {
        base.Close();
        Node.Active = false;
        base.ReviveAnimFinishCallback();
        if (StoredSettings.GetInt(FirstWatchSetting) == 1 || !UIManager.Exists(Common.NotificationsSetPanel))
            return;
        StoredSettings.SetInt(FirstWatchSetting, 1);
        Common.CheckNotification(GameNotificationType.GNT_Advertising);
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        MoveToLayer(EUIRootType.EURT_Top);
    }

    private static RewardType TypeOf(int item) => (EProp)item switch
    {
        EProp.EP_PropDiamonds => RewardType.Diamond,
        EProp.EP_PropGolds => RewardType.Gold,
        _ => RewardType.Prop,
    };

    private void CreateIcons()
    {
        itemsRoot.Children.ToList().ForEach(icon => icon.Destroy());
        itemsRoot.Active = true;
        bool endsEarly = rewards.Length > BonusIndex && TypeOf(rewards[BonusIndex].Id) != RewardType.Prop;
        foreach ((int index, (int id, int count)) in rewards.Take(endsEarly ? BonusIndex : rewards.Length).Index())
        {
            RewardItem icon = Assets.Load<Template>(IconTemplate)!.Instantiate(itemsRoot).GetOrAdd<RewardItem>();
            icon.FillInfo(id, count, cityId: PlayerRuntimeData.CanSelectWorld());
            icon.Show(0.5f, index * Beat, scale: 2);
        }
    }

    private void CheckWatchMoreBtnState()
    {
        WatchMorebtn.Node.Active = AdsManager.IsRewardedAdReady(Placement)
            && PlayerRuntimeData.GetWatchMoreCount() is >= 0 and < MaxWatchMore;
        if (WatchMorebtn.Node.Active)
            DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    private void ShowRewardsAni(Action followUp)
    {
        if (!panelBtn.Interactable)
            return;
        panelBtn.Interactable = WatchMorebtn.Interactable = itemsRoot.Active = false;
        if (rewards is [var first, ..])
            Fly(first.Id, first.Count);
        toContinue.ScaleTo(0, LeaveSeconds);
        bg.ScaleTo(0, LeaveSeconds).Delayed(LeaveSeconds).OnComplete(() =>
        {
            ReviveAnimFinishCallback();
            followUp();
        });
    }

    private static void Fly(int item, int amount)
    {
        RewardType type = TypeOf(item);
        if (RewardTargets.OfScene.ElementAtOrDefault((int)type) is not { } target)
            return;
        for (int i = 0; i < (amount < LargeAmount ? 3 : 5); i++)
        {
            AnimationHelp.GetTaskRewardFlyItem(RewardTargets.Top, new FlyItemData { isAd = true, startOrder = FlightOrder })
                .FillInfo(type, item, target, FlightSeconds, (i + Beat) / 10);
        }
    }
}
