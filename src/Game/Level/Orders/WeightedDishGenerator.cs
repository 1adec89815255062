using Harborbite.ConfigureTable;
using Harborbite.Save;
using static Harborbite.Level.OrderGeneration.OrderGeneratorUtility;

namespace Harborbite.Level.OrderGeneration;

/// <summary>
/// Draws dishes from the menu that the player has reached, favouring those whose devices and ingredients should be upgraded.
/// </summary>
public sealed class WeightedDishGenerator
{
    /// <summary>A group without a weight of its own starts from one of these, by chance.</summary>
    private static readonly IReadOnlyList<float> baseWeights = [5, 2.5f];

    private readonly LevelInfo _levelInfo;
    private readonly Weights<DishGroup> groups;

    public WeightedDishGenerator(LevelInfo levelInfo)
    {
        _levelInfo = levelInfo;
        var playerMaxLevel = PlayerRuntimeData.LastEnterMaxLevelByWorld(levelInfo.cityId);
        Log.Info($"playMaxLevel: {playerMaxLevel}");
        groups = new(DishGroupsForDishes(GetDishesForRegionAndLevel(playerMaxLevel)), group => CalculateDishGroupWeight(group.Row));
        foreach (var (group, share) in groups.Entries)
            Log.Info($"group weights: {group.Row.id}{share}");
    }

    /// <summary>False only for a restaurant without a menu; nothing can be drawn then.</summary>
    public bool HasDishes => groups.Entries.Count > 0;

    public int RandomDishWithWeights() => groups.Draw().Dishes.Draw();

    /// <summary>A dish of the group that the pool lacks most.</summary>
    public int RandomDishWithWeights(List<int> dishPool)
    {
        var pick = groups.Draw();
        var counts = dishPool.Select(GroupOf).OfType<DishGroup>().CountBy(group => group).ToDictionary();
        var largestShortfall = 0f;
        foreach (var (group, share) in groups.Entries.TakeWhile(entry => entry.Share > 0))
        {
            if (!counts.TryGetValue(group, out var count))
                return group.Dishes.Draw();
            var shortfall = share - (float)count / dishPool.Count;
            if (shortfall >= largestShortfall)
                (pick, largestShortfall) = (group, shortfall);
        }
        return pick.Dishes.Draw();
    }

    public int ReplaceWithSimpleDishInSameDishGroup(int dishId) => GroupOf(dishId)?.Simplest ?? dishId;

    public int ReplaceWithComplexDishInSameDishGroup(int dishId) => GroupOf(dishId)?.MostComplex ?? dishId;

    /// <summary>The simplest dish of some group, if one is simpler than this.</summary>
    public int ReplaceWithSimpleDish(int dishId) =>
        Replace(dishId, groups.Items.Select(group => group.Simplest).Where(dish => DishCmplx(dish) < DishCmplx(dishId)));

    /// <summary>The most complex dish of some group, if one is more complex than this.</summary>
    public int ReplaceWithComplexDish(int dishId) =>
        Replace(dishId, groups.Items.Select(group => group.MostComplex).Where(dish => DishCmplx(dish) > DishCmplx(dishId)));

    /// <summary>The last of several candidates is never taken; the levels are balanced with that.</summary>
    private int Replace(int dishId, IEnumerable<int> candidates) =>
        GroupOf(dishId) is not null && candidates.ToList() is { Count: > 0 } dishes ? dishes[Rng.Range(0, dishes.Count - 1)] : dishId;

    private DishGroup? GroupOf(int dishId) => groups.Items.FirstOrDefault(group => group.Dishes.Items.Contains(dishId));

    /// <summary>A player who has not come as far as the restaurant's first dishes is asked for those.</summary>
    private List<int> GetDishesForRegionAndLevel(int playerMaxLevel)
    {
        var dishes = CDManager.Table<DishInfoTable>();
        var opening = GetDishGroupsForRegion().SelectMany(group => group.dishes).Select(dishes.GetMiniUsableLevel).DefaultIfEmpty().Min();
        return dishes.DishesForRegionAndLevel(_levelInfo.region, Math.Max(playerMaxLevel, opening));
    }

    private List<DishGroupInfo> GetDishGroupsForRegion() => CDManager.Table<DishGroupInfoTable>().DishGroupsForRegion(_levelInfo.region);

    private IEnumerable<DishGroup> DishGroupsForDishes(List<int> available) =>
        from row in GetDishGroupsForRegion()
        let dishes = row.dishes.FindAll(available.Contains)
        where dishes.Count > 0
        select new DishGroup(row, new(dishes, dish => IngredientsOf(dish).Sum(food => RecommendedLevel(food, _levelInfo.lvl))));

    private float CalculateDishGroupWeight(DishGroupInfo group)
    {
        if (_levelInfo.orders.dishGroupWeight is { } levelWeights)
            return levelWeights.GetValueOrDefault($"{group.id}");
        if (group.weight != 0)
            return group.weight;

        var machines = CDManager.Table<MachineInfoTable>().MachineInfos;
        var machineLevels = group.machines.Select(id => (float)RecommendedLevel(machines[id], _levelInfo.lvl));
        return Rng.Pick(baseWeights) + machineLevels.DefaultIfEmpty().Average();
    }

    private sealed class DishGroup(DishGroupInfo row, Weights<int> dishes)
    {
        public DishGroupInfo Row => row;
        public Weights<int> Dishes => dishes;
        public int Simplest => dishes.Items.MinBy(DishCmplx);
        public int MostComplex => dishes.Items.MaxBy(DishCmplx);
    }
}
