using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborbite.Engine.Text;

/// <summary>All that decides where a text's letters stand. A side of the box that is 0 sets no limit.</summary>
internal readonly record struct LayoutRequest(string Text, float FontSize)
{
    public float MinFontSize { get; init; } = FontSize;
    public FontWeight Weight { get; init; }
    public string Language { get; init; } = "en";
    public Vector2 Box { get; init; }

    /// <summary>The share of the free room that lies left of and above the text.</summary>
    public Vector2 Alignment { get; init; }

    public bool Wrap { get; init; } = true;
    public bool Tags { get; init; } = true;
    public float LineSpacing { get; init; } = 1;
}

/// <summary>A letter in its place, measured from the box's upper left corner with y downwards.</summary>
internal struct PlacedLetter
{
    public Letter Letter;
    public Glyph Glyph;
    public float Size;
    public float Width;
    public float X;
    public float Baseline;
    public int Line;

    /// <summary>The letter's advance by its font size, or a picture's room, centred on the capitals.</summary>
    public readonly SKRect Box(float height)
    {
        var middle = Baseline - Size * Fonts.CapitalHeight / 2;
        return new SKRect(X, middle - height / 2, X + Width, middle + height / 2);
    }
}

/// <summary>Breaks a text into lines, finds the largest font size at which they fit their box, and places every letter.</summary>
internal sealed class TextLayout(Fonts fonts)
{
    private const float LinePitch = 1.25f;
    private const float Tolerance = 0.5f;
    private const float Centred = 0.5f;
    private const int MaxBalancedLines = 4;

    private readonly List<Letter> source = [];
    private readonly List<PlacedLetter> letters = [];
    private readonly List<Line> lines = [];
    private bool splitsWord;

    public LayoutRequest Request { get; private set; }

    /// <summary>Counts the layouts made, so that a picture of an earlier one is known to be stale.</summary>
    public int Version { get; private set; }

    public float FontSize { get; private set; }

    /// <summary>The widest line by the height of all lines.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Whether the text leaves its box, or stays in it only by a cut through a word.</summary>
    public bool Overflows { get; private set; }

    public int LineCount => lines.Count;

    public ReadOnlySpan<PlacedLetter> Letters => CollectionsMarshal.AsSpan(letters);

    /// <summary>Lays the text out, unless that was the last request too.</summary>
    public TextLayout Arrange(in LayoutRequest request)
    {
        if (request == Request)
            return this;

        Request = request;
        Version++;
        CreateLetters();
        var size = request.FontSize;
        while (!TrySize(size) && size > request.MinFontSize)
            size = Math.Max(size - 1, request.MinFontSize);
        if (request.Alignment.X == Centred && lines.Count is > 1 and <= MaxBalancedLines && !Overflows)
            BalanceLines();
        PlaceLetters();
        return this;
    }

    /// <summary>The box of a letter: as high as its font size, or as the room kept for its picture.</summary>
    public SKRect BoxOf(in PlacedLetter letter) => letter.Box(HeightOf(letter));

    private float HeightOf(in PlacedLetter letter) =>
        letter.Letter.IsRoom ? letter.Letter.Room.Y * FontSize / Request.FontSize : letter.Size;

    private void CreateLetters()
    {
        RichText.Read(Request.Text, Request.Tags, source);
        letters.Clear();
        var eastAsian = source.Find(letter => LineBreaks.IsEastAsian(letter.Character)).Character;
        foreach (var letter in source)
        {
            var weight = letter.Markup.Bold ? FontWeight.ExtraBold : Request.Weight;
            var isUnseen = letter.IsRoom || (letter.Character is < ' ' or '\u00AD' or '\u200B' or '\u200D' or '\uFE0F');
            var glyph = isUnseen ? default : fonts.Find(letter.Character, weight, Request.Language, eastAsian);
            letters.Add(new PlacedLetter { Letter = letter, Glyph = glyph });
        }
    }

    private bool TrySize(float size)
    {
        FontSize = size;
        var shrink = size / Request.FontSize;
        foreach (ref var placed in CollectionsMarshal.AsSpan(letters))
        {
            placed.Size = placed.Letter.Markup.Size > 0 ? placed.Letter.Markup.Size * shrink : size;
            placed.Width = placed.Letter.IsRoom ? placed.Letter.Room.X * shrink : placed.Glyph.Advance * placed.Size;
        }

        var box = Request.Box;
        BreakLines(Request.Wrap && box.X > 0 ? box.X + Tolerance : float.MaxValue);

        // A single line only needs room for its capitals; several can do without the gap around the outer ones.
        var neededHeight = lines.Count == 1 ? lines[0].FontSize * Fonts.CapitalHeight : Size.Y - size * (LinePitch - 1);
        var leavesBox = (box.X > 0 && Size.X > box.X + Tolerance) || (box.Y > 0 && neededHeight > box.Y + Tolerance);
        Overflows = letters.Count > 0 && (splitsWord || leavesBox);
        return !Overflows;
    }

    private void BreakLines(float limit)
    {
        lines.Clear();
        splitsWord = false;
        Size = default;
        var start = 0;
        do
        {
            int end = FindLineEnd(start, limit, out bool cutsWord);
            splitsWord |= cutsWord;
            Line line = Measure(start, end);
            lines.Add(line);
            Size = new Vector2(Math.Max(Size.X, line.Width), Size.Y + line.Height);
            start = line.End;
        }
        while (start < letters.Count);
    }

    /// <summary>Narrows the text as far as its number of lines allows, so that no word is left alone under a full line.</summary>
    private void BalanceLines()
    {
        if (!Request.Wrap || Request.Box.X <= 0)
            return;

        var count = lines.Count;
        float width;
        do
        {
            width = Size.X;
            BreakLines(width - 1);
        }
        while (lines.Count == count && !splitsWord && Size.X < width);
        BreakLines(width + Tolerance);
    }

    private int FindLineEnd(int start, float limit, out bool cutsWord)
    {
        cutsWord = false;
        var all = Letters;
        var width = 0f;
        var lastBreak = start;
        var lastPhrase = start;
        var lastInk = 0;
        for (var i = start; i < all.Length; i++)
        {
            var character = all[i].Letter.Character;
            if (character == '\n')
                return i + 1;
            if (lastInk != 0 && LineBreaks.Allowed(lastInk, all[i - 1].Letter.Character, character))
            {
                lastBreak = i;
                if (LineBreaks.EndsPhrase(all[i - 1].Letter.Character))
                    lastPhrase = i;
            }

            width += all[i].Width;
            if (LineBreaks.IsSpace(character))
                continue;

            lastInk = character;
            if (width > limit && i > start)
            {
                if (lastPhrase > start)
                    return lastPhrase;
                cutsWord = true;
                return lastBreak > start ? lastBreak : i;
            }
        }

        return all.Length;
    }

    private Line Measure(int start, int end)
    {
        float advance = 0f;
        float width = 0f;
        float size = 0f;
        float tallest = 0f;
        foreach (ref readonly var placed in Letters[start..end])
        {
            advance += placed.Width;
            size = Math.Max(size, placed.Size);
            tallest = Math.Max(tallest, HeightOf(placed));
            if (placed.Letter.Character != '\n' && !LineBreaks.IsSpace(placed.Letter.Character))
                width = advance;
        }

        size = size > 0 ? size : FontSize;
        return new Line(start, end, width, Math.Max(size * LinePitch, tallest) * Request.LineSpacing, size);
    }

    private void PlaceLetters()
    {
        var top = (Request.Box.Y - Size.Y) * Request.Alignment.Y;
        for (var number = 0; number < lines.Count; number++)
        {
            var line = lines[number];
            var x = (Request.Box.X - line.Width) * Request.Alignment.X;
            var baseline = top + (line.Height + line.FontSize * Fonts.CapitalHeight) / 2;
            var inkEnd = x + line.Width - Tolerance;
            foreach (ref var placed in CollectionsMarshal.AsSpan(letters)[line.Start..line.End])
            {
                // The space at which a line breaks carries no underline.
                if (x >= inkEnd)
                    placed.Letter = placed.Letter with { Markup = default };
                placed.X = x;
                placed.Baseline = baseline;
                placed.Line = number;
                x += placed.Width;
            }

            top += line.Height;
        }
    }

    private readonly record struct Line(int Start, int End, float Width, float Height, float FontSize);
}
