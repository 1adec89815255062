/*
 * Compiles small animation files through the base class and checks how a ClipPlayer moves the
 * nodes of a template. Playback is driven in two ways: Play and Advance act directly for exact
 * times, while Frames and Seconds let the engine run so that states change by their parameters.
 * The last tests never play anything; they read the faults that compiling clips and templates
 * together reports.
 */
using Harborbite.Engine.Animation;

namespace Harborbite.Tests.Engine.Animation;

public sealed class ClipPlayerTests : AnimationTest
{
    /// <summary>
    /// Keys without times are spread evenly, so four of them give 15 at half time. In a loop the
    /// way back to the first value is added: 0, 10 peaks at 0.5 and is at 5 again at 0.75. Before
    /// the first timed key its value holds. With repeat 2 a round takes 0.5, and a lag of 0.25 puts
    /// the start at the peak, 10.
    /// </summary>
    [Theory]
    [InlineData("""x="0, 10" ease="Linear" """, false, 0.25f, 2.5f)]
    [InlineData("""x="0, 10" ease="Linear" """, true, 0.75f, 5)]
    [InlineData("""x="0: 0, 0.5: 8 InQuad" """, false, 0.25f, 2)]
    [InlineData("""x="0.5: 4, 0.6: 8" """, false, 0.1f, 4)]
    [InlineData("""x="0, 10, 20, 30" """, false, 0.5f, 15)]
    [InlineData("""x="0, 10, 10, 0" """, false, 0.5f, 10)]
    [InlineData("""x="0, 10" repeat="2" lag="0.25" """, true, 0, 10)]
    public void Keys_move_an_object_from_where_it_stands(string move, bool loop, float time, float moved)
    {
        ClipPlayer player = Player($"""<Clip name="a" length="1" loop="{(loop ? "true" : "false")}"><Move path="Lid" {move}/></Clip>""");
        player.Play("a", time);
        // The lid stands at 100 in the template, and the keys are added to that.
        Assert.Equal(100 + moved, player.Node.Child("Lid").AnchoredPosition.X, 0.01f);
    }

    [Fact]
    public void A_long_frame_loses_no_event_and_an_event_may_change_the_clip()
    {
        ClipPlayer player = Player("""
            <Clip name="a" length="1" loop="true"><Event at="0" call="Note(1)"/><Event at="1" call="Note(2)"/></Clip>
            <Clip name="b" length="1"><Event at="0.2" call="Leave"/><Event at="0.4" call="Note(3)"/></Clip>
            <Clip name="c" length="1"/>
            """);
        // One step covers two and a half rounds. Each round calls the event at its start and the
        // one at its end, hence 1, 2, 1, 2, 1, and the normalized time goes on counting beyond 1.
        player.Advance(2.5f);
        Assert.Equal(2.5f, player.NormalizedTime, 0.001f);
        player.Play("b");
        // The step passes both events of b, but Leave at 0.2 has changed to c by then, so Note(3)
        // at 0.4 must not be called.
        player.Advance(1);

        Assert.Equal([1, 2, 1, 2, 1], player.Node.Require<ClipListener>().Notes);
        Assert.Equal("c", player.Current!.Name);
    }

    [Fact]
    public void States_follow_their_parameters_and_put_back_what_the_last_one_moved()
    {
        ClipPlayer player = Player("""
            <Clip name="shut" length="1" loop="true"><Switch to="open" when="Press"/></Clip>
            <Clip name="open" length="0.5" next="shut"><Move path="Lid" turn="30" alpha="0.5" shown="false"/></Clip>
            """);
        Node lid = player.Node.Child("Lid");
        player.SetTrigger("Press");
        Frames(2);
        Assert.Equal("open", player.Current!.Name);
        Assert.Equal(30f, lid.Rotation);
        Assert.Equal(0.5f, lid.Opacity);
        Assert.False(lid.Active);

        // The clip of half a second is over and its next one plays. That one has no moves of its
        // own, so the lid's old values must be put back for it.
        Seconds(0.7);
        Assert.Equal("shut", player.Current.Name);
        Assert.Equal(0f, lid.Rotation);
        Assert.Equal(1f, lid.Opacity);
        Assert.True(lid.Active);

        // At speed 0 a parameter still changes the clip and its pose is applied, but the clip
        // never reaches its end, so the lid stays turned.
        player.Speed = 0;
        player.SetBool("Press", true);
        Seconds(1);
        Assert.Equal(30, lid.Rotation);
        // Press was left true. That the player stays in shut afterwards shows that the parameters
        // are reset too.
        player.Rebind();
        Frames(2);
        Assert.Equal("shut", player.Current.Name);
        Assert.Equal(0f, lid.Rotation);
    }

    [Fact]
    public void Mistakes_are_reported_with_file_and_line()
    {
        string[] faults = TryCompile("""
            <Animations>
              <Clips name="test">
                <Clip name="a" length="1" next="nothing">
                  <Move path="Nobody" x="0, 1"/>
                  <Move y="0: 1, 2: 0"/>
                  <Move spin="3"/>
                  <Move picture="ui/nothing"/>
                  <Event at="1" call="Vanish"/>
                </Clip>
              </Clips>
              <Puppet name="box">
                <Palette coat="#123456"/>
                <Clip name="a" length="1"><Move path="lidd" turn="3"/></Clip>
              </Puppet>
            </Animations>
            """, """<Node><ClipPlayer Clips="test"/><Puppet Rig="box" AutoPlay="dance"/></Node>""");

        // Whether a path or a called method exists depends on the node that uses the clips, so
        // Nobody and Vanish are reported at the template and not at the clip.
        string[] expected =
        [
            "test.xml:3 .*no clip \"nothing\"", "test.xml:5 .*rising times", "test.xml:6 .*\"spin\"", "test.xml:7 .*no sprite",
            "test.xml:12 .*#123456", "test.xml:13 .*no part \"lidd\"", "User.xml:1 .*\"Nobody\"", "User.xml:1 .*\"Vanish\"",
            "User.xml:1 .*no clip \"dance\"",
        ];
        Assert.All(expected, pattern => Assert.Matches(pattern, string.Join('\n', faults)));
        // Equal numbers rule out faults that no pattern expects.
        Assert.Equal(expected.Length, faults.Length);
    }

    [Fact]
    public void A_component_s_puppet_needs_the_clips_that_it_plays_by_itself_unless_the_template_names_others()
    {
        string[] faults = TryCompile(
            """<Puppet art="box"><Clip name="wave" length="1"/></Puppet>""",
            """<Node><Puppet name="Body" Rig="test"><CustomerBody TakeAnimationClipNames="wave, wave"/></Puppet></Node>""");

        // The body plays walk-left by itself and the puppet has only wave, which is a fault. The
        // take clips are replaced by the names in the template, so their absence is none.
        Assert.Contains(faults, fault => fault.StartsWith("User.xml:1 there is no clip \"walk-left\"", StringComparison.Ordinal));
        Assert.DoesNotContain(faults, fault => fault.Contains("\"take", StringComparison.Ordinal));
    }

    private ClipPlayer Player(string clips)
    {
        Assert.Empty(TryCompile($"<Clips>{clips}</Clips>"));
        // The listener sits on the player's own node, where the events find the methods they call
        // by name.
        return Make<ClipPlayer>("""<Node><ClipListener/><ClipPlayer Clips="test"/><Node name="Lid" at="100 0"/></Node>""");
    }

    private sealed class ClipListener : Component
    {
        public List<int> Notes { get; } = [];

        public void Note(int number) => Notes.Add(number);

        public void Leave() => Node.Require<ClipPlayer>().Play("c");
    }
}
