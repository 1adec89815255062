using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using SkiaSharp;

namespace Harborbite.Tests.Engine.Text;

public sealed class LabelTests : EngineTest
{
    private const char ZeroWidthSpace = '\u200B';

    [Theory]
    [InlineData("one two three", "one two th", "one two |three")]
    [InlineData("Bonus-Level", "Bonus-Le", "Bonus-|Level")]
    [InlineData("Hallo Bonus\u2011Level", "Hallo Bonus-Le", "Hallo |Bonus\u2011Level")]
    [InlineData("Tu as gagné !", "Tu as gagné ", "Tu as |gagné !")]
    [InlineData("два слова — ещё раз", "два слова ", "два |слова — |ещё раз")]
    [InlineData("a\n\nb", "a b c", "a\n|\n|b")]
    [InlineData("料理を_作って_出す", "料理を作って出", "料理を_作って_|出す")]
    [InlineData("料理_だ。次", "料理だ", "料理_|だ。次")]
    [InlineData("料理_「次」", "料理「", "料理_|「次」")]
    [InlineData("料理_「次」が", "料理「次」", "料理_|「次」が")]
    [InlineData("요리 서빙하기", "요리 서빙하", "요리 |서빙하기")]
    [InlineData("赢得关卡。最棒的厨师", "赢得关卡。最", "赢得关卡。|最棒的厨师")]
    public void Lines_break_where_the_language_allows(string text, string roomFor, string lines)
    {
        text = text.Replace('_', ZeroWidthSpace);
        var layout = new TextLayout(Session.Get<Fonts>());
        float width = Make(roomFor + "|").BoxesOf(0, roomFor.Length)[0].Width;

        PlacedLetter[] letters = layout.Arrange(new LayoutRequest(text, 32) { Box = new Vector2(width, 0) }).Letters.ToArray();

        Assert.Equal(
            lines.Replace('_', ZeroWidthSpace),
            string.Join('|', letters.GroupBy(l => l.Line).Select(line => string.Concat(line.Select(l => text[l.Letter.Index])))));
        Assert.False(layout.Overflows);
    }

    [Fact]
    public void A_text_shrinks_just_enough_and_overflows_only_when_that_does_not_help()
    {
        Label label = Make("Nutzungsbedingungen");
        float fullWidth = label.PreferredWidth;

        label.Node.Size = new Vector2(fullWidth * 0.76f, 200);
        Assert.Equal(24, label.FittedFontSize);
        Assert.Equal(1, label.LineCount);
        Assert.False(label.Overflows);
        Assert.Equal(fullWidth, label.PreferredWidth);

        label.Node.Size = new Vector2(fullWidth * 0.4f, 200);
        Assert.Equal(label.MinFontSize, label.FittedFontSize);
        Assert.Equal(2, label.LineCount);
        Assert.True(label.Overflows);

        label.Text = "料理コース";
        label.Node.Size = new Vector2(label.PreferredWidth * 0.4f, 200);
        Assert.Equal(label.MinFontSize, label.FittedFontSize);
        Assert.Equal(2, label.LineCount);
        Assert.True(label.Overflows);

        label.Text = "one two three four five";
        label.BestFit = false;
        label.Node.Size = new Vector2(120, 50);
        Assert.True(label.Overflows);
        label.Node.Size = new Vector2(120, label.PreferredHeight);
        Assert.False(label.Overflows);
    }

    [Fact]
    public void Tags_take_no_room_unless_they_are_unknown_or_switched_off()
    {
        float plain = Make("ab").PreferredWidth;

        Assert.Equal(plain, Make("<color=#FF0000>a</color><u>b</u></size>").PreferredWidth);
        Assert.Equal(plain * 2, Make("<size=64>ab</size>").PreferredWidth);
        Assert.Equal(plain + 60, Make("a<quad size=40 width=1.50 />b").PreferredWidth, 0.01f);
        Assert.True(Make("a<size=big>b").PreferredWidth > plain * 3);

        Label typed = Make("<b>ab</b>");
        typed.Tags = false;
        Assert.True(typed.PreferredWidth > plain * 3);
    }

    [Theory]
    [InlineData("""<Label Style="Row" Color="#FF0000" FontSize="20"/>""")]
    [InlineData("""<Label FontSize="20" Color="#FF0000" Style="Row"/>""")]
    public void Own_settings_hold_over_the_style_in_any_order(string xml)
    {
        Label label = Template.Parse(xml).Instantiate().Require<Label>();

        Assert.Equal(20, label.FontSize);
        Assert.Equal(Color.Rgb(0xFF0000), label.Color);
    }

    [Fact]
    public void Capitals_are_centred_and_their_outline_does_not_show_through_a_fading_fill()
    {
        Label label = OnCanvas("""<Label name="L" Text="I" FontSize="200" Outline="#FF0000" OutlineWidth="20"/>""");
        label.Alpha = 0.5f;
        using var bitmap = new SKBitmap(1920, 1080);
        using var canvas = new SKCanvas(bitmap);

        Renderer.Draw(canvas, 1920, 1080);

        int[] filled = [.. Enumerable.Range(0, 1080).Where(y => bitmap.GetPixel(960, y).Green > 120)];
        Assert.Equal(540, (filled[0] + filled[^1] + 1) / 2f, 1f);
        Assert.Equal(new SKColor(128, 128, 128), bitmap.GetPixel(960, filled[2]));
        Assert.Equal(new SKColor(128, 0, 0), bitmap.GetPixel(960, filled[0] - 5));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1500)]
    public void A_text_that_stays_the_same_makes_no_garbage_even_while_it_moves(int lines)
    {
        Label label = OnCanvas("""<Label name="L" Style="Title" size="150 0"/>""");
        label.Text = string.Join('\n', Enumerable.Repeat("Level <b>12</b>", lines));
        using var surface = SKSurface.Create(new SKImageInfo(192, 108));
        SKCanvas canvas = surface.Canvas;
        long DrawMoving()
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 20; i++)
            {
                label.Node.LocalPosition = new Vector2(i, 0);
                label.Alpha = 1 - i / 40f;
                Renderer.Draw(canvas, 192, 108);
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        DrawMoving();

        Assert.Equal(0, DrawMoving());
    }

    private static Label Make(string text) => new Node("Label").Add<Label>(label => label.Text = text);

    private Label OnCanvas(string xml)
    {
        Label label = Template.Parse($"<Canvas>{xml}</Canvas>").Instantiate().GetBelow<Label>()!;
        Frames();
        return label;
    }
}
