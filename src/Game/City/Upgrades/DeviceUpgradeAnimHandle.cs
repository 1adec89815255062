/*
 * Plays one upgrade at a time over the card it belongs to. StartUpgradeAnim finishes whatever
 * still runs, remembers the card and its ItemUpgrade callback, and builds a chain that shrinks the
 * icon, lights the star, refreshes the card and lets the icon bounce. RefreshItem and AnimEnd are
 * shared by the chain and ForceClose, so the card ends in the same state either way.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.City.Upgrades;

/// <summary>
/// Shows an upgrade on its card: the old picture shrinks, the better one drops into its place or bursts out, a star lights.
/// </summary>
public sealed class DeviceUpgradeAnimHandle : Component
{
    private const string SparkleTemplate = Template.Folder + "Effects/SparkleBurst";
    private const float SparkleSeconds = 1;
    private const float TurnSeconds = 0.3f;
    private const float DropHeight = 160;

    [Child("Image")] private readonly Image dropped = null!;
    private UpgradableObject? targetUO;
    private Action? refreshCallback;

    public static void Sparkle(Node over) => Assets.Load<Template>(SparkleTemplate)?.Instantiate(over).DestroyAfter(SparkleSeconds);

    public void StartUpgradeAnim(UpgradableObject uo)
    {
        ForceClose();
        targetUO = uo;
        refreshCallback = uo.ItemUpgrade;
        uo.BeginItemUpgrade();
        Node.Position = uo.GetUpgradeTarget().Position;
        Node.Scale = uo.Node.Scale;
        Node icon = uo.GetItemIcon();
        dropped.Node.Size = icon.Size;

        Chain turn = new Chain(this).Then(icon.ScaleTo(0.2f, TurnSeconds).Eased(Ease.InBack));
        // The dropped picture lands just as the icon has shrunk, so the icon returns to full size
        // behind it. Without a drop the icon stays at 0.2 and bursts out from there.
        if (uo.IsPlayDropAnim)
            turn.With(Drop(uo.GetDropItemSpr())).Call(() => icon.Scale = Vector2.One);
        turn
            .Call(() => StartShowStarAnim(uo.GetCurItemStar()))
            .Call(RefreshItem)
            .Then(icon.ScaleThrough([(1.35f, 0.16f), (0.92f, 0.12f), (1.05f, 0.1f), (1, 0.08f)]))
            .OnComplete(AnimEnd);
    }

    /// <summary>Ends the animation at once; the card still comes to show its new level.</summary>
    public void ForceClose()
    {
        // When nothing is playing, the callback and the card are null, and this only hides the
        // dropped picture.
        Tween.StopAll(this);
        RefreshItem();
        AnimEnd();
    }

    private Tween Drop(Sprite? part)
    {
        dropped.Sprite = part;
        // Without a part nothing is seen, but the tween still runs and the chain keeps its timing.
        dropped.Node.Active = part is not null;
        dropped.Node.AnchoredPosition = Vector2.UnitY * DropHeight;
        return dropped.Node.MoveAnchoredTo(Vector2.Zero, TurnSeconds).Eased(Ease.InQuad);
    }

    private void StartShowStarAnim(Node? star)
    {
        Sparkle(Node);
        star?.ScaleThrough([(2, 0.2f), (1, 0.3f)]);
    }

    private void RefreshItem()
    {
        dropped.Node.Active = false;
        Action? refresh = refreshCallback;
        // Cleared before the call, so that the end of the chain or a later ForceClose cannot
        // refresh the card twice.
        refreshCallback = null;
        refresh?.Invoke();
    }

    private void AnimEnd()
    {
        targetUO?.GetItemIcon().Scale = Vector2.One;
        targetUO = null;
    }
}
