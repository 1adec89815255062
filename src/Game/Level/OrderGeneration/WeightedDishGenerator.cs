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
    private static readonly IReadOnlyList<float> _groupWeightsForSublevel = [5, 2.5f];

    private readonly LevelInfo _levelInfo;
    private readonly Weights<DishGroup> _weightsForDishGroups;

    public WeightedDishGenerator(LevelInfo levelInfo)
    {
        _levelInfo = levelInfo;
        var playerMaxLevel = PlayerRuntimeData.LastEnterMaxLevelByWorld(levelInfo.cityId);
        Log.Info($"playMaxLevel: {playerMaxLevel}");
        _weightsForDishGroups = WeightsForDishGroup(DishGroupsForDishes(GetDishesForRegionAndLevel(playerMaxLevel)));
        foreach (var (group, share) in _weightsForDishGroups.Entries)
            Log.Info($"group weights: {group.Row.id}{share}");
    }

    /// <summary>False only for a restaurant without a menu; nothing can be drawn then.</summary>
    public bool HasDishes => _weightsForDishGroups.Entries.Count > 0;

    /// <summary>All that can be drawn.</summary>
    public IEnumerable<int> Menu =>
        _weightsForDishGroups.Entries.Where(entry => entry.Share > 0).SelectMany(entry => entry.Item.Dishes.Items);

    public int RandomDishWithWeights() => _weightsForDishGroups.RandomWithWeights().Dishes.RandomWithWeights();

    /// <summary>A dish of the group that the pool lacks most.</summary>
    public int RandomDishWithWeights(List<int> dishPool)
    {
        var pick = _weightsForDishGroups.RandomWithWeights();
        var counts = GroupDishPool(dishPool);
        var largestShortfall = 0f;
        foreach (var (group, share) in _weightsForDishGroups.Entries.TakeWhile(entry => entry.Share > 0))
        {
            if (!counts.TryGetValue(group, out var count))
                return group.Dishes.RandomWithWeights();
            var shortfall = share - (float)count / dishPool.Count;
            if (shortfall >= largestShortfall)
            {
                pick = group;
                largestShortfall = shortfall;
            }
        }
        return pick.Dishes.RandomWithWeights();
    }

    public int ReplaceWithSimpleDishInSameDishGroup(int dishId) => GroupOf(dishId)?.Simplest ?? dishId;

    public int ReplaceWithComplexDishInSameDishGroup(int dishId) => GroupOf(dishId)?.MostComplex ?? dishId;

    /// <summary>The simplest dish of some group, if one is simpler than this.</summary>
    public int ReplaceWithSimpleDish(int dishId) => Replace(dishId, FindSimpleDishInEachDishGroup(dishId));

    /// <summary>The most complex dish of some group, if one is more complex than this.</summary>
    public int ReplaceWithComplexDish(int dishId) => Replace(dishId, FindComplexDishInEachDishGroup(dishId));

    /// <summary>The last of several candidates is never taken; the levels are balanced with that.</summary>
    private int Replace(int dishId, IEnumerable<int> candidates)
    {
        if (GroupOf(dishId) is null)
            return dishId;
        List<int> dishes = [.. candidates];
        return dishes.Count > 0 ? dishes[Rng.Range(0, dishes.Count - 1)] : dishId;
    }

    private IEnumerable<int> FindSimpleDishInEachDishGroup(int dishId) =>
        _weightsForDishGroups.Items.Select(group => group.Simplest).Where(dish => DishCmplx(dish) < DishCmplx(dishId));

    private IEnumerable<int> FindComplexDishInEachDishGroup(int dishId) =>
        _weightsForDishGroups.Items.Select(group => group.MostComplex).Where(dish => DishCmplx(dish) > DishCmplx(dishId));

    /// <summary>How many dishes of each group the pool holds.</summary>
    private Dictionary<DishGroup, int> GroupDishPool(List<int> dishPool) =>
        dishPool.Select(GroupOf).OfType<DishGroup>().CountBy(group => group).ToDictionary();

    private DishGroup? GroupOf(int dishId) => _weightsForDishGroups.Items.FirstOrDefault(group => group.Dishes.Items.Contains(dishId));

    /// <summary>A player who has not come as far as the restaurant's first dishes is asked for those.</summary>
    private List<int> GetDishesForRegionAndLevel(int playerMaxLevel)
    {
        var dishes = CDManager.Table<DishInfoTable>();
        var restaurantDishes = GetDishGroupsForRegion().SelectMany(group => group.dishes);
        var firstLevel = restaurantDishes.Select(dishes.GetMiniUsableLevel).DefaultIfEmpty().Min();
        return dishes.DishesForRegionAndLevel(_levelInfo.region, Math.Max(playerMaxLevel, firstLevel));
    }

    private List<DishGroupInfo> GetDishGroupsForRegion() => CDManager.Table<DishGroupInfoTable>().DishGroupsForRegion(_levelInfo.region);

    private IEnumerable<DishGroup> DishGroupsForDishes(List<int> available) =>
        from row in GetDishGroupsForRegion()
        let dishes = row.dishes.FindAll(available.Contains)
        where dishes.Count > 0
        select new DishGroup(row, WeightsForDishes(dishes));

    private Weights<DishGroup> WeightsForDishGroup(IEnumerable<DishGroup> groups) =>
        new(groups, group => CalculateDishGroupWeight(group.Row));

    private Weights<int> WeightsForDishes(List<int> dishes) => new(dishes, dish => IngredientsOf(dish).Sum(FoodLevel));

    private int FoodLevel(IngredientInfo food) => RecommendedLevel(food, _levelInfo.lvl);

    private int MachineLevel(int machineId) =>
        RecommendedLevel(CDManager.Table<MachineInfoTable>().MachineInfos[machineId], _levelInfo.lvl);

    private float CalculateDishGroupWeight(DishGroupInfo group)
    {
        if (_levelInfo.orders.dishGroupWeight is { } levelWeights)
            return levelWeights.GetValueOrDefault($"{group.id}");
        if (group.weight != 0)
            return group.weight;
        var drawnWeight = Rng.Pick(_groupWeightsForSublevel);
        return drawnWeight + group.machines.Select(id => (float)MachineLevel(id)).DefaultIfEmpty().Average();
    }

    private sealed class DishGroup(DishGroupInfo row, Weights<int> dishes)
    {
        public DishGroupInfo Row => row;
        public Weights<int> Dishes => dishes;
        public int Simplest => dishes.Items.MinBy(DishCmplx);
        public int MostComplex => dishes.Items.MaxBy(DishCmplx);
    }
}
