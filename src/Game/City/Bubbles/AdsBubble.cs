using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.GameAds;
using Harborbite.UI;

namespace Harborbite.City.Bubbles;

/// <summary>A soap bubble that drifts about its place and opens the lucky boxes.</summary>
public sealed class AdsBubble : Component
{
    private const int radius = 400;
    private const float flyTime = 30;
    private const float RestSeconds = 10;

    private static readonly IReadOnlyList<Vector2> directions = [-Vector2.UnitX, Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    [Child("Button")] private readonly Button btn = null!;

    /// <param name="done">Runs when its boxes have been left.</param>
    public void Init(Action done)
    {
        btn.Clicked.Add(() => UIManager.Open(new LuckyBoxDialog.Args(() => RemoveSelf(done))));
        Run(AutoFlay(Node.LocalPosition));
    }

    /// <summary>The map may have been left meanwhile, and the bubble with it.</summary>
    private void RemoveSelf(Action done)
    {
        if (!IsDestroyed)
            done();
    }

    private IEnumerator<Wait> AutoFlay(Vector2 initPos)
    {
        while (true)
        {
            Vector2 direction = Rng.Pick(directions);
            Vector2 aside = new Vector2(direction.Y, direction.X) * Rng.Range(-radius, radius);
            Node.MoveLocalTo(initPos + direction * radius + aside, flyTime).Eased(Ease.InOutSine);
            yield return Wait.Seconds(flyTime + RestSeconds);
        }
    }
}
