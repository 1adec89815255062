using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Events.Map;
using Harborbite.UI;

namespace Harborbite.Retention.Season;

/// <summary>The season on the map. The points of the last win rise from it.</summary>
public sealed class BattlePassEntry : EventEntry
{
    private const float RiseSeconds = 1.4f;

    [Child("Score")] private readonly Label score = null!;

    public override bool IsOffered => Season.CheckIfNotTimeOut();

    protected override int? SecondsLeft => Season.SecondsLeft;

    protected override bool HasPrize => Season.HasPrize;

    private static BattlePassActivity Season => BattlePassActivity.Instance;

    public override void Enter() => UIManager.OpenPanel(Season.GetDialogName());

    protected override void Dress()
    {
        Icon.Sprite = Assets.Load<Sprite>($"season/season-{Season.GetActivityType()}");
        if (Season.localAddScore == 0 || !Node.IsActiveInTree)
            return;
        score.Text = $"+{Season.localAddScore}";
        Season.RestLocalAddScore();
        score.Node.Active = true;
        (score.Node.LocalPosition, score.Node.Opacity) = (Vector2.Zero, 1);
        score.Node.MoveBy(Vector2.UnitY * 60, RiseSeconds);
        score.Node.FadeTo(0, RiseSeconds).Eased(Ease.InQuad);
    }
}
