/*
 * Tests which gestures end a tutorial step, and what the dark mask with its hole lets through.
 * Each gesture test builds a bare scene holding a node named Target, opens one step that points at
 * it through Show or UseTable, and then plays exact presses, moves and pauses. The scene has to
 * come first, because the step looks its target up by that name. Mask tests need no step: they
 * place the mask over a target and ask what a click would hit.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;
using static Harborbite.Tutorial.BeginnerGuideManager;

namespace Harborbite.Tests.Tutorial;

public sealed class ListenerTests : GuideFixture
{
    private const int Id = 2001;
    private const string Sofa = """
        <YachtItem name="Target" ItemID="7001001"><HitArea Radius="1"/><Image name="Picture"/><Node name="Dust"/></YachtItem>
        """;

    /// <summary>
    /// The middle is the centre of a 1920 by 1080 screen, where a target without a position of its
    /// own lies; the other point is 440 to its right, clear of the targets used with it.
    /// </summary>
    private static readonly Vector2 middle = new(960, 540), aside = new(1400, 540);

    [Fact]
    public void A_long_press_counts_after_a_whole_second_on_the_furniture_and_opens_its_skins()
    {
        EnterScene("Fixture", inWorld: Sofa);
        Show(FinishCondition.ClickBtn, TriggerAction.LongPressTipsForBubble, HandType.LongTouch);

        // A drag that goes nowhere is a plain hold, here too short by a tenth of a second.
        Game.Drag(middle, middle, seconds: 0.9);
        Input.Feed.Press(middle);
        // This press lasts 2.1 seconds but slips off the target after 0.5. Coming back for another
        // 1.5 does not make up for it: one press must stay on the target throughout.
        foreach ((Vector2 point, double seconds) in new[] { (middle, 0.5), (aside, 0.1), (middle, 1.5) })
        {
            Input.Feed.Move(point);
            Game.Seconds(seconds);
        }
        Input.Feed.Release(middle);
        Game.Frames();
        Assert.Equal(Id, Game.TutorialStep);
        Assert.False(UIManager.CheckPanelOpeningByName(Common.HomeItemSkinDialog));

        Game.Drag(middle, middle, seconds: 1.1);
        Assert.False(IsTutorialOpening);
        Assert.True(UIManager.CheckPanelOpeningByName(Common.HomeItemSkinDialog));
    }

    /// <param name="busySeconds">For how long the player still clicks as he did in the kitchen, three times a second.</param>
    /// <param name="isSeen">Whether the step is there after that.</param>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1.8, true)]
    [InlineData(3, false)]
    public void A_step_that_any_click_ends_outlasts_those_that_were_meant_for_the_kitchen(double busySeconds, bool isSeen)
    {
        EnterScene("Fixture");
        UseTable(Step(Id, TriggerType.FirstTigerMachine));
        CheckTutorial(TriggerType.FirstTigerMachine);
        Game.WaitUntil(() => BeginnerGuidePanel.Existing is { IsOpened: true });
        for (double busy = 0; busy < busySeconds; busy += 0.3)
        {
            Game.TapAt(middle);
            Game.Seconds(0.3);
        }
        // Clicks come 0.3 seconds apart. Those of the first 1.8 seconds are swallowed, but the
        // protection does not last as long as the clicking does: by 3 seconds one of them has
        // ended the step.
        Assert.Equal(isSeen, IsTutorialOpening);

        // A pause of 0.65 seconds is enough for the next click to count, also when nobody clicked
        // before.
        Game.Seconds(0.65);
        Game.TapAt(middle);
        Assert.False(IsTutorialOpening);
    }

    [Theory]
    [InlineData(1.9, true)]
    [InlineData(2.1, false)]
    public void A_double_click_may_take_two_seconds(double gap, bool counts)
    {
        EnterScene("Fixture", inWorld: Sofa);
        Show(FinishCondition.ClickBtn, TriggerAction.BubbleDialog, HandType.DoubleClick);
        Game.TapAt(middle);
        Game.Seconds(gap);
        Game.TapAt(middle);
        Assert.Equal(counts, !IsTutorialOpening);
    }

    [Fact]
    public void A_slider_counts_at_its_end_before_it_is_let_go()
    {
        ShowSlider(most: 10);
        // The slider is 400 wide and centred, so this goes from its left end to its half: 200 /
        // 400 of 10 gives 5, and letting go there ends nothing.
        Game.Drag(middle - new Vector2(200, 0), middle);
        Assert.Equal(Id, Game.TutorialStep);
        Assert.Equal(5, Game.Find<Slider>("Target").Value);

        Input.Feed.Press(middle);
        Game.Frames();
        // The point lies beyond the slider's right end at 1160, which drives the value to its
        // maximum while the press is still held.
        Input.Feed.Move(aside);
        Game.Frames(2);
        Assert.False(IsTutorialOpening);
    }

    [Fact]
    public void A_slider_with_no_way_to_go_only_has_to_be_touched()
    {
        ShowSlider(most: 0);
        // At x = 1400 this tap misses the slider, which ends at 1160, so it must not count as a
        // touch.
        Game.TapAt(aside);
        Assert.Equal(Id, Game.TutorialStep);
        Game.TapAt(middle);
        Game.Frames();
        Assert.False(IsTutorialOpening);
    }

    [Fact]
    public void A_rectangular_hole_closes_in_on_its_target_and_lets_only_clicks_on_that_through()
    {
        GuidanceMask mask = ShowMask("""<GuidanceEventPenetrate/><RectGuidanceController Target="../Target"/>""", at: "0 0");
        // The hole starts as wide as the screen needs: half the diagonal of 1920 by 1080 is about
        // 1101.5. The tolerance allows for the shrinking done in the first frames.
        Assert.Equal(1101.5, mask.Holes.Single().Area.Width / 2, tolerance: 10);
        // The target reaches 100 sideways and 50 up and down from the middle, so (90, 40) is on it
        // and (90, 60) just off. The second point is inside the still huge hole and yet hits the
        // mask: the target decides, not the hole.
        Assert.Equal(("Target", "Mask"), (Aim.Hit(middle + new Vector2(90, 40))?.Name, Aim.Hit(middle + new Vector2(90, 60))?.Name));

        Game.Seconds(4);
        Assert.InRange(Vector2.Distance(new Vector2(200, 100), mask.Holes.Single().Area.Size), 0, 0.5);
    }

    [Fact]
    public void A_round_hole_begins_shut_on_its_target_and_without_a_passage_the_mask_takes_every_click()
    {
        GuidanceMask mask = ShowMask("""<GuidanceEventPenetrate/><CircleGuidanceController Target="../Target"/>""", at: "300 -100");
        Rect hole = mask.Holes.Single().Area;
        // Offset and width are added so that one bound holds both near zero.
        Assert.InRange(Vector2.Distance(new Vector2(300, -100), hole.Center) + hole.Width, 0, 0.5);
        Assert.Equal("Mask", Aim.Hit(middle + new Vector2(300, -100))?.Name);
    }

    private GuidanceMask ShowMask(string components, string at)
    {
        // The controllers find the target by a path relative to the mask, so the two must stay
        // siblings.
        EnterScene("Fixture", $"""
            <Image name="Target" at="{at}" size="200 100" CatchesTaps="true"/>
            <GuidanceMask name="Mask" stretch="0" CatchesTaps="true">{components}</GuidanceMask>
            """);
        return Game.Find<GuidanceMask>("Mask");
    }

    private void ShowSlider(int most)
    {
        EnterScene("Fixture", $"""<Slider name="Target" size="400 60" MaxValue="{most}" Value="0"/>""");
        Show(FinishCondition.DragSliderToMax, TriggerAction.Slider, HandType.DragSlider);
    }

    private void Show(FinishCondition end, TriggerAction kind, HandType hand)
    {
        var circle = new CircleClick { assetPath = "Target", handtype = (int)hand };
        var action = new ConfigureTable.Action { type = (int)kind, textId = 540002, dialogue = new(), circleClick = circle };
        UseTable(new TutorialInfo { id = Id, trigger = (int)TriggerType.FirstTigerMachine, finishCondition = (int)end, action = action });
        CheckTutorial(TriggerType.FirstTigerMachine);
        // Reporting the trigger only starts the step; gestures played before it is shown would be
        // lost on it.
        Game.WaitUntil(() => Game.TutorialStep == Id);
    }
}
