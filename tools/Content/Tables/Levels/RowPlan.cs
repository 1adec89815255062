using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Content.Tables.Levels;

/// <summary>
/// What a recipe says of one row before its hardness is known: its goal, its place in the rhythm, and how often it is to be won.
/// </summary>
/// <param name="Recipe">The knobs of its restaurant, or of its block there. Their lists begin with that one's first level.</param>
public sealed record RowPlan(int City, RestaurantRecipe Recipe, int Level, int SubLevel, SpecialLevel? Special = null)
{
    public const float MinHardness = -0.25f;
    public const float MaxHardness = 1.25f;

    private const double FirstWins = 0.97;
    private const double OpeningWins = 0.94;
    private const double OpeningThirdStarWins = 0.75;
    private const int GentleLevels = 3;
    private const int FirstCity = 1;
    private const int RushSize = 8;

    // By beat, from -1 to 3.
    private static readonly IReadOnlyList<double> keyWins = [0.94, 0.9, 0.87, 0.74, 0.55];
    private static readonly IReadOnlyList<double> thirdStarWins = [0.68, 0.61, 0.56, 0.52, 0.48];

    /// <summary>Sets keys of the finished row by hand.</summary>
    public Action<LevelInfo>? Overrides { get; init; }

    /// <summary>The recipe of the whole restaurant.</summary>
    public RestaurantRecipe Restaurant { get; init; } = Recipe;

    public string Name => $"{Level}-{SubLevel}";
    public int MainIndex => Level - Restaurant.FirstLevel;
    public int RowIndex => Beats * Recipe.SubLevels + SubLevel - 1;
    public float Progress => (float)MainIndex / Math.Max(1, Restaurant.LastLevel - Restaurant.FirstLevel);

    /// <summary>An event map has no keys, but each of its levels is as hard as if it had one.</summary>
    public int KeySubLevel => Math.Min(Cycle(Recipe.Keys, Beats), Recipe.SubLevels);

    /// <summary>Whoever keeps losing on the way to a city's key gets much easier tries.</summary>
    public bool HasMuchEasierTries => SubLevel <= KeySubLevel && !Recipe.IsForEvent;

    public int TicketSubLevel => Cycle(Recipe.Tickets, Beats);

    /// <summary>The dynamic difficulty at which the row is tuned. From the second city on, it is at its highest.</summary>
    public float UsualDifficulty => City == FirstCity ? Levels.UsualDifficulty.After(Level - 1) : 1;

    /// <summary>
    /// The first keys of a restaurant are won against a clock: then guests come as fast as anybody can cook, and there are more of them
    /// than slow hands need.
    /// </summary>
    public LevelGoal Goal => Special?.Goal ?? (IsInOpeningCrowd ? SimplifyUntilKnown(PlannedGoal.ForOpening) : PlannedGoal);

    public Band Band => Band.Of(SubLevel, KeySubLevel, Math.Max(0, Beat - 1), IsInOpening);

    /// <summary>1 for a row marked hard, 2 for very hard. The opening's keys are never hard, so they bear no mark.</summary>
    public int Grade => Band == Band.Opening ? 0 : Math.Max(0, Beat - 1);

    /// <summary>Harder than those before it, also where the opening's band makes it easy.</summary>
    public bool IsDemanding => Beat > 1;

    public Prohibition Prohibition => Special?.Prohibition ?? Goal switch
    {
        // Without it the time would simply pass.
        LevelGoal.HoldOut => Prohibition.NoLeave,
        _ => News<Prohibition>() ?? KnownProhibition,
    };

    /// <summary>What helps a player who keeps losing the row.</summary>
    public Help Help => Help.For(Goal.Type, Goal.IsTimed, mayLoseCustomers: Prohibition != Prohibition.NoLeave);

    /// <summary>The customers who storm in as the doors open.</summary>
    public int Rush => IsNews(nameof(Rush)) ? RushSize : 0;

    /// <summary>The customers who storm in before the end.</summary>
    public int LastRush => MainIndex < GentleLevels ? 0 : Recipe.LastRush;

    /// <summary>On the way to the first keys a kitchen has one slot of each kind.</summary>
    public bool IsInNewKitchen => Band == Band.Opening && MainIndex < GentleLevels;

    /// <summary>
    /// Against a clock more guests come than the goal takes, so that nobody waits for them. The very first kitchen serves no crowd, however
    /// quick the hand: it has a single dish that is cooked.
    /// </summary>
    public bool IsCrowded => Goal.IsTimed && Prohibition != Prohibition.NoLeave && (IsInOpeningCrowd || !IsInNewKitchen);

    /// <summary>The hardness of a row that is not tuned yet.</summary>
    public float GuessedHardness =>
        Math.Clamp(Progress * Recipe.Growth + (SubLevel - 1) * Recipe.SubLevelStep + Beat * Recipe.RhythmStep, 0, 1);

    /// <summary>
    /// The share of his tries that the cook of its band is to win. Before a key he wins nearly always: its tries count together.
    /// </summary>
    public double AimedWins
    {
        get
        {
            if (Band == Band.Opening)
                return MainIndex < GentleLevels || Recipe.Id == Band.FirstRestaurant ? FirstWins : OpeningWins;
            if (Band == Band.BeforeKey)
                return Midway(1, Midway(1, KeyWins));
            if (Band == Band.SecondStar)
                return Midway(KeyWins, ThirdStarWins);
            return Band == Band.ThirdStar ? ThirdStarWins : KeyWins;
        }
    }

    private bool IsInOpening => Band.IsInOpening(Recipe.Id, MainIndex);

    private bool IsInOpeningCrowd => Band == Band.Opening && Recipe.Id != Band.FirstRestaurant;

    private LevelGoal PlannedGoal => News<LevelGoal>() ?? SimplifyUntilKnown(Cycle(Recipe.Goals, RowIndex));

    private Prohibition KnownProhibition
    {
        get
        {
            Prohibition prohibition = Level >= Recipe.ProhibitionsFrom ? Cycle(Recipe.Prohibitions, RowIndex) : Prohibition.None;
            return IsKnown($"{prohibition}") ? prohibition : Prohibition.None;
        }
    }

    /// <summary>The main levels before it since its recipe's lists started.</summary>
    private int Beats => Level - Recipe.ListsFrom;

    private int Beat => Math.Clamp(Cycle(Recipe.Rhythm, Beats), -1, 3);
    private double KeyWins => IsInOpening ? 1 : keyWins[Beat + 1];
    private double ThirdStarWins => MainIndex < GentleLevels ? OpeningThirdStarWins : thirdStarWins[Beat + 1];

    private T? News<T>() where T : struct, Enum =>
        Enum.GetValues<T>().Where(rule => IsNews($"{rule}")).Select(rule => (T?)rule).FirstOrDefault();

    /// <summary>Whoever is after the key meets what is new in a main level at once.</summary>
    private bool IsNews(string rule) => SubLevel == 1 && Restaurant.News.GetValueOrDefault(rule) == Level;

    private LevelGoal SimplifyUntilKnown(LevelGoal goal)
    {
        while (!IsKnown($"{goal}"))
            goal = goal.Plainer;
        return goal;
    }

    private bool IsKnown(string rule) => Level >= Restaurant.News.GetValueOrDefault(rule);

    private static T Cycle<T>(List<T> list, int index) => list[index % list.Count];

    private static double Midway(double easier, double harder) => (easier + harder) / 2;
}
