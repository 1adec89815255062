/*
 * Keeps the dish groups by id and answers their weight, machines and dishes. MakeDirectory indexes
 * the table's own rows, and AddActivityInfoTable adds the festival's to the same index, so the
 * getters see both.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The groups of dishes that the order generators choose among.</summary>
public sealed class DishGroupInfoTable : ConfigTable<DishGroupInfo>
{
    public OrderedDictionary<int, DishGroupInfo> DishGroupInfos { get; } = [];

    /// <summary>
    /// City 1, restaurant 2, group 3 gives 5010203. Restaurant and group must stay below 100, or
    /// ids of different groups can coincide.
    /// </summary>
    public static int MakeGroupID(int city, int restaurant, int group) => 5000000 + city * 10000 + restaurant * 100 + group;

    public override void MakeDirectory() => IndexRows(DishGroupInfos, row => row.id);

    public void AddActivityInfoTable(List<DishGroupInfo>? rows) => rows?.ForEach(row => AddUnique(DishGroupInfos, row.id, row));

    public int GetWeight(int group) => DishGroupInfos.GetValueOrDefault(group)?.weight ?? -1;
    /// <summary>
    /// A copy, empty for an unknown group, so callers may change it.
    /// </summary>
    public List<int> GetMachines(int group) => [.. DishGroupInfos.GetValueOrDefault(group)?.machines ?? []];
    public List<int> GetDishes(int group) => [.. DishGroupInfos.GetValueOrDefault(group)?.dishes ?? []];

    public List<DishGroupInfo> DishGroupsForRegion(int restaurant) => [.. DishGroupInfos.Values.Where(row => row.region == restaurant)];
}
