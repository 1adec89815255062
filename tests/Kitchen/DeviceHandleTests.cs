/*
 * Tests the handles that animate a device, on small devices built from markup instead of a real
 * kitchen. The constructor opens level 10 with its upgrades; each test then calls Make, which
 * parses the parts, stores the result in the device field and runs the game so that the parts can
 * start. Running and Knife look into that field, so they work only after Make. Results are read
 * mostly through Shown, which names the visible children, and through the puppet's clip and
 * playing state.
 */
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Tests.Restaurants;

namespace Harborbite.Tests.Kitchen;

/// <summary>Handles on a made-up device: the cupcake oven at level 2, which cooks for 5 s. The batter is at level 3.</summary>
public sealed class DeviceHandleTests : KitchenPlay
{
    /// <summary>
    /// A resting picture and a puppet to take its place; the tests that insert this check which of
    /// the two is visible or opaque.
    /// </summary>
    private const string Parts = """
        <Node name="Still"/>
        <Puppet name="Knife" Rig="kitchen-7/knife-1"><TmProductDBAnimHandle/></Puppet>
        """;

    private Node device = null!;

    public DeviceHandleTests() => Open(10, change: () =>
    {
        PlayerRuntimeData.PlayerUpgradeDevice(1, 2);
        PlayerRuntimeData.PlayerUpgradeIngredient(1, 1);
        PlayerRuntimeData.PlayerUpgradeIngredient(1, 1);
    });

    private DeviceRunningAnimHandle Running => device.Require<DeviceRunningAnimHandle>();
    private Puppet Knife => device.Child<Puppet>("Knife");

    /// <summary>
    /// Places has two entries, so levels 1 and 2 move the look to x = 1 and x = 2. Level 3 is past
    /// the end and leaves it at its own x = 7. The third case names device 3, which was not
    /// upgraded and so gives level 1.
    /// </summary>
    [Theory]
    [InlineData("LevelLook", "", "2")]
    [InlineData("TmEmpty", "IngredientGameID='1'", "3")]
    [InlineData("SpecialDeviceMask", "DeviceGameID='3'", "1")]
    [InlineData("SpecialDeviceMask", "My_Type='Ingredient' IngredientGameID='1'", "3")]
    public void A_look_follows_its_level_and_keeps_its_place_where_the_list_ends(string look, string settings, string level)
    {
        Make($"""<Image name="Look" at="7 7"><{look} {settings} DeviceSprites="{Ovens("123")}" Places="1 0, 2 0"/></Image>""");

        Assert.Equal($"oven-{level}", device.Child<Image>("Look").Sprite!.Name);
        Assert.Equal(level == "3" ? 7 : int.Parse(level), device.Child("Look").LocalPosition.X);
    }

    [Fact]
    public void A_device_with_an_ingredient_has_a_look_for_both_levels_and_can_switch_to_its_other_one()
    {
        // Nine pictures are three ingredient levels for each of three device levels. Device level
        // 2 with ingredient level 3 gives index (2 - 1) * 3 + (3 - 1) = 5, the one odd digit in
        // each list. The lid has only three pictures and goes by the device level alone, hence
        // oven-2 and not oven-3.
        Make($"""
            <TmDevice IngredientGameID="1"/>
            <Image name="Body"><LevelLook DeviceSprites="{Ovens("111112111")}" CustomerSprites="{Ovens("111113111")}"/></Image>
            <Image name="Lid"><LevelLook DeviceSprites="{Ovens("123")}"/></Image>
            """);
        var body = device.Child<Image>("Body");
        Assert.Equal(("oven-2", "oven-2"), (body.Sprite!.Name, device.Child<Image>("Lid").Sprite?.Name));

        device.Require<TmDevice>().changeSpriteState(isNormal: false);
        Assert.Equal("oven-3", body.Sprite!.Name);
    }

    [Theory]
    [InlineData(false, "B")]
    [InlineData(true, "A B")]
    public void Work_unlocks_the_objects_of_the_level_and_a_burn_does_not_end_it(bool showsAll, string working)
    {
        Make($"""
            <DeviceRunningAnimHandle UnlockGos="A, B, C" ShowAllUnlockGos="{(showsAll ? "true" : "false")}"/>
            <DeviceIdleAnimHandle AnimRender="Lid"/>
            <Node name="A"/><Node name="B"/><Node name="C"/><Node name="Lid"/>
            """);
        // The end call straight after the start must change nothing, since burn time was asked
        // for. The work then ends between 11.8 and 12.2 s, well past the 5 s of cooking. At device
        // level 2 the second object is unlocked, or the first two if all are to be shown.
        Running.PlayRunningAnim(isAddOverCookTime: true);
        Running.PlayEndAnim();
        Game.Seconds(11.8);
        Assert.Equal(working, Shown());

        Game.Seconds(0.4);
        Assert.Equal("Lid", Shown());
    }

    [Fact]
    public void A_door_stays_shut_if_told_to_and_open_without_a_work_time()
    {
        Make("""<DeviceOpenAndCloseAnimHandle ExtraGo="Lamp"/><Node name="Lamp"/>""");
        var door = device.Require<DeviceOpenAndCloseAnimHandle>();
        door.CloseDeviceDoor(0, autoOpen: true);
        // A work time of 0 is reported as a fault, which comes up when the next frame runs, and
        // the lamp stays hidden.
        Assert.Contains("Device worktime is 0 ! Device", Assert.Throws<PlayFailure>(() => Game.Frames()).Reason);
        Assert.Equal("", Shown());

        // The second call overrides the reopening that the first one asked for. Ten seconds are
        // longer than the oven cooks, so a reopening still pending would have hidden the lamp by
        // then.
        door.CloseDeviceDoor(autoOpen: true);
        door.CloseDeviceDoor(autoOpen: false);
        Game.Seconds(10);
        Assert.Equal("Lamp", Shown());
    }

    [Theory]
    [InlineData("false", "Still", "work")]
    [InlineData("true", "Knife", "idle")]
    public void A_machine_gives_way_to_its_puppet_until_the_booster_stops_it(string usesIdle, string shownAfterwards, string lastClip)
    {
        Make($"""{Parts}<FoodMakeMachineDBAniCtrl DbGo="Knife" NeedHideGO="Still" UseIdleInsteadHide="{usesIdle}"/>""");
        var machine = device.Require<FoodMakeMachineDBAniCtrl>();
        machine.PlayDbWorkAni(3, Puppet.Endless);
        Assert.Equal("Knife", Shown());
        // The work was started without an end, so only the booster can stop the puppet here.
        // Afterwards it either gives its place back to the still picture, with work as its last
        // clip, or stays visible on its idle clip.
        PropManager.UseCutDownCookTime();
        Game.Seconds(1.1);
        Assert.Equal(lastClip, Knife.Current!.Name);
        Assert.False(Knife.IsPlaying);

        Running.PlayRunningAnim(1);
        Game.Seconds(1.1);
        Assert.Equal(shownAfterwards, Shown());
    }

    [Fact]
    public void A_still_picture_fades_for_as_long_as_its_puppet_works()
    {
        Make($"""{Parts}<RestDeviceSpineAnimManager SkeletonAnimation="Knife" DeviceBaseSprite="Still"/>""");
        Running.PlayRunningAnim(1);
        Game.Seconds(0.9);
        Assert.Equal(0f, device.Child("Still").Opacity);
        Assert.True(Knife.IsPlaying);

        Game.Seconds(0.4);
        Assert.Equal(1f, device.Child("Still").Opacity);
        Assert.False(Knife.IsPlaying);
    }

    /// <summary>
    /// The first two cases play the same clip with the same count. The first player is through
    /// within the second, the other is still going, so a 2 does not mean two plays to both.
    /// </summary>
    [Theory]
    [InlineData("TmProductDBAnimHandle", 2, false)]
    [InlineData("ProductSpineAnimHandle", 2, true)]
    [InlineData("ProductSpineAnimHandle", 1, false)]
    public void Play_counts_mean_what_each_player_says_also_in_a_pause_that_it_ignores(string player, int times, bool goesOn)
    {
        Make($"""<Puppet name="Knife" Rig="kitchen-7/knife-1"><{player}/></Puppet>""");
        var handle = device.Child<TmProductDBAnimHandle>("Knife");
        // The handle must stop listening before the pause comes, or the pause would hold the clip
        // and the playing state would say nothing about the count.
        handle.DelPauseListen();
        Shop.GameLogicPauseClick(true);
        handle.PlayDrangonAnimation("work", times);
        Game.Seconds(1);

        Assert.Equal(goesOn, Knife.IsPlaying);
    }

    [Fact]
    public void A_device_that_never_rests_loops_from_its_creation()
    {
        // Nothing here asks for a clip: the controller itself has to start it, and after 2 s it
        // must still be running.
        Make("""<Puppet name="Knife" Rig="kitchen-7/knife-1"><DeviceSpineAniCtr DeviceID="2"/></Puppet>""");
        Game.Seconds(2);

        Assert.Equal("work", Knife.Current!.Name);
        Assert.True(Knife.IsPlaying);
    }

    /// <summary>
    /// Turns each digit into one picture path, so "123" gives kitchen/oven-1, kitchen/oven-2 and
    /// kitchen/oven-3. Levels must be single digits.
    /// </summary>
    private static string Ovens(string levels) => string.Join(", ", levels.Select(level => $"kitchen/oven-{level}"));

    /// <summary>
    /// Looks at direct children only and keeps their order in the markup, so expected strings such
    /// as "A B" depend on that order.
    /// </summary>
    private string Shown() => string.Join(' ', device.Children.Where(part => part.Active).Select(part => part.Name));

    /// <summary>
    /// The parts land inside the device node, so they may hold handles for the device itself as
    /// well as child nodes.
    /// </summary>
    private void Make(string parts)
    {
        device =
            Template.Parse($"""<Node name="Device"><TmDevice DeviceGameID="2"/><DeviceRunningAnimHandle/>{parts}</Node>""").Instantiate();
        Game.Frames();
    }
}
