/*
 * Tests when the RasterCache renders a picture anew, how much memory it holds and how sharp its
 * output is. Shots are read for pixels, while Play and the no-draw canvases run the renderer only
 * for its effect on the cache. Renderings counts the work done and Bytes what is held, so tests
 * set the two against known numbers.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Rasters;
using Harborbite.Engine.Tweens;
using SkiaSharp;

namespace Harborbite.Tests.Engine.Drawing;

public sealed class RasterTests : DrawingTest
{
    private static RasterCache Cache => Session.Get<RasterCache>();

    [Fact]
    public void Half_a_unit_is_one_sharp_pixel_in_a_4K_window()
    {
        Show(SpriteOf(100, 100, "<rect x='50' width='.5' height='100' fill='#FFF'/>"));
        // Fills the cache at the smaller window size first, so that the 4K shot fails if it merely
        // enlarges that picture.
        Shot().Dispose();
        using SKBitmap shot = Shot(3840, 2160);

        Assert.Equal([SKColors.Black, SKColors.White, SKColors.Black], new[] { 1919, 1920, 1921 }.Select(x => shot.GetPixel(x, 1080)));
    }

    [Fact]
    public void A_picture_is_rendered_once_for_a_scale_tween_and_again_when_it_rests_at_another_size()
    {
        Node node = Show(Plain(100, 100)).Node;
        node.Scale = Vector2.Zero;
        // Starting from zero and overshooting 1, the scale passes through many sizes, yet the one
        // rendering serves them all. Only resting at 1.4 brings the second.
        node.ScaleTo(1, 0.4f).Eased(Ease.OutBack);
        Play(1);
        node.ScaleTo(1.4f, 0.2f);
        Play(0.2);
        Assert.Equal(1, Cache.Renderings);

        Play(0.5);
        Assert.Equal(2, Cache.Renderings);
    }

    [Fact]
    public void A_huge_picture_has_no_seams_and_costs_only_its_tiles_in_and_around_the_view_within_the_budget()
    {
        Node ground = Show(Plain(12000, 6000)).Node;
        ground.Scale = new Vector2(0.93f);
        ground.Rotation = 3;
        ground.LocalPosition = new Vector2(0.3f);
        using (SKBitmap shot = Shot())
            Assert.False(shot.GetPixelSpan().ContainsAnyExcept(byte.MaxValue));
        // The whole picture at this scale would be about 11160 by 5580 pixels of 4 bytes, some 237
        // MiB, so the upper limit shows that only part of it is held.
        Assert.InRange(Cache.Bytes, 20 << 20, 50 << 20);

        using var nowhere = new SKNoDrawCanvas(1920, 1080);
        for (int i = 0; i < 18; i++)
        {
            // A grid of six by three places, 1800 apart. i / 6 is a whole-number division, which
            // gives the rows -1, 0 and 1.
            ground.LocalPosition = new Vector2(i % 6 - 2.5f, i / 6 - 1) * 1800;
            Renderer.Draw(nowhere, 1920, 1080);
            Assert.InRange(Cache.Bytes, 1, Cache.Budget);
        }
        // At 1 MiB for each rendering, more was rendered than the budget holds, so the loop did
        // press against the limit.
        Assert.True(Cache.Renderings * (1L << 20) > Cache.Budget);

        ground.LocalPosition = Vector2.Zero;
        Assert.Equal("W", Seen((0, 0)));
        Scenes.Unload(Scenes.Active.Name);
        // The cache is checked after a drawing in which the picture no longer appears. In the test
        // below nothing is drawn between unloading and showing it again, and its rendering
        // survives.
        Shot().Dispose();
        Assert.Equal(0, Cache.Bytes);
    }

    [Fact]
    public void A_picture_that_two_scenes_have_in_common_is_rendered_once()
    {
        Sprite common = Plain(100, 100);
        for (int scene = 0; scene < 2; scene++)
        {
            Show(common);
            Shot().Dispose();
            Scenes.Unload(Scenes.Active.Name);
        }
        Assert.Equal(1, Cache.Renderings);
    }

    [Fact]
    public void A_still_picture_of_the_world_is_copied_onto_whole_pixels_at_the_size_at_which_the_camera_rests()
    {
        new Node("Camera").Add<Camera>(camera =>
        {
            camera.HalfHeight = 6.75f;
            camera.RestingHalfHeight = 6.75f;
        });
        Sprite halfWhite = SpriteOf(100, 100, "<rect width='50' height='100'/><rect x='50' width='50' height='100' fill='#FFF'/>");
        // 540 / 6.75 makes 80 pixels to the unit, so 0.005 is 0.4 of a pixel. The edge first
        // blends into the middle pixel and snaps to a whole one once the picture has been still
        // for some frames.
        new Node("House") { LocalPosition = new Vector2(0.005f) }.Add<WorldSprite>(house => house.Sprite = halfWhite);

        Assert.Equal(".?W", Seen((-1, 0), (0, 0), (1, 0)));
        Frames(20);
        Assert.Equal(".WW", Seen((-1, 0), (0, 0), (1, 0)));
    }

    /// <summary>
    /// Steps and draws in turn, because a rendering can only be asked for by a drawing.
    /// </summary>
    private void Play(double seconds)
    {
        using var nowhere = new SKNoDrawCanvas(1920, 1080);
        for (double played = 0; played < seconds; played += FrameSeconds)
        {
            Frames();
            Renderer.Draw(nowhere, 1920, 1080);
        }
    }
}
