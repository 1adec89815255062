/*
 * Opens the bin's sprite and flies the dish into it, both started by ThrowIn. The sprite falls
 * back to closed by a delayed call, while the end of the flight destroys the dish and squashes the
 * bin. Without a bin in the scene the dish is destroyed at once.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen;

/// <summary>The bin, which opens for a moment whenever food is thrown away.</summary>
public sealed class TrashBinContrl : Component
{
    private const float FlightSeconds = 0.35f;

    /// <summary>The seconds for which it stays open.</summary>
    public float Time { get; set; } = 0.5f;

    public Sprite? OpenSpr { get; set; }
    public Sprite? CloseSpr { get; set; }
    public Sprite? FullSpr { get; set; }

    public static TrashBinContrl? Instance => Scenes.Find<TrashBinContrl>();

    [Child(".")] private readonly Image TrashSprite = null!;
    private bool NeedFirstDiff = true;

    /// <summary>Tosses a dish, which has left its slot, into the bin.</summary>
    public static void ThrowIn(Node dish)
    {
        if (Instance is not { } bin)
        {
            dish.Destroy();
            return;
        }

        bin.ChangeTrashBinSkin();
        // Running tweens are finished first, since the flight below is computed from the dish's
        // position and scale.
        Tween.StopAll(dish, complete: true);
        dish.SetParent(null, keepWorldPlace: true);
        dish.Layer = Common.SortLayerProduct;
        Vector2 mouth = bin.Node.LocalToWorld(new Vector2(0, 40));
        dish.TurnTo(200, FlightSeconds);
        dish.ScaleTo(dish.Scale * 0.45f, FlightSeconds);
        dish.MoveAlong([(dish.Position + mouth) / 2 + Vector2.UnitY * 2, mouth], FlightSeconds).Eased(Ease.Linear).OnComplete(() =>
        {
            dish.Destroy();
            KitchenEffects.Squash(bin.Node);
        });
    }

    public void ChangeTrashBinSkin()
    {
        // The first throw shows OpenSpr, each later one FullSpr.
        TrashSprite.Sprite = NeedFirstDiff ? OpenSpr : FullSpr;
        NeedFirstDiff = false;
        // Drops the pending reset, which would otherwise close the bin too early after a second
        // throw.
        CancelCalls();
        After(Time, ResetTrashBinSkin);
    }

    public void ResetTrashBinSkin() => TrashSprite.Sprite = CloseSpr ?? TrashSprite.Sprite;
}
