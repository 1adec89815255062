using Harborbite.Content;
using Harborbite.Content.Tables.Levels;
using Harborbite.Level;
using Harborbite.Playtest.Balance;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Playtest;

/// <summary>The tuner against a pretended cook, whose true chances are known.</summary>
public sealed class TunerTests : IDisposable
{
    private const string Recipe = """
        <Levels City="1">
          <Restaurant Id="2" FirstLevel="11" LastLevel="30" Goals="Gold Likes TimedDishes HoldOut">
            <Special Level="16" SubLevel="2" Hardness="0.5"/>
          </Restaurant>
        </Levels>
        """;

    /// <summary>The row that is too much for each cook who is there to see that rows are fair; he finds the others easier.</summary>
    private static readonly Dictionary<CookTrial, string> tooMuch = new()
    {
        [CookTrial.Pressed] = "19-3",
        [CookTrial.Eased] = "19-1",
        [CookTrial.Stuck] = "18-1",
        [CookTrial.Helped] = "16-1",
    };

    private readonly DirectoryInfo project = Directory.CreateTempSubdirectory("harborbite-tuner-");

    public TunerTests() => File.WriteAllText(Path.Combine(project.CreateSubdirectory("content/cities/1").FullName, "levels.xml"), Recipe);

    public void Dispose() => TempFolder.Delete(project.FullName);

    [Fact]
    public void Every_band_is_hit_and_rows_that_no_hardness_helps_are_reported_with_the_reason()
    {
        var findings = new Tuner(Read(), (plan, cook, hardness, number) => plan.Name switch
        {
            "17-3" => new Shift(ECheckResult.ECR_Burned),
            "18-3" => new Shift(ECheckResult.ECR_TimeOverWin),
            _ => Play(plan, cook, hardness, number),
        }).Run(_ => { });

        var troubles = findings.Where(finding => finding.Trouble is not null).ToDictionary(one => one.Plan.Name, one => one.Trouble);
        Assert.Equal(["17-3", "18-3"], troubles.Keys.Order());
        Assert.Contains("at its easiest, and lost mostly by ECR_Burned", troubles["17-3"]);
        Assert.Contains("at its hardest", troubles["18-3"]);

        var written = Read();
        Assert.All(findings.Where(finding => finding.Trouble is null).Select(finding => finding.Plan).GroupBy(plan => plan.Band), band =>
            Assert.InRange(band.Average(plan => TrueChance(plan, written.HardnessOf(plan))), band.Key.MinWins, band.Key.MaxWins));
    }

    [Fact]
    public void A_row_that_is_unfair_where_wins_or_losses_have_brought_the_difficulty_becomes_easier()
    {
        var findings = new Tuner(Read(), Play).Run(_ => { }).ToDictionary(finding => finding.Plan.Name);

        Assert.All(tooMuch, row => Assert.InRange(
            TrueChance(findings[row.Value].Plan, findings[row.Value].Tuned.Hardness + 0.2f), row.Key.MinFairRate - 0.05, 0.9));
        Assert.InRange(TrueChance(findings["20-3"].Plan, findings["20-3"].Tuned.Hardness), Band.ThirdStar.MinWins, Band.ThirdStar.MaxWins);
    }

    [Fact]
    public void It_goes_on_after_an_interruption_does_a_row_again_when_asked_and_leaves_a_hand_set_one_alone()
    {
        var broken = new Tuner(Read(), (plan, cook, hardness, number) =>
            plan.SubLevel < 3 ? throw new IOException() : Play(plan, cook, hardness, number));
        Assert.ThrowsAny<Exception>(() => broken.Run(_ => { }));

        var restaurant = Read();
        var again = restaurant.Rows.Select(row => row.Plan).Single(plan => plan.Name == "20-3");
        float before = restaurant.HardnessOf(again);
        new Tuner(restaurant, Play).Reopen([again]);

        Assert.Equal(before, Read().HardnessOf(again));
        var waiting = new Tuner(Read(), Play).Waiting.ConvertAll(plan => plan.Name);
        Assert.Equal(["20-3"], waiting.Where(name => name.EndsWith("-3")));
        Assert.Equal(40, waiting.Count);
        Assert.DoesNotContain("16-2", waiting);
    }

    /// <summary>The kitchen grows with the levels, and like goals are harder than the rest.</summary>
    private static double TrueChance(RowPlan plan, float hardness) =>
        0.99 / (1 + Math.Exp((hardness - 0.3 - 0.5 * plan.Progress + (plan.Goal == LevelGoal.Likes ? 0.2 : 0)) / 0.05));

    private static Shift Play(RowPlan plan, CookTrial cook, float hardness, int number)
    {
        if (tooMuch.TryGetValue(cook, out string? hardRow))
            hardness += plan.Name == hardRow ? 0.2f : -0.1f;
        var luck = new Random(plan.RowIndex);
        bool wins = Enumerable.Range(0, number + 1).Select(_ => luck.NextDouble()).ToList()[^1] < TrueChance(plan, hardness);
        return new Shift(wins ? ECheckResult.ECR_TimeOverWin : ECheckResult.ECR_TimeOverFail);
    }

    private RestaurantPlan Read() => Assert.Single(CityLevels.Read(new ContentBuild(project.FullName, project.FullName)));
}
