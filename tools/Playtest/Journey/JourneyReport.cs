namespace Harborbite.Playtest.Journey;

/// <summary>
/// Judges the tries and the economy of whole journeys. One player may be lucky with his guests, so several lives are judged together.
/// </summary>
public sealed class JourneyReport(IReadOnlyList<Diary> lives)
{
    private const double MinTriesPerLevel = 1.1;
    private const double MaxTriesPerLevel = 1.5;
    private const double MaxTriesPerStar = 1.6;
    private const double FirstLossMinutes = 90;
    private const double MaxDrift = 0.15;

    /// <summary>Gold is a wall for players who lack more recommended steps than this.</summary>
    private const int MaxStepsBehind = 4;

    /// <summary>Gold is of little use in a restaurant whose upgrades take less than this share of what it brings in.</summary>
    private const double MinSpentShare = 0.7;

    public string Figures => $"{lives.Count} lives, {TriesPerLevel:0.00} tries a level";

    private double TriesPerLevel => Tries(lives.SelectMany(life => life.Stages));

    private bool CountsStars => lives[0].CountsStars;

    /// <summary>In each restaurant, the stages of every life.</summary>
    private IEnumerable<(int Restaurant, List<List<Stage>> Lives)> Restaurants
    {
        get
        {
            var visits = lives.SelectMany(life => life.Stages.GroupBy(stage => stage.Level.region));
            return visits.GroupBy(visit => visit.Key, visit => visit.ToList()).Select(restaurant => (restaurant.Key, restaurant.ToList()));
        }
    }

    public IEnumerable<string> Misses() => CountsStars ? MissesForStars() : MissesForKeys();

    private static double Tries(IEnumerable<Stage> stages) => stages.Average(stage => (double?)stage.Tries) ?? 0;

    private IEnumerable<string> MissesForStars()
    {
        foreach (var (restaurant, stages) in Restaurants)
        {
            // Where he already had the keys, he comes back for the stars alone, which are the harder levels.
            bool isForStarsAlone = !stages.Exists(life => life.Exists(stage => stage.Level.subLvl == 1));
            double tries = Tries(stages.SelectMany(life => life));
            if (!isForStarsAlone && tries > MaxTriesPerStar)
                yield return $"a level of restaurant {restaurant} takes {tries:0.00} tries, not at most {MaxTriesPerStar}";
        }
    }

    private IEnumerable<string> MissesForKeys()
    {
        if (TriesPerLevel is < MinTriesPerLevel or > MaxTriesPerLevel)
            yield return $"a level takes {TriesPerLevel:0.00} tries, not {MinTriesPerLevel} to {MaxTriesPerLevel}";
        if (!lives.Any(life => life.FirstLossMinutes <= FirstLossMinutes))
            yield return $"no level is lost in the first {FirstLossMinutes} minutes";
        foreach (var (restaurant, stages) in Restaurants)
        {
            double behind = stages.Average(life => life.Max(stage => stage.Behind));
            if (behind > MaxStepsBehind)
                yield return $"gold is a wall in restaurant {restaurant}: {behind:0.#} steps behind";
            double spent = stages.Average(Diary.SpentShare);
            if (spent < MinSpentShare)
                yield return $"gold is of little use in restaurant {restaurant}: {spent:P0} of it was spent";
            float drift = stages.SelectMany(life => life).Average(stage => stage.Drift);
            if (Math.Abs(drift) > MaxDrift)
                yield return $"restaurant {restaurant} is met at a dynamic difficulty {drift:+0.00;-0.00} from its tuning";
        }
    }
}
