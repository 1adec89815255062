/*
 * Checks the decorations that start clips on a Puppet or ClipPlayer, using one small set of clips
 * with round lengths. The constructor compiles that set first, and the two builders at the end
 * refer to it by name when they put a decoration beside a puppet or player. The tests then let
 * simulated time run with Seconds and look at the current clip, its progress or the node's
 * position. Where figures may differ from one another, they assert ranges, sets or distinct values
 * instead of one exact course.
 */
using Harborbite.City.Decorations;
using Harborbite.Engine.Animation;
using Harborbite.Tests.Engine.Animation;

namespace Harborbite.Tests.City;

/// <summary>The decorations that move a puppet or play clips, on a box with the clips that they ask for.</summary>
public sealed class MovingDecorationTests : AnimationTest
{
    /// <summary>
    /// TryCompile must return nothing, so a mistake in this markup fails the tests here before they
    /// begin. The lengths are used in the sums below: Gharry covers 100 units in 10 seconds, which
    /// is 10 units a second.
    /// </summary>
    public MovingDecorationTests() => Assert.Empty(TryCompile("""
        <Animations>
          <Puppet name="test" art="box">
            <Clip name="idle" length="2"/><Clip name="idle2" length="3"/><Clip name="animation" length="1"/><Clip name="fourth" length="1"/>
          </Puppet>
          <Clips name="clips">
            <Clip name="Gharry" length="10"><Move x="0: 0, 10: 100 Linear"/><Switch to="paris-light" when="play"/></Clip>
            <Clip name="paris-light" length="4" loop="true"/>
          </Clips>
        </Animations>
        """));

    [Fact]
    public void Weighted_clips_follow_one_another_without_a_gap_and_none_plays_without_weights()
    {
        // Pairs of clip index and weight: idle (0) weighs 1, idle2 (1) weighs 0 and animation (2)
        // weighs 3. So idle2 must not appear, and animation should make up about 3 of 4 starts,
        // 0.75, with room for chance.
        Puppet weighted = Figure("""<MapSpineAnimCtrl AnimWeightList="0 1, 1 0, 2 3"/>""");
        Puppet empty = Figure("<MapSpineAnimCtrl/>");
        List<string> played = [];
        weighted.Started.Add(() => played.Add(weighted.Current!.Name));
        Seconds(250);
        Assert.Equal(["animation", "idle"], played.Distinct().Order());
        Assert.InRange(played.Count(clip => clip == "animation") / (double)played.Count, 0.65, 0.85);
        // Adds up the lengths of the clips that were started. A pause between clips would push the
        // sum below the 250 seconds played, while the last clip, at most 2 seconds long, may reach
        // past the end.
        Assert.InRange(played.Sum(clip => weighted.Duration(clip)!.Value), 245, 252);
        Assert.Null(empty.Current);
    }

    [Fact]
    public void Fountains_trees_and_lights_do_not_move_in_step()
    {
        Puppet[] fountains = Row(() => Figure("<MunichFountainAnimCtrl/>"));
        Puppet[] trees = Row(() => Figure("<HawaiiTreeSpineAnimCtrl/>"));
        ClipPlayer[] lights = Row(() => Moved("<ParisMapLightAnimRandomPlay/>"));
        ClipPlayer[] swaying = Row(() => Moved("<TreeActionAni/>"));
        Seconds(0.5);
        // From 1 to 19 of the 20 may have reached this clip by now; none or all of them would mean
        // that they move in step.
        Assert.InRange(swaying.Count(tree => tree.Current!.Name == "paris-light"), 1, swaying.Length - 1);

        Seconds(5);
        Assert.Equal(
            ["animation", "idle", "idle2"], fountains.Where(jet => jet.IsPlaying).Select(jet => jet.Current!.Name).Distinct().Order());
        // Comparing with the full count checks two things at once: a tree that stands still and
        // two trees at the same position both make the number too small.
        Assert.Equal(trees.Length, trees.Where(tree => tree.IsPlaying).DistinctBy(tree => tree.Position).Count());
        Assert.Equal(lights.Length, lights.DistinctBy(light => light.NormalizedTime).Count());
        Assert.All([.. lights, .. swaying], player => Assert.Equal("paris-light", player.Current!.Name));

        static T[] Row<T>(Func<T> make) => [.. Enumerable.Range(0, 20).Select(_ => make())];
    }

    [Fact]
    public void The_goldfish_jumps_to_either_side_every_13_to_17_seconds()
    {
        Puppet fish = Figure("<JapanMapGoldFishAnimCtrl/>");
        List<(double At, float Side)> jumps = [];
        fish.Completed.Add(() => jumps.Add((Time.Now, fish.Node.Scale.X)));
        Seconds(200);
        // Pairs each jump with the next to get the pauses between them; the wait before the first
        // is not measured. An empty list would pass here, but the next check needs jumps to both
        // sides.
        Assert.All(jumps.Zip(jumps.Skip(1), (before, next) => next.At - before.At), pause => Assert.InRange(pause, 12.9, 17.1));
        Assert.Equal([-1, 1], jumps.Select(jump => jump.Side).Distinct().Order());
    }

    [Fact]
    public void The_bridge_begins_late_and_the_bicycle_stands_upright_after_any_number_of_clicks()
    {
        Puppet bridge = Figure("<ParisMapBridgeAnimDelayPlay/>");
        Puppet wheels = Figure("<ParisMapBicycleAnimCtrl/>");
        var bicycle = wheels.Node.Require<ParisMapBicycleAnimCtrl>();
        bicycle.TurnRound(1);
        for (int click = 0; click < 3; click++)
        {
            // The clicks come 0.22 seconds apart, and the bicycle is still tilted after the third.
            // Five seconds later the angle must be exactly 0, so clicks in the middle of a turn
            // may leave no remainder.
            bicycle.TouchAnimHandle();
            Seconds(0.22);
        }

        Assert.Null(bridge.Current);
        Assert.NotEqual(0, bicycle.Node.Rotation);
        Seconds(5);
        Assert.Equal("animation", bridge.Current!.Name);
        Assert.True(bridge.IsPlaying);
        Assert.Equal("idle2", wheels.Current!.Name);
        Assert.True(wheels.IsPlaying);
        Assert.Equal(0, bicycle.Node.Rotation);
    }

    [Fact]
    public void The_carriage_stops_for_two_seconds_once_its_clip_allows_clicks()
    {
        var carriage = Make<MunichGharryAnimCtrl>("""
            <MunichGharryAnimCtrl Forward="Horse">
              <ClipPlayer Clips="clips"/>
              <MapSpineAnimFixedPlay name="Horse" Loop="true"><Puppet Rig="test"/></MapSpineAnimFixedPlay>
            </MunichGharryAnimCtrl>
            """);
        Puppet horse = carriage.Node.Child<Puppet>("Horse");
        // This click comes before clicks are allowed and must do nothing: the carriage drives on
        // for a second and reaches 10.
        carriage.OnGharryClick();
        Seconds(1);
        carriage.SetCanResposeClick(true);
        carriage.OnGharryClick();
        Seconds(1.5);
        // A click during the stop must not prolong it. The stop runs from second 1 to second 3, so
        // at second 4 the carriage has driven 2 seconds in all and stands at 20.
        carriage.OnGharryClick();
        Assert.Equal("idle2", horse.Current!.Name);
        Assert.Equal(10, carriage.Node.LocalPosition.X, 0.5);

        Seconds(1.5);
        Assert.Equal("idle", horse.Current!.Name);
        Assert.Equal(20, carriage.Node.LocalPosition.X, 0.5);
    }

    /// <summary>
    /// Decoration and puppet share one node, and the puppet is returned because its clips are what
    /// the tests watch.
    /// </summary>
    private Puppet Figure(string decoration) => Make<Puppet>($"""<Node><Puppet Rig="test"/>{decoration}</Node>""");

    private ClipPlayer Moved(string decoration) => Make<ClipPlayer>($"""<Node><ClipPlayer Clips="clips"/>{decoration}</Node>""");
}
