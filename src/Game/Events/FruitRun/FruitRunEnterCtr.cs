/*
 * Keeps the puppet on the map in step with the racer that FruitRunDataMgr names, and shows the
 * distance of the last win once.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Contests;
using Harborbite.UI.Texts;

namespace Harborbite.Events.FruitRun;

/// <summary>The fruit run on the map, with the player's racer. After a win the new distance rises from it.</summary>
public sealed class FruitRunEnterCtr : ContestEntry
{
    [Child("Img/Racer")] private readonly Puppet racer = null!;
    [Child("AdditionScoreText")] private readonly Label addationScoreText = null!;

    private int shownRacer;

    protected override EventActivityBaseManager Contest => FruitRunDataMgr.Instance;

    protected override void RefreshAppearance()
    {
        if (shownRacer != FruitRunDataMgr.Instance.OwnRacer)
        {
            shownRacer = FruitRunDataMgr.Instance.OwnRacer;
            racer.Show(shownRacer, Racers.Jogging);
        }
        // A time scale of 0 holds the puppet still until there is a prize.
        racer.TimeScale = HasPrize ? 1 : 0;
        // TakeAddationScore sets the stored gain to 0 as it reads it, so a hidden entry must leave
        // before the call, or the gain would be used up unseen.
        if (!Node.IsActiveInTree)
            return;
        int gain = FruitRunDataMgr.Instance.TakeAddationScore();
        if (gain > 0)
            addationScoreText.Rise($"+{LanguageManager.Instance.GetText(TextIds.Metres, gain)}");
    }
}
