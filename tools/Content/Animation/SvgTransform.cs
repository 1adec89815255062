using System.Text.RegularExpressions;
using System.Xml.Linq;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Animation;

/// <summary>Reads the transform of a group, which gives a part its pose at rest and often its joint.</summary>
internal static partial class SvgTransform
{
    /// <exception cref="FormatException">A step is none of translate, scale, rotate and matrix.</exception>
    public static Matrix3x2 Of(XElement element) => Steps(element).Aggregate(Matrix3x2.Identity, (outer, step) => MatrixOf(step) * outer);

    /// <summary>The point about which the group is turned, if it names one.</summary>
    public static Vector2? CentreOfTurn(XElement element) =>
        Steps(element).FirstOrDefault(step => step.Name == "rotate").Numbers is [_, var x, var y] ? new Vector2(x, y) : null;

    /// <summary>The pose that scales, turns and moves about the joint as the matrix does.</summary>
    public static Pose ToPose(Matrix3x2 matrix, Vector2 joint)
    {
        Vector2 moved = Vector2.Transform(joint, matrix) - joint;
        return new Pose
        {
            Position = new Vector2(moved.X, -moved.Y),
            Angle = float.RadiansToDegrees(MathF.Atan2(matrix.M21, matrix.M22)),
            Scale = new Vector2(float.Hypot(matrix.M11, matrix.M12), float.Hypot(matrix.M21, matrix.M22)),
            Mirrored = matrix.GetDeterminant() < 0,
        };
    }

    private static IEnumerable<(string Name, float[] Numbers)> Steps(XElement element) =>
        Step().Matches((string?)element.Attribute("transform") ?? "")
            .Select(step => (step.Groups[1].Value, Values.Numbers(step.Groups[2].Value)));

    private static Matrix3x2 MatrixOf((string Name, float[] Numbers) step) => step switch
    {
        ("translate", [var x]) => Matrix3x2.CreateTranslation(x, 0),
        ("translate", [var x, var y]) => Matrix3x2.CreateTranslation(x, y),
        ("scale", [var both]) => Matrix3x2.CreateScale(both),
        ("scale", [var x, var y]) => Matrix3x2.CreateScale(x, y),
        ("rotate", [var degrees]) => Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)),
        ("rotate", [var degrees, var x, var y]) => Matrix3x2.CreateRotation(float.DegreesToRadians(degrees), new Vector2(x, y)),
        ("matrix", [var a, var b, var c, var d, var e, var f]) => new Matrix3x2(a, b, c, d, e, f),
        _ => throw new FormatException($"a part can be translated, scaled and rotated, but \"{step.Name}\" cannot be read"),
    };

    [GeneratedRegex(@"(\w+)\s*\(([^)]*)\)")]
    private static partial Regex Step();
}
