using Harborbite.Core.CommonDefine;

namespace Harborbite.Content.Tables.Levels;

/// <summary>What a level forbids.</summary>
public enum Prohibition
{
    None,
    NoBurn,
    NoTrash,
    NoLeave,
}

/// <summary>
/// The knobs from which one restaurant's levels are generated. Each row has a hardness, which the tuner finds; a pair of numbers gives
/// the value at hardness 0 and at hardness 1. A list starts again when it runs out. A block of levels may change any of them; where it
/// has a rhythm of its own, all lists start again with it.
/// </summary>
public sealed record RestaurantRecipe
{
    private int? listsFrom;

    public int Id { get; set; }
    public int FirstLevel { get; set; }
    public int LastLevel { get; set; }

    /// <summary>The main level with which its lists start.</summary>
    public int ListsFrom => listsFrom ?? FirstLevel;

    public bool IsForEvent => Common.CheckIsActivityRegion(Id);

    /// <summary>A level of an event map is a single row.</summary>
    public int SubLevels => IsForEvent ? 1 : ConfigureTable.LevelTable.SubLevelCount;

    /// <summary>Until the rows are tuned: the hardness gained from the first main level to the last.</summary>
    public float Growth { get; set; } = 0.6f;

    /// <summary>Until the rows are tuned: the hardness gained with each sub-level.</summary>
    public float SubLevelStep { get; set; } = 0.1f;

    /// <summary>The ups and downs, one beat for each main level: -1 is a breather, 2 is marked as hard, 3 as very hard.</summary>
    public List<int> Rhythm { get; set; } = [-1, 0, 0, 1, 2, -1, 0, 1, 1, 3];

    /// <summary>Until the rows are tuned: the hardness that a beat of 1 adds.</summary>
    public float RhythmStep { get; set; } = 0.07f;

    public Vector2 Customers { get; set; } = new(10, 20);
    public Vector2 DishesPerCustomer { get; set; } = new(1.4f, 2.3f);
    public Vector2 SecondsBetweenCustomers { get; set; } = new(5, 3.2f);
    public Vector2 PatienceSeconds { get; set; } = new(25, 16);

    /// <summary>
    /// Against a clock: the share of the time between two customers after which the next one really comes. The goal counts on the whole of
    /// it, so that it is not lost for want of customers, and it does no harm if some of them leave.
    /// </summary>
    public float TimedCrowding { get; set; } = 0.3f;

    /// <summary>How many storm in together before the end, after a moment of calm.</summary>
    public int LastRush { get; set; } = 4;

    /// <summary>Where there is a tower: how many plates an ordered dish has on average, drinks included.</summary>
    public Vector2 PlatesPerDish { get; set; } = Vector2.One;

    /// <summary>
    /// How often each dish group is ordered, as "number:weight". Without it the kitchen's own weights count, which the goals take for even.
    /// </summary>
    public Dictionary<string, int>? Cravings { get; set; }

    /// <summary>What a timer leaves after the last customer who is needed has come.</summary>
    public Vector2 SpareSeconds { get; set; } = new(20, 10);

    /// <summary>The share of the customers whose like a like goal asks for.</summary>
    public Vector2 LikeShare { get; set; } = new(0.6f, 0.8f);

    /// <summary>
    /// The share of a gold goal that tips and combos have to bring at the highest dynamic difficulty: the orders are worth that much less.
    /// Below 0 they are worth more than the goal at any difficulty, so that whoever serves everybody meets it, however slowly.
    /// </summary>
    public Vector2 ComboShare { get; set; } = Vector2.Zero;

    /// <summary>What a combo goal asks of each dish. A combo of three pays 3.3 a dish, one of four 5, one of eight 10.</summary>
    public Vector2 ComboGoldPerDish { get; set; } = new(2.5f, 8);

    /// <summary>
    /// The tip of a wholly content customer, as a share of the price, at the highest dynamic difficulty; at the lowest it is always the
    /// most that there is. Gold goals count on 0.13.
    /// </summary>
    public Vector2 TipRate { get; set; } = new(0.26f, 0.08f);

    /// <summary>
    /// Simpler dishes help slow hands against a clock. Where all simple dishes come from one and the same device, they are no help.
    /// </summary>
    public bool SimplerTimedDishes { get; set; } = true;

    /// <summary>
    /// How much of the hardness of a gold row without a timer goes into dishes a second on the way to a key. Above 1, the customers are
    /// more and more patient for it, which helps slow hands at the lowest difficulty.
    /// </summary>
    public float SteadyPace { get; set; } = 1;

    /// <summary>
    /// The mean price of a dish at the first and the last main level. It only counts until the restaurant has its dishes.
    /// </summary>
    public Vector2 DishPrice { get; set; } = new(10, 20);

    /// <summary>One for each row. With a length that 3 does not divide, each goal comes up on each sub-level.</summary>
    public List<LevelGoal> Goals { get; set; } = [LevelGoal.Gold];

    /// <summary>One for each row, from the main level <see cref="ProhibitionsFrom"/> on.</summary>
    public List<Prohibition> Prohibitions { get; set; } = [Prohibition.None];

    public int ProhibitionsFrom { get; set; }

    /// <summary>
    /// The main level that begins with a goal, a prohibition or a "Rush" which the restaurant has not had before. Until then a plainer goal
    /// stands in. So also a level without new food brings something new.
    /// </summary>
    public Dictionary<string, int> News { get; set; } = [];

    /// <summary>
    /// The sub-level that pays the key, one for each main level. Gates need every key, so keep most of them on the first.
    /// </summary>
    public List<int> Keys { get; set; } = [1, 1, 1, 2, 1, 1, 2, 1, 1, 1];

    /// <summary>The sub-level that pays the star ticket, one for each main level.</summary>
    public List<int> Tickets { get; set; } = [2, 3, 2, 1, 2, 3, 1, 2, 3, 2];

    /// <summary>The main level from which the level panel may recommend upgrades.</summary>
    public int UpgradeHintsFrom { get; set; }

    /// <summary>A block that goes on with its restaurant's lists.</summary>
    public RestaurantRecipe GoingOnFrom(RestaurantRecipe restaurant) => this with { listsFrom = restaurant.ListsFrom };

    /// <summary>
    /// The knobs of one row. In a restaurant's opening nothing is asked or forbidden that wants several plates of each kind. And even the
    /// easiest guests on the way to its keys order enough for every pan that there is, and wait until slow hands have cooked it. The first
    /// restaurant of all begins with a lesson in place of that.
    /// </summary>
    /// <param name="restaurant">The recipe of the whole restaurant, of which this one may be a block.</param>
    public RestaurantRecipe At(int level, int subLevel, RestaurantRecipe restaurant)
    {
        if (Id == Band.FirstRestaurant || level - restaurant.FirstLevel >= Band.OpeningLevels)
            return this;
        RestaurantRecipe plain = this with
        {
            Goals = Goals.ConvertAll(goal => goal.IsForCombos || goal == LevelGoal.HoldOut ? goal.Plainer : goal),
            Prohibitions = [Prohibition.None],
        };
        int keySubLevel = Keys[(level - ListsFrom) % Keys.Count];
        if (subLevel > keySubLevel)
            return plain;
        return plain with
        {
            Customers = new(10, 20),
            DishesPerCustomer = new(1.8f, 3),

            // In the very first level each device still has its slowest pace.
            PatienceSeconds = new(45, level == restaurant.FirstLevel ? 38 : PatienceSeconds.Y),
        };
    }
}

/// <summary>What one row does differently from its restaurant's recipe.</summary>
public sealed class SpecialLevel
{
    public int Level { get; set; }
    public int SubLevel { get; set; }
    public LevelGoal? Goal { get; set; }
    public Prohibition? Prohibition { get; set; }

    /// <summary>Takes the row away from the tuner.</summary>
    public float? Hardness { get; set; }

    public int? Customers { get; set; }
}
