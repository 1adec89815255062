namespace Harborbite.Engine.Animation;

/// <summary>How one object or part stands. As everywhere, y points up and angles are degrees counter-clockwise.</summary>
public record struct Pose
{
    public Pose()
    {
    }

    public Vector2 Position { get; set; }

    public float Angle { get; set; }

    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Red, green, blue and alpha, each from 0 to 1.</summary>
    public Vector4 Tint { get; set; } = Vector4.One;

    public bool Mirrored { get; set; }

    public bool Shown { get; set; } = true;

    /// <summary>An index into the pictures of the clips; negative for the object's own.</summary>
    public int Picture { get; set; } = -1;

    /// <summary>The scale with the mirroring in it.</summary>
    public readonly Vector2 SignedScale() => Mirrored ? Scale * new Vector2(-1, 1) : Scale;

    /// <summary>Moves, turns and scales from where the pose stands; the other channels replace its value.</summary>
    public void Set(Channel channel, float value) => this = channel switch
    {
        Channel.X => this with { Position = Position + new Vector2(value, 0) },
        Channel.Y => this with { Position = Position + new Vector2(0, value) },
        Channel.Turn => this with { Angle = Angle + value },
        Channel.Angle => this with { Angle = value },
        Channel.ScaleX => this with { Scale = Scale * new Vector2(value, 1) },
        Channel.ScaleY => this with { Scale = Scale * new Vector2(1, value) },
        Channel.Alpha => this with { Tint = Tint with { W = value } },
        Channel.Red => this with { Tint = Tint with { X = value } },
        Channel.Green => this with { Tint = Tint with { Y = value } },
        Channel.Blue => this with { Tint = Tint with { Z = value } },
        Channel.Mirror => this with { Mirrored = value != 0 },
        Channel.Shown => this with { Shown = value != 0 },
        _ => this with { Picture = (int)value },
    };

    /// <summary>
    /// The pose on the way from one to another. What cannot blend changes halfway; what appears or goes fades in its place.
    /// </summary>
    public static Pose Blend(in Pose from, in Pose to, float share)
    {
        if (from.Shown != to.Shown)
        {
            var shown = to.Shown ? to : from;
            return shown with { Tint = shown.Tint with { W = shown.Tint.W * (to.Shown ? share : 1 - share) } };
        }

        return (share < 0.5f ? from : to) with
        {
            Position = Vector2.Lerp(from.Position, to.Position, share),
            Angle = float.Lerp(from.Angle, to.Angle, share),
            Scale = Vector2.Lerp(from.Scale, to.Scale, share),
            Tint = Vector4.Lerp(from.Tint, to.Tint, share),
        };
    }
}
