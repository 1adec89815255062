using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Tests.Engine.Text;

public sealed class TextFieldTests : EngineTest
{
    private readonly TextField name;
    private readonly List<string> events = [];

    public TextFieldTests()
    {
        name = Template.Parse("""<Canvas><Node name="Name" like="Parts/TextField"/></Canvas>""").Instantiate().GetBelow<TextField>()!;
        name.Changed.Add(events.Add);
        name.EditEnded.Add(text => events.Add($"ended {text}"));
        Frames();
        Click(new Vector2(960, 540));
    }

    private Label Shown => name.Node.Child<Label>("View/Content/Text");

    [Theory]
    [InlineData("abc", "abXc", Key.Left)]
    [InlineData("abc", "Xbc", Key.Home, Key.Delete, Key.Backspace)]
    [InlineData("abc", "aX", Key.SelectLeft, Key.SelectLeft)]
    [InlineData("abc", "Xabc", Key.SelectHome, Key.Left)]
    [InlineData("abc", "X", Key.SelectAll)]
    [InlineData("a𠮷", "aX", Key.Backspace, Key.Delete, Key.Right)]
    public void Keys_move_select_and_erase_whole_characters(string typed, string expected, params Key[] keys)
    {
        Input.Feed.Type(typed);
        Array.ForEach(keys, Input.Feed.PressKey);
        Input.Feed.Type("X");
        Frames(keys.Length + 1);

        Assert.Equal(expected, name.Text);
    }

    [Fact]
    public void Typing_is_filtered_and_limited_and_ends_once_with_a_click_elsewhere()
    {
        name.Limit = 3;
        name.Validator = (_, _, typed) => char.IsLetter(typed) ? char.ToUpper(typed) : '\0';
        Input.Feed.Type("a1b\ncd");
        Frames();
        Assert.NotNull(Input.EditedArea);

        Click(new Vector2(10, 10));
        Input.Feed.PressKey(Key.Backspace);
        Input.Feed.PressKey(Key.Enter);
        Frames(2);

        Assert.Equal(["ABC", "ended ABC"], events);
        Assert.Null(Input.EditedArea);
    }

    [Theory]
    [InlineData("abe\u0301", "ab")]
    [InlineData("a👍🏽c", "ac")]
    public void A_character_of_several_units_fits_whole_or_not_at_all(string typed, string expected)
    {
        name.Limit = 3;
        Input.Feed.Type(typed);
        Frames();
        Assert.Equal(expected, name.Text);
    }

    [Fact]
    public void A_composition_is_shown_but_joins_the_text_only_when_it_is_confirmed()
    {
        Input.Feed.Compose("すし");
        Input.Feed.PressKey(Key.Enter);
        Frames();
        Assert.Equal("", name.Text);
        Assert.Equal("すし", Shown.Text);
        Assert.False(name.Placeholder!.Enabled);
        Assert.True(name.IsFocused);

        Input.Feed.Type("寿司");
        Frames();
        Assert.Equal("寿司", Shown.Text);
        Assert.Equal(["寿司"], events);
    }

    [Fact]
    public void The_caret_stays_in_sight_in_a_long_text_and_follows_a_click()
    {
        Input.Feed.Type(new string('W', 40));
        Frames();
        Assert.True(name.Node.WorldRect.Contains(name.Node.Child("View/Content/Caret").Position));

        Input.Feed.PressKey(Key.Home);
        Seconds(1);
        Click(Shown.Node.View.ToScreen(Shown.Node.LocalToWorld(Shown.BoxesOf(2, 3)[0].At(new Vector2(0.2f, 0.5f)))));
        Input.Feed.Type("i");
        Frames();

        Assert.StartsWith("WWiW", name.Text);
    }

    private void Click(Vector2 at)
    {
        Input.Feed.Press(at);
        Input.Feed.Release(at);
        Frames(2);
    }
}
