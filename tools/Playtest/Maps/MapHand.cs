using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using Harborbite.UI.Widgets;

namespace Harborbite.Playtest.Maps;

/// <summary>How a player gets at something on a map that is larger than the screen.</summary>
public static class MapHand
{
    private const float MaxDragLength = 400;

    private static readonly IReadOnlyList<Vector2> grips =
        [Middle, Middle + new Vector2(0, 170), Middle - new Vector2(0, 170), Middle + new Vector2(170, 0), Middle - new Vector2(170, 0)];

    private static Vector2 Middle => View.ScreenSize / 2;

    /// <summary>Where he takes hold of the map. One that is pressed on a bubble or a building's button stands still.</summary>
    private static Vector2 Grip => grips.First(point => Aim.Hit(point)?.Get<PressBounce>() is null);

    /// <summary>Taps something on the map or, if it is out of reach, drags it nearer to the middle.</summary>
    public static void SeekOnMap(this GameDriver game, string path)
    {
        if (game.TryTap(path))
            return;
        Vector2 way = Middle - game.Find(path).ScreenPosition;
        if (way.Length() > MaxDragLength)
            game.Drag(Grip, Grip + Vector2.Normalize(way) * MaxDragLength, seconds: 0.6);
    }

    public static bool TryTap(this GameDriver game, string path)
    {
        if (!game.CanTap(path))
            return false;
        game.Tap(path);
        return true;
    }
}
