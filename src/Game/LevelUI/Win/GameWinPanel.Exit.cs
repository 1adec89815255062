using Harborbite.City;
using Harborbite.City.Hud;
using Harborbite.Core.Sound;
using Harborbite.Engine.Tweens;
using Harborbite.Level;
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
        if (!OpenPanelOver || isClosing)
            return;
        base.Close();
        VoiceManager.PlayGameWin(false);
        PlayReviveAnimation();
        PlayerLevelData.GameWinOrFailReset();
        goldSlot.Show(FinalGolds);
    }

    public override void PlayReviveAnimation()
    {
        if (isClosing)
            return;
        isClosing = true;
        Log.Info("OnBGClick closing panel");
        ReviveAnimFinishCallback();
        winAnimator.Speed = 1;
        winAnimator.Play("GameWinPanelHideStar");
        foreach (Node line in new[] { continueButton, videoButton, tipsLine.Node, comboLine.Node, betterThan.Node })
        {
            Tween.StopAll(line);
            line.ScaleTo(0, ShrinkSeconds).Eased(Ease.InBack);
        }
    }

    /// <summary>The title has gone.</summary>
    public void StarFlyEnd()
    {
        FlyRewards();
        wheelHint?.PlayUpHideAnim(0.5f);
        body.FadeTo(0, 0.3f).Delayed(ShrinkSeconds);
        heroine.Leave(1, GameWinPanelAllDone);
    }

    private void FlyRewards()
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
        body.Active = false;
        TellPiggyBank("Hide");
        if (IsWheelDue)
            CreatJackpotLuckyWheel();
        else
            After(ReturnDelay, () => Global.JumpToLastSelectCity(false));
    }
}
