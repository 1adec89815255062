using Harborbite.ConfigureTable;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Journey;

/// <summary>One level that was won, and the purse with which its last try began.</summary>
/// <param name="Behind">The steps that were recommended by then and could not be paid for.</param>
public sealed record Stage(LevelInfo Level, int Tries, int Spent, int InHand, int Earned, int Behind);

/// <summary>Writes down a journey level by level, and judges its economy.</summary>
public sealed class Diary(TextWriter output)
{
    public const int MostTries = 5;

    /// <summary>Gold is a wall for a player who lacks more recommended steps than this.</summary>
    private const int MostStepsBehind = 4;

    /// <summary>Gold is of little use in a restaurant whose upgrades take less than this share of what it brings in.</summary>
    private const double LeastSpentShare = 0.7;

    private readonly List<Stage> stages = [];
    private readonly List<Shift> losses = [];
    private int spent;
    private (int Gold, int Behind) atStart;
    private TimeSpan waited;

    public IReadOnlyList<Stage> Stages => stages;

    /// <summary>How often the present level has been lost.</summary>
    public int Losses => losses.Count;

    public void NoteSpent(int gold) => spent += gold;

    public void NoteWait(TimeSpan time) => waited += time;

    public void NoteStart(int stepsBehind) => atStart = (PlayerRuntimeData.PlayerGolds(), stepsBehind);

    public void NoteShift(LevelInfo level, Shift shift)
    {
        if (!shift.Won)
        {
            losses.Add(shift);
            return;
        }

        if (stages is [])
            output.WriteLine("level  tries  spent  in hand  behind  earned  diamonds  lost by");
        var stage = new Stage(level, Losses + 1, spent, atStart.Gold, PlayerRuntimeData.PlayerGolds() - atStart.Gold, atStart.Behind);
        stages.Add(stage);
        output.WriteLine($"{NameOf(level),5}{stage.Tries,7}{spent,7}{stage.InHand,9}{stage.Behind,8}{stage.Earned,8}"
            + $"{PlayerRuntimeData.PlayerDiamons(),10}  {string.Join(", ", losses.Select(loss => loss.Result).Distinct())}");
        losses.Clear();
        spent = 0;
    }

    public static string NameOf(LevelInfo level) => $"{level.lvl}-{level.subLvl}";

    public IEnumerable<string> Misses()
    {
        foreach (var restaurant in stages.GroupBy(stage => stage.Level.region))
        {
            if (restaurant.MaxBy(stage => stage.Behind) is { Behind: > MostStepsBehind } worst)
                yield return $"gold is a wall in restaurant {restaurant.Key}: {worst.Behind} steps behind at {NameOf(worst.Level)}";
            if (SpentShare(restaurant) is < LeastSpentShare and var share)
                yield return $"gold is of little use in restaurant {restaurant.Key}: {share:P0} of it was spent";
        }
    }

    public string Figures(GameDriver game) => stages is [] ? "no level won"
        : $"{stages.Count} levels in {stages.Sum(stage => stage.Tries)} tries, at most {stages.Max(stage => stage.Tries)} for one; "
        + $"{SpentShare(stages):P0} of {stages.Sum(stage => stage.Earned)} gold spent, at most {stages.Max(stage => stage.InHand)} in hand "
        + $"and {stages.Max(stage => stage.Behind)} steps behind; "
        + $"{game.SecondsPlayed / 60:0} minutes played, {waited.TotalMinutes:0} waited";

    /// <summary>What the last level earns comes too late to be spent.</summary>
    private static double SpentShare(IEnumerable<Stage> some) =>
        (double)some.Sum(stage => stage.Spent) / Math.Max(1, some.SkipLast(1).Sum(stage => stage.Earned));
}
