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
    [InlineData("covered")]
    [InlineData("unfocused")]
    public void A_press_that_is_broken_off_ends_once_and_without_a_click(string how)
    {
        string scroller = how == "dragged" ? "ScrollView" : "Node";
        Node canvas = OnCanvas($"""
            <{scroller} name="List" size="900"><Node name="A" size="200"/></{scroller}>
            <Button name="Cover" size="400" active="false"/>
            """);
        Node button = canvas.Child("List/A");
        Listen(button);

        Press(0, 0);
        button.Active = how != "hidden";
        canvas.Child("Cover").Active = how == "covered";
        Input.IsLocked = how == "locked";
        if (how == "destroyed")
            button.Destroy();
        App.Current.SetFocused(how != "unfocused");
        float end = how switch { "dragged" => 50, "left" => 150, _ => 0 };
        Move(0, end);
        button.Active = true;
        Input.IsLocked = false;
        Release(0, end);

        Assert.Equal(["down", "up"], heard);
    }

    [Theory]
    [InlineData("short", 0.9, "A")]
    [InlineData("long", 1.1, "")]
    [InlineData("the pointer has gone on", 0.5, "A")]
    [InlineData("still pressed", 0.5, "A")]
    [InlineData("dragged", 0.5, "")]
    [InlineData("covered", 0.5, "")]
    [InlineData("moved away", 0.5, "")]
    [InlineData("switched off", 0.5, "")]
    [InlineData("second of a double click that has locked input", 0.5, "A")]
    [InlineData("second of a double click on what has given way", 0.5, "C")]
    public void A_click_that_meets_a_lock_waits_for_its_end_and_reaches_its_own_control_or_none(
        string what, double seconds, string answering)
    {
        Node canvas = OnCanvas("""
            <Button name="B" size="400"/>
            <Button name="A" size="200"/>
            <Button name="C" size="200" active="false"/>
            """);
        foreach (Button button in canvas.AllBelow<Button>(includeHidden: true))
            button.Clicked.Add(() => heard.Add(button.Node.Name));
        canvas.Child("C").Active = what.EndsWith("given way");
        if (what.StartsWith("second"))
            Click(0, 0);
        canvas.Child("C").Active = false;

        Input.IsLocked = true;
        Press(0, 0);
        if (what == "dragged")
            Move(0, 50);
        if (what != "still pressed")
            Release(0, what == "dragged" ? 50 : 0);
        if (what == "the pointer has gone on")
            Move(800, 0);
        Seconds(seconds);
        canvas.Child("C").Active = what == "covered";
        canvas.Child("A").LocalPosition += new Vector2(what == "moved away" ? 300 : 0, 0);
        canvas.Child<Button>("A").Interactable = what != "switched off";
        Input.IsLocked = false;
        Seconds(0.1);
        if (what == "still pressed")
            Release(0, 0);
        Seconds(1);

        Assert.Equal(answering, string.Join(' ', heard));
    }

    [Theory]
    [InlineData("""<Button name="B" size="200"/>""", 0.3, 0, "A")]
    [InlineData("""<Button name="B" size="200"/>""", 0.6, 0, "A B B")]
    [InlineData("""<Button name="B" size="900 200"/>""", 0.3, 100, "A B B")]
    [InlineData("""<Button name="B" size="200" LeadsOn="true"/>""", 0.3, 0, "A")]
    [InlineData("""<Button name="B" size="200" LeadsOn="true"/>""", 0.3, 0, "A B B", true)]
    [InlineData("""<Button name="B" size="1920 1080"/>""", 0.3, 0, "A B B")]
    [InlineData("""<Button name="B" size="1920 1080" IncludesChildren="false"/>""", 0.3, 0, "A")]
    [InlineData("""<PressListener name="B" size="200"/>""", 0.1, 0, "A B B")]
    public void Quick_clicks_on_one_place_are_for_what_lay_there_when_they_began(
        string next, double gap, float step, string answering, bool leadsOn = false)
    {
        Node canvas = OnCanvas($"""<Button name="A" size="200"/><Node name="Next" active="false">{next}</Node>""");
        canvas.Child<Button>("A").LeadsOn = leadsOn;
        foreach (Button button in canvas.AllBelow<Button>(includeHidden: true))
            button.Clicked.Add(() => heard.Add(button.Node.Name));
        canvas.Find<PressListener>("Next/B")?.Pressed = () => heard.Add("B");

        Click(0, 0);
        canvas.Child("A").Active = false;
        canvas.Child("Next").Active = true;
        for (int click = 1; click <= 2; click++)
        {
            Seconds(gap);
            Click(click * step, 0);
        }

        Assert.Equal(answering, string.Join(' ', heard));
    }

    [Theory]
    [InlineData(false, 0.3, 3)]
    [InlineData(true, 0.3, 1)]
    [InlineData(true, 0.6, 3)]
    public void Quick_clicks_on_what_spends_are_one(bool countsOnce, double gap, int answers)
    {
        Button button = OnCanvas("""<Button name="A" size="200"/>""").Child<Button>("A");
        button.CountsOnce = countsOnce;
        button.Clicked.Add(() => heard.Add("A"));
        for (int click = 0; click < 3; click++)
        {
            Click(0, 0);
            Seconds(gap);
        }

        Assert.Equal(answers, heard.Count);
    }

    [Fact]
    public void Who_clicks_too_soon_on_what_has_come_up_need_not_stop_to_be_heard()
    {
        Node panel = OnCanvas("""<Surface name="Panel"><Button name="A" size="200"/></Surface>""").Child("Panel");
        panel.Require<Surface>().AcceptsClicksFrom = Time.Shown + 0.5;
        panel.Child<Button>("A").Clicked.Add(() => heard.Add($"click {heard.Count}"));
        for (int click = 0; click < 4; click++)
        {
            Click(0, 0);
            Seconds(0.28);
        }

        Assert.Equal(2, heard.Count);
    }

    /// <summary>As on a map whose menu slides back when a panel has closed.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("""<Button name="Layer" size="1920 1080" IncludesChildren="false" Interactable="false"/>""")]
    [InlineData("""<PressListener name="PanOfLostLevel" size="200" Interactable="false"/>""")]
    public void Who_clicks_where_a_button_is_still_to_come_is_heard_once_it_is_there(string before)
    {
        Node canvas = OnCanvas($"""<Button name="A" size="200" active="false"/><Node name="Before">{before}</Node>""");
        canvas.Child<Button>("A").Clicked.Add(() => heard.Add("click"));

        Click(0, 0);
        canvas.Child("Before").Active = false;
        canvas.Child("A").Active = true;
        Seconds(0.3);
        Click(0, 0);

        Assert.Single(heard);
    }

    [Fact]
    public void A_button_that_covers_another_during_a_click_hears_the_next_click()
    {
        Node canvas = OnCanvas("""<Button name="Covered" size="200"/><Button name="Menu" size="200" active="false"/>""");
        canvas.Child<Button>("Covered").Clicked.Add(() => heard.Add("covered"));
        canvas.Child<Button>("Menu").Clicked.Add(() => heard.Add("menu"));

        Press(0, 0);
        canvas.Child("Menu").Active = true;
        Release(0, 0);
        Seconds(0.3);
        Click(0, 0);

        Assert.Equal(["menu"], heard);
    }

    /// <summary>As after a voyage on the map, which a click shortens.</summary>
    [Fact]
    public void Who_hurries_a_moment_and_clicks_on_is_heard_half_a_second_later()
    {
        Button button = OnCanvas("""<Button name="A" size="200"/>""").Child<Button>("A");
        button.Clicked.Add(() => heard.Add("click"));

        Input.IsLocked = true;
        Click(0, 0);
        PointerDispatcher.DropKeptClick();
        Input.IsLocked = false;
        for (int click = 0; click < 3; click++)
        {
            Seconds(0.28);
            Click(0, 0);
        }

        Assert.Equal(2, heard.Count);
    }

    [Theory]
    [InlineData(200)]
    [InlineData(26)]
    public void Who_misses_a_button_by_a_little_is_heard_by_it_at_once(float size)
    {
        Button button = OnCanvas($"""<Button name="A" size="{size}"/>""").Child<Button>("A");
        button.Clicked.Add(() => heard.Add("click"));

        Click(size / 2 + 6, 0);
        Seconds(0.3);
        Click(size / 2 - 8, 0);

        Assert.Single(heard);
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

    [Fact]
    public void A_button_that_moves_in_with_its_panel_gets_the_click_though_another_part_of_that_is_under_the_pointer_by_then()
    {
        Node panel = OnCanvas("""
            <Node name="Panel" scale="0.5"><Node name="A" at="300 0" size="100"/><Button name="Rest" size="400"/></Node>
            """).Child("Panel");
        Listen(panel.Child("A"));

        Press(150, 0);
        panel.Scale = Vector2.One;
        Release(150, 0);

        Assert.Equal("click 1", heard[^1]);
    }

    [Theory]
    [InlineData(950, 0, 1)]
    [InlineData(970, 0, 0)]
    [InlineData(950, 550, 0)]
    public void What_lies_out_of_sight_beside_the_picture_cannot_be_clicked(float x, float y, int clicks)
    {
        Listen(OnCanvas("""<Node name="A" at="960 540" size="1200"/>""").Child("A"));
        Click(x, y);
        Assert.Equal(clicks, heard.Count(notice => notice == "click 1"));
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

    private sealed class Surface : Component, IComesUp
    {
        public double AcceptsClicksFrom { get; set; }
    }

    /// <summary>Answers the press, as the things of a kitchen do.</summary>
    private sealed class PressListener : Component, IPressHandler
    {
        public Action? Pressed { get; set; }

        public bool Interactable { get; set; } = true;

        void IPressHandler.PointerDown(PointerEvent pointer) => Pressed?.Invoke();

        void IPressHandler.PointerUp(PointerEvent pointer)
        {
        }

        protected override void Created() => HitArea.EnsureOn(Node);
    }
}
