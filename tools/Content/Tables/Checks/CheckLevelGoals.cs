/*
 * Tests each level row by itself, with no regard to its neighbours: first that its goal can be
 * reached, then that something ends the level, and last that its percentages and difficulty lie in
 * range.
 */
using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Every level can be won and comes to an end.</summary>
public sealed class CheckLevelGoals : TableCheck
{
    /// <summary>Its orders are towers of plates, for which no combo goal can be generated.</summary>
    private const int TeaRoom = 7;

    protected override void Check()
    {
        foreach (var row in Rows<LevelInfo>())
        {
            var goals = row.goals;
            var limits = row.limits;
            var orders = row.orders;
            Require(row.Goal != GoalType.Undefined, row, "the level has no goal");
            Require(goals.fruit == 0, row, "a fruit goal cannot be won");
            Require(row.region != TeaRoom || goals.combo == 0, row, $"restaurant {TeaRoom} cannot have a combo goal");
            bool hasTimer = limits.timer > 0;
            bool hasCustomers = limits.visitors > 0;
            // Outside time goals the two flags must differ: a timer of 60 with 0 visitors passes,
            // but a timer of 60 with 20 visitors fails, as does 0 with 0.
            bool hasRightEnd = row.Goal == GoalType.ForTime ? !hasTimer && !hasCustomers : hasTimer != hasCustomers;
            Require(hasRightEnd, row,
                "a level has a timer or a number of customers; one with a time goal has neither");
            Require(row.Goal != GoalType.ForTime || limits.noAwayVistors || limits.noBurn || limits.noTrash, row,
                "a time goal needs a prohibition, or the level cannot be lost");
            // Taking maxSpawn, the longest gap, makes the sum the worst case; a timer equal to it
            // still fails.
            Require(!row.HasTime() || limits.timer > orders.startWait + LevelController.WalkTime + orders.maxSpawn, row,
                "the timer runs out before the second customer comes");
            // With a goal of 20 dishes, 19 passes and 20 fails.
            Require(row.Goal != GoalType.ForDishes || orders.num < goals.dishes, row, "orders.num must stay below the dish goal");
            Require(row.rewards.diamondDrop is >= 0 and <= 100 && row.failureRate is >= 0 and <= 100, row, "a percentage is from 0 to 100");
            Require(row.diff is >= 0 and <= 2, row, "diff is 0, 1 or 2");
        }
    }
}
