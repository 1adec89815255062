/*
 * Shows one line of editable text as a label with marks for selection, composition and caret, all
 * on a content node that slides behind a clipping window. Show compares its input with what was
 * last shown and rearranges only on a change, but works out the blink on every call, so the caret
 * blinks only while Show keeps being called. Marks are placed by measuring the label, so its text
 * must be set first.
 */
using System.Globalization;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;

namespace Harborbite.Engine.Text;

/// <summary>
/// The inside of a <see cref="TextField"/>: its text, caret, selection and composition, scrolled to keep the caret in sight.
/// </summary>
internal sealed class TextFieldView
{
    private const float StrokeWidth = 3;
    private const float MarkHeight = 1.2f;
    private const double BlinkSeconds = 1;

    private static readonly Color selectionColor = Color.Rgb(0x8BE3FA);

    private readonly Node window;
    private readonly Node content;
    private readonly Image selection;
    private readonly Label label;
    private readonly Image underline;
    private readonly Image caret;
    private (string Text, string Composition, int Caret, int Anchor, bool IsFocused, float Width) shown;
    private double shownSince;

    public TextFieldView(Node field, LabelStyle style, float padding)
    {
        window = new Node("View", field);
        window.Stretch(new Insets(padding, 0, padding, 0));
        window.Add<Clipping>();
        content = new Node("Content", window) { AnchorMin = new Vector2(0, 0.5f), AnchorMax = new Vector2(0, 0.5f) };
        selection = AddMark("Selection", selectionColor);
        label = new Node("Text", content).Add<Label>();
        label.Style = style;
        label.Align = TextAlign.Left;
        label.Tags = false;
        underline = AddMark("Composition", label.Color);
        caret = AddMark("Caret", label.Color);
    }

    /// <summary>The gap between two characters that is nearest to the pointer.</summary>
    public int IndexAt(PointerEvent pointer)
    {
        float x = pointer.PositionIn(content).X;
        // Only starts of text elements are candidates, so the caret can't land inside a surrogate
        // pair or before a combining accent. The text's end is appended because it starts no
        // element; it also gives empty text a candidate.
        return StringInfo.ParseCombiningCharacters(label.Text).Append(label.Text.Length).MinBy(index => Math.Abs(XOf(index) - x));
    }

    public void Show(EditedLine line, string composition, bool isFocused)
    {
        // The window's width counts too, as the scroll depends on it.
        var current = (line.Text, composition, line.Caret, line.Anchor, isFocused, window.Size.X);
        if (current != shown)
        {
            shown = current;
            // Restarts the blink, so the caret stays visible for half a second after each change.
            shownSince = Time.Unscaled;
            Arrange(line, composition, isFocused);
        }
        caret.Enabled = isFocused && (Time.Unscaled - shownSince) % BlinkSeconds < BlinkSeconds / 2;
    }

    private void Arrange(EditedLine line, string composition, bool isFocused)
    {
        bool composes = composition != "";
        // The composition stands in for the selection: "abcd" with 1 to 3 selected and "xy"
        // composed shows "axyd".
        label.Text = composes ? line.Text[..line.SelectionStart] + composition + line.Text[line.SelectionEnd..] : line.Text;
        float start = XOf(line.SelectionStart);
        float end = XOf(composes ? line.SelectionStart + composition.Length : line.SelectionEnd);
        float caretX = composes ? end : XOf(line.Caret);
        float height = label.FontSize * MarkHeight;
        Place(selection, start, isFocused && !composes ? end - start : 0, height);
        Place(underline, start, composes ? end - start : 0, StrokeWidth, y: -height / 2);
        Place(caret, caretX, StrokeWidth, height);

        float room = Math.Max(0, window.Size.X - StrokeWidth);
        // Pulls the text back after it has become shorter, leaving no needless gap on the right.
        float scrolled = Math.Min(-content.AnchoredPosition.X, XOf(label.Text.Length) - room);
        // With room 100, text 250 wide, caret at 180 and no scroll yet, the range 80 to 180 gives
        // 80.
        scrolled = isFocused ? Math.Max(0, Math.Clamp(scrolled, caretX - room, caretX)) : 0;
        content.AnchoredPosition = new Vector2(-scrolled, 0);
    }

    private static void Place(Image mark, float left, float width, float height, float y = 0)
    {
        mark.Node.Active = width > 0;
        mark.Node.Size = new Vector2(width, height);
        mark.Node.LocalPosition = new Vector2(left + width / 2, y);
    }

    private float XOf(int index) => label.BoxesOf(0, index).LastOrDefault().Max.X;

    private Image AddMark(string name, Color color) => new Node(name, content).Add<Image>(image => image.Color = color);
}
