using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;

namespace Harborbite.Content.Tables.Checks;

/// <summary>
/// Once a restaurant's opening is over, each main level still brings something new for a while: food, a device, a goal, a rule, a rush, or
/// the first hard level.
/// </summary>
public sealed class CheckLevelNews : TableCheck
{
    private const int LastLevel = 15;

    protected override void Check()
    {
        foreach (var restaurant in Rows<LevelInfo>().GroupBy(row => row.region))
        {
            var opened = Rows<IngredientInfo>().Where(food => food.region == restaurant.Key).Select(food => food.minLevel)
                .Concat(Rows<MachineInfo>().Where(device => device.region == restaurant.Key).Select(device => device.minLevel)).ToHashSet();
            HashSet<object> known = [];
            foreach (var (index, level) in restaurant.GroupBy(row => row.lvl).OrderBy(level => level.Key).Take(LastLevel).Index())
            {
                int before = known.Count;
                known.UnionWith(level.SelectMany(RulesOf));
                Require(index + 1 < Band.OpeningLevels || opened.Contains(level.Key) || known.Count > before, level.First(),
                    "it brings nothing new: say in the recipe's News which goal or rule it brings");
            }
        }
    }

    private static IEnumerable<object> RulesOf(LevelInfo row) =>
    [
        (row.Goal, row.limits.timer > 0),
        .. row.limits.noBurn ? [nameof(row.limits.noBurn)] : Array.Empty<object>(),
        .. row.limits.noTrash ? [nameof(row.limits.noTrash)] : Array.Empty<object>(),
        .. row.limits.noAwayVistors && row.goals.time == 0 ? [nameof(row.limits.noAwayVistors)] : Array.Empty<object>(),
        .. row.orders is { numOfVistors: > 0, rushAfter: 0 } ? [nameof(row.orders.rushAfter)] : Array.Empty<object>(),
        row.diff,
    ];
}
