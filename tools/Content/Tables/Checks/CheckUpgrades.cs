/*
 * Checks the ids, per-level lists and unlock levels of machine and ingredient rows. Check hands
 * both tables to CheckKind with an id offset and the lists that only that kind has. LevelsOf then
 * says how long the lists must be, and CheckUnlock compares the row with the levels of its region.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Devices and ingredients are numbered as the save expects, and have a value for each of their levels.</summary>
public sealed class CheckUpgrades : TableCheck
{
    private const int Never = 999;

    protected override void Check()
    {
        CheckKind(Rows<MachineInfo>(), MachineInfoTable.MachineCityMask, row => [row.portions, row.cookTime, row.overcook]);
        CheckKind(Rows<IngredientInfo>(), IngredientInfoTable.IngredientIDMask, row => [row.gold]);
        foreach (var row in Rows<IngredientInfo>())
            Require(row.num == IngredientInfoTable.GetIngredientIDFromTableID(row.id), row, "num is the last two digits of the id");
        foreach (var row in Rows<NewIngredientInfo>())
            Require(row.displacement is null or [_, _], row, "displacement is x and y");
    }

    private void CheckKind<TRow>(IEnumerable<TRow> rows, int firstId, Func<TRow, List<int>[]> ownLists) where TRow : class, IUpgradeInfo
    {
        foreach (var restaurant in rows.GroupBy(row => row.region))
        {
            foreach (var row in restaurant)
            {
                // With the offset taken off, region 3 owns 301 to 399; 300 and 400 both fail.
                Require(row.id - firstId - row.region * 100 is > 0 and < 100, row, "its id is not one of its restaurant's");
                List<int>[] lists = [row.upgradeGold, row.upgradeDiamond, row.recomLevels, .. ownLists(row)];
                int levels = LevelsOf(row);
                Require(lists.All(list => list.Count == levels), row, $"every list has {levels} entries, one for each level");
                // Only a list of exactly three entries is judged here, since the count has its own
                // rule above; equal second and third entries pass.
                Require(row.recomLevels is not [var second, var third, var fourth] || (second <= third && fourth == Never), row,
                    $"recomLevels rises and ends in {Never}: there is no fourth level");
                CheckUnlock(row);
            }
        }
    }

    private static int LevelsOf(IUpgradeInfo row)
    {
        // A device's portions set the count, clamped so that an empty or overlong list fails the
        // count rule instead of setting it.
        if (row is MachineInfo device)
            return Math.Clamp(device.portions.Count, 1, Common.MaxVaildDeviceLv);
        return Common.CheckIsActivityRegion(row.region) ? 1 : Common.MaxValidIngredientLv;
    }

    private void CheckUnlock(IUpgradeInfo row)
    {
        // The pattern needs two rows or more, so a region with fewer is skipped; first and last go
        // by table order, not by lvl.
        if (Rows<LevelInfo>().Where(level => level.region == row.region).ToList() is not [var first, .., var last])
            return;
        Require(row.cityId == first.cityId, row, $"its restaurant lies in city {first.cityId}");
        Require(row.minLevel >= first.lvl && row.minLevel <= last.lvl, row, $"minLevel is one of the levels {first.lvl} to {last.lvl}");
        Require(row.minLevel == first.lvl || row.minLevel % LevelInfoTable.LevelsPerBlock != 1, row,
            "a later minLevel must not end in 1: the map takes that for the restaurant's opening set");
    }
}
