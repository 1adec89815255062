using Harborbite.Core.Sound;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.StatusBar;
using Harborbite.UI;
using Harborbite.UI.Rewards;

namespace Harborbite.LevelUI.Win;

// The way out: the rewards fly to the status bar, the heroine leaves, and the city or the jackpot wheel follows.
public sealed partial class GameWinPanel
{
    private const float ShrinkSeconds = 0.2f;
    private const float ReturnDelay = 1.5f;

    private RewardItemInfo TokensBeforeWin => new(tokensID, PropManager.GetPropCount(tokensID) - tokensCount);

    /// <summary>Does nothing until the reveal has offered to continue.</summary>
    public override void Close()
    {
        if (!OpenPanelOver || BeginCloseAnim)
            return;
        base.Close();
        VoiceManager.PlayGameWin(false);
        PlayReviveAnimation();
        PlayerLevelData.GameWinOrFailReset();
        goldSlot.Show(FinalGolds);
    }

    public override void PlayReviveAnimation()
    {
        if (BeginCloseAnim)
            return;
        BeginCloseAnim = true;
        Log.Info("OnBGClick closing panel");
        ReviveAnimFinishCallback();
        winAnimator.Speed = 1;
        winAnimator.Play("GameWinPanelHideStar");
        foreach (Node line in new[] { ToCountinue, Video_Ads, tipsLine.Node, comboLine.Node, betterThan.Node, noReward })
        {
            Tween.StopAll(line);
            line.ScaleTo(0, ShrinkSeconds).Eased(Ease.InBack);
        }
    }

    /// <summary>The lines have shrunk away; the title glides to the middle, where it stays until the city comes.</summary>
    public void StarFlyEnd()
    {
        PlayReviveStepEnd();
        wheelHint?.PlayUpHideAnim(0.5f);
        mGirl.Leave(1, GameWinPanelAllDone);
    }

    private void PlayReviveStepEnd()
    {
        List<Vector2> starts = [.. ShownSlots.Select(slot => slot.Icon.Node.Position)];
        foreach (WinRewardSlot slot in ShownSlots)
        {
            Tween.StopAll(slot.Node);
            slot.Node.ScaleTo(0, ShrinkSeconds);
        }
        if (UIManager.OpenPanel(Common.PlayerInfoPanel) is not PlayerInfoPanel statusBar)
            return;

        HiddenTopUI? counters = statusBar.Node.Get<HiddenTopUI>();
        if (tokensCount > 0)
            counters?.ChoseImgIncludeSpecial(TokensBeforeWin, [HUDType.Diamond, HUDType.Multifarious]);
        else
            counters?.RewardsHidden(FinalGolds, diamonds, tickets, 0);
        AnimationHelp.ShowLevelRewardsAnim(
            statusBar.Node, statusBar.GetTargetTransform(), starts, FinalGolds, diamonds, 0, 0, stayPos: true, tokensID, tokensCount);
    }

    private void GameWinPanelAllDone()
    {
        GameWinBg.Active = !IsWheelDue;
        TellPiggyBank("Hide");
        if (IsWheelDue)
            CreatJackpotLuckyWheel();
        else
            After(ReturnDelay, ReturnCity);
    }

    private static void ReturnCity() => Global.JumpToLastSelectCity(false);
}
