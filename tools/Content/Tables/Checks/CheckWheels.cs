/*
 * Groups the prize rows by stage and holds each group against the rules for a wheel, reporting a
 * breach at the group's first row.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>The jackpot has three wheels of eight different prizes, and a wheel's shares add up.</summary>
public sealed class CheckWheels : TableCheck
{
    private const int Wheels = 3;
    private const int Slots = 8;
    private const int AllShares = 1000;

    protected override void Check()
    {
        List<IGrouping<int, WheelPrizeInfo>> wheels = [.. Rows<WheelPrizeInfo>().GroupBy(prize => prize.stage)];
        foreach (IGrouping<int, WheelPrizeInfo> wheel in wheels)
        {
            WheelPrizeInfo first = wheel.First();
            // The number of wheels is tested within the loop, so with one wheel missing both
            // others report it.
            Require(wheel.Key is >= 1 and <= Wheels && wheels.Count == Wheels, first, "the wheels are 1, 2 and 3");
            // Both counts are needed: nine rows with one item twice still have eight distinct
            // items.
            Require(wheel.Select(prize => prize.itemId).Distinct().Count() == Slots && wheel.Count() == Slots, first,
                $"a wheel has {Slots} different prizes");
            Require(wheel.Sum(prize => prize.wt) == AllShares, first, $"a wheel's shares add up to {AllShares}");
            Require(wheel.All(prize => prize.wins == first.wins && prize is { wins: > 0, num: > 0 }), first,
                "a wheel's prizes agree on the wins, and are worth something");
        }
    }
}
