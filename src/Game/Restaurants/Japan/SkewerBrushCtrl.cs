/*
 * Moves a brush over the skewers in answer to their events. Created hooks up each skewer: a change
 * of side raises the sign, the next start of work begins the sweep, and a skewer that is done or
 * emptied lowers the sign. The raised sign is also the flag that a sweep is due, which BeginSweep
 * clears as it starts one.
 */
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.Japan;

/// <summary>The grill's brush: a sign calls for it when the skewers want turning, and it then sweeps along each of them.</summary>
public sealed class SkewerBrushCtrl : DeviceHandle
{
    private const float SweepSeconds = 0.18f;
    private const float HalfSkewer = 130;

    /// <summary>From a skewer to the brush's middle while its bristles touch it.</summary>
    private static readonly Vector2 grip = new(0, 30);

    public TmProductContainer[] Skewers { get; set; } = [];
    public Node Brush { get; set; } = null!;
    public Node Sign { get; set; } = null!;

    private Vector2 home;

    protected override void Created()
    {
        base.Created();
        home = Brush.LocalPosition;
        foreach (var skewer in Skewers)
        {
            skewer.changeSideCallBack.Add(() =>
            {
                Sign.Active = true;
                skewer.Poured = 0;
            });
            skewer.WorkStarted.Add(_ => BeginSweep(skewer));
            skewer.Done.Add(ShowRest);
            skewer.Emptied.Add(ShowRest);
            // Without this, a mark left from the old food would hide the layers of the next.
            skewer.Emptied.Add(() => skewer.Poured = null);
        }
    }

    protected override void ShowRest() => Sign.Active = false;

    /// <summary>The sauce is only seen where the brush has been.</summary>
    private static void ShowSauce(TmProductContainer skewer)
    {
        // The skewer may have been emptied since the sweep was queued, in which case there are no
        // layers to fade in.
        skewer.Poured = null;
        foreach (var layer in skewer.IngredientGroup?.Items[^1].Layers ?? [])
            layer.Node.FadeTo(1, SweepSeconds);
    }

    private void BeginSweep(TmProductContainer turned)
    {
        // Comes before the look at the sign, so a skewer that starts after the sweep was begun
        // still has its newest item's layers hidden.
        if (turned.Poured is not null)
        {
            foreach (var layer in turned.IngredientGroup!.Items[^1].Layers)
                layer.Node.Opacity = 0;
        }
        if (!Sign.Active)
            return;
        Sign.Active = false;
        // Ends what still moves the brush, so that two sweeps don't pull at it.
        Tween.StopAll(Brush);
        var sweep = new Chain(Brush);
        foreach (var skewer in Skewers.Where(skewer => !skewer.IsEmpty()))
        {
            // The subtraction makes the place relative to this node, which presumes that both have
            // the same parent. With a middle at x = 200, the brush goes to 330 and then strokes to
            // 70.
            Vector2 middle = skewer.Node.LocalPosition - Node.LocalPosition + grip;
            sweep.Then(Brush.MoveLocalTo(middle + new Vector2(HalfSkewer, 0), SweepSeconds / 2));
            sweep.Call(() => ShowSauce(skewer));
            sweep.Then(Brush.MoveLocalTo(middle - new Vector2(HalfSkewer, 0), SweepSeconds));
        }
        sweep.Then(Brush.MoveLocalTo(home, SweepSeconds));
    }
}
