using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;

namespace Harborbite.Tests.Engine.Controls;

public sealed class PointerDispatcherTests : PointerTest
{
    private readonly List<string> heard = [];

    [Theory]
    [InlineData("""<Image name="Glow" size="400"/>""", "A")]
    [InlineData("""<Image name="Cover" size="400" CatchesTaps="true"/>""", null)]
    [InlineData("""<Image name="Cover" size="400" CatchesTaps="true" input="false"/>""", "A")]
    [InlineData("""<Button name="B" size="400"/>""", "B")]
    [InlineData("""<Button name="B" size="400" order="-1"/>""", "A")]
    [InlineData("""<Button name="B" size="400" Interactable="false"/>""", null)]
    [InlineData("""<Button name="B"><Image name="Face" size="400"/></Button>""", "B")]
    [InlineData("""<Image name="B" size="400"><Button/><HitArea Offset="90 90" Radius="100"/></Image>""", "A")]
    [InlineData("""<Clipping name="Window" at="300 0" size="100"><Button name="B" size="900"/></Clipping>""", "A")]
    [InlineData(
        """<Button name="B" size="900" IncludesChildren="false"><Image name="Body" size="50" CatchesTaps="true"/></Button>""", null)]
    public void A_click_reaches_the_frontmost_thing_that_catches_it(string inFront, string? answering)
    {
        Node canvas = OnCanvas($"""<Button name="A" size="200"/>{inFront}""");
        foreach (Button button in canvas.AllBelow<Button>())
            button.Clicked.Add(() => heard.Add(button.Node.Name));

        Click(0, 0);

        Assert.Equal(answering, heard.SingleOrDefault());
        Assert.Equal(answering is not null, PointerDispatcher.ShowsHand);
    }

    [Theory]
    [InlineData("hidden")]
    [InlineData("destroyed")]
    [InlineData("locked")]
    [InlineData("dragged")]
    [InlineData("left")]
    public void A_press_that_is_broken_off_ends_once_and_without_a_click(string how)
    {
        string scroller = how == "dragged" ? "ScrollView" : "Node";
        Node button = OnCanvas($"""<{scroller} name="List" size="900"><Node name="A" size="200"/></{scroller}>""").Child("List/A");
        Listen(button);

        Press(0, 0);
        button.Active = how != "hidden";
        Input.IsLocked = how == "locked";
        if (how == "destroyed")
            button.Destroy();
        float end = how switch { "dragged" => 50, "left" => 150, _ => 0 };
        Move(0, end);
        (button.Active, Input.IsLocked) = (true, false);
        Release(0, end);

        Assert.Equal(["down", "up"], heard);
    }

    [Fact]
    public void Quick_clicks_are_counted_and_a_button_cannot_shrink_out_of_one()
    {
        Node button = OnCanvas("""<Node name="A" size="200"/>""").Child("A");
        Listen(button);

        Click(0, 0);
        Click(0, 0);
        Seconds(1);
        Press(98, 0);
        button.Scale = new Vector2(0.9f);
        Release(98, 0);

        Assert.Equal(["click 1", "click 2", "click 1"], heard.Where(note => note.StartsWith("click")));
    }

    [Theory]
    [InlineData(0, 0, "Circle Box")]
    [InlineData(0.9f, 0.9f, "Box")]
    [InlineData(0.5f, -0.5f, "Circle Triangle Box")]
    [InlineData(2, -0.5f, "")]
    public void Areas_of_the_world_are_found_by_their_shape_from_front_to_back(float x, float y, string expected)
    {
        Template.Parse("""
            <Node>
              <HitArea name="Circle" order="5" Radius="1"/>
              <HitArea name="Box" size="2"/>
              <HitArea name="Triangle" Points="0 -0.1, 0 -2, 3 -2"/>
              <Canvas name="Interface"><HitArea name="NotOfTheWorld" stretch="0"/></Canvas>
            </Node>
            """).Instantiate();

        Assert.Equal(expected, string.Join(' ', HitArea.AllAt(new Vector2(x, y)).Select(area => area.Node.Name)));
    }

    private void Listen(Node node)
    {
        var listener = node.Add<PointerListener>();
        listener.Pressed.Add(_ => heard.Add("down"));
        listener.Released.Add(_ => heard.Add("up"));
        listener.Clicked.Add(pointer => heard.Add($"click {pointer.ClickCount}"));
    }
}
