/*
 * Tests how images and world sprites turn their settings into pixels: filling, fitting, slicing,
 * tinting, clipping and the bars around the view. Most tests show one image on the Sheet, change
 * its properties and compare a few probe points with a string from Seen. The last one draws
 * nothing and listens to the visibility events of a world sprite while the camera moves.
 */
using Harborbite.Engine.Drawing;
using SkiaSharp;

namespace Harborbite.Tests.Engine.Drawing;

public sealed class ImageTests : DrawingTest
{
    private const string RedAndBlue = "<rect width='50' height='100' fill='#F00'/><rect x='50' width='50' height='100' fill='#00F'/>";

    /// <summary>
    /// The letters stand for top right, bottom right, bottom left and top left. A clockwise quarter
    /// starts at the top and so fills only the first, a counterclockwise one only the last.
    /// </summary>
    [Theory]
    [InlineData(FillMethod.LeftToRight, 0.5f, "..WW")]
    [InlineData(FillMethod.RightToLeft, 0.5f, "WW..")]
    [InlineData(FillMethod.BottomToTop, 0.5f, ".WW.")]
    [InlineData(FillMethod.TopToBottom, 0.5f, "W..W")]
    [InlineData(FillMethod.Clockwise, 0f, "....")]
    [InlineData(FillMethod.Clockwise, 0.25f, "W...")]
    [InlineData(FillMethod.Clockwise, 0.75f, "WWW.")]
    [InlineData(FillMethod.CounterClockwise, 0.25f, "...W")]
    [InlineData(FillMethod.CounterClockwise, 0.75f, ".WWW")]
    public void A_filled_image_shows_its_share(FillMethod method, float fill, string quartersClockwise)
    {
        Image image = Show(Plain(100, 100));
        image.FillMethod = method;
        image.Fill = fill;

        Assert.Equal(quartersClockwise, Seen((25, 25), (25, -25), (-25, -25), (-25, 25)));
    }

    /// <summary>
    /// The sprite is red on its left half and blue on its right. Tiles start at the left edge, x =
    /// -200, so -175 is red, -125 and -25 are blue, 25 is red again and 175 blue. KeepAspect leaves
    /// only -50 to 50 covered.
    /// </summary>
    [Theory]
    [InlineData(ImageFit.Simple, false, "RRRBB")]
    [InlineData(ImageFit.Simple, true, "BBBRR")]
    [InlineData(ImageFit.KeepAspect, false, "..RB.")]
    [InlineData(ImageFit.Tiled, false, "RBBRB")]
    public void A_sprite_meets_a_wider_rectangle_as_its_fit_says(ImageFit fit, bool flipped, string expected)
    {
        Image image = Show(SpriteOf(100, 100, RedAndBlue), 400, 100);
        image.Fit = fit;
        image.FlipX = flipped;

        Assert.Equal(expected, Seen((-175, 0), (-125, 0), (-25, 0), (25, 0), (175, 0)));
    }

    [Fact]
    public void Nine_slices_keep_the_rim_and_shrink_it_only_where_there_is_no_room()
    {
        const string Framed = "<rect width='60' height='60' fill='#F00'/><rect x='16' y='16' width='28' height='28' fill='#00F'/>";
        Image image = Show(SpriteOf(60, 60, Framed, new Insets(20)), 600, 400);
        // The red rim is 16 wide. Points 14 units inside the left and top edges are red and those
        // 18 inside are blue, so the rim has not been stretched.
        Assert.Equal(".RBRB", Seen((-302, 0), (-286, 0), (-282, 0), (0, 186), (0, 182)));

        image.Node.Size = new Vector2(600, 20);
        // Two slices of 20 need 40 units but the height is 20, so the rim is halved on all sides.
        // Red is then 8 wide: 5 units in is red, 11 is blue.
        Assert.Equal("RBB", Seen((-295, 0), (-289, 0), (0, 0)));
    }

    [Fact]
    public void Tint_grey_highlight_and_opacity_change_the_colours()
    {
        Image image = Show(Plain(100, 100, "#FF0"));
        // Sets all three values on each call, so nothing carries over from the call before.
        SKColor With(Color color, float grey = 0, float highlight = 0)
        {
            image.Color = color;
            image.Grey = grey;
            image.Highlight = highlight;
            using SKBitmap shot = Shot();
            return shot.GetPixel(960, 540);
        }

        Assert.Equal(SKColors.Lime, With(new Color(0, 1, 1)));
        // Grey weighs the channels: yellow gives (0.299 + 0.587) * 255, about 226.
        Assert.Equal(new SKColor(226, 226, 226), With(Color.White, grey: 1));
        Assert.InRange(With(Color.White, highlight: 1).Blue, 100, 200);
        Sheet.Opacity = 0.5f;
        // The sheet's opacity multiplies with the colour's alpha: 0.5 * 0.5 * 255 is about 64 over
        // black.
        Assert.InRange(With(new Color(1, 1, 1, 0.5f)).Red, 62, 66);
    }

    [Fact]
    public void Nested_clippings_cut_picture_and_taps_alike_and_spare_what_follows()
    {
        Node outer = new Node("Outer", Sheet) { Size = new Vector2(400, 200) }.Add<Clipping>(clipping => clipping.CornerRadius = 80).Node;
        Image mask = Show(null, 1000, 1000);
        mask.Node.SetParent(outer);
        mask.Node.Add<Clipping>(clipping =>
        {
            // A square of 100 with radius 50 is a circle, so (45, 45), about 64 from the middle,
            // lies outside the hole although it is inside the square.
            clipping.Hole = new Node("Hole", Sheet) { Size = new Vector2(100) };
            clipping.HoleRadius = 50;
        });
        // Not a child of the clipped nodes and shown after them, so it appears only if the
        // clipping ends with its subtree.
        Show(Plain(20, 20, "#F00")).Node.LocalPosition = new Vector2(300, 0);
        (int X, int Y)[] points = [(0, 0), (45, 45), (190, 0), (190, 90), (210, 0), (300, 0)];

        Assert.Equal(".WW..R", Seen(points));
        // The mask itself does not reach beyond the outer clipping, so the last point is false
        // here even though a red picture is seen there. (190, 90) is lost to the rounded corner.
        Assert.Equal(
            [false, true, true, false, false, false],
            points.Select(point => mask.Node.Require<Clipping>().Shows(Sheet.LocalToWorld(new Vector2(point.X, point.Y)))));
    }

    [Fact]
    public void A_window_of_another_shape_gets_bars()
    {
        Show(null, 5000, 5000);
        using SKBitmap shot = Shot(160, 190);

        // A width of 160 leaves a view 90 high, with bars of (190 - 90) / 2 = 50 rows above and
        // below. The rows checked lie on both sides of each border.
        Assert.Equal(
            [SKColors.Black, SKColors.White, SKColors.White, SKColors.Black], new[] { 49, 50, 139, 140 }.Select(y => shot.GetPixel(0, y)));
    }

    [Fact]
    public void A_world_sprite_reports_entering_and_leaving_the_view_without_being_drawn()
    {
        Camera camera = new Node("Camera").Add<Camera>();
        WorldSprite walker = new Node("Walker") { Position = new Vector2(10.7f, 0) }.Add<WorldSprite>(sprite =>
            sprite.Sprite = Plain(200, 200));
        var heard = new List<string>();
        walker.BecameVisible.Add(() => heard.Add("in"));
        walker.BecameInvisible.Add(() => heard.Add("out"));

        // Five camera places give three events, since only a change is reported. The one at 22 is
        // the farthest from the walker and takes it out of view.
        foreach (float x in new[] { 0, 0.2f, 15, 22, 10 })
        {
            camera.Node.Position = new Vector2(x, 0);
            Frames();
        }
        // Hiding the node adds no further "out", as the expected list ends with "in".
        walker.Node.Active = false;
        Frames();

        Assert.Equal(["in", "out", "in"], heard);
    }
}
