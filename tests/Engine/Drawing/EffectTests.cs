/*
 * Tests particles and trails by stepping time and then counting particles or reading pixels.
 * Effect makes each emitter on the Sheet with a plain sprite of 32 units and lets the test
 * configure it while it is being added. The last test uses the same stepping to measure the memory
 * that running effects and dressed images allocate.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using SkiaSharp;

namespace Harborbite.Tests.Engine.Drawing;

public sealed class EffectTests : DrawingTest
{
    /// <summary>
    /// The bursts come at 0 and at 0.5 of a round of one second. At double speed 1.125 seconds are
    /// 2.25 rounds, with bursts at 0, 0.5, 1, 1.5 and 2, so 5 times 5 particles.
    /// </summary>
    [Theory]
    [InlineData(1f, 0.25, 5)]
    [InlineData(1f, 0.75, 10)]
    [InlineData(1f, 1.25, 15)]
    [InlineData(2f, 1.125, 25)]
    public void Each_burst_comes_once_in_every_round(float speed, double seconds, int expected)
    {
        Particles effect = Effect(it =>
        {
            it.Bursts = [new(5), new(5, 0.5f)];
            it.Loop = true;
            // Longer than any of the runs, so no particle dies before the count and Count equals
            // the number emitted.
            it.Life = 10;
            it.SimulationSpeed = speed;
        });
        Seconds(seconds);

        Assert.Equal(expected, effect.Count);
    }

    [Fact]
    public void A_prewarmed_loop_is_full_at_once_and_plays_out_when_stopped_with_its_children()
    {
        Particles parent = Effect(it =>
        {
            it.Rate = 20;
            it.Loop = true;
            it.Prewarm = true;
            it.DestroysWhenDone = true;
        });
        Particles child = Effect(it =>
        {
            it.Rate = 20;
            it.Loop = true;
            it.Life = 2;
        });
        child.Node.SetParent(parent.Node);
        Frames();
        // Rate 20 fills the prewarmed loop with about 20 particles in the first frame, while the
        // child, which is not prewarmed, has not yet emitted one.
        Assert.InRange(parent.Count, 18, 21);
        Assert.Equal(0, child.Count);

        Seconds(1);
        parent.Stop();
        // The child's particles live 2 seconds. At 1.5 seconds after the stop some are still
        // flying and keep the parent from being destroyed; at 2.1 the last are gone.
        Seconds(1.5);
        Assert.False(parent.IsPlaying);
        Assert.True(child.IsPlaying);
        Assert.False(parent.IsDestroyed);
        Seconds(0.6);
        Assert.True(parent.IsDestroyed);
    }

    [Fact]
    public void An_effect_that_was_hidden_with_what_it_marked_does_not_come_again()
    {
        Particles burst = Effect(it =>
        {
            it.Bursts = [new(5)];
            it.DestroysWhenDone = true;
        });
        var button = new Node("Button");
        burst.Node.SetParent(button);
        Frames();
        // Hiding is what ends the effect, so showing the button again finds nothing left to
        // restart.
        button.Active = false;
        button.Active = true;

        Assert.True(burst.IsDestroyed);
    }

    [Fact]
    public void Particles_fly_in_their_direction_fall_and_change_over_their_life()
    {
        Effect(it =>
        {
            it.Bursts = [new(1)];
            it.Direction = 0;
            it.Cone = 0;
            it.Speed = 300;
            it.Gravity = new Vector2(0, -400);
            it.Life = 2;
            it.ColorOverLife = [Color.White, new Color(1, 0, 0), new Color(1, 0, 0), Color.White];
            it.SizeOverLife = [1, 4, 1];
        });
        Seconds(1);

        // After one second the particle is at x = 300 and y = -400 / 2 = -200. That is half its
        // life: the colour lies between the two reds and the size is 4 times 32 = 128, so its edge
        // at 64 falls between the probes at 55 and 75.
        Assert.Equal("RR..", Seen((300, -200), (355, -200), (375, -200), (0, 0)));
    }

    [Fact]
    public void What_stays_behind_marks_the_way_even_when_its_object_has_left_the_screen()
    {
        Particles effect = Effect(it =>
        {
            it.RateOverDistance = 0.1f;
            it.StaysBehind = true;
            it.Loop = true;
        });
        Trail trail = new Node("Trail", effect.Node) { LocalPosition = new Vector2(0, 200) }.Add<Trail>(it =>
            it.Color = new Color(0, 0, 1));
        // This frame fixes the starting place, without which the jump below would have no distance
        // to emit over.
        Frames();
        effect.Node.LocalPosition = new Vector2(2000, 0);
        Frames();

        // 2000 units at 0.1 per unit make 200 particles, with one to spare for rounding.
        Assert.InRange(effect.Count, 199, 200);
        // The trail runs 200 units above the particles and may have begun to fade, hence B or '?'.
        Assert.Matches(@"^\.WW[B?]\.$", Seen((-100, 0), (100, 0), (900, 0), (500, 200), (500, 240)));
        Seconds(trail.Seconds + 0.1);
        Assert.Equal(".", Seen((500, 200)));
    }

    [Fact]
    public void Running_effects_and_filled_tinted_and_clipped_images_leave_no_garbage()
    {
        Assets.Load<Template>(Template.FullPath("Effects/Steam"))!.Instantiate(Sheet);
        Image dial = Show(Assets.Load<Sprite>("ui/frame-panel"), 400, 400);
        dial.Fill = 0.7f;
        dial.FillMethod = FillMethod.Clockwise;
        dial.Grey = 1;
        dial.Node.Add<Clipping>(clipping => clipping.CornerRadius = 20);
        using var nowhere = new SKNoDrawCanvas(1920, 1080);
        long Garbage(int frames)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < frames; i++)
            {
                Frames();
                Renderer.Draw(nowhere, 1920, 1080);
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        // The warm-up lets pools, caches and buffers reach their full size, so the second run
        // counts only what each frame allocates. Only this thread is measured.
        Garbage(1200);

        Assert.Equal(0, Garbage(120));
    }

    private Particles Effect(Action<Particles> configure) => new Node("Effect", Sheet).Add<Particles>(effect =>
    {
        // Set before configure runs, so a test can replace it.
        effect.Sprite = Plain(32, 32);
        configure(effect);
    });
}
