using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Playtest.Balance;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Journey;

/// <summary>One level that was won on the way to a key, and the purse with which its last try began.</summary>
/// <param name="Behind">The steps that were recommended by then and could not be paid for.</param>
/// <param name="Earned">The gold of the win, and of the replays before it.</param>
/// <param name="Drift">By how much the dynamic difficulty was higher at the first try than the tuner takes it to be.</param>
public sealed record Stage(LevelInfo Level, int Tries, int Spent, int InHand, int Earned, int Behind, float Drift);

/// <summary>Writes down a journey level by level.</summary>
public sealed class Diary(TextWriter output)
{
    /// <summary>No key may take more tries than this, over all the sub-levels that lead to it; for who counts stars, no star.</summary>
    public const int MaxTries = 10;

    private readonly List<Stage> stages = [];
    private readonly List<Shift> losses = [];
    private readonly List<string> helps = [];
    private int helpsWritten;
    private (int Spent, int Earned) gold;
    private (int Gold, int Behind, float Drift) atStart;
    private TimeSpan waited;

    /// <summary>Whether the player wants every star, not only the keys.</summary>
    public bool CountsStars { get; init; }

    public IReadOnlyList<Stage> Stages => stages;

    public double? FirstLossMinutes { get; private set; }

    public string AimName => CountsStars ? "star" : "key";

    /// <summary>How often the present level has been lost, also where it was then continued.</summary>
    public int Losses => losses.Count;

    /// <summary>How often the present level has been begun.</summary>
    public int Tries { get; private set; }

    public int Keys => stages.Sum(stage => stage.Level.rewards.goldCard);

    private double TriesPerLevel => stages.Average(stage => stage.Tries);

    /// <summary>The share of the gold that was spent. What the last level earns comes too late to be spent.</summary>
    public static double SpentShare(IEnumerable<Stage> some) =>
        (double)some.Sum(stage => stage.Spent) / Math.Max(1, some.SkipLast(1).Sum(stage => stage.Earned));

    /// <summary>How many tries the key or star that this level leads to has taken.</summary>
    public int TriesFor(LevelInfo level) => Tries + stages.Where(stage => AimOf(stage.Level) == AimOf(level)).Sum(stage => stage.Tries);

    public void NoteSpent(int price) => gold.Spent += price;

    public void NoteWait(TimeSpan time) => waited += time;

    /// <summary>Something that the player did to get on: "booster", "continue", "replay".</summary>
    public void NoteHelp(string help) => helps.Add(help);

    public void NoteReplay(int earned)
    {
        gold.Earned += earned;
        NoteHelp("replay");
    }

    public void NoteTry(LevelInfo level)
    {
        float drift = DynamicDifficulty.Instance.ControlPoint - UsualPlayer.ControlPointAt(level.cityId, level.lvl);
        float firstDrift = Tries == 0 ? drift : atStart.Drift;
        atStart = (PlayerRuntimeData.PlayerGolds(), Shopper.StepsBehind(level), firstDrift);
        Tries++;
    }

    public void NoteLoss(Shift shift, double secondsPlayed)
    {
        losses.Add(shift);
        FirstLossMinutes ??= secondsPlayed / 60;
    }

    public void NoteWin(LevelInfo level)
    {
        int earned = gold.Earned + PlayerRuntimeData.PlayerGolds() - atStart.Gold;
        stages.Add(new Stage(level, Tries, gold.Spent, atStart.Gold, earned, atStart.Behind, atStart.Drift));
        Write(stages[^1]);
        losses.Clear();
        gold = default;
        Tries = 0;
        helpsWritten = helps.Count;
    }

    public string Figures(GameDriver game)
    {
        if (stages is [])
            return "no level won";
        int maxTries = stages.GroupBy(stage => AimOf(stage.Level)).Max(aim => aim.Sum(stage => stage.Tries));
        string triesByRestaurant = string.Join(", ", stages.GroupBy(stage => stage.Level.region).Select(DescribeTries));
        string firstLoss = FirstLossMinutes is null ? "no loss" : $"first loss after {FirstLossMinutes:0} minutes";
        string allHelps = helps is [] ? "" : $"{CountEach(helps)}; ";
        return $"{stages.Count} levels in {stages.Sum(stage => stage.Tries)} tries, {TriesPerLevel:0.00} each and at most "
            + $"{maxTries} for a {AimName}, {triesByRestaurant}; {firstLoss}; {allHelps}"
            + $"{SpentShare(stages):P0} of {stages.Sum(stage => stage.Earned)} gold spent, "
            + $"at most {stages.Max(stage => stage.InHand)} in hand and {stages.Max(stage => stage.Behind)} steps behind; "
            + $"{game.SecondsPlayed / 60:0} minutes played, {waited.TotalMinutes:0} waited";
    }

    private static string DescribeTries(IGrouping<int, Stage> restaurant) =>
        $"{restaurant.Average(stage => stage.Tries):0.00} in {restaurant.Key}";

    private static string CountEach(IEnumerable<string> things) =>
        string.Join(", ", things.CountBy(thing => thing).Select(count => $"{count.Key} x{count.Value}"));

    private (int City, int Level, int SubLevel) AimOf(LevelInfo level) => (level.cityId, level.lvl, CountsStars ? level.subLvl : 0);

    private void Write(Stage stage)
    {
        if (stages is [_])
            output.WriteLine("level  tries  spent  in hand  behind  earned  diamonds  drift  on the way");
        output.WriteLine($"{stage.Level.Name,5}{stage.Tries,7}{stage.Spent,7}{stage.InHand,9}{stage.Behind,8}{stage.Earned,8}"
            + $"{PlayerRuntimeData.PlayerDiamons(),10}{stage.Drift,7:0.00}  "
            + CountEach([.. losses.Select(loss => $"{loss.Result}"), .. helps.Skip(helpsWritten)]));
    }
}
