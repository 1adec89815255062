/*
 * Puts the season on the map while it runs, opens its dialog when entered, and lets newly won
 * points rise from the icon.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Map;
using Harborbite.UI;
using Harborbite.UI.Texts;

namespace Harborbite.Retention.Season;

/// <summary>The season on the map. The points of the last win rise from it.</summary>
public sealed class BattlePassEntry : EventEntry
{
    [Child("Score")] private readonly Label score = null!;

    public override bool IsOffered => Season.CheckIfNotTimeOut();

    protected override int? SecondsLeft => Season.SecondsLeft;

    protected override bool HasPrize => Season.HasPrize;

    private static BattlePassActivity Season => BattlePassActivity.Instance;

    public override void Enter() => UIManager.OpenPanel(Season.GetDialogName());

    protected override void RefreshAppearance()
    {
        Icon.Sprite = Assets.Load<Sprite>($"season/season-{Season.GetActivityType()}");
        // Points won while the entry is hidden are kept, and rise at a later refresh when it can
        // be seen.
        if (Season.localAddScore == 0 || !Node.IsActiveInTree)
            return;
        score.Rise($"+{Season.localAddScore}");
        // Cleared once shown, or each refresh would repeat them.
        Season.RestLocalAddScore();
    }
}
