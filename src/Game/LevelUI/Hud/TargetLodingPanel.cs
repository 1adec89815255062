using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.LevelUI.Loss;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.LevelUI.Hud;

/// <summary>
/// The head-up display of a level: the goal, what is left of the limit, the prohibitions, the combo, running boosters and tips.
/// </summary>
public sealed class TargetLodingPanel : WinBase
{
    private const int NoTimer = -1;

    /// <summary>From this share of a time goal on, the goal's icon pulses.</summary>
    private const float FinalStretch = 0.9f;

    [Child("TargetLodingBG")] private readonly GoalBar normalLayout = null!;
    [Child("TargetLodingBG2")] private readonly GoalBar timeGoalLayout = null!;
    [Child("Buff")] private readonly Node buffs = null!;

    private GoalBar bar = null!;
    private ComboDisplay combo = null!;
    private int currentTarget;
    private int animTarget;
    private int currentRemain;

    /// <summary>The usual combo display.</summary>
    public Node Combo => combo.Normal;

    /// <summary>The combo display while the booster that freezes combos runs.</summary>
    public Node freezeCombo => combo.Frozen;

    private static bool HasTimeGoal => GameModeBase.GoalTime > 0;

    private static bool HasTimer => GameModeBase.MaxTime != NoTimer;

    public override void Open()
    {
        base.Open();
        Node.Active = true;
        ChangePanelBg.Instance.ChangeBg($"{RunningLevel.Info.diff}", EChangeBg.ECB_Target, Node.Child("Image"));
        ShowFlashPot();
    }

    public void CloseBubble() => Global.CheckLimitItemExist();

    /// <summary>
    /// Notes the goal's new total. Nothing shows until <see cref="RefreshAnimTarget"/> and <see cref="ChangeTargetWithAnim"/>.
    /// </summary>
    public void WillChangeCurrentTarget(int targetNum) => currentTarget = targetNum;

    public void RefreshAnimTarget() => animTarget = currentTarget;

    public void ChangeTargetWithAnim()
    {
        bar.ShowProgress(animTarget);
        if (!HasTimeGoal)
            bar.PopIcon();
    }

    /// <summary>The goal's icon, on which flights land.</summary>
    public Node GetTargetTransform() => bar.Icon.Node;

    public float GetCrurentProgress() => bar.ShareOf(currentTarget);

    public void ChangeCurrentRemain(int CurrentRemain) => currentRemain = CurrentRemain;

    /// <summary>Counts one customer fewer, and answers how many are left.</summary>
    public int GetCurrentRemain() => --currentRemain;

    public void GameFinished()
    {
        bar.ShowRemain(0, isUrgent: false);
        if (HasTimeGoal)
            ShowKeptTime(PlayerLevelData.KeepGoalTime);
    }

    /// <summary>Shows the icons of the boosters that are running. None is hidden again.</summary>
    public void ShowFlashPot()
    {
        buffs.Child("QuickPan").Active |= PropManager.IsUseCutDownCookTime;
        buffs.Child("DoubleGold").Active |= PropManager.IsUseDoubleGolds;
        buffs.Child("CanTrash").Active |= PropManager.IsCanTrash;
        buffs.Child("NoBurnPan").Active |= PropManager.IsUseNoBurn;
        buffs.Child("MusicPlayer").Active |= PropManager.GetPropEffecStatus(PropEffectDefine.PropEffectType.Satisfaction_All_Double);
    }

    public void UpdateComboSliderValue(int Value) => combo.ShowCount(Value);

    public void UpdateComboGoldsText(int Value) => combo.ShowGold(Value);

    public void UpdateCombeCountDown(bool IsRestart) => combo.ResetWindow(full: IsRestart);

    public void SetIsCombo(bool IsCombo) => combo.IsCombo = IsCombo;

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Bottom);
        bar = HasTimeGoal ? timeGoalLayout : normalLayout;
        bar.Node.Active = true;
        bar.Fill(LevelGoal.Current, countsSeconds: HasTimer || HasTimeGoal);
        currentRemain = GameModeBase.MaxCustomerNum + GameInstance.AddExtraCustomer;
        ShowRemain(elapsed: 0);
        bar.Node.Child<LevelTipTicker>("TipBG").Show(GameModeBase.TipIds ?? []);

        if (UIManager.GetPanelByName<GameFailReasonPanel>(Common.GameFailReasonPanel) is { } failReason)
        {
            failReason.HubTarget = bar.TargetTxt.Node;
            failReason.TimeLimitTarget = bar.RemainTxt?.Node;
        }

        combo = bar.Node.Require<ComboDisplay>();
        combo.Use(frozen: PropManager.IsUseFreezeCombo);
        PropManager.IsUsingProp_FreezeCombo.Add(ChangeComboBG);
    }

    protected override void Update(float seconds)
    {
        if (!IsOpened || !RunningLevel.IsRunning)
            return;
        PropManager.IsUseAddTime = false;
        if (PropManager.IsUseAddCustomerNum)
        {
            currentRemain = GameModeBase.ExtraCustomerNum;
            PropManager.IsUseAddCustomerNum = false;
        }

        if (HasTimeGoal)
            ShowKeptTime(PlayerLevelData.KeepGoalTime);
        ShowRemain((float)GameInstance.PlayTime);
        combo.CountDown(seconds);
        if (IsGoalMarkDue())
            bar.MarkAsReached();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        PropManager.IsUsingProp_FreezeCombo.Remove(ChangeComboBG);
    }

    /// <summary>Whether the player could now leave the level as won. A time goal gets no mark, as it ends its level at once.</summary>
    private bool IsGoalMarkDue() =>
        !bar.IsMarkedAsReached && !HasTimeGoal && bar.IsFull && RunningLevel.HasMoreCustomers && GameModeBase.IsWonEarly();

    private void ShowKeptTime(float kept)
    {
        if ((int)kept != animTarget)
        {
            animTarget = (int)kept;
            currentTarget = animTarget;
            ChangeTargetWithAnim();
        }
        if (kept >= FinalStretch * GameModeBase.GoalTime)
            bar.PopIcon();
    }

    private void ShowRemain(float elapsed)
    {
        const int UrgentSeconds = 10;
        int left = HasTimer ? (int)MathF.Round(GameModeBase.MaxTime + GameInstance.AddExtraTime - elapsed) : currentRemain;
        left = Math.Max(0, left);
        bar.ShowRemain(left, isUrgent: HasTimer && left <= UrgentSeconds);
    }

    private void ChangeComboBG() => combo.Use(frozen: true);
}
