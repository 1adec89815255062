/*
 * Checks UI widgets on small trees of nodes, mostly written as XML and hung on a canvas by
 * OnCanvas, which comes from PanelTest together with the means to press, move, release and let
 * time pass. A test notes the resting state, plays a gesture or a call, and compares sprites,
 * places, scales or active flags. Time goes on through Seconds and Frames, so the length of a wait
 * decides which state an assert sees. Some tests set static game state first, such as the level or
 * the language, because the widget reads it from there.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Tests.UI;

public sealed class WidgetTests : PanelTest
{
    [Fact]
    public void A_button_that_is_switched_off_while_held_returns_to_its_looks_and_frees_the_camera()
    {
        // The scale is not 1, so that a button which returns to full size instead of its own 0.75
        // fails below.
        Node node = OnCanvas("""<Node name="B" like="Parts/BlueButton" scale="0.75" order="500" layer="TmUILayer"/>""").Child("B");
        Image face = node.Require<Image>();
        Button button = node.Require<Button>();
        // The caption is recorded before the press, since both the press and the grey state may
        // change it.
        Label text = node.Child<Label>("Text");
        (Vector2 Place, Color Outline) caption = (text.Node.LocalPosition, text.Outline);

        Press(0, 0);
        Seconds(0.5);
        Assert.Equal("btn-blue-pressed", face.Sprite!.Name);
        // Holding the button leaves an entry in this dictionary. The last assert of the test
        // relies on it being cleared, although the button is switched off before the finger is
        // lifted.
        Assert.False(TouchEventsManager.MoveableDict.IsEmpty);
        button.Interactable = false;
        Assert.Equal("btn-grey", face.Sprite.Name);
        Assert.NotEqual(caption.Outline, text.Outline);
        // The release reaches a button that is already off. Only after it is the button switched
        // on again, which must give the blue sprite and not the pressed one.
        Release(0, 0);
        Seconds(0.5);
        button.Interactable = true;

        Assert.Equal("btn-blue", face.Sprite.Name);
        Assert.Equal(new Vector2(0.75f), node.Scale);
        Assert.Equal(caption, (text.Node.LocalPosition, text.Outline));
        AssertNothingIsLocked();
    }

    [Theory]
    [InlineData("Vertical")]
    [InlineData("Horizontal")]
    public void A_long_list_reuses_the_rows_that_leave_the_view(string direction)
    {
        Node node = OnCanvas($"""
            <ScrollView name="List" size="600" Content="Content">
              <ScrollList Direction="{direction}"/>
              <Node name="Content"/>
              <Node name="Row" size="100" active="false"/>
            </ScrollView>
            """).Child("List");
        ScrollList list = node.Require<ScrollList>();
        Node content = node.Child("Content");
        // The direction in which the content moves to show later rows: up in a vertical list, left
        // in a horizontal one. The rows themselves lie the opposite way, hence the -900 below.
        Vector2 onward = direction == "Vertical" ? Vector2.UnitY : -Vector2.UnitX;
        List<int> rendered = [];
        // Reused rows can stand in any order among the children, so their numbers are sorted
        // before they are compared.
        int[] Rows() => [.. content.Children.Where(row => row.Active).Select(row => int.Parse(row.Name)).Order()];

        // Rows count from 0 and row n lies at n * 100. A view of 600 that starts at row 1 is given
        // seven rows, 1 to 7: six that fill it and one to spare.
        list.InitScrollList(node.Child("Row"), 50, (row, _) => rendered.Add(row), contentIndex: 1);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7], rendered);
        // The view now spans 350 to 950, which touches rows 3 to 9. Rows 1 and 2 have left it, so
        // just 8 and 9 are rendered anew.
        content.AnchoredPosition = onward * 350;
        Frames();
        Assert.Equal([8, 9], rendered[7..]);
        Assert.Equal(onward * -900, content.Child("9").AnchoredPosition);

        list.BackBottom();
        // Ten rows are 1000 long, so the furthest offset is 1000 - 600 = 400 and rows 4 to 9 fill
        // the view. The list has to come back from the end of 50 rows.
        list.SetChildCount(10);
        Assert.Equal([4, 5, 6, 7, 8, 9], Rows());
        // An empty list switches its rows off but keeps all seven as children, ready for reuse.
        list.SetChildCount(0);
        Assert.Equal((0, 7), (Rows().Length, content.Children.Count));
    }

    [Fact]
    public void A_gift_board_closes_by_itself_unless_another_was_shown_since()
    {
        LimitBoardAni first = new Node("A").Add<LimitBoardAni>();
        LimitBoardAni second = new Node("B").Add<LimitBoardAni>();
        int closings = 0;
        // The callback is set on the second board alone, so a closing of the first would not be
        // counted here.
        second.SetCloseCallback(() => closings++);

        first.DisplayBoard();
        Seconds(2);
        second.DisplayBoard();
        // By now 5.5 seconds have passed since the first board was shown and 3.5 since the second.
        Seconds(3.5);
        // The count spans the wait as well as this call. If both ran the callback, the assert
        // would see 2.
        second.CloseSoonBoard(doCloseCallback: true);

        Assert.True(first.IsOpened);
        Assert.Equal(Vector2.Zero, second.Node.Scale);
        Assert.Equal(1, closings);
    }

    [Fact]
    public void A_preview_is_put_away_by_a_second_click_on_its_gift_and_does_not_return_with_its_panel()
    {
        Node panel = OnCanvas("""
            <Node name="Panel">
              <Node name="A" size="50"/>
              <Node name="B" size="50"/>
              <Node name="Preview" like="UI/Rewards/RewardPreview"/>
            </Node>
            """).Child("Panel");
        var preview = panel.Child<RewardPreview>("Preview");
        var board = panel.Child<LimitBoardAni>("Preview/Bubble");
        // Clicks the gifts in turn and tells after each whether the preview is fully open: board
        // opened, at full size, and with its catcher active. The spread runs the query at once and
        // in order, which matters because each click depends on the one before.
        bool[] Click(params string[] gifts) => [.. gifts.Select(gift =>
        {
            preview.Show([new Reward(Reward.Diamonds, 5)], panel.Child(gift));
            Seconds(0.5);
            return board.IsOpened && board.Node.Scale == Vector2.One && panel.Child("Preview/Catcher").Active;
        })];

        // A opens the preview, B takes it over while it is open, B again closes it, and A opens it
        // anew.
        Assert.Equal([true, true, false, true], Click("A", "B", "B", "A"));
        panel.Active = false;
        panel.Active = true;
        Assert.False(board.Node.Active);
        Assert.False(panel.Child("Preview/Catcher").Active);
        // A was also the last gift shown. A preview that still remembered it would take this for
        // the second click and stay closed.
        Assert.Equal([true], Click("A"));
    }

    [Fact]
    public void A_click_puts_away_only_the_nearest_sheet()
    {
        // Both ancestors of the leaf bear an order, so both could be taken for its sheet; the
        // nearer one has to go.
        Node outer = OnCanvas("""
            <Node name="Outer" order="5"><Node name="Inner" order="6">
              <Image name="Leaf" size="100" CatchesTaps="true"><CloseParent/></Image>
            </Node></Node>
            """).Child("Outer");
        Click(0, 0);
        Assert.True(outer.Active);
        Assert.False(outer.Child("Inner").Active);
    }

    [Fact]
    public void A_cover_that_lies_in_a_scene_is_shown_and_hidden_by_its_name()
    {
        Node cover = OnCanvas("""<Image name="Cover" size="100"><MaskPanel/></Image>""").Child("Cover");
        // The cover starts out active in the tree and has put itself away after these frames, yet
        // OpenPanel must still find it by its node's name.
        Frames(2);
        List<bool> shown = [cover.Active];
        UIManager.OpenPanel("Cover");
        shown.Add(cover.Active);
        Close("Cover");
        shown.Add(cover.Active);
        Assert.Equal([false, true, false], shown);
    }

    [Fact]
    public void A_lamp_flashes_in_turn_and_has_its_usual_order_when_it_comes_back()
    {
        Node lamp = OnCanvas("""
            <Image name="Lamp" size="100" order="7">
              <FlashSeveralImage Sprits="ui/res-key, ui/res-diamond" Interval="0.5"/>
              <AutoResetSortingOrderOnDisable SortingOrder="3"/>
            </Image>
            """).Child("Lamp");
        List<string> shown = [];
        for (int i = 0; i < 3; i++)
        {
            // Slightly longer than the interval, so each look falls just after a change: at 0.51,
            // 1.02 and 1.53 seconds. The first change leads to the second sprite of the list,
            // which is why the diamond comes first.
            Seconds(0.51);
            shown.Add(lamp.Require<Image>().Sprite!.Name);
        }
        // Switching the lamp off is what replaces its order of 7 by the component's 3.
        lamp.Active = false;
        Assert.Equal(["res-diamond", "res-key", "res-diamond"], shown);
        Assert.Equal(3, lamp.Order);
    }

    [Fact]
    public void A_dragged_list_tells_each_step_of_the_drag()
    {
        ScrollEvent list = OnCanvas("""
            <ScrollEvent name="List" size="300" Content="Content"><Node name="Content" size="300 900"/></ScrollEvent>
            """).Child("List").Require<ScrollEvent>();
        List<string> steps = [];
        list.actOnBeginDrag = () => steps.Add("begin");
        list.actOnDrag = () => steps.Add("drag");
        list.actOnEndDrag = () => steps.Add("end");
        Press(0, 0);
        Move(0, 60);
        Move(0, 90);
        Release(0, 90);
        // One drag can report several steps, so repeats are dropped and the first appearance of
        // each kind is compared.
        Assert.Equal(["begin", "drag", "end"], steps.Distinct());
    }

    [Fact]
    public void A_stretched_button_returns_to_rest_and_a_spent_effect_is_gone()
    {
        Node canvas = OnCanvas("""
            <Node name="Button"><StretchEnterBtn X="1" ScaleX="1.4"/></Node>
            <Node name="Effect"><DeleteEffect AliveTime="0.5"/></Node>
            """);
        Node button = canvas.Child("Button");
        button.Require<StretchEnterBtn>().GoStretch(totalTime: 1, enterTime: 0.4f);
        Seconds(0.4);
        // The stretch peaks when the enter time ends; the range leaves room for the frame at which
        // time stops.
        Assert.InRange(button.Scale.X, 1.3f, 1.4f);
        // This makes 1.1 seconds in all, past the button's total of 1 and the effect's life of
        // 0.5.
        Seconds(0.7);
        Assert.Equal(Vector2.One, button.Scale);
        Assert.Equal(1f, button.Opacity);
        Assert.Equal((Node?)null, canvas.Find("Effect"));
    }

    [Theory]
    [InlineData(LevelType.LT_Normal, "title_2")]
    [InlineData(LevelType.LT_Tournament, "title_0")]
    public void A_hard_level_has_a_ribbon_of_its_own_but_not_in_a_tournament(LevelType type, string expected)
    {
        Node ribbon = OnCanvas("""<Node name="R" like="Parts/LevelRibbon"/>""").Child("R");
        var title = ribbon.Child<Label>("TitleTxt");
        Color usual = title.Outline;
        // ChangeBg is not told the type of the level, so this has to be set first. Both cases pass
        // "2" and a diff of 2; the type alone decides between title_2 and title_0.
        PlayerRuntimeData.LevelInfo = new LevelInfo { diff = 2, levelType = (int)type };

        ChangePanelBg.Instance.ChangeBg("2", EChangeBg.ECB_Pause, ribbon);
        ChangePanelBg.Instance.ChangeTitleTxt(title);
        Seconds(0.2);

        Assert.Equal(expected, ribbon.Require<Image>().Sprite!.Name);
        // A tournament must leave the outline as it was, and a normal hard level must change it.
        Assert.Equal(type == LevelType.LT_Tournament, title.Outline == usual);
    }

    [Fact]
    public void Titles_suit_the_language_in_use_although_the_player_has_chosen_none()
    {
        // Set before the ribbon is built, so that the title's component meets Korean from its
        // start.
        LanguageManager.Instance.CurrentLanguage = LanguageType.Korean;

        Node ribbon = OnCanvas("""<Node name="R" like="Parts/LevelRibbon"/>""");

        // The variable holds the canvas and not the node R, so GetChild has to search deeper than
        // the direct children.
        Assert.Equal(BtnColorType.KrJpPanelTitle, UIHelper.GetChild<BtnTxtAddShadowOutline>(ribbon, "TitleTxt")!.BtnColor);
    }
}
