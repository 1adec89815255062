using System.Xml.Linq;
using Harborbite.Content.Animation;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using SkiaSharp;

namespace Harborbite.Tests.Engine.Animation;

public sealed class PuppetTests : AnimationTest
{
    private const string OnCanvas = """<Node><Canvas/><Puppet name="Box" Rig="test"/></Node>""";

    [Fact]
    public void Parts_are_drawn_about_their_joints_mirrored_repainted_and_faded_as_one()
    {
        Assert.Empty(TryCompile("""
            <Animations>
              <Puppet name="test" art="box">
                <Palette lid="#0000FF"/>
                <Skin name="green" puppet="green"/>
                <Clip name="open" length="1"><Move path="lid" turn="90"/><Move path="spark" shown="true"/></Clip>
              </Puppet>
              <Puppet name="green" like="test" variant="box-worn"><Palette lid="#00FF00"/></Puppet>
            </Animations>
            """));
        Puppet box = Make<Puppet>(OnCanvas);
        Assert.Equal([SKColors.Red, SKColors.Blue, SKColors.Black], ColorsAt((0, -50), (0, 0), (0, 70)));

        box.Play("open");
        Assert.Equal([SKColors.Blue, SKColors.Black, SKColors.White], ColorsAt((-100, 150), (0, 10), (0, 70)));

        box.FlipX = true;
        box.Skin = "green";
        Assert.Equal([SKColors.Lime, SKColors.Black, SKColors.Yellow], ColorsAt((100, 150), (-100, 150), (0, -50)));

        box.ToSetupPose();
        box.Alpha = 0.5f;
        SKColor lidOverBase = ColorsAt((0, -10))[0];
        Assert.Equal(0, lidOverBase.Red);
        Assert.InRange(lidOverBase.Green, 126, 129);
    }

    [Fact]
    public void A_piece_keeps_the_paint_that_the_drawing_s_root_hands_down()
    {
        var svg = XElement.Parse("<svg viewBox='0 0 9 9' stroke-linecap='round'><path d='M4 4h1'/></svg>");

        XElement piece = Assert.Single(new PieceCutter(svg, new HashSet<XElement> { svg }).Cut()).Svg;

        Assert.Equal("round", (string?)piece.Attribute("stroke-linecap"));
    }

    [Theory]
    [InlineData("once", Puppet.AsStored, 1, false)]
    [InlineData("once", 2, 2, false)]
    [InlineData("once", Puppet.Endless, 3, true)]
    [InlineData("loop", Puppet.AsStored, 3, true)]
    [InlineData("loop", 1, 1, false)]
    public void A_clip_plays_as_often_as_asked(string clip, int playTimes, int completions, bool goesOn)
    {
        CompileBox("""<Clip name="once" length="1"/><Clip name="loop" length="1" loop="true"/>""");
        Puppet box = Make<Puppet>(OnCanvas);
        int completed = 0;
        box.Completed.Add(() => completed++);
        box.TimeScale = 2;
        box.Play(clip, playTimes);
        Seconds(1.75);
        Assert.Equal(completions, completed);
        Assert.Equal(goesOn, box.IsPlaying);
    }

    [Theory]
    [InlineData("work2_3", "work2")]
    [InlineData("work1_3", "work")]
    [InlineData("3work", "work")]
    [InlineData("worker", null)]
    [InlineData("2", null)]
    public void A_missing_name_falls_back_to_its_stem(string asked, string? found) =>
        Assert.Equal(found, new ClipSet([], []) { Clips = [new("work", 1), new("work2", 1)] }.Find(asked)?.Name);

    [Fact]
    public void A_cross_fade_leads_from_the_pose_that_was_shown()
    {
        CompileBox("""<Clip name="a" length="1"><Move path="lid" turn="80"/></Clip><Clip name="b" length="1"/>""");
        Puppet box = Make<Puppet>(OnCanvas);
        box.Play("a");
        box.Play("b", fade: 0.4f);
        box.Advance(0.2f);
        Assert.Equal(40, box.PoseOf("lid").Angle, 0.01f);
        box.Advance(0.3f);
        Assert.Equal(0, box.PoseOf("lid").Angle);
    }

    [Fact]
    public void A_clip_can_mirror_another_and_add_to_it()
    {
        CompileBox("""
            <Clip name="a" length="1"><Move path="lid" x="10" y="5" turn="30"/></Clip>
            <Clip name="b" like="a" mirrored="true"><Move path="lid" y="2"/></Clip>
            """);
        Puppet box = Make<Puppet>(OnCanvas);
        box.Play("b");
        Assert.Equal(new Vector2(-10, 7), box.PoseOf("lid").Position);
        Assert.Equal(-30, box.PoseOf("lid").Angle);

        Puppet sailor = Make<Puppet>("""<Node><Puppet Rig="people/sailor" AutoPlay="walk"/></Node>""");
        float left = sailor.PoseOf("arm-left").Angle;
        sailor.Play("walk-left", fade: 0);
        Assert.NotEqual(0, left);
        Assert.Equal(-left, sailor.PoseOf("arm-right").Angle, 0.01f);
    }

    [Fact]
    public void A_face_is_put_together_from_the_kit_in_its_own_measures()
    {
        Write("art/mask.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 400"><g id="mask-jaw" fill="#0000FF"/><g id="mask-eyes"/></svg>
            """);
        Write("art/people/faces/jaw-square.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 400"><g id="jaw-square-jaw"><path d="M0 0h400v400h-400Z"/></g></svg>
            """);
        Write("art/people/faces/eyes-dot.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 400">
              <g id="eyes-dot-open"><g id="eyes-dot-left-open"><rect x="160" y="174" width="20" height="20" fill="#FFFFFF"/></g></g>
              <g id="eyes-dot-shut"><rect x="100" y="174" width="200" height="20" fill="#FF0000"/></g>
            </svg>
            """);
        const string Model = """<Puppet name="model" abstract="true"><Face pictures="open, shut" jaw="square" eyes="moon"/></Puppet>""";
        Assert.Equal(["test.xml:1 there is no drawing \"art/people/faces/eyes-moon.svg\""],
            TryCompile($"""<Animations>{Model}<Puppet name="test" like="model" art="mask"/></Animations>"""));

        Assert.Empty(TryCompile($"""
            <Animations>
              {Model}
              <Puppet name="test" like="model" art="mask">
                <Face eyes="dot" eyesSize="2" eyesUp="50" apart="10"/>
                <Clip name="shut" length="1"><Move path="eyes" picture="shut"/></Clip>
              </Puppet>
            </Animations>
            """));
        Puppet face = Make<Puppet>(OnCanvas);
        Assert.Equal([SKColors.White, SKColors.Blue, SKColors.Blue], ColorsAt((-80, 66), (-30, 66), (-80, 16)));
        face.Play("shut");
        Assert.Equal([SKColors.Red, SKColors.Red, SKColors.Blue], ColorsAt((-80, 66), (-30, 66), (-80, 16)));
    }

    [Fact]
    public void People_blink_every_few_seconds_out_of_step_and_leave_no_garbage()
    {
        const string Sailor = """<Node><Puppet Rig="people/sailor" AutoPlay="idle"/></Node>""";
        Puppet[] people = [Make<Puppet>(Sailor), Make<Puppet>(Sailor)];
        Assert.NotEqual(people[0].Position, people[1].Position);

        int open = people[0].Rig!.Parts[people[0].Rig!.IndexOfPart("eyes")].Rest.Picture;
        List<double> blinks = [];
        for (int frame = 0; frame < 30 * 60; frame++)
        {
            if (people[0].PoseOf("eyes").Picture != open && (blinks.Count == 0 || Time.Now - blinks[^1] > 0.2))
                blinks.Add(Time.Now);
            Frames();
        }
        Assert.InRange(blinks.Count, 5, 10);
        Assert.All(blinks.Zip(blinks.Skip(1)), two => Assert.InRange(two.Second - two.First, 3, 5.2));

        using var surface = SKSurface.Create(new SKImageInfo(160, 90));
        foreach (Puppet person in people)
            person.Node.Scale = new Vector2(0.01f);
        Play(surface.Canvas);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Play(surface.Canvas);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Play(SKCanvas canvas)
        {
            for (int frame = 0; frame < 400; frame++)
            {
                Renderer.Draw(canvas, 160, 90);
                Frames();
            }
        }
    }

    /// <summary>The colours at points from the middle of the screen.</summary>
    private static SKColor[] ColorsAt(params (int X, int Y)[] points)
    {
        using var bitmap = new SKBitmap(960, 540);
        using var canvas = new SKCanvas(bitmap);
        Renderer.Draw(canvas, bitmap.Width, bitmap.Height);
        return [.. points.Select(point => bitmap.GetPixel((bitmap.Width + point.X) / 2, (bitmap.Height - point.Y) / 2))];
    }
}
