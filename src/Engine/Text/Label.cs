using System.Diagnostics.CodeAnalysis;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using SkiaSharp;

namespace Harborbite.Engine.Text;

/// <summary>Where a text stands in its rectangle.</summary>
public enum TextAlign
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

/// <summary>
/// Shows a text in its object's rectangle, wrapped and, if need be, made smaller; a side of no length sets no limit.
/// <see cref="Graphic.Color"/> is the colour of the letters, and its alpha fades their outline and shadow too.
/// </summary>
public class Label : Graphic, IHasPreferredSize
{
    private const float MinShare = 0.55f;

    private readonly Fonts fonts = Session.Get<Fonts>();
    private readonly TextLayout layout = new(Session.Get<Fonts>());
    private readonly TextPicture picture = new(Session.Get<TextPainter>());
    private StyleValues style = StyleValues.Of(LabelStyle.Plain);
    private TextLayout? unbounded;
    private TextLayout? unboundedBelow;
    private float? fontSize;
    private float? minFontSize;
    private float? outlineWidth;
    private Color? outline;
    private FontWeight? weight;
    private bool? wrap;

    /// <summary>May hold the tags of <see cref="RichText"/>.</summary>
    [AllowNull]
    public string Text { get; set => field = value ?? ""; } = "";

    public LabelStyle Style
    {
        get;
        set
        {
            bool hasOwnColor = HasOwnColor;
            field = value;
            style = StyleValues.Of(value);
            if (!hasOwnColor)
                Color = style.Fill;
        }
    }

    /// <summary>Whether it is in another colour than its style.</summary>
    public bool HasOwnColor => Color != style.Fill;

    /// <summary>The same for its outline.</summary>
    public bool HasOwnOutline => Outline != style.Outline;

    /// <summary>The size of a text that fits; <see cref="FittedFontSize"/> is the one in use.</summary>
    public float FontSize { get => fontSize ?? style.FontSize; set => fontSize = value; }

    /// <summary>Whether a text that is too large for its rectangle is made smaller, down to <see cref="MinFontSize"/>.</summary>
    public bool BestFit { get; set; } = true;

    public float MinFontSize { get => minFontSize ?? MathF.Round(FontSize * MinShare); set => minFontSize = value; }

    public FontWeight Weight { get => weight ?? style.Weight; set => weight = value; }

    public TextAlign Align { get; set; } = TextAlign.Center;

    public bool Wrap { get => wrap ?? style.Wrap; set => wrap = value; }

    public float LineSpacing { get; set; } = 1;

    /// <summary>False shows tags as they are written: for what a player has typed.</summary>
    public bool Tags { get; set; } = true;

    /// <summary>The language tag of a text that is not in the game's language, such as a language's own name.</summary>
    public string? Language { get; set; }

    public Color Outline { get => outline ?? style.Outline; set => outline = value; }

    /// <summary>The width of a stroke of which the outer half shows. Unless set, it suits the font size.</summary>
    public float OutlineWidth { get => outlineWidth ?? StyleValues.OutlineWidthAt(FittedFontSize); set => outlineWidth = value; }

    public Color Shadow { get; set; }

    public Vector2 ShadowOffset { get; set; } = new(0, -4);

    /// <summary>The colour into which the letters run towards their baseline.</summary>
    public Color? GradientTo { get; set; }

    public float FittedFontSize => Layout.FontSize;

    public int LineCount => Layout.LineCount;

    /// <summary>Whether the text leaves its rectangle even at its smallest, or stays in it only by a cut through a word.</summary>
    public bool Overflows => Layout.Overflows;

    /// <summary>The width of the text at its full size, not wrapped.</summary>
    public float PreferredWidth => SizeIn(ref unbounded, width: 0).X;

    /// <summary>The height of the text at its full size, wrapped to the rectangle's width.</summary>
    public float PreferredHeight => SizeIn(ref unboundedBelow, Node.Size.X).Y;

    public override Rect Bounds => ToLocal(picture.Measure(Layout, Look));

    /// <summary>The text that is laid out, for a label that has markup of its own.</summary>
    protected virtual string ShownText => Text;

    private TextLayout Layout => layout.Arrange(AtFullSize(Node.Size.X) with
    {
        Box = Node.Size,
        MinFontSize = BestFit ? MinFontSize : FontSize,
        Alignment = new Vector2((int)Align % 3, (int)Align / 3) / 2,
    });

    private TextLook Look => new((Color with { A = 1 }).ToSkia())
    {
        FillBottom = GradientTo?.ToSkia(),
        Outline = Outline.ToSkia(),
        OutlineWidth = Outline.A > 0 ? OutlineWidth : 0,
        Shadow = Shadow.ToSkia(),
        ShadowOffset = Shadow.A > 0 ? new SKPoint(ShadowOffset.X, -ShadowOffset.Y) : default,
    };

    public override bool Contains(Vector2 point) => Node.Rect.Contains(point);

    /// <summary>
    /// Where the characters from one index of the text up to another stand: a box for each line, in the object's coordinates.
    /// </summary>
    public List<Rect> BoxesOf(int start, int end)
    {
        List<Rect> boxes = [];
        int line = -1;
        foreach (ref readonly PlacedLetter letter in Layout.Letters)
        {
            if (letter.Letter.Index < start || letter.Letter.Index >= end)
                continue;
            Rect box = ToLocal(layout.BoxOf(letter));
            if (letter.Line == line)
                boxes[^1] = boxes[^1].Union(box);
            else
                boxes.Add(box);
            line = letter.Line;
        }
        return boxes;
    }

    /// <summary>Makes this label's letters look as the other's do at present.</summary>
    public void CopyLookFrom(Label other)
    {
        FontSize = other.FittedFontSize;
        Weight = other.Weight;
        Language = other.Language;
        Color = other.Color;
        GradientTo = other.GradientTo;
        Outline = other.Outline;
        OutlineWidth = other.OutlineWidth;
        Shadow = other.Shadow;
        ShadowOffset = other.ShadowOffset;
    }

    protected internal override void Draw(in DrawContext context)
    {
        SKRect box = Node.Rect.ToSkia();
        context.Canvas.Translate(box.Left, box.Top);
        context.Tint(Color.White with { A = Alpha }, Grey, Highlight);
        picture.Draw(context, Layout, Look);
    }

    protected override void Deactivated() => picture.Release();

    private Vector2 SizeIn(ref TextLayout? measuring, float width)
    {
        measuring ??= new TextLayout(fonts);
        return measuring.Arrange(AtFullSize(width)).Size;
    }

    private LayoutRequest AtFullSize(float width) => new(ShownText, FontSize)
    {
        Box = new Vector2(width, 0),
        Weight = Weight,
        Language = Language ?? fonts.Language,
        Wrap = Wrap,
        Tags = Tags,
        LineSpacing = LineSpacing,
    };

    private Rect ToLocal(SKRect box)
    {
        Vector2 corner = Node.Rect.At(Vector2.UnitY);
        return new Rect(corner + new Vector2(box.Left, -box.Bottom), corner + new Vector2(box.Right, -box.Top));
    }
}
