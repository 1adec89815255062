/*
 * Tests routines, delayed calls, fixed steps and values kept per start, by stepping frames and
 * comparing counts. Most tests run their work on the Idle component that the constructor puts on a
 * node, since routines and delayed calls end with their host. The last one starts two apps of its
 * own.
 */
namespace Harborbite.Tests.Engine.Objects;

public class RoutineTests : EngineTest
{
    private readonly Idle host;

    public RoutineTests() => host = new Node("Host").Add<Idle>();

    [Fact]
    public void A_routine_runs_to_its_first_wait_at_once_and_goes_on_at_the_frames_asked_for()
    {
        List<long> frames = [];
        IEnumerator<Wait> Inner()
        {
            frames.Add(Time.Frame);
            yield return Wait.Seconds(0.5);
        }
        IEnumerator<Wait> Outer()
        {
            frames.Add(Time.Frame);
            yield return Wait.Frame;
            yield return Wait.For(Inner());
            frames.Add(Time.Frame);
            Time.Scale = 0;
            yield return Wait.RealSeconds(0.5);
            frames.Add(Time.Frame);
            yield return Wait.Seconds(0.1);
            frames.Add(Time.Frame);
        }

        host.Run(Outer());
        Seconds(2);

        // Outer begins at once in frame 0 and Inner in frame 1. Half a second is 30 frames, so 31
        // and 61 follow. The second wait passes because it counts real time, but with Time.Scale
        // at 0 the last never ends and adds no entry.
        Assert.Equal([0, 1, 31, 61], frames);
    }

    [Fact]
    public void Hiding_ends_routines_for_good_but_only_destruction_ends_delayed_calls()
    {
        int steps = 0;
        int calls = 0;
        IEnumerator<Wait> Count()
        {
            while (true)
            {
                yield return Wait.Frame;
                steps++;
            }
        }
        host.Run(Count());
        // The first call comes after 1 second and the others 4 apart, at 1, 5 and 9. Those due at
        // 13 and 17 are lost with the node.
        host.Every(1, 4, () => calls++);

        host.Node.Active = false;
        host.Node.Active = true;
        Seconds(9);
        host.Node.Destroy();
        Seconds(9);

        Assert.Equal((0, 3), (steps, calls));
    }

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void Fixed_steps_come_fifty_times_a_second_at_any_frame_rate(int rate)
    {
        // Two seconds of frames at either rate, so 100 fixed steps are due whether a frame holds
        // several or none.
        for (int i = 0; i < rate * 2; i++)
            App.Step(1.0 / rate);

        Assert.Equal(100, host.FixedSteps);
        Assert.Equal(2, Time.FixedUnscaled, 3);
    }

    [Fact]
    public void A_new_start_knows_nothing_of_the_old_one_and_repeats_its_seed()
    {
        // Made outside both starts. The first raises its value to 8, yet the second must read 7
        // again.
        var counter = new PerStart<int>(() => 7);
        (int, float) Play()
        {
            using var other = new App(new AppOptions { Seed = 5 });
            return (counter.Value++, Rng.Value);
        }

        Assert.Equal(Play(), Play());
    }

    private sealed class Idle : Component
    {
        public int FixedSteps { get; private set; }

        protected override void FixedStep() => FixedSteps++;
    }
}
