using Harborbite.City;
using Harborbite.City.LevelSelect;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Retention.Jackpot;

/// <summary>Explains the jackpot: the wins that are still needed, the diamonds, the time that is left and the last winner.</summary>
public sealed class LuckyWheelIntroducePanel : StandardPanel
{
    [Child("BG/DescriptionTxt")] private readonly Label description = null!;
    [Child("BG/DiamondCount/Text")] private readonly Label diamonds = null!;
    [Child("BG/TimeImg/Text")] private readonly Label timeText = null!;
    [Child("BG/ContinueBtn")] private readonly Image continueButton = null!;
    [Child("HangTag")] private readonly JackpotWinnerTag tag = null!;

    private static JackpotLuckyWheelManager Jackpot => JackpotLuckyWheelManager.Instance;

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        tag.SlideIn();
    }

    /// <summary>On a map, leads to the newest level.</summary>
    public void Continue()
    {
        Close();
        if (MainSceneManager.instance is not { } map || PlayerRuntimeData.CanSelectWorld() != PlayerRuntimeData.PlayerSelectedWorld
            || !map.CheckFirstRestauantUnlocked())
            return;
        int level = PlayerRuntimeData.PlayerCanSelectedMaxLevel(canMaxLevel: false);
        if (PlayerRuntimeData.IsVaildLevel(level))
            UIManager.CheckOpenLevelPanel(level);
    }

    protected override void Fill()
    {
        tag.Node.Active = false;
        int missing = Math.Max(1, Jackpot.GetNeedWinTotalCount() - Jackpot.GetVezevSequenWinTimes());
        description.Text = LanguageManager.Instance.GetText(TextIds.JackpotRules, $"<color=#E8483B><size=48>{missing}</size></color>");
        diamonds.Text = $"{Jackpot.GetThJackPotBigRewardCount()}";
        EverySecond(ShowTime);
    }

    protected override void Closing() => tag.SlideOut();

    /// <summary>Once the jackpot is over, the button still leads to a level, but no longer invites to it.</summary>
    private void ShowTime()
    {
        timeText.Text = Common.GetActivityRemainTimeTxt(Jackpot.SecondsLeft);
        continueButton.Grey = Jackpot.SecondsLeft > 0 ? 0 : 1;
    }
}
