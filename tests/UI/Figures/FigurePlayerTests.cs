/*
 * Tests the components that play skeleton and armature clips: which clip is current, when
 * callbacks come, and what is shown meanwhile. The constructor compiles one small rig, which the
 * tests refer to as test, and Make builds a component around it from markup. Callbacks made by
 * Note write their names into calls, so a test compares both their order and their number. Times
 * are chosen shortly before and after a moment that follows from the clip lengths.
 */
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Tests.Engine.Animation;
using Harborbite.UI.Figures;

namespace Harborbite.Tests.UI.Figures;

public sealed class FigurePlayerTests : AnimationTest
{
    private readonly List<string> calls = [];

    /// <summary>
    /// The lengths of 1, 2 and 1 seconds underlie the times in the tests, and the clip order gives
    /// the indices 0 to 2.
    /// </summary>
    public FigurePlayerTests() => CompileBox("""
        <Clip name="a" length="1"><Event at="0.5" name="Open"/><Event at="0.6" name="Other"/></Clip>
        <Clip name="b" length="2"/>
        <Clip name="c" length="1"/>
        """);

    [Fact]
    public void A_skeleton_s_completion_call_comes_once_and_only_for_the_last_clip_that_really_played()
    {
        var player = Make<SpineAnimCtrl>("""<Node><Puppet Rig="test"/><SpineAnimCtrl/></Node>""");
        player.PlaySpineAnim("a", isLoop: false, complete: Note("replaced"));
        player.SetTimeScale(0.1f);
        // Index 1 is clip b. Its first end comes at 2 seconds, not 20, so the slow speed set for
        // the clip before does not carry over.
        player.PlaySpineAnim(1, isLoop: true, complete: Note("loop"));
        // Neither an unknown name nor an index past the end disturbs the running clip or its
        // callback.
        player.PlaySpineAnim("nothing", isLoop: false, complete: Note("unknown"));
        player.PlaySpineAnim(3, isLoop: false, complete: Note("outside"));
        Seconds(1.9);
        Assert.Empty(calls);
        Seconds(5);
        // By 6.9 seconds the loop has ended three times, at 2, 4 and 6, but its callback came only
        // once.
        Assert.Equal(["loop"], calls);
        // Names are case-sensitive, and -1 stands for a clip that does not exist.
        Assert.Equal([2, -1, -1], [player.GetDuration("b"), player.GetDuration("B"), player.GetDuration(-1)]);
    }

    [Fact]
    public void A_skeleton_s_listeners_hear_what_they_asked_for()
    {
        var player = Make<UISpineAnimCtrl>("""<Node><Puppet Rig="test"/><UISpineAnimCtrl/></Node>""");
        player.SetStart(Note("start"));
        player.SetEnd(Note("end"));
        player.AddEvent("Open", Note("open"));
        player.SetComplete(Note("each"));
        player.SetCompleteOnce(Note("once"));
        player.PlaySpineAnim("a", isLoop: true);
        // Clip a comes round at 1 and 2 seconds, so Open is heard twice, at 0.5 and 1.5, and the
        // one-time listener only at the first end. Other is never heard, as nobody asked for it.
        Seconds(2.2);
        // Replaces the completion listeners set before: the end of c is told to this one alone.
        player.updateComplete(Note("only"));
        player.PlaySpineAnim("c", isLoop: false);
        Seconds(3);
        // The single end comes when c replaces a; c running out by itself gives none.
        Assert.Equal(["start", "open", "each", "once", "open", "each", "end", "start", "only"], calls);
    }

    [Fact]
    public void The_fire_glow_follows_the_first_two_clips_of_a_skeleton_s_list()
    {
        var handle =
            Make<SpineAnimHandle>("""<Node><Puppet Rig="test"/><SpineAnimHandle AnimNames="a, b, c"/><Node name="huoguang"/></Node>""");
        handle.SwitchAnimation(0);
        foreach ((string clip, bool glows) in new[] { ("a", false), ("b", true), ("c", true), ("a", false) })
        {
            // The checks come before the switch, so the last round sees the list wrap from c to a.
            Assert.Equal(clip, handle.Node.Require<Puppet>().Current!.Name);
            Assert.Equal(glows, handle.Node.Child("huoguang").Active);
            handle.SwitchNextAnimation();
        }
    }

    [Fact]
    public void An_armature_is_shown_by_a_plain_play_and_keeps_the_callback_of_every_play()
    {
        var loader = Make<DBAnimLoadHandle>("""<Node active="false"><DBAnimLoadHandle BinaryDBData="test"/></Node>""");
        // Nothing is built yet, so this play is lost together with its callback.
        loader.SetDBAnimation("a", loop: false, Note("unbuilt"));
        loader.InitAnim();
        loader.SetDBAnimationFadeIn("a", loop: false);
        Assert.False(loader.Node.Active);

        loader.SetDBAnimation("b", loop: false, Note("b"), cbBeforTime: 0.2f);
        // Replaces b at once, but b's callback still comes 0.2 before b would have ended, at 1.8
        // seconds. The lead of 5 is longer than clip a itself; the callback comes all the same.
        loader.SetDBAnimation("a", loop: false, Note("a"), cbBeforTime: 5);
        Seconds(1.7);
        Assert.Equal(["a"], calls);
        Seconds(0.2);
        Assert.Equal(["a", "b"], calls);

        loader.BinaryDBData = null;
        loader.InitAnim();
        Assert.Single(TakeErrors());
    }

    [Theory]
    [InlineData("false", "abbccc")]
    [InlineData("true", "abbcab")]
    public void A_list_is_played_in_turn(string returns, string expected)
    {
        var handle = Make<DragonBonesAnimHandle>($"""
            <Node>
              <DBAnimLoadHandle BinaryDBData="test"/>
              <DragonBonesAnimIsNeedInitHandle AnimNames="a, b, c" AutoPlay="true" IsReturn="{returns}"/>
            </Node>
            """);
        foreach (char clip in expected)
        {
            // Samples fall at 0.75, 1.5, 2.25 and so on, so the longer b is met twice. After c the
            // list either stays there or, with IsReturn, begins again at a.
            Seconds(0.75);
            Assert.Equal(clip.ToString(), handle.SkeletonAnimation!.Current!.Name);
        }
    }

    [Fact]
    public void A_device_moves_with_its_level_and_a_switch_calls_back_before_the_end()
    {
        var handle = Make<DragonBonesAnimHandle>("""
            <Node><Puppet Rig="test"/><DragonBonesAnimHandle AnimNames="a, b, c" IsRest_Device="true" PosOffSet="1 1, 2 5, 3 3"/></Node>
            """);
        handle.SwitchAnimationImmediate(1);
        // Index 3 is outside the list and is ignored, so index and position remain those of the
        // second entry.
        handle.SwitchAnimationImmediate(3);
        Assert.Equal(1, handle.AnimIndex);
        Assert.Equal(new Vector2(2, 5), handle.Node.LocalPosition);

        // A negative offset counts back from the end: clip c lasts 1 second, so the call is due at
        // 0.8, between the two checks.
        handle.SwitchAnimation(2, Note("end"), -0.2f);
        Seconds(0.75);
        Assert.Empty(calls);
        Seconds(0.1);
        Assert.Single(calls);
    }

    [Fact]
    public void A_chain_hands_over_before_each_end_and_hides_what_is_over()
    {
        string steps = string.Concat("ABCD".Select(name => $"""<DBAnimLoadHandle name="{name}" BinaryDBData="test"/>"""));
        var chain = Make<DragonBonesMultiAnimHandle>(
            $"""<Node><DragonBonesMultiAnimHandle AnimNames="b, b, b, b" SkeletonAnimations="A, B, C, D"/>{steps}</Node>""");
        chain.SetAnimChangeCallback(step => calls.Add($"{step}"));
        chain.BeginAutoPlayAnim();

        (double, string, string)[] moments =
            [(0.9, "A", ""), (1.5, "AB", "0"), (2.5, "BC", "01"), (3.2, "C", "01"), (3.5, "D", "012"), (5.05, "D", "012"),
                (5.3, "D", "0123")];
        foreach ((double time, string shown, string called) in moments)
        {
            // The moments are absolute, so waiting for the difference keeps small overshoots from
            // adding up.
            Seconds(time - Time.Now);
            Assert.Equal(shown, string.Concat(chain.Node.Children.Where(step => step.Active).Select(step => step.Name)));
            Assert.Equal(called, string.Concat(calls));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_notice_reports_its_end_once(bool autoClose)
    {
        var notice = Make<SimpleAnimHandle>("""<Node><SimpleAnimHandle/><Node name="AnimPos"><Button name="OkBtn"/></Node></Node>""");
        Button ok = notice.Node.Child<Button>("AnimPos/OkBtn");
        notice.SetEndCallback(Note("end"), autoClose);
        notice.OnAnimationEnd();
        // Closing by itself reports at once; otherwise the button appears and the report waits for
        // its click.
        Assert.Equal(autoClose ? 1 : 0, calls.Count);
        Assert.Equal(!autoClose, ok.Node.Active);

        // Two clicks cover both cases: after a report already made they add nothing, and otherwise
        // only the first counts.
        ok.Clicked.Raise();
        ok.Clicked.Raise();
        Assert.Single(calls);
    }

    private Action Note(string call) => () => calls.Add(call);
}
