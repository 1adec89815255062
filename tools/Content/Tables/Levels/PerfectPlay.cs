using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Content.Tables.Levels;

/// <summary>
/// What a row asks of somebody who serves every guest at once, where it is hardest: there guests come latest, and order and tip least.
/// </summary>
/// <param name="dishPrice">What a dish fetches on average, at the recommended upgrades.</param>
public sealed class PerfectPlay(LevelInfo row, double dishPrice)
{
    /// <summary>What a combo of four adds to each of its dishes: a full counter, served in one go.</summary>
    private const double UsualComboGold = 5;

    /// <summary>The same for a combo of eight, which pays best.</summary>
    private const double MaxComboGold = 10;

    /// <summary>The last dish may be ordered too late to be cooked.</summary>
    private const int SpareDishes = 1;

    private Orders Orders => row.orders;
    private double Density => AtHardest(Orders.maxDensity, Orders.minDensity);
    private double Gap => AtHardest(Orders.minSpawn, Orders.maxSpawn);
    private double DishGold => dishPrice * (1 + AtHardest(Orders.maxTips, Orders.minTips)) + UsualComboGold;

    /// <summary>What all orders of a gold goal bring in.</summary>
    private double OrderedGold => (row.goals.gold - AtHardest(Orders.minCombo, Orders.maxCombo)) / dishPrice * DishGold;

    /// <summary>The guests without whom the goal cannot be met.</summary>
    private double GuestsNeeded => Math.Ceiling(row.Goal switch
    {
        GoalType.ForLikes => row.goals.likes,
        GoalType.ForDishes => (row.goals.dishes + SpareDishes) / Density,
        GoalType.ForGolds => row.goals.gold / (Density * DishGold),
        GoalType.ForComboGolds => row.goals.combo / (Density * MaxComboGold),
        _ => 0,
    });

    /// <summary>The longest gap between guests with which enough of them come, and can still be served, before a timer runs out.</summary>
    private double LongestGap => row.HasTime() && GuestsNeeded > 0
        ? (row.limits.timer - Orders.startWait - LevelController.WalkTime) / GuestsNeeded
        : double.MaxValue;

    /// <summary>Why nobody could win it; null if somebody can.</summary>
    public string? Fault
    {
        get
        {
            if (Gap > LongestGap)
                return $"where it is hardest, its goal takes {GuestsNeeded} guests, who would have to come every {LongestGap:0.00} s";
            if (row.Goal == GoalType.ForGolds && OrderedGold < row.goals.gold)
                return "where it is hardest, its orders, with all tips and combos, are worth less than its goal";
            if (row.Goal == GoalType.ForComboGolds && AtHardest(Orders.minCpd, Orders.maxCpd) > MaxComboGold)
                return $"no combo pays more than {MaxComboGold} a dish";
            return null;
        }
    }

    /// <summary>However hard the clock makes the row, it can be won.</summary>
    public void ShortenGaps()
    {
        var gap = OrderBounds.Spawn.Clamp(Math.Floor(100 * LongestGap) / 100);
        Orders.minSpawn = Math.Min(Orders.minSpawn, gap);
        Orders.maxSpawn = Math.Min(Orders.maxSpawn, gap);
    }

    private double AtHardest(double easiest, double hardest) => double.Lerp(easiest, hardest, Orders.hardest);
}
