/*
 * Compiles small SVG drawings with ArtStep and checks the sprites or faults that come out. Draw
 * wraps shapes in a frame of 30 by 10 and Write puts files into the project's art folder; after
 * the step has run, Load decodes a finished sprite and Thirds samples its colours. Each test has a
 * temporary project folder of its own, which Dispose deletes. The colours for the levels must be
 * written before the step runs, so the constructor does it.
 */
using Harborbite.Content;
using Harborbite.Content.Art;
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Tests.Content;

public sealed class ArtTests : IDisposable
{
    private readonly string project = Directory.CreateTempSubdirectory("harborbite-test-").FullName;
    private readonly ContentBuild build;

    public ArtTests()
    {
        // The cache lies inside the project folder, so deleting that one folder removes both.
        build = new ContentBuild(project, Path.Combine(project, "cache"));
        // Gives the role "body" red at level 1 and blue at level 2; these are also the only level
        // columns there are.
        Write("levels.csv", "role,1,2\nbody,#FF0000,#0000FF");
    }

    public void Dispose() => TempFolder.Delete(project);

    [Fact]
    public void A_master_gives_every_look_and_level_from_the_nearest_base_and_colours()
    {
        Draw("base/pot", "", """
            <linearGradient id="base-body"><stop stop-color="#FF0000"/></linearGradient>
            <rect width="10" height="10" fill="url(#base-body)"/>
            """);
        // Two looks times two levels make the 4 assets; the base gets none of its own. The
        // soup-body gradient is defined nowhere in the drawing, so its colour has to come from
        // levels.csv.
        Draw("shop/master/soup", "data-looks='hot burnt' data-levels='1 2'", """
            <g data-base="pot"/>
            <rect x="10" width="10" height="10" fill="#FFFFFF" data-burnt="#000000 .8"/>
            <rect x="20" width="10" height="10" fill="url(#soup-body)" data-in="2"/>
            """);

        new ArtStep().Run(build);

        Assert.Equal(4, build.CompiledAssets.Count());
        Assert.Equal("#ffff0000 #ffffffff #00000000", Thirds("shop/soup-hot-1"));
        // At level 2 the base's red body turns blue. Black at .8 over white leaves 255 x 0.2 = 51,
        // which is 33 in hex, and the third part appears because of its data-in.
        Assert.Equal("#ff0000ff #ff333333 #ff0000ff", Thirds("shop/soup-burnt-2"));
    }

    [Fact]
    public void A_locked_building_is_muted_but_not_its_board()
    {
        Draw("map/board", "", "<rect y='50' width='10' height='10' fill='#FF0000'/>");
        Draw("map/inn", "data-locked='board.svg'", "<rect width='20' height='10' fill='#FF0000'/>");

        new ArtStep().Run(build);

        // The left third keeps the board's pure red, the middle shows the building's red muted,
        // and the right was never drawn on.
        Assert.Equal("#ffff0000 #ffaa6875 #00000000", Thirds("map/inn-locked"));
    }

    [Fact]
    public void An_alias_has_its_own_name_and_size_and_keeps_rim_pivot_and_ink()
    {
        const string BlockAndShadow = "<rect x='4' width='10' height='7'/><rect width='30' height='10' opacity='.25'/>";
        // The slice and pivot are given in the drawing's own units, with y running down. The
        // shadow at .25 is too faint to count as ink.
        Draw("ui/bar", "data-slice='4 0 6 0' data-pivot='15 10'", BlockAndShadow);
        Write("aliases.csv", "path,picture,scale\nUI/Big/1,ui/bar,2");

        new ArtStep().Run(build);

        Sprite big = Load("UI/Big/1");
        Assert.Equal("1", big.Name);
        Assert.Equal(new Vector2(60, 20), big.Size);
        // Lengths double with the scale of 2, so 4 and 6 become 8 and 12. The pivot is a fraction
        // of the size and stays the same; its y is counted from the bottom, which makes 10 of 10 a
        // 0.
        Assert.Equal(new Insets(8, 0, 12, 0), big.Slice);
        Assert.Equal(new Vector2(0.5f, 0), big.Pivot);
        // The block reaches from 0 to 7 below the top, which is 3 to 10 above the bottom, and
        // doubled 6 to 20.
        Assert.Equal(new Rect(new Vector2(8, 6), new Vector2(28, 20)), big.Ink);
    }

    /// <summary>
    /// One inset serves all four sides, so the widest gap decides: 3, 2, 1 and 1 give 3. Slight
    /// transparency or a hole in the middle leaves no solid area at all.
    /// </summary>
    [Theory]
    [InlineData("<rect x='3' y='2' width='26' height='7'/>", 3)]
    [InlineData("<rect width='30' height='10'/>", 0)]
    [InlineData("<rect width='30' height='10' opacity='.9'/>", null)]
    [InlineData("<path d='M0 0H30V10H0ZM14 4V6H16V4Z'/>", null)]
    public void A_sprite_knows_how_far_inside_nothing_shows_through(string shapes, int? inset)
    {
        Draw("ui/panel", "", shapes);

        new ArtStep().Run(build);

        Rect expected = inset is int rim ? new Rect(new Vector2(rim), new Vector2(30 - rim, 10 - rim)) : default;
        Assert.Equal(expected, Load("ui/panel").Solid);
    }

    [Fact]
    public void A_gradient_that_ends_half_way_still_does_so_in_the_bundle()
    {
        Draw("bar", "", """
            <linearGradient id="half"><stop offset="0" stop-color="#FF0000"/><stop offset=".5" stop-color="#0000FF"/></linearGradient>
            <rect width="30" height="10" fill="url(#half)"/>
            """);

        new ArtStep().Run(build);

        // Only the middle and right thirds are compared: both lie past the last stop at .5 and
        // must stay blue. The left one is still a blend.
        Assert.EndsWith("#ff0000ff #ff0000ff", Thirds("bar"));
    }

    [Theory]
    [InlineData("", "<text>Hi</text>", "bad.svg:2: <text> is not drawn")]
    [InlineData("", "<rect filter='blur'/>", "bad.svg:2: the attribute \"filter\"")]
    [InlineData("", "<rect fill='#12345'/>", "bad.svg:2: expected #RRGGBB")]
    [InlineData("", "<rect fill='url(#gone)'/>", "bad.svg:2: nothing has the id")]
    [InlineData("", "<path d='M0 0 L'/>", "bad.svg:2: the path")]
    [InlineData("", "<g data-base='vase'/>", "bad.svg:2: there is no base/vase.svg")]
    [InlineData("data-looks='raw'", "<g data-in='rwa'/>", "bad.svg:2: data-in=\"rwa\": expected")]
    [InlineData("data-looks='raw'", "<g data-raw='pink'/>", "bad.svg:2: data-raw=\"pink\": expected a colour")]
    [InlineData("data-levels='1 3'", "", "bad.svg:1: data-levels=\"1 3\": expected columns")]
    [InlineData("data-slice='20 0 20 0'", "", "bad.svg:1: data-slice")]
    public void A_mistake_is_reported_with_its_line(string marks, string shapes, string expected)
    {
        Draw("bad", marks, shapes);

        new ArtStep().Run(build);

        Assert.Contains(expected, Assert.Single(build.Faults).ToString());
    }

    /// <summary>
    /// The first circle reaches x = 33 and is cut at 30; the one at 25 only touches the edge, which
    /// is allowed. The last shape also runs out at the bottom, and that is not reported.
    /// </summary>
    [Theory]
    [InlineData("<circle cx='28' cy='5' r='5'/>", "", "right")]
    [InlineData("<circle cx='28' cy='5' r='5'/>", "data-open='right'", null)]
    [InlineData("<circle cx='25' cy='5' r='5'/>", "", null)]
    [InlineData("<rect x='-5' y='4' width='40' height='20'/>", "data-open='left right'", null)]
    public void A_drawing_that_its_frame_cuts_off_is_reported(string shapes, string marks, string? side)
    {
        Draw("cake", marks, shapes);

        new ArtStep().Run(build);

        if (side is null)
            Assert.Empty(build.Faults);
        else
            Assert.Contains($"cake.svg:1: its viewBox cuts the drawing off at the {side}", Assert.Single(build.Faults).ToString());
    }

    private Sprite Load(string path) => Sprite.Decode(path, build.Find<Sprite>(path)!.Data);

    /// <summary>
    /// Samples the middle of each ten-wide third, so it suits only sprites of the 30 by 10 frame
    /// that Draw makes. Untouched places come out as #00000000, since the canvas is cleared to
    /// transparent first.
    /// </summary>
    private string Thirds(string path)
    {
        using var bitmap = new SKBitmap(30, 10);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.DrawPicture(Load(path).Picture);
        return $"{bitmap.GetPixel(5, 5)} {bitmap.GetPixel(15, 5)} {bitmap.GetPixel(25, 5)}";
    }

    private void Draw(string name, string marks, string shapes) =>
        Write(name + ".svg", $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 30 10' {marks}>\n{shapes}</svg>");

    private void Write(string name, string text)
    {
        string file = build.PathOf("art/" + name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
