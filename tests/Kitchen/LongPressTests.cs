/*
 * Holds down a lone button, with no level loaded, and counts how often its long-press event fires
 * before and after the hold ends in one of three ways.
 */
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Kitchen;

public sealed class LongPressTests
{
    [Theory]
    [InlineData("let go")]
    [InlineData("moved off")]
    [InlineData("switched off")]
    public void A_held_button_acts_at_once_and_after_half_a_second_again_and_again_until_it_is(string end)
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => { } });
        Node plus = Template.Parse("""<Button size="2 2"><Image CatchesTaps="true"/><LongPressHandle/></Button>""").Instantiate();
        int count = 0;
        plus.Require<LongPressHandle>().LongPressEventHandle.Add(() => count++);

        Input.Feed.Press(Aim.At(plus));
        game.Seconds(0.5);
        Assert.Equal(1, count);
        // One action came with the press, so this range allows 14 to 20 repeats within the second.
        game.Seconds(1);
        Assert.InRange(count, 15, 21);

        if (end == "let go")
            Input.Feed.Release(Aim.At(plus));
        else if (end == "moved off")
            Input.Feed.Move(Vector2.One);
        else
            plus.Require<Button>().Interactable = false;
        // The end of the hold takes effect here, before the count is reset, so an action in this
        // step is not held against it.
        game.Frames();
        count = 0;
        game.Seconds(1);
        Assert.Equal(0, count);
    }
}
