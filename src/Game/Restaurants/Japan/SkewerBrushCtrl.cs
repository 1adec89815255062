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
            skewer.changeSideCallBack.Add(() => Sign.Active = true);
            skewer.WorkStarted.Add(_ => BeginSweep());
            skewer.Done.Add(ShowRest);
            skewer.Emptied.Add(ShowRest);
        }
    }

    protected override void ShowRest() => Sign.Active = false;

    private void BeginSweep()
    {
        if (!Sign.Active)
            return;
        Sign.Active = false;
        Tween.StopAll(Brush);
        var sweep = new Chain(Brush);
        foreach (var skewer in Skewers.Where(skewer => !skewer.IsEmpty()))
        {
            Vector2 middle = skewer.Node.LocalPosition - Node.LocalPosition + grip;
            sweep.Then(Brush.MoveLocalTo(middle + new Vector2(HalfSkewer, 0), SweepSeconds / 2));
            sweep.Then(Brush.MoveLocalTo(middle - new Vector2(HalfSkewer, 0), SweepSeconds));
        }
        sweep.Then(Brush.MoveLocalTo(home, SweepSeconds));
    }
}
