using Harborbite.City.Bubbles;
using Harborbite.City.Buildings;
using Harborbite.Engine.Inputs;

namespace Harborbite.City.Levels;

/// <summary>
/// Where a map has room for signs: off the buttons, bubbles and buildings that are there to be clicked, off the other signs, and where
/// the player can bring them clear of the buttons at the screen's sides.
/// </summary>
public sealed class MapRoom
{
    /// <summary>What it costs to hide one point of a button, a bubble or another sign. A point of a building costs 1.</summary>
    private const int ButtonCost = 5;

    /// <summary>No shape that takes clicks reaches further, in world units.</summary>
    private const float Reach = 8;

    /// <summary>Where a place is probed, as shares of its width and height.</summary>
    private static readonly IReadOnlyList<float> probes = [0, 0.25f, 0.5f, 0.75f, 1];

    private readonly Rect clear;
    private readonly Rect clearFromAfar;
    private readonly List<HitArea> clickable;
    private readonly List<Rect> taken;

    /// <param name="widestView">Half its height, in world units.</param>
    public MapRoom(Node map, float widestView)
    {
        clear = MapFraming.ClearPartOf(map, Math.Min(widestView, MainSceneManager.DefaultCameraSize));
        clearFromAfar = MapFraming.ClearPartOf(map, widestView);
        clickable = map.AllBelow<HitArea>();
        taken =
        [
            map.Child("Tellurion").WorldRect,
            .. map.Parent!.Child("AdPops").Children.Select(bubble => Rect.Around(bubble.Position, new Vector2(AdBubbles.Size))),
        ];
    }

    /// <summary>Takes the place where a sign of this object hides least, and returns its index. Places are in world units.</summary>
    public int TakeClearest(Node owner, IReadOnlyList<Rect> places)
    {
        List<HitArea> near =
            clickable.FindAll(area => area.Node != owner && Vector2.Distance(area.Node.Position, owner.Position) < Reach);
        int best = 0;
        int minCost = int.MaxValue;
        for (int index = 0; index < places.Count; index++)
        {
            int cost = Cost(places[index], near);
            if (cost < minCost)
            {
                best = index;
                minCost = cost;
            }
            if (minCost == 0)
                break;
        }
        taken.Add(places[best]);
        return best;
    }

    private int Cost(Rect place, List<HitArea> near) =>
        probes.Sum(y => probes.Sum(x => CostAt(place.At(new Vector2(x, y)), near)));

    private int CostAt(Vector2 point, List<HitArea> near)
    {
        if (!clear.Contains(point) || taken.Exists(sign => sign.Contains(point)))
            return ButtonCost;
        int cost = clearFromAfar.Contains(point) ? 0 : 1;
        foreach (HitArea area in near)
        {
            if (area.Covers(point))
                cost = Math.Max(cost, area is BuildPolColliderPress ? 1 : ButtonCost);
        }
        return cost;
    }
}
