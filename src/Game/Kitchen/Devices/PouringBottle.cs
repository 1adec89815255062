using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>
/// The bottle, jug or ladle of a machine that pours. It leaves its stand, tips over a cup, stays half tipped on its way to the next one,
/// and rights itself on its way home. So it is always in exactly one place.
/// </summary>
/// <param name="bottle">Placed as it is while it pours into the first cup. Its clips tip it, and let it pour.</param>
/// <param name="standing">The picture that shows it on its stand. Its middle is the origin of the upright bottle.</param>
internal sealed class PouringBottle(TmProductDBAnimHandle bottle, Node standing)
{
    private const string Tips = "daoshuiguocheng";

    /// <summary>On its way home, if it looks otherwise then: a jug that is empty.</summary>
    private const string GoesHome = Tips + "2";

    /// <summary>From the first drop to the last: its stream ends where the drink stands, and so grows shorter.</summary>
    private const string Pours = "daoshuixunhuan";

    /// <summary>Into the last cup, if it is seen to run empty.</summary>
    private const string PoursOut = Pours + "2";

    private const float WaySeconds = 0.3f;

    /// <summary>How far it stays tipped between two cups.</summary>
    private const float CarriedTilt = 0.5f;

    /// <summary>So far tipped, it is about to pour, and nothing runs any more when it leaves a full cup.</summary>
    private const float DryTilt = 0.66f;

    /// <summary>How high it is lifted out of its stand.</summary>
    private const float Lift = 40;

    /// <summary>So far from its stand it has come out of it: a bucket's rim hides it no more.</summary>
    private const float Reach = 50;

    private readonly WorkTimer way = new();
    private readonly Pose pouring = new(bottle.Node.LocalPosition, bottle.Node.Scale, Tilt: 1);
    private readonly (string? Layer, int? Order) inAir = (bottle.Node.Layer, bottle.Node.Order);
    private readonly Pose onStand = new(standing.LocalPosition, standing.Scale, Tilt: 0);
    private Pose from;
    private Pose to;
    private Pose now;
    private bool isLast;

    public bool IsPouring { get; private set; }

    private bool IsAway => bottle.Node.Active;

    /// <param name="fromFirst">Where the cup is, seen from the first.</param>
    /// <param name="isLast">No other cup waits for it.</param>
    public void TakeTo(Vector2 fromFirst, bool isLast)
    {
        this.isLast = isLast;
        if (!IsAway)
        {
            now = onStand;
            standing.Active = false;
            bottle.Node.Active = true;
        }
        Leave(pouring with { Place = pouring.Place + fromFirst });
    }

    public void TakeHome()
    {
        if (IsAway && to != onStand)
            Leave(onStand);
    }

    /// <summary>It stands where it belongs, whatever it was doing.</summary>
    public void PutAway()
    {
        way.Stop();
        IsPouring = false;
        bottle.Node.Active = false;
        standing.Active = true;
    }

    public void Step(float seconds)
    {
        if (!way.IsRunning)
            return;
        bool isThere = way.Step(seconds);
        if (isThere && to == onStand)
        {
            PutAway();
            return;
        }
        now = PoseOnTheWay(Ease.InOutSine.At(way.Share));
        Show();
        if (!isThere)
            return;
        IsPouring = true;
        bottle.PlayByShare(isLast ? PoursOut : Pours);
    }

    /// <param name="filled">The share of the cup that is full.</param>
    public void ShowStream(float filled)
    {
        if (IsPouring)
            bottle.ShowShare(filled);
    }

    /// <summary>The bottle rises out of its stand, and is least tipped halfway.</summary>
    private Pose PoseOnTheWay(float share)
    {
        float lift = from == onStand || to == onStand ? Lift * float.SinPi(share) : 0;
        float minTilt = Math.Min(Math.Min(from.Tilt, to.Tilt), CarriedTilt);
        float tilt = share < 0.5f ? float.Lerp(from.Tilt, minTilt, 2 * share) : float.Lerp(minTilt, to.Tilt, 2 * share - 1);
        return new Pose(
            Vector2.Lerp(from.Place, to.Place, share) + new Vector2(0, lift), Vector2.Lerp(from.Size, to.Size, share), tilt);
    }

    private void Leave(Pose next)
    {
        if (IsPouring)
            now = now with { Tilt = DryTilt };
        from = now;
        to = next;
        IsPouring = false;
        bottle.PlayByShare(next == onStand ? GoesHome : Tips);
        way.Start(WaySeconds);
        Show();
    }

    private void Show()
    {
        bottle.Node.LocalPosition = now.Place;
        bottle.Node.Scale = now.Size;
        bool isOut = now.Tilt > 0 || Vector2.Distance(now.Place, onStand.Place) > Reach;
        bottle.Node.Layer = isOut ? inAir.Layer : standing.Layer;
        bottle.Node.Order = isOut ? inAir.Order : standing.Order;
        bottle.ShowShare(now.Tilt);
    }

    /// <param name="Tilt">0 upright, 1 pouring.</param>
    private readonly record struct Pose(Vector2 Place, Vector2 Size, float Tilt);
}
