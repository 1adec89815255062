using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;

namespace Harborbite.City.Ship;

/// <summary>Turns the ship's bow, by showing the drawing that is nearest to its heading.</summary>
public sealed class ShipHeading : Component
{
    private const float DegreesPerSecond = 300;

    /// <summary>The map is seen from above at a slant, which halves every distance from north to south.</summary>
    private const float Foreshortening = 2;

    [Child("Hull")]
    private readonly Image hull = null!;

    /// <summary>The drawings in even steps from bow north over west to south. The other half are their mirror images.</summary>
    public Sprite[] Views { get; set; } = [];

    /// <summary>Degrees clockwise from north, between -180 and 180.</summary>
    public float Angle
    {
        get;
        set
        {
            field = float.Ieee754Remainder(value, 360);
            hull.Sprite = Views[(int)MathF.Round(Math.Abs(field) / 180 * (Views.Length - 1))];
            hull.FlipX = field > 0;
        }
    }

    /// <summary>The heading of a movement over the map.</summary>
    public static float VectorAngle(Vector2 way) => float.RadiansToDegrees(MathF.Atan2(way.X, way.Y * Foreshortening));

    /// <summary>Comes round towards a movement's heading, as far as a ship can in that time.</summary>
    public void Steer(Vector2 way, float seconds)
    {
        if (way == Vector2.Zero)
            return;
        float turn = float.Ieee754Remainder(VectorAngle(way) - Angle, 360);
        float maxTurn = DegreesPerSecond * seconds;
        Angle += Math.Clamp(turn, -maxTurn, maxTurn);
    }
}
