/*
 * Presents a lost level and leads back to the city. Init wires the level details, their close
 * button and the gift banner; Fill writes the texts from the finished level; PlayOpenAnimation
 * brings everything in, and HeroineArrived adds the advice once she stands. Closing plays
 * PlayReviveAnimation, which changes to the city only after the panel has shrunk. The cause of the
 * loss is read from WaitFinishPanel, so that panel must still exist when Fill runs.
 */
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Level;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.LevelUI.Loss;

/// <summary>Ends a lost level: it says why, offers to play again, and otherwise leads back to the city.</summary>
public sealed class GameFailPanel : StandardPanel
{
    private const float MusicFadeSeconds = 1.5f;
    private const float CloseSeconds = 0.6f;
    private const float SpeaksAfter = 0.4f;
    private const float HintSeconds = 4;

    [Child("BG/LevelSelectInfo")] private readonly LevelSelectFillInfo details = null!;
    [Child("Fail")] private readonly SlideIn GirlRoot = null!;
    [Child("Fail/HeartBroken")] private readonly Node mHeartBroken = null!;
    [Child("Fail/Tip")] private readonly LimitItemAni upgradeTip = null!;
    [Child("Fail/Comfort")] private readonly LimitItemAni comfort = null!;
    [Child("Fail/Comfort/Text")] private readonly Label comfortText = null!;
    [Child("Reason/Text")] private readonly Label reason = null!;
    [Child("Reason/Goal")] private readonly GoalSummary goal = null!;
    [Child("AdsLabel")] private readonly FailGiftBanner banner = null!;

    private bool hasCostHeart;

    protected override EUIRootType Layer => EUIRootType.EURT_Bottom;

    /// <summary>What the heroine has to say for the next try, if anything. Who keeps losing has heard of the upgrades by then.</summary>
    private LimitItemAni? Advice
    {
        get
        {
            if (RunningLevel.Type != LevelType.LT_Normal)
                return null;
            // Comes before the tip check, so a stuck player gets the comfort even if the details
            // would also show the upgrade tip.
            if (RunningLevel.IsPlayerStuck)
                return comfort;
            return details.NeedShowTip() ? upgradeTip : null;
        }
    }

    public void OnClickExit()
    {
        // A click is dropped unless this is true, and the panel then stays open.
        if (!RunningLevel.IsSingleTouch)
            return;
        PlayerRuntimeData.DebugActivityType = 0;
        PlayerRuntimeData.DebugActivityEnable = false;
        Close();
    }

    public void DelayCloseLimitItem() => Global.CheckLimitItemExist();

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        details.ResponsePanelOpenAnimFinish();
        After(HintSeconds, DelayCloseLimitItem);
    }

    /// <summary>
    /// The parts end at different times: the panel is full size after 0.3 seconds, the reason after
    /// 0.7 (0.4 of delay and 0.3 of growth), and the heroine after 1. OpenAnimFinishCallback
    /// therefore runs before HeroineArrived.
    /// </summary>
    public override void PlayOpenAnimation()
    {
        Node.Active = true;
        IsAnimationing = true;
        VoiceManager.PlayGameLoss();
        banner.PlayAdLabelEnterAnim();
        BgFadeIn(0.3f);
        DimTo(Dim, 0.2f);
        GirlRoot.Enter(1, HeroineArrived);
        reason.Node.Parent!.ScaleTo(1, 0.3f).Eased(Ease.OutBack).Delayed(SpeaksAfter);
        mBaseBg!.ScaleTo(1, 0.3f).Eased(Ease.OutBack).OnComplete(() =>
        {
            OpenPanelOver = true;
            IsAnimationing = false;
            // The tween ends later than this method, so the finish callback is kept for a panel
            // that is still open by then.
            if (IsOpened)
                OpenAnimFinishCallback();
        });
    }

    public override void PlayReviveAnimation()
    {
        banner.PlayAdLabelExitAnim();
        // The reason's growth is delayed and may still be waiting; left alone, it could blow the
        // text up again during the closing.
        Tween.StopAll(reason.Node.Parent!);
        reason.Node.Parent!.ScaleTo(0, CloseSeconds / 3).Eased(Ease.InQuad);
        GirlRoot.Leave(CloseSeconds);
        BgFadeOut(CloseSeconds);
        mBaseBg!.ScaleTo(0, CloseSeconds).Eased(Ease.InBack).OnComplete(() =>
        {
            // Waits for the shrinking to end, so the city does not replace a panel that is still
            // visible.
            Global.JumpToLastSelectCity(false);
            ReviveAnimFinishCallback();
        });
    }

    protected override void Init()
    {
        base.Init();
        details.Init(true, this);
        // The details own the close button. They may have none, and then no click is wired.
        CloseBtn = details.GetCloseBtn();
        CloseBtn?.Clicked.Set(OnClickExit);
        banner.Prepare();
    }

    protected override void Fill()
    {
        // The status bar forgets it once it has told of it.
        hasCostHeart = PlayerRuntimeData.IsPlayReduceEnergy;
        goal.Show();
        var offer = UIManager.GetExistencePanelByName<WaitFinishPanel>(Common.WaitFinishPanel);
        // Without the offer panel the reason keeps the text it already has.
        if (offer is not null)
            reason.Text = LanguageManager.Instance.GetText(Rescue.For(offer.GameResult).Title);

        // More time is no comfort to whoever lost because a customer left.
        bool needsTime = RunningLevel.HasLongerClockNow && offer?.GameResult != ECheckResult.ECR_LastCustomer;
        // With no offer panel the result is null, which differs from ECR_LastCustomer, so
        // HasLongerClockNow alone decides. After a lost customer the patience text is used even if
        // the clock is longer.
        comfortText.Text = LanguageManager.Instance.GetText(needsTime ? TextIds.TimeAfterLosses : TextIds.PatienceAfterLosses);
        VoiceManager.PlayGameSceneBgGradualoff(MusicFadeSeconds);
    }

    protected override void Closing() => PlayerLevelData.GameWinOrFailReset();

    /// <summary>
    /// Called when the heroine's slide ends. It shows the broken heart from the value saved in
    /// Fill, since the runtime flag may be cleared by now.
    /// </summary>
    private void HeroineArrived()
    {
        Advice?.ShowBtnAni();
        mHeartBroken.Active = hasCostHeart;
        SetBasetBtnInteractable();
    }
}
