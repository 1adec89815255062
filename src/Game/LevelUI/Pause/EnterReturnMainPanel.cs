using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.LevelUI.Loss;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.LevelUI.Pause;

/// <summary>Asks whether to leave the running level for the city, which counts as losing it.</summary>
public sealed class EnterReturnMainPanel : StandardPanel
{
    [Child("BG/UpperImg")] private readonly Image heart = null!;
    [Child("BG/Text")] private readonly Label warning = null!;

    /// <summary>
    /// False if the level is won by now, or if the hearts were endless at the start and nothing else is at stake; then there is nothing
    /// to ask.
    /// </summary>
    public static bool IsAnythingLost => !GameModeBase.IsWonEarly() && Warnings.Any();

    protected override float Dim => LightDim;

    private static IEnumerable<string> Warnings => new[]
    {
        PlayerRuntimeData.IsHeartOnUse ? LanguageManager.Instance.GetText(TextIds.LeaveLevelWarning) : null,
        PropManager.SpentOnLevel is > 0 and var spent ? $"{LanguageManager.Instance.GetText(TextIds.Boosters)} −{spent}" : null,
    }.Concat(FeatureList.Of<IStake>().Where(stake => stake.IsAtStake).OrderBy(stake => stake.Rank).Select(stake => stake.LeavingWarning))
        .OfType<string>();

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
        heart.Sprite = Assets.Load<Sprite>(PlayerRuntimeData.IsHeartOnUse ? "ui/res-heart-broken" : "ui/res-heart-endless");
        warning.Text = string.Join('\n', Warnings);
    }
}
