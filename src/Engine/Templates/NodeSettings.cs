using System.Collections.Frozen;
using System.Collections.Immutable;
using Harborbite.Engine.Drawing;

namespace Harborbite.Engine.Templates;

/// <summary>What a template says about an object itself, in its lower-case attributes.</summary>
public sealed record NodeSettings
{
    /// <summary>The attributes, in the order in which they take effect.</summary>
    public static readonly ImmutableArray<string> Names =
        ["pivot", "anchor", "box", "stretch", "size", "at", "scale", "turn", "active", "tag", "layer", "order", "opacity", "input", "view"];

    private static readonly Vector2 middle = new(0.5f);

    private static readonly FrozenDictionary<string, Vector2> points = new Dictionary<string, Vector2>
    {
        ["top-left"] = new(0, 1),
        ["top"] = new(0.5f, 1),
        ["top-right"] = new(1, 1),
        ["left"] = new(0, 0.5f),
        ["center"] = middle,
        ["right"] = new(1, 0.5f),
        ["bottom-left"] = new(0, 0),
        ["bottom"] = new(0.5f, 0),
        ["bottom-right"] = new(1, 0),
    }.ToFrozenDictionary();

    public bool Active { get; private init; } = true;

    public string? Layer { get; private init; }

    private Vector2 Pivot { get; init; } = middle;

    private (Vector2 Min, Vector2 Max)? Anchors { get; init; }

    private Vector2 At { get; init; }

    /// <summary>The upper left corner, measured down from the parent's as in a drawing. It stands in place of <see cref="At"/>.</summary>
    private Vector2? Corner { get; init; }

    private Insets? Stretch { get; init; }

    private Vector2 Size { get; init; }

    private Vector2 Scale { get; init; } = Vector2.One;

    private float Turn { get; init; }

    private string? Tag { get; init; }

    private int? Order { get; init; }

    private float Opacity { get; init; } = 1;

    private bool? TakesInput { get; init; }

    private ViewKind? SeenIn { get; init; }

    /// <exception cref="FormatException">The text does not suit the attribute.</exception>
    internal NodeSettings With(string name, string text) => name switch
    {
        "pivot" => this with { Pivot = Point(text) },
        "anchor" => this with { Anchors = AnchorPair(text), Corner = null, Stretch = null },
        "box" => Values.Numbers(text) is [var left, var top, var width, var height]
            ? this with { Corner = new Vector2(left, -top), Size = new Vector2(width, height), Stretch = null }
            : throw new FormatException("expected left, top, width and height"),
        "stretch" => this with { Stretch = Values.Parse<Insets>(text), Corner = null },
        "size" => this with { Size = Values.Parse<Vector2>(text), Stretch = null },
        "at" => this with { At = Values.Parse<Vector2>(text), Corner = null },
        "scale" => this with { Scale = Values.Parse<Vector2>(text) },
        "turn" => this with { Turn = Values.Parse<float>(text) },
        "active" => this with { Active = Values.Parse<bool>(text) },
        "tag" => this with { Tag = text },
        "layer" => this with { Layer = text },
        "order" => this with { Order = Values.Parse<int>(text) },
        "opacity" => this with { Opacity = Values.Parse<float>(text) },
        "input" => this with { TakesInput = Values.Parse<bool>(text) },
        "view" => this with { SeenIn = Values.Parse<ViewKind>(text) },
        _ => throw new ArgumentOutOfRangeException(nameof(name)),
    };

    internal void Apply(Node node)
    {
        Place(node);
        node.Scale = Scale;
        node.Rotation = Turn;
        node.Tag = Tag;
        node.Opacity = Opacity;
        node.Layer = Layer;
        node.Order = Order;
        node.TakesInput = TakesInput;
        node.SeenIn = SeenIn;
    }

    private static Vector2 Point(string text)
    {
        if (points.TryGetValue(text, out Vector2 point))
            return point;
        if (text.Length > 0 && char.IsAsciiLetterLower(text[0]))
            throw new FormatException($"expected two numbers or one of {string.Join(", ", points.Keys.Order())}");
        return Values.Parse<Vector2>(text);
    }

    private static (Vector2, Vector2) AnchorPair(string text) =>
        text.Contains(' ') && Values.Numbers(text) is [var left, var bottom, var right, var top]
            ? (new Vector2(left, bottom), new Vector2(right, top))
            : (Point(text), Point(text));

    private void Place(Node node)
    {
        node.Pivot = Pivot;
        node.ExtraSize = Size;
        if (Stretch is { } insets)
        {
            node.Stretch(insets);
            node.AnchoredPosition += At;
        }
        else if (Corner is { } corner)
        {
            node.AnchorMin = Vector2.UnitY;
            node.AnchorMax = Vector2.UnitY;
            node.AnchoredPosition = corner + Size * (Pivot - Vector2.UnitY);
        }
        else
        {
            (node.AnchorMin, node.AnchorMax) = Anchors ?? (middle, middle);
            node.AnchoredPosition = At;
        }
    }
}
