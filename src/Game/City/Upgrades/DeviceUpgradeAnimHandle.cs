using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.City.Upgrades;

/// <summary>Shows an upgrade on its card: the old picture shrinks or is hit by a new part, the better one bursts out, a star lights.</summary>
public sealed class DeviceUpgradeAnimHandle : Component
{
    private const string SparkleTemplate = Template.Folder + "Effects/SparkleBurst";
    private const float SparkleSeconds = 1;
    private const float TurnSeconds = 0.3f;
    private const float DropHeight = 220;

    [Child("Image")] private readonly Image dropped = null!;
    private UpgradableObject? targetUO;
    private Action? refreshCallback;

    public bool IsUpgrading => targetUO is not null;

    public static void Sparkle(Node over) => Assets.Load<Template>(SparkleTemplate)?.Instantiate(over).DestroyAfter(SparkleSeconds);

    /// <param name="refresh">Makes the card show its new level.</param>
    public void StartUpgradeAnim(UpgradableObject uo, Action refresh)
    {
        ForceClose();
        (targetUO, refreshCallback) = (uo, refresh);
        Node icon = uo.GetItemIcon();
        Node? star = uo.GetCurItemStar();
        Node.Position = icon.Position;
        dropped.Sprite = uo.GetDropItemSpr();
        dropped.Node.Active = dropped.Sprite is not null;
        dropped.Node.AnchoredPosition = Vector2.UnitY * DropHeight;

        new Chain(this)
            .Then(dropped.Node.Active ? dropped.Node.MoveAnchoredTo(Vector2.Zero, TurnSeconds).Eased(Ease.InQuad) : Shrink(icon))
            .Call(() => Burst(star))
            .Then(icon.ScaleThrough([(1.35f, 0.16f), (0.92f, 0.12f), (1.05f, 0.1f), (1, 0.08f)]))
            .OnComplete(AnimEnd);
    }

    /// <summary>Ends the animation at once; the card still comes to show its new level.</summary>
    public void ForceClose()
    {
        Tween.StopAll(this);
        RefreshItem();
        AnimEnd();
    }

    private static Tween Shrink(Node icon) => icon.ScaleTo(0.2f, TurnSeconds).Eased(Ease.InBack);

    private void Burst(Node? star)
    {
        dropped.Node.Active = false;
        RefreshItem();
        Sparkle(Node);
        star?.ScaleThrough([(2, 0.2f), (1, 0.3f)]);
    }

    private void RefreshItem()
    {
        (Action? refresh, refreshCallback) = (refreshCallback, null);
        refresh?.Invoke();
    }

    private void AnimEnd()
    {
        dropped.Node.Active = false;
        targetUO?.GetItemIcon().Scale = Vector2.One;
        targetUO = null;
    }
}
