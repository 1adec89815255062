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
    /// False if the level is won by now, or if the hearts were endless at the start and only the level's own gold is at stake; then there
    /// is nothing to ask.
    /// </summary>
    public static bool IsAnythingLost => !GameModeBase.IsWonEarly() && (PlayerRuntimeData.IsHeartOnUse || OtherLosses.Any());

    protected override float Dim => LightDim;

    /// <summary>What the player loses besides the heart and the level's own gold.</summary>
    private static IEnumerable<string> OtherLosses
    {
        get
        {
            int spent = PropManager.SpentOnLevel;
            if (spent > 0)
                yield return $"{Texts.GetText(TextIds.Boosters)} −{spent}";
            foreach (IStake stake in FeatureList.Of<IStake>().Where(stake => stake.IsAtStake).OrderBy(stake => stake.Rank))
            {
                if (stake.LeavingWarning is { } warning)
                    yield return warning;
            }
        }
    }

    private static LanguageManager Texts => LanguageManager.Instance;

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
        RunningLevel.ColourRibbon(mBaseBg!);
        (string picture, int text) = PlayerRuntimeData.IsHeartOnUse
            ? ("ui/res-heart-broken", TextIds.LeaveLevelWarning)
            : ("ui/res-heart-endless", TextIds.LeaveLevelLosesEarnings);
        heart.Sprite = Assets.Load<Sprite>(picture);
        warning.Text = string.Join('\n', OtherLosses.Prepend(Texts.GetText(text)));
    }
}
