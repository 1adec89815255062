/*
 * Checks that skipping what lies hidden under a large panel never changes the picture. Each case
 * dresses one panel in a way that leaves something beneath it visible, and the whole scene is
 * drawn in one go. The same images are then drawn singly, laid over each other on black, and the
 * two pictures are compared byte by byte.
 */
using Harborbite.Engine.Drawing;
using SkiaSharp;

namespace Harborbite.Tests.Engine.Drawing;

public sealed class CoverTests : DrawingTest
{
    private const string Round = "<rect width='100' height='100' rx='30' fill='#00F'/>";
    /// <summary>
    /// The inner square runs the other way round from the outer one, which makes it a hole. With
    /// slices of 40 the middle 20 units stretch to 1220 by 720 on the 1300 by 800 panel, so the
    /// hole becomes 610 by 360 and the green dot of 40 shows through.
    /// </summary>
    private const string Holed = "<path d='M0 0H100V100H0ZM45 45V55H55V45Z' fill='#00F'/>";

    /// <summary>Each is laid over a red sheet with a green dot in its middle and one that peeps out at its side.</summary>
    public static TheoryData<string, Action<Image>> Panels => new()
    {
        { "a panel", panel => panel.Sprite = SpriteOf(100, 100, Round, new Insets(40)) },
        { "a picture that is stretched", panel => panel.Sprite = SpriteOf(100, 100, Round) },
        { "a panel with a hole", panel => panel.Sprite = SpriteOf(100, 100, Holed, new Insets(40)) },
        { "a plain colour with round corners", panel =>
        {
            panel.Color = Color.Rgb(0x0000FF);
            panel.CornerRadius = 200;
        } },
        { "a faded panel", panel =>
        {
            panel.Sprite = Plain(100, 100);
            panel.Alpha = 0.5f;
        } },
        { "a turned panel", panel =>
        {
            panel.Sprite = Plain(100, 100);
            panel.Node.Rotation = 20;
        } },
        { "a half filled panel", panel =>
        {
            panel.Sprite = Plain(100, 100);
            panel.Fill = 0.5f;
        } },
        { "a clipped panel", panel =>
        {
            panel.Sprite = Plain(100, 100);
            panel.Node.Add<Clipping>().CornerRadius = 300;
        } },
    };

    [Theory]
    [MemberData(nameof(Panels))]
    public void Nothing_is_missing_around_what_covers_much_of_the_picture(string what, Action<Image> dress)
    {
        Show(Plain(1920, 1080, "#F00"));
        Show(Plain(40, 40, "#0F0"));
        // It spans x from 460 to 760 while the panel ends at 650, so 110 units must stay visible.
        Show(Plain(300, 40, "#0F0")).Node.LocalPosition = new Vector2(610, 100);
        Image panel = new Node("Panel", Sheet) { Size = new Vector2(1300, 800) }.Add<Image>();
        dress(panel);
        using SKBitmap shot = Shot();

        // One by one, no picture has another that covers it.
        using var expected = new SKBitmap(1920, 1080);
        using var canvas = new SKCanvas(expected);
        canvas.Clear(SKColors.Black);
        // The images are laid down in the order in which FindAll gives them, so that order has to
        // match the drawing order.
        foreach (Image image in Scenes.FindAll<Image>())
        {
            using var alone = new SKBitmap(1920, 1080);
            using (var single = new SKCanvas(alone))
                Renderer.DrawOnly(graphic => graphic == image, single, 1920, 1080);
            using SKImage picture = SKImage.FromBitmap(alone);
            canvas.DrawImage(picture, 0, 0, default(SKSamplingOptions));
        }
        // Subtracting bytes gives an int, so a difference cannot wrap round. Two steps of 255 are
        // allowed for rounding in the extra blending.
        int worst = shot.GetPixelSpan().ToArray().Zip(expected.GetPixelSpan().ToArray(), (a, b) => Math.Abs(a - b)).Max();
        Assert.True(worst <= 2, $"{what}: {worst}");
    }
}
