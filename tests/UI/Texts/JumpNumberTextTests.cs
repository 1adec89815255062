/*
 * Checks how a JumpNumberText counts from one number to another: which values it hands to its
 * callback, when it reports the end, and what hiding, stopping or asking again does to a running
 * count.
 */
using Harborbite.UI.Texts;

namespace Harborbite.Tests.UI.Texts;

public sealed class JumpNumberTextTests : EngineTest
{
    private readonly JumpNumberText number;
    private readonly List<int> shown = [];
    private int ends;

    public JumpNumberTextTests() => number = new Node("Gold").Add<JumpNumberText>();

    [Theory]
    [InlineData(1, 1.0)]
    [InlineData(2, 0.5)]
    public void A_count_rises_from_the_old_value_and_ends_once(float rate, double seconds)
    {
        number.JumpRate = rate;
        number.ChangeTargetWithAnim(100, 160, shown.Add, () => ends++);
        Assert.Equal([100], shown);

        Seconds(seconds / 2);
        // Asking for the target already under way must neither restart the count nor end it:
        // halfway from 100 to 160 the value stays 130. Asked once more after the end, it must not
        // report a second end.
        number.ChangeTargetWithAnim(160, shown.Add, () => ends++);
        Assert.Equal((130, 0), (shown[^1], ends));

        Seconds(seconds / 2 + 0.05);
        number.ChangeTargetWithAnim(160, shown.Add, () => ends++);
        Assert.Equal((160, 1), (shown[^1], ends));
        Assert.Equal(shown.Order(), shown);
    }

    [Fact]
    public void A_step_of_one_shows_at_once()
    {
        number.ChangeTargetWithAnim(7, 8, shown.Add, () => ends++);

        Assert.Equal((8, 1), (Assert.Single(shown), ends));
    }

    [Fact]
    public void No_stale_number_stays_on_a_text_that_was_hidden_or_stopped()
    {
        number.ChangeTargetWithAnim(500, shown.Add);
        Seconds(0.3);
        number.Node.Active = false;
        // Hiding the text jumps to the target, and a count begun while hidden does the same.
        Assert.Equal(500, shown[^1]);

        number.ChangeTargetWithAnim(900, shown.Add);
        Assert.Equal(900, shown[^1]);

        number.Node.Active = true;
        number.ChangeTargetWithAnim(100, shown.Add);
        Seconds(0.3);
        number.StopJumpText();
        Seconds(1);
        // After 0.3 of a second the count from 900 to 100 stands near 900 - 240 = 660 and must
        // stay there once stopped.
        Assert.InRange(shown[^1], 600, 700);

        number.ChangeTargetWithAnim(100, shown.Add);
        Seconds(1.1);
        Assert.Equal(100, shown[^1]);
    }

    /// <summary>
    /// The tag runs from the first changed digit to the end, so 1295 to 1305 marks 305 although the
    /// last 5 is the same. Equal numbers get no tag.
    /// </summary>
    [Theory]
    [InlineData(1295, 1305, "1<size=62>305</size>")]
    [InlineData(999, 1000, "<size=62>1000</size>")]
    [InlineData(99995, 100003, "1<size=62>00003</size>")]
    [InlineData(41, 42, "4<size=62>2</size>")]
    [InlineData(42, 42, "42")]
    public void Changed_digits_get_their_own_size(int before, int now, string expected) =>
        Assert.Equal(expected, JumpNumberText.GetPerCharJumpText(before, now, 62));
}
