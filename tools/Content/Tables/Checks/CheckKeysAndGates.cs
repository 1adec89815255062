/*
 * Counts the keys and tickets of each main level over its group of rows, then goes over the rows
 * singly to compare each gate with LevelMaker.KeysNeeded.
 */
using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Every main level pays one key and one ticket, and every gate asks for exactly the keys before it.</summary>
public sealed class CheckKeysAndGates : TableCheck
{
    protected override void Check()
    {
        foreach (var level in CityLevels.GroupBy(row => (row.cityId, row.lvl)))
        {
            Require(PaysOne(level, rewards => rewards.goldCard), level.First(), "a main level pays exactly one key");
            Require(PaysOne(level, rewards => rewards.star), level.First(), "a main level pays exactly one ticket");
        }
        foreach (var row in CityLevels)
        {
            var keys = LevelMaker.KeysNeeded(row.lvl);
            // The counts above would also accept one row that pays both, so this is tested row by
            // row.
            Require(row.rewards is { goldCard: 0 } or { star: 0 }, row, "key and ticket are won in different sub-levels");
            Require(row.goldCardsNeeded == keys, row, $"the gate of this level asks for {keys} keys");
        }
    }

    /// <summary>
    /// Zeros are dropped before the comparison, so 0, 1, 0 passes, while 0, 2, 0 and 1, 1, 0 fail.
    /// </summary>
    private static bool PaysOne(IEnumerable<LevelInfo> level, Func<Rewards, int> amountOf) =>
        level.Select(row => amountOf(row.rewards)).Where(amount => amount != 0).SequenceEqual([1]);
}
