using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Text;

namespace Harborbite.Tests.Engine.Controls;

public sealed class ControlTests : PointerTest
{
    [Fact]
    public void A_group_keeps_exactly_one_toggle_on()
    {
        Node group = OnCanvas("""
            <ToggleGroup/>
            <Toggle name="A" size="100" IsOn="true"/>
            <Toggle name="B" size="100" at="200 0"/>
            """);
        List<string> changes = [];
        group.AllBelow<Toggle>().ForEach(toggle => toggle.Changed.Add(on => changes.Add($"{toggle.Node.Name} {on}")));

        Click(200, 0);
        Click(200, 0);

        Assert.Equal(["A False", "B True"], changes);
    }

    [Fact]
    public void A_slider_follows_the_pointer_within_its_bounds()
    {
        Node node = OnCanvas("""<Slider name="S" size="400 50" Value="7" MaxValue="10" WholeNumbers="true"/>""").Child("S");
        var slider = node.Require<Slider>();
        List<float> values = [slider.Value];
        slider.Changed.Add(values.Add);

        Press(-115, 0);
        Move(0, 300);
        Move(900, 0);
        Release(900, 0);

        Assert.Equal([7, 2, 5, 10], values);
    }

    [Fact]
    public void A_list_glides_on_springs_back_and_comes_to_rest()
    {
        var view = OnCanvas("""<Node name="List" like="Parts/ScrollView"/>""").Child<ScrollView>("List");
        Node content = view.Content!;
        content.Size = content.Size with { Y = 2500 };

        Press(0, 0);
        Move(0, -200);
        Assert.InRange(content.AnchoredPosition.Y, -150, -50);
        Release(0, -200);
        Seconds(1);
        Assert.Equal(0, content.AnchoredPosition.Y, 0.1f);

        Press(0, 0);
        for (int y = 20; y <= 200; y += 20)
            Move(0, y);
        Release(0, 200);
        Seconds(4);
        Assert.InRange(content.AnchoredPosition.Y, 400, 1000);

        Input.Feed.Scroll(-100);
        Seconds(1);
        Assert.Equal(1, view.Progress.Y, 0.001f);
        view.Scrolled.Add(_ => Assert.Fail("It still moves."));
        Seconds(1);
        view.Scrolled.Clear();

        Click(364, 225);
        Assert.Equal(0, view.Progress.Y, 0.001f);
        content.Size = content.Size with { Y = 100 };
        Frames();
        Assert.False(view.Bar!.Node.Active);
    }

    [Fact]
    public void A_drop_down_changes_on_a_choice_and_not_on_a_click_beside_it()
    {
        Node node = OnCanvas("""<DropDown name="D" like="Parts/DropDown" Options="One, Two"/>""").Child("D");
        var dropDown = node.Require<DropDown>();

        Click(0, 0);
        Click(700, 0);
        Assert.False(dropDown.IsOpen);
        Assert.Equal(0, dropDown.Value);

        Click(0, 0);
        Click(node.Branch().Single(row => row.Name == "Two"));
        Assert.False(dropDown.IsOpen);
        Assert.Equal(1, dropDown.Value);
        Assert.Equal("Two", node.Child<Label>("Caption").Text);
    }

    [Theory]
    [InlineData("""RowLayout Spacing="10" FitWidth="true" """, "-110 0, 0 0, 110 0", "320 400")]
    [InlineData("""ColumnLayout Align="0 1" Padding="20" """, "-130 155, -130 105, -130 55", "400 400")]
    [InlineData("""GridLayout Spacing="60 10" FitHeight="true" """, "-80 30, 80 30, 0 -30", "400 110")]
    public void Layouts_place_the_shown_children(string layout, string places, string size)
    {
        Node box = OnCanvas($"""
            <Node name="Box" size="400"><{layout}/>
              <Node name="A" size="100 50"/>
              <Node name="Hidden" size="100 50" active="false"/>
              <Node name="B" size="100 50" pivot="top-left" anchor="top"/>
              <Node name="Apart" size="100 50"><OutsideLayout/></Node>
              <Node name="C" size="100 50"/>
            </Node>
            """).Child("Box");

        box.Require<Layout>().Rebuild();

        Assert.Equal(
            places, string.Join(", ", "ABC".Select(name => box.Child($"{name}")).Select(n => Pair(n.LocalPosition + n.Rect.Center))));
        Assert.Equal(size, Pair(box.Size));
    }

    [Fact]
    public void Four_where_three_fit_stand_in_two_even_rows()
    {
        string children = string.Concat("ABCD".Select(name => $"""<Node name="{name}" size="20"/>"""));
        Node box = OnCanvas($"""<Node name="Box" size="100"><GridLayout Columns="3" EvenRows="true"/>{children}</Node>""").Child("Box");

        box.Require<Layout>().Rebuild();

        Assert.Equal(["-10 10", "10 10", "-10 -10", "10 -10"], box.Children.Select(child => Pair(child.LocalPosition)));
    }

    private static string Pair(Vector2 value) => $"{(int)value.X} {(int)value.Y}";
}
