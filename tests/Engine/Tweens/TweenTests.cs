using Harborbite.Engine.Tweens;

namespace Harborbite.Tests.Engine.Tweens;

public class TweenTests : EngineTest
{
    private readonly Node node;
    private int completions;

    public TweenTests() => node = new Node("Target");

    [Fact]
    public void A_tween_takes_its_first_value_after_its_delay_and_eases_out_by_default()
    {
        node.TurnTo(110, 1).Delayed(1).OnComplete(() => completions++);
        Seconds(0.5);
        node.Rotation = 10;
        Seconds(1);
        Assert.Equal(85, node.Rotation, 0.01f);

        Seconds(2);
        Assert.Equal(110, node.Rotation);
        Assert.Equal(1, completions);
        Assert.False(Tween.IsRunning(node));
    }

    [Theory]
    [InlineData("stop", 0, 50)]
    [InlineData("complete", 1, 100)]
    [InlineData("destroy", 0, 50)]
    public void Only_completing_runs_the_callback_of_a_tween_that_is_cut_short(string how, int expectedCompletions, float expectedAngle)
    {
        node.TurnTo(100, 1).Eased(Ease.Linear).WithId("turn").OnComplete(() => completions++);
        Seconds(0.5);
        if (how == "destroy")
            node.Destroy();
        else
            Tween.StopAll("turn", complete: how == "complete");
        Seconds(1);

        Assert.Equal(expectedCompletions, completions);
        Assert.Equal(expectedAngle, node.Rotation, 0.01f);
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 20)]
    public void A_looping_chain_starts_anew_or_plays_back_and_calls_in_every_forward_pass(bool yoyo, float angleInSecondPass)
    {
        new Chain(node).Then(node.TurnTo(20, 1).Eased(Ease.Linear)).Call(() => completions++).Pause(1).Looped(3, yoyo);
        Seconds(2.5);
        Assert.Equal(angleInSecondPass, node.Rotation, 0.01f);

        Seconds(5);
        Assert.Equal(20, node.Rotation);
        Assert.Equal(yoyo ? 2 : 3, completions);
    }

    [Fact]
    public void A_path_goes_through_its_points_at_an_even_speed()
    {
        var path = new Spline([new Vector2(0, 0), new Vector2(1, 0), new Vector2(10, 0)]);

        Assert.Equal((Vector2.Zero, new Vector2(10, 0)), (path.At(0), path.At(1)));
        Assert.Equal(5, path.At(0.5f).X, 0.3f);
    }

    [Fact]
    public void No_ease_jumps()
    {
        foreach (Ease ease in Enum.GetValues<Ease>())
            Assert.All(Enumerable.Range(0, 1000),
                i => Assert.True(Math.Abs(ease.At((i + 1) / 1000f) - ease.At(i / 1000f)) < 0.05f, $"{ease} at {i}"));
    }
}
