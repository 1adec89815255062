/*
 * Checks the invented players that fill the rankings: Cast derives its members from an account
 * name, and RivalScores gives their points at a moment of a Run. Both have to be repeatable and
 * never take points back. The tables must be loaded first, which each GameDriver does in Begin.
 */
using Harborbite.ConfigureTable;
using Harborbite.Playtest.Driving;
using Harborbite.Services.Calendar;
using Harborbite.Services.Players;

namespace Harborbite.Tests.Services;

public sealed class CastTests
{
    [Fact]
    public void An_account_always_meets_the_same_cast_and_another_account_another_one()
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => CDManager.Load() });
        var cast = new Cast("A");
        Assert.Equal(cast.Members, new Cast("A").Members);
        Assert.NotEqual(cast.Members, new Cast("B").Members);
        Assert.Equal(Cast.Size, cast.Members.DistinctBy(member => member.Name).Count());
        Assert.True(cast.Members.DistinctBy(member => member.Picture).Count() > 50, "A ranking shows the same faces again and again.");
        foreach (CastMember member in cast.Members)
        {
            // One step of the first argument adds at least one level, and the total is held to 50
            // here; the second argument is the ceiling, reached at 999.
            Assert.InRange(member.LevelsWon(4, 900), member.LevelsWon(3, 900) + 1, 50);
            Assert.Equal(900, member.LevelsWon(999, 900));
        }
    }

    [Theory]
    [InlineData("tournament", 2, 56, 1)]
    [InlineData("goldenhat", 200, 3100, 10)]
    [InlineData("fruitrun", 40, 1400, 10)]
    public void Rivals_rise_in_steps_to_the_end_of_the_run_and_never_fall(string kind, int least, int most, int step)
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => CDManager.Load() });
        Run run = LocalCalendar.Find(kind, 2982)!;
        var scores = new RivalScores(least, most, step);
        IReadOnlyList<CastMember> rivals = new Cast("A").RivalsIn(run, 19);
        Assert.Equal(19, rivals.Distinct().Count());
        foreach (CastMember rival in rivals)
        {
            int[] rising = [.. Enumerable.Range(0, 200).Select(hour => scores.Of(rival, run, run.Start, run.Start.AddHours(hour)))];
            // Equal to its own sorted copy means that no hour has fewer points than the one
            // before.
            Assert.Equal(rising.Order(), rising);
            Assert.All(rising, score => Assert.Equal(0, score % step));
            // The final score may lie one step below the least, so 200 with steps of 10 allows
            // 190.
            Assert.InRange(rising[^1], least - step, most);
            Assert.InRange(scores.Of(rival, run, run.End.AddHours(-20), run.End), 0, rising[^1]);
        }
    }
}
