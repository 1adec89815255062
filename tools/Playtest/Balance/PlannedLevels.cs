using System.Security.Cryptography;
using System.Text;
using Harborbite.ConfigureTable;
using Harborbite.Content;
using Harborbite.Content.Tables.Levels;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Balance;

/// <summary>
/// The levels as the cities' recipes in the project plan them, played at any hardness. Only a change of the kitchens needs a build first.
/// </summary>
/// <param name="series">By default always the same, so that a play comes out as it did for the tuner unless the game has changed.</param>
public sealed class PlannedLevels(string project, string series = "tune") : IDisposable
{
    private const int PrintLength = 8;

    /// <summary>How far into a restaurant the plays of its print lie. The last has all dishes and devices.</summary>
    private static readonly IReadOnlyList<double> printedAt = [0.25, 0.5, 0.75, 1];

    /// <summary>The cooks whose tries on the way to the keys show that there is no wall, also for who keeps losing.</summary>
    public static IReadOnlyList<CookTrial> WallTrials { get; } = [CookTrial.Average, CookTrial.Stuck, CookTrial.Helped];

    private readonly Dictionary<int, Menu> menus = Places.Read(() => Places.Restaurants().ToDictionary(id => id, id =>
        new Menu(CDManager.Table<DishInfoTable>().DishInfos.Values, CDManager.Table<IngredientInfoTable>().IngredientInfos.Values, id)));

    public IReadOnlyList<RestaurantPlan> Restaurants { get; } = Read(project);

    public Rehearsals Rehearsals { get; } = new(series);

    public RestaurantPlan Restaurant(int id) => Restaurants.FirstOrDefault(restaurant => restaurant.Id == id)
        ?? throw new UsageException($"No city has levels for restaurant {id}.");

    /// <param name="number">Tells the tries at one row apart.</param>
    public Shift Play(RowPlan plan, CookTrial trial, float hardness, int number) =>
        Rehearsals.Play(new LevelMaker(plan, menus[plan.Restaurant.Id], hardness).Make(), trial, number);

    /// <summary>A play by the cook for whom the row is tuned, at the hardness that it has.</summary>
    public Shift Play(RestaurantPlan restaurant, RowPlan plan, int number) =>
        Play(plan, CookTrial.Of(plan.Band), restaurant.HardnessOf(plan), number);

    /// <summary>The rows that bring a restaurant's keys.</summary>
    public static IEnumerable<RowPlan> KeysOf(RestaurantPlan restaurant) =>
        WayToKeysOf(restaurant).Where(plan => plan.SubLevel == plan.KeySubLevel);

    /// <summary>The rows that have to be won for a restaurant's keys.</summary>
    public static IEnumerable<RowPlan> WayToKeysOf(RestaurantPlan restaurant) =>
        restaurant.Rows.Select(row => row.Plan).Where(plan => plan.SubLevel <= plan.KeySubLevel);

    /// <summary>How the rows of a restaurant are played.</summary>
    public RowRecord CreateRecord(RestaurantPlan restaurant, RowPlan plan)
    {
        LevelInfo row = new LevelMaker(plan, menus[restaurant.Id], restaurant.HardnessOf(plan)).Make();
        return new RowRecord(row, plan.Band, (trial, number) => Rehearsals.Play(row, trial, number))
        {
            IsInNewRestaurant = plan.MainIndex == 0,
        };
    }

    /// <summary>
    /// What some plays of a restaurant come to, in short. It changes with whatever changes how the levels play: an oven, a price, a rule.
    /// All on the way to the keys is played by the average cook and by slow hands who have kept losing it.
    /// </summary>
    public string ComputePrint(RestaurantPlan restaurant)
    {
        var plans = restaurant.Rows.Select(row => row.Plan).ToList();
        var keys = from plan in WayToKeysOf(restaurant)
                   from trial in WallTrials
                   select Play(plan, trial, restaurant.HardnessOf(plan), number: 0);
        var shifts = printedAt.Select(progress => plans[(int)(progress * (plans.Count - 1))])
            .Select(plan => Play(restaurant, plan, number: 0))
            .Concat(keys)
            .Select(shift => $"{shift.Result} {shift.Gold} {string.Join(' ', shift.Ordered)}");
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', shifts))))[..PrintLength];
    }

    public void Dispose() => Rehearsals.Dispose();

    private static List<RestaurantPlan> Read(string project)
    {
        var build = new ContentBuild(project, cacheFolder: Path.GetTempPath());
        List<RestaurantPlan> restaurants = CityLevels.Read(build);
        if (build.Faults is [var fault, ..])
            throw new UsageException($"{fault}");
        if (restaurants is [])
            throw new UsageException($"No city in {build.PathOf("cities")} has levels.");
        return restaurants;
    }
}
