using Harborbite.Engine.Drawing;

namespace Harborbite.City;

/// <summary>Finds where the camera shows a place with what stands around it, clear of the bar and of the buttons at the sides.</summary>
public static class MapFraming
{
    /// <summary>What the bar and the buttons at the sides cover, in pixels of the screen.</summary>
    private static readonly Insets covered = new(200, 120, 200, 24);

    private const float BarHeight = 96;

    /// <summary>How high the buttons in the lower corner reach. What would not fit above them may stand beside them.</summary>
    private const float MenuHeight = 180;

    /// <summary>How far the buttons in the lower left corner reach to the right.</summary>
    private const float MenuWidth = 640;

    /// <summary>
    /// The part of a map that can be brought clear of the bar and of the buttons at the sides. Signs and bubbles keep to it.
    /// </summary>
    /// <param name="halfHeight">The widest view that the player can have, in world units.</param>
    public static Rect ClearPartOf(Node map, float halfHeight) => ClearPartOf(map.WorldRect, halfHeight);

    /// <summary>Whether a thing lies in the picture, and partly behind the bar or the buttons at the sides.</summary>
    public static bool IsHalfHidden(Rect thing)
    {
        View view = View.World;
        Rect clear = ClearPartOf(view.Area, view.HalfHeight);
        return view.Area.Overlaps(thing) && !(clear.Contains(thing.Min) && clear.Contains(thing.Max));
    }

    /// <summary>Whether the bar covers a part of a thing.</summary>
    public static bool IsBehindBar(Rect thing) => View.ScreenSize.Y - View.World.ToScreen(thing.Max).Y < BarHeight;

    /// <param name="subject">Is always in the picture.</param>
    /// <param name="company">Joins it in this order, as far as all fits. The view leans towards the first that does not.</param>
    /// <param name="halfHeight">The view's size, in world units.</param>
    public static Vector2 Aim(Rect subject, IEnumerable<Rect> company, float halfHeight)
    {
        float pixel = 2 * halfHeight / View.ScreenSize.Y;
        Rect view = Rect.Around(Vector2.Zero, View.ScreenSize).Inset(covered);
        view = new Rect(view.Min * pixel, view.Max * pixel);
        Rect seen = subject;
        Vector2? ahead = null;
        foreach (Rect other in company)
        {
            Rect both = seen.Union(other);
            if (both.Width <= view.Width && both.Height <= view.Height)
                seen = both;
            else
                ahead ??= other.Center;
        }

        // If there is room, all of it stands above the menu.
        float menuHeight = Math.Clamp(view.Height - seen.Height, 0, (MenuHeight - covered.Bottom) * pixel);
        view = new Rect(view.Min + Vector2.UnitY * menuHeight, view.Max);
        Vector2 aim = Vector2.Clamp(ahead ?? subject.Center, seen.Max - view.Max, seen.Min - view.Min);
        return MoveOffMenu(aim, subject, seen.Max - view.Max, pixel);
    }

    /// <summary>Moves the view if the menu in the lower left corner would cover a part of the subject.</summary>
    /// <param name="minAim">From here on, the view shows all of the company at its upper and right side.</param>
    private static Vector2 MoveOffMenu(Vector2 aim, Rect subject, Vector2 minAim, float pixel)
    {
        Vector2 menuCorner = aim - (View.ScreenSize / 2 - new Vector2(MenuWidth, MenuHeight)) * pixel;
        Vector2 overlap = menuCorner - subject.Min;
        if (overlap.X <= 0 || overlap.Y <= 0)
            return aim;

        // It moves to the side on which less of the company is lost.
        Vector2 lost = Vector2.Max(minAim - aim + overlap, Vector2.Zero);
        return lost.X <= lost.Y ? aim - new Vector2(overlap.X, 0) : aim - new Vector2(0, overlap.Y);
    }

    private static Rect ClearPartOf(Rect area, float halfHeight)
    {
        float pixel = 2 * halfHeight / View.ScreenSize.Y;
        return area.Inset(new Insets(covered.Left * pixel, covered.Top * pixel, covered.Right * pixel, MenuHeight * pixel));
    }
}
