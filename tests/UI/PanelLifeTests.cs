/*
 * Drives panels made from small templates through opening, closing, covering, queueing and
 * destruction, and checks which are shown, what stays locked and which clicks are heard. A
 * template has to be registered before its panel opens, which Open does in one step and Provide
 * does alone. Opening and closing are animated, so time must pass before a result is read: the
 * inherited Close waits a second, while panel.Close() and UIManager.ClosePanel return at once. A
 * popup with a QueuePlace that cannot open yet makes OpenPanel return null and waits.
 */
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.UI;

public sealed class PanelLifeTests : PanelTest
{
    [Fact]
    public void The_dim_layer_closes_a_panel_once_it_is_open_and_its_body_never_does()
    {
        WinBase panel = Open("Plain")!;
        // This click on the dim layer falls into the opening and must not close the panel. The one
        // at the centre hits the body, and only the third, on the dim layer of an open panel, may
        // close it.
        Click(900, 0);
        Seconds(1);
        Click(0, 0);
        Assert.True(panel.IsOpened);

        Click(900, 0);
        Seconds(1);
        Assert.Empty(Shown);
        AssertNothingIsLocked();
    }

    [Fact]
    public void The_last_word_holds_at_every_moment_of_the_animations()
    {
        WinBase panel = Open("Plain")!;
        // Twelve values of first and twenty of second give 240 pairs of moments at which a close
        // cuts into an opening and an opening into a closing. One panel serves for all rounds, so
        // anything a round leaves behind shows in the next.
        for (int first = 0; first < 36; first += 3)
        {
            for (int second = 0; second < 60; second += 3)
            {
                UIManager.OpenPanel("Plain");
                Frames(first);
                panel.Close();
                Frames(second);
                UIManager.OpenPanel("Plain");
                Seconds(1.5);
                Assert.True(panel.Node.Active);
                Assert.Equal(1, Stack.PanelShowListCount());
                Assert.False(Input.IsLocked);
                Click(panel.CloseBtn!.Node);
                Frames(first);
                UIManager.OpenPanel("Plain");
                Frames(second);
                panel.Close();
                Seconds(1.5);
                Assert.False(panel.Node.Active);
                Assert.Equal(0, Stack.PanelShowListCount());
                AssertNothingIsLocked();
            }
        }
    }

    [Fact]
    public void From_the_moment_it_closes_nothing_on_a_panel_answers_until_it_opens_again()
    {
        Assets.Put(Template.FullPath("Main/Slow"), Template.Parse("""
            <SlowToLeave like="Parts/Panel">
              <Node name="BG"><Button name="Inside" at="100 0" size="80"/></Node>
              <Button name="Beside" at="-800 0" size="80"/>
            </SlowToLeave>
            """));
        WinBase panel = UIManager.OpenPanel("Slow")!;
        List<string> heard = [];
        foreach (string name in new[] { "BG/Inside", "Beside" })
            panel.Node.Child<Button>(name).Clicked.Add(() => heard.Add(name));

        // In each round both buttons are heard a second after the opening and silent half a second
        // into the closing, when the delayed animation still keeps them on the screen. Two rounds
        // therefore give four entries, and the second proves that the buttons recover.
        for (int opening = 0; opening < 2; opening++)
        {
            Seconds(1);
            ClickBoth();
            panel.Close();
            Seconds(0.5);
            ClickBoth();
            Seconds(2);
            UIManager.OpenPanel("Slow");
        }
        Assert.Equal(["BG/Inside", "Beside", "BG/Inside", "Beside"], heard);

        void ClickBoth()
        {
            Click(panel.Node.Child("BG/Inside"));
            Click(panel.Node.Child("Beside"));
        }
    }

    /// <summary>
    /// The button is 112 high, so with the margin its centre must end 56 + 24 = 80 from the click.
    /// A click 30 above it moves the panel down by 50, and one 80 above needs no move. At height
    /// -350 the lower edge lies at 540 - 350 - 150 = 40, too little for 50 down, so the panel goes
    /// up by 30 + 80 = 110 instead. A click two seconds old no longer counts.
    /// </summary>
    [Theory]
    [InlineData(0, 30, 50)]
    [InlineData(0, -30, -50)]
    [InlineData(2, 30, 0)]
    [InlineData(0, 80, 0)]
    [InlineData(0, 30, -110, -350)]
    [InlineData(0, -30, 110, 230)]
    public void What_spends_opens_beside_the_place_of_a_recent_click_and_only_its_panel_moves(
        double secondsSince, float click, float shift, float height = 0)
    {
        Assets.Put(Template.FullPath("Main/Spending"), Template.Parse($"""
            <PlainPanel like="Parts/Panel">
              <Node name="BG" at="0 {height}" size="600 300">
                <Button name="Buy" size="400 112"><KeepsFromPointer/></Button>
                <Node name="Cook" at="-700 0"><StandsOnFloor/></Node>
              </Node>
            </PlainPanel>
            """));
        // The second round shows that the shift is worked out from the panel's own place again and
        // does not add up.
        for (int opening = 0; opening < 2; opening++)
        {
            Click(0, height + click);
            Seconds(secondsSince);
            WinBase panel = UIManager.OpenPanel("Spending")!;
            Seconds(1);

            // Out of the way by a margin of 24, but neither off the screen nor behind the counters.
            Assert.Equal(540 + height - shift, panel.Node.Child("BG/Buy").ScreenPosition.Y, 0.01f);
            // Cook is a child of the BG that moves, so its unchanged height means that the shift
            // has been made up for.
            Assert.Equal(540 + height, panel.Node.Child("BG/Cook").ScreenPosition.Y, 0.01f);
            Close("Spending");
        }
    }

    [Fact]
    public void A_tall_panel_makes_room_for_the_pointer_and_stays_on_the_screen()
    {
        const int ScreenHeight = 1080, ButtonHeight = 112;
        Assets.Put(Template.FullPath("Main/Tall"), Template.Parse($"""
            <PlainPanel like="Parts/Panel" Counters="None">
              <Node name="BG" at="0 -24" size="600 880">
                <Node name="Ribbon" anchor="top" at="0 -16" size="400 112"/>
                <Button name="Buy" at="0 -360" size="400 {ButtonHeight}"><KeepsFromPointer/></Button>
              </Node>
            </PlainPanel>
            """));
        // The button's centre lies at -24 - 360 = -384, so the clicks run from 86 below it to 84
        // above it and push the panel both ways. At rest the lower edge has only 540 - 24 - 440 =
        // 76 to spare, which a click just above the centre nearly uses up.
        for (int click = -470; click <= -300; click += 10)
        {
            Click(0, click);
            WinBase panel = UIManager.OpenPanel("Tall")!;
            Seconds(1);

            Node body = panel.Node.Child("BG");
            float lowerEdge = body.ScreenPosition.Y - 440;
            float upperEdge = body.Child("Ribbon").ScreenPosition.Y + 56;
            // Clicks are measured from the middle of the screen and ScreenPosition from its lower
            // edge, hence the half height added here.
            float fromPointer = Math.Abs(body.Child("Buy").ScreenPosition.Y - (ScreenHeight / 2 + click));
            Assert.True(lowerEdge >= -0.01f, $"After a click at {click}, the panel's lower edge is off the screen.");
            Assert.True(upperEdge <= ScreenHeight + 0.01f, $"After a click at {click}, the panel's ribbon is off the screen.");
            Assert.True(fromPointer > ButtonHeight / 2, $"After a click at {click}, the button lies under the pointer.");
            Close("Tall");
        }
    }

    [Fact]
    public void The_scene_stays_dark_while_one_panel_follows_another()
    {
        WinBase card = Open("Card", "Stacking='StaysVisible'")!;
        Seconds(1);
        // Stepping aside hides even a panel that is declared to stay visible, and its dim layer
        // goes with it.
        card.StepAside();
        Open("Shelves");
        WatchTheDark();
        Assert.False(card.Node.Active);
        UIManager.ClosePanel("Shelves");
        card.ComeBack();
        WatchTheDark();

        Open("Small", "Stacking='StaysVisible'");
        WatchTheDark();
        UIManager.ClosePanel("Small");
        WatchTheDark();

        // Next has to wait while the card is open, so that closing the card hands over to it
        // within the watched frames.
        Open("Next", "QueuePlace='1'");
        card.Close();
        WatchTheDark();
        Assert.Equal(["Next"], Shown);
        Close("Next");
        Assert.Empty(Shown);

        void WatchTheDark()
        {
            for (int frame = 0; frame < 60; frame++)
            {
                Frames(1);
                // Multiplies what each panel's dim layer lets through. One full layer of 0.87
                // leaves 0.13, while two would leave about 0.017, so two panels in mid-change must
                // share the darkness between them in every frame.
                float light = Scenes.FindAll<WinBase>().Aggregate(1f, (sum, panel) => sum * (1 - panel.Node.Require<Image>().Alpha));
                Assert.Equal(0.13f, light, 0.001f);
            }
        }
    }

    [Fact]
    public void A_panel_that_opens_again_lies_in_front_of_those_that_stay()
    {
        WinBase early = Open("Early")!;
        Seconds(1);
        Close("Early");
        Open("Late", "Stacking='StaysVisible'");
        Seconds(1);
        // This brings back the same panel object, which is older than Late and would lie behind it
        // if opening did not move it forward.
        UIManager.OpenPanel("Early");
        Seconds(1);
        Assert.True(early.IsInFront);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(60)]
    public void A_destroyed_panel_leaves_no_lock_and_no_waiting_queue(int frames)
    {
        WinBase panel = Open("First", "QueuePlace='10'")!;
        Open("Second", "QueuePlace='51'");
        Frames(frames);

        // After 5 frames the panel is still opening, after 60 it has had time to settle. In both
        // cases its destruction has to release Second, which was queued behind it.
        panel.Node.Destroy();
        Seconds(1);
        Assert.Equal(["Second"], Shown);
        Close("Second");

        AssertNothingIsLocked();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_popup_opens_together_with_a_panel_that_is_on_its_way(bool wasQueuedBefore)
    {
        Provide("Offer", "QueuePlace='54'");
        // Closing Earlier would let the waiting offer out, but Chosen opens with no frame between.
        // That is why ClosePanel is called directly here: the inherited Close would let a second
        // pass and the offer would take the free place.
        if (wasQueuedBefore)
        {
            Open("Earlier");
            Seconds(1);
            UIManager.OpenPanel("Offer");
            UIManager.ClosePanel("Earlier");
        }
        Open("Chosen");
        Frames(5);
        UIManager.OpenPanel("Offer");
        Seconds(1);
        Assert.Equal(["Chosen"], Shown);
        Close("Chosen");
        Assert.Equal(["Offer"], Shown);
    }

    [Fact]
    public void Popups_wait_for_the_stack_and_for_rewards_and_then_come_one_by_one_by_priority()
    {
        Open("Plain");
        Seconds(1);
        Provide("Gift", "QueuePlace='54'");
        Provide("Exchange", "QueuePlace='54'");
        Provide("Banner", "QueuePlace='9' Stacking='Beside'");
        Assert.All(["Gift", "Exchange", "Banner", "Gift"], name => Assert.Null(UIManager.OpenPanel(name)));
        // An open rewards panel holds the queue back, so closing Plain alone brings up nothing.
        Global.SetRewardPanel(new Node("Rewards"), isClose: false);
        Close("Plain");
        Assert.Empty(Shown);

        Global.SetRewardPanel(null, isClose: true);
        Open("Notice", "QueuePlace='2'");
        // Freeing the gate again while a popup is on show must not bring up a second one.
        Global.SetRewardPanel(null, isClose: true);
        Seconds(1);

        // Banner (9) leaves as soon as the gate is freed, before Notice has been asked for. Notice
        // (2) then overtakes the two popups of 54, which keep the order of their requests. Gift
        // was requested twice but gets one turn.
        string[] turns = ["Banner", "Notice", "Gift", "Exchange"];
        foreach (string next in turns)
        {
            Assert.Equal([next], Shown);
            Close(next);
        }
        Assert.Empty(Shown);
    }

    [Theory]
    [InlineData(false, 0.3, false)]
    [InlineData(false, 0.6, true)]
    [InlineData(true, 0.3, true)]
    public void A_panel_that_opens_by_itself_hears_a_click_only_once_it_can_have_been_seen(bool isAskedFor, double seconds, bool hears)
    {
        var opener = new Node("Opener", UIManager.UIRoot) { Size = new Vector2(100), LocalPosition = new Vector2(-900, 0) }.Add<Button>();
        opener.Clicked.Add(() => Open("Plain"));
        // A panel opened from within a click handler counts as asked for and hears its close
        // button after 0.3 seconds. One that opens without a click is still deaf then and hears at
        // 0.6.
        if (isAskedFor)
            Click(opener.Node);
        else
            Open("Plain");

        Seconds(seconds);
        Click(UIManager.GetPanelByName("Plain")!.CloseBtn!.Node);
        Seconds(1);

        Assert.Equal(hears, Shown is []);
    }

    [Fact]
    public void Arguments_wait_in_the_queue_with_their_panel_which_may_answer_the_back_key_itself()
    {
        Assets.Put(Template.FullPath("Main/Stairs"), Template.Parse("""<Stairs like="Parts/Panel" QueuePlace="1"/>"""));
        Open("Plain");
        Seconds(1);
        Assert.Null(UIManager.Open(new Stairs.Args(Steps: 1)));
        Assert.Null(UIManager.Open(new Stairs.Args(Steps: 5)));
        Close("Plain");

        // Looking for the last panel offers it the key first, and null means that the panel took
        // it. With one step the first call gives null and the second the panel, so the arguments
        // of the first request have held; five steps would give null twice.
        Assert.Null(Stack.TheLastPanelInList());
        Assert.IsType<Stairs>(Stack.TheLastPanelInList());
    }

    [Theory]
    [InlineData(Common.SettingPanel, false)]
    [InlineData(Common.ShopPanel, true)]
    [InlineData(Common.DeviceUpgradePanel + "3", true)]
    public void A_covered_panel_is_hidden_unless_it_is_one_that_stays(string covered, bool stays)
    {
        // The stacking is read from the game's own panel, so this test follows the real
        // declarations.
        ProvideLike(covered);
        WinBase below = UIManager.OpenPanel(covered)!;
        Seconds(1);
        Open("Stubborn", "Escape='Nothing'");
        Seconds(1);
        Assert.Equal(stays, below.Node.Active);
        // The panel on top keeps the key to itself, and it is not passed on to the one below, even
        // if that is still visible.
        Assert.Null(Stack.TheLastPanelInList());

        Close("Stubborn");
        Assert.Same(below, Stack.TheLastPanelInList());
        below.Close();
        Assert.Null(Stack.TheLastPanelInList());
    }

    [Fact]
    public void The_level_panel_opens_for_the_next_sub_level_of_a_playable_level_and_is_not_taken_over_while_it_waits()
    {
        CDManager.Load();
        PlayerRuntimeData.Load();
        List<int> statuses = PlayerRuntimeData.GetLevels(1);
        statuses.Clear();
        statuses.AddRange([(int)ELevelStatus.LS_Passed3, (int)ELevelStatus.LS_Passed1, (int)ELevelStatus.LS_Usable]);
        ProvideLike(Common.LevelSelectPanel);
        Open("Plain");
        Seconds(1);

        // Levels 0 and 4 have no entry in the list of three statuses, and two errors are expected.
        // Level 2 has one sub-level passed, so its second is chosen. Level 3 is usable too, but
        // its request comes while the panel is waiting and must not change the choice.
        foreach (int level in new[] { 0, 1, 4, 2, 3 })
            UIManager.CheckOpenLevelPanel(level);
        Close("Plain");

        Assert.Equal(2, TakeErrors().Length);
        Assert.Equal([Common.LevelSelectPanel], Shown);
        Assert.Same(CDManager.Table<LevelInfoTable>().GetLevelInfo(1, 2, 2), PlayerRuntimeData.LevelInfo);
    }

    [Fact]
    public void A_new_scene_has_new_panels_on_its_own_canvas()
    {
        WinBase old = Open("Plain")!;
        // Five frames leave the panel in the middle of its opening, so its locks have to end with
        // the old scene.
        Frames(5);
        EnterCity();
        AssertNothingIsLocked();

        WinBase fresh = Open("Plain")!;

        Assert.NotSame(old, fresh);
        Assert.Equal("UI/Top/Plain", fresh.Node.Path);
        Assert.True(fresh.Node.IsActiveInTree);
    }

    /// <summary>
    /// Holds the closing animation back for a second, which leaves time to click on a panel that is
    /// closing but still visible.
    /// </summary>
    private sealed class SlowToLeave : StandardPanel
    {
        protected override void AnimateClosing() => After(1, base.AnimateClosing);
    }

    private sealed class Stairs : StandardPanel
    {
        private int steps;

        /// <summary>
        /// Takes the key as long as steps are left: with one step the first call returns true and
        /// the next false.
        /// </summary>
        public override bool TakeEscape() => steps-- > 0;

        protected override void Fill() => steps = Given<Args>()!.Steps;

        public sealed record Args(int Steps) : PanelArgs(nameof(Stairs));
    }
}
