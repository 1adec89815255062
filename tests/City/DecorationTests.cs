/*
 * Plays map decorations by frames, seconds, taps, drags and the wheel, and then looks at what
 * became of their nodes. The driver gets an empty Begin, and each test puts together just the
 * nodes it needs, by hand or from XML through Make. xUnit makes a new instance for each test, so
 * the driver and its clock are not shared between them, and Dispose ends it.
 */
using Harborbite.City.Decorations;
using Harborbite.City.Scrolling;
using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.City;

public sealed class DecorationTests : IDisposable
{
    private readonly GameDriver game = new(new DriverOptions { Begin = () => { } });

    public void Dispose() => game.Dispose();

    [Fact]
    public void Decorations_come_one_a_frame_the_nearest_first_and_never_for_a_holder_that_is_gone()
    {
        // Section 7 stands last because holders[^1] is the one destroyed after the first frame,
        // before its turn has come.
        int[] sections = [5, 6, 2, 1, 7];
        Node[] holders = [.. sections.Select(section => new Node($"{section}").Add<MapDelayLoadObject>(holder =>
        {
            holder.Id = section;
            holder.DecorationTemplate = Template.Parse("<Node/>");
        }).Node)];
        List<string> order = [];
        for (int frame = 0; frame < 12; frame++)
        {
            game.Frames();
            holders[^1].Destroy();
            // Names already in order are taken out, so made holds just what this frame has added,
            // and more than one fails.
            string[] made = [.. holders.Where(holder => holder.Children.Count > 0).Select(holder => holder.Name).Except(order)];
            Assert.InRange(made.Length, 0, 1);
            order.AddRange(made);
        }

        Assert.Equal(["1", "2"], order.Where(name => name is "1" or "2"));
        // Sorted, because the line above settles only that 1 comes before 2; here 5 and 6 must
        // have come as well, in whichever order, and 7 must not.
        Assert.Equal(["1", "2", "5", "6"], order.Order());
    }

    [Fact]
    public void The_parrot_bears_four_clicks_and_flies_off_at_the_fifth()
    {
        Node perch = Make("""
            <Canvas name="Perch">
              <MunichParrotAnimCtrl name="Parrot">
                <Puppet Rig="map/city-gift"/>
                <Button name="Button" size="100" Clicked="OnParrotClick"/>
              </MunichParrotAnimCtrl>
              <Node name="targetPos" at="300 0"/>
            </Canvas>
            """);
        // The place is checked before the tap, so the fifth round still finds the parrot at home
        // after four clicks and only then sends it off.
        for (int click = 1; click <= 5; click++)
        {
            Assert.Equal(Vector2.Zero, perch.Child("Parrot").LocalPosition);
            game.Tap("Button");
            game.Seconds(0.5);
        }

        game.WaitUntil(() => !perch.Active, 7);
        Assert.Equal(300, perch.Child("Parrot").LocalPosition.X, 0.1);
    }

    [Fact]
    public void Lanterns_keep_their_interval_and_burn_out()
    {
        Node sky = new("Sky");
        BangkokFlyLightCtrl lights = sky.Add<BangkokFlyLightCtrl>(lights => lights.LightTemplate = Template.Parse("<Node/>"));
        foreach (double wait in new[] { 10, 1.5, 0.6 })
        {
            game.Seconds(wait);
            lights.OnTouchClick();
        }

        // The clicks fall at about 10, 11.5 and 12.1 seconds and leave two lanterns, so one came
        // too soon. At 31.1 seconds the lantern of the first click is 21.1 old and gone, while the
        // other is not yet 20.
        Assert.Equal(2, sky.Children.Count);
        game.Seconds(19);
        Assert.Single(sky.Children);
    }

    [Fact]
    public void The_train_and_the_car_are_heard_only_while_sounds_are_on()
    {
        Node street = Make("""
            <JapanMapTrainCtrl TrainAudioPos="Train" WarningAudioPos="Bell">
              <LDCarAudio/>
              <SoundSource name="Horn" Clip="Assets/Audio/Sounds/Surf"/>
              <SoundSource name="Train" Clip="Assets/Audio/Sounds/Surf"/>
              <SoundSource name="Bell" Clip="Assets/Audio/Sounds/Surf"/>
            </JapanMapTrainCtrl>
            """);
        foreach (bool isOn in new[] { false, true })
        {
            VoiceManager.ChangeSoundSet(isOn, changeSound: true);
            street.Require<LDCarAudio>().PlayCarVoice(0);
            street.Require<JapanMapTrainCtrl>().PlayDrive();
            street.Require<JapanMapTrainCtrl>().PlayWarning();
            street.Require<JapanMapTrainCtrl>().StopWarning();
            // In the order of the XML: horn, train, bell. The bell is silent either way, as
            // StopWarning follows at once.
            Assert.Equal([isOn, isOn, false], street.AllBelow<SoundSource>().Select(source => source.IsPlaying));
        }
    }

    [Fact]
    public void A_scrolled_map_zooms_within_its_limits_and_stands_still_for_a_tutorial()
    {
        new Node("Camera").Add<Camera>();
        TmScrollRect map = Make("""
            <TmScrollRect name="Map" scale="0.01" Content="Ground" Horizontal="true">
              <Image name="Ground" size="6000 3000" CatchesTaps="true"/>
            </TmScrollRect>
            """).Require<TmScrollRect>();
        game.Wheel(-30, "Map");
        Assert.Equal(9.35f, View.World.HalfHeight, 0.001);
        // At scale 0.01 the view shows 2 * 9.35 / 0.01 = 1870 of the ground's height of 3000, and
        // half of the 1130 left over is 565.
        Assert.Equal(565, map.FreeRange.Y, 0.1);

        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Study, map);
        game.Drag("Map", new Vector2(200, 0));
        Assert.Equal(Vector2.Zero, map.Content!.LocalPosition);
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Idle, map);
        game.Drag("Map", new Vector2(200, 0));
        Assert.True(map.Content.LocalPosition.X > 200);
    }

    private Node Make(string xml)
    {
        Node made = Template.Parse(xml).Instantiate();
        game.Frames(2);
        return made;
    }
}
