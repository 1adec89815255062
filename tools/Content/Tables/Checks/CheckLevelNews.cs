using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;

namespace Harborbite.Content.Tables.Checks;

/// <summary>
/// From its second main level on, each one brings something new for a while. In a restaurant's opening that is what can be seen on the
/// counter or felt in the hand: food, a device, or once another goal. Later it may also be a rule, a rush or the first hard level.
/// </summary>
public sealed class CheckLevelNews : TableCheck
{
    private const int LastLevel = 15;

    /// <summary>The shortest time between two customers, in seconds, with which a rush fills the seats noticeably sooner.</summary>
    private const double MinGapWithRush = 2.25;

    protected override void Check()
    {
        foreach (var restaurant in Rows<LevelInfo>().GroupBy(row => row.region))
        {
            IEnumerable<IngredientInfo> foods = Rows<IngredientInfo>().Where(food => food.region == restaurant.Key);
            IEnumerable<MachineInfo> devices = Rows<MachineInfo>().Where(device => device.region == restaurant.Key);
            HashSet<int> opened = [.. foods.Select(food => food.minLevel), .. devices.Select(device => device.minLevel)];

            var firstLevels = restaurant.GroupBy(row => row.lvl).OrderBy(level => level.Key).Take(LastLevel);
            List<List<LevelInfo>> levels = [.. firstLevels.Select(level => level.OrderBy(row => row.subLvl).ToList())];
            CheckOpening([.. levels.Take(Band.OpeningLevels)], opened);
            CheckRules(levels, opened);
        }
        foreach (var row in Rows<LevelInfo>().Where(HasRushAtDoors))
        {
            Require(row.orders.minSpawn >= MinGapWithRush, row,
                "its customers come so quickly that nobody notices the rush: give it a goal without a clock, or another level the rush");
        }
    }

    private void CheckOpening(List<List<LevelInfo>> levels, HashSet<int> opened)
    {
        HashSet<GoalType> goals = [.. GoalsToKey(levels[0])];
        var hasBroughtGoal = false;
        foreach (var level in levels.Skip(1))
        {
            int before = goals.Count;
            goals.UnionWith(GoalsToKey(level));
            if (opened.Contains(level[0].lvl))
                continue;
            Require(!hasBroughtGoal && goals.Count > before, level[0],
                "in a restaurant's opening it brings nothing new to the counter: let food or a device come sooner");
            hasBroughtGoal = true;
        }
        Require(goals.Count > 1 || !goals.Contains(GoalType.ForGolds), levels[0][0],
            "all keys of the restaurant's opening ask for gold: say in the recipe's News which level asks for TimedDishes");
    }

    private void CheckRules(List<List<LevelInfo>> levels, HashSet<int> opened)
    {
        HashSet<object> known = [];
        foreach (var (index, level) in levels.Index())
        {
            int before = known.Count;
            known.UnionWith(level.SelectMany(RulesOf));
            Require(index < Band.OpeningLevels || opened.Contains(level[0].lvl) || known.Count > before, level[0],
                "it brings nothing new: say in the recipe's News which goal or rule it brings");
        }
    }

    /// <summary>What a player is asked for who only wants the key. An event's levels have none, and each is a single row.</summary>
    private static IEnumerable<GoalType> GoalsToKey(List<LevelInfo> level)
    {
        int keyIndex = Math.Max(0, level.FindIndex(row => row.rewards.goldCard > 0));
        return level.Take(keyIndex + 1).Select(row => row.Goal);
    }

    private static bool HasRushAtDoors(LevelInfo row) => row.orders is { numOfVistors: > 0, rushAfter: 0 };

    private static IEnumerable<object> RulesOf(LevelInfo row)
    {
        yield return (row.Goal, row.limits.timer > 0);
        yield return row.diff;
        if (row.limits.noBurn)
            yield return nameof(row.limits.noBurn);
        if (row.limits.noTrash)
            yield return nameof(row.limits.noTrash);
        if (row.limits.noAwayVistors && row.goals.time == 0)
            yield return nameof(row.limits.noAwayVistors);
        if (HasRushAtDoors(row))
            yield return nameof(row.orders.rushAfter);
    }
}
