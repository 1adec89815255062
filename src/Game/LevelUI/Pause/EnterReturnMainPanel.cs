using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.LevelUI.Loss;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.LevelUI.Pause;

/// <summary>Asks whether to leave the running level for the city, which counts as losing it.</summary>
public sealed class EnterReturnMainPanel : StandardPanel
{
    [Child("BG/Text")] private readonly Label warning = null!;

    /// <summary>
    /// False if the level is won by now, or if the hearts were endless at the start and no event has anything at stake; then there is
    /// nothing to ask.
    /// </summary>
    public static bool IsAnythingLost => !GameModeBase.IsWonEarly() && Warnings.Any();

    protected override float Dim => LightDim;

    private static IEnumerable<int> Warnings =>
    [
        .. PlayerRuntimeData.IsHeartOnUse ? [TextIds.LeaveLevelWarning] : Array.Empty<int>(),
        .. FeatureList.Of<IStake>().Where(stake => stake.IsAtStake).Select(stake => stake.LeavingWarning).OfType<int>(),
    ];

    public void OnCloseBtnClick()
    {
        if (RunningLevel.IsSingleTouch && !RunningLevel.IsDecided)
            Close();
    }

    public void OnEnterBtnClick()
    {
        if (RunningLevel.IsSingleTouch)
            GameLogicManager.Current?.Quit();
    }

    protected override void Fill()
    {
        RunningLevel.DressRibbon(mBaseBg!);
        warning.Text = string.Join('\n', Warnings.Select(text => LanguageManager.Instance.GetText(text)));
    }
}
