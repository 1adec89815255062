/*
 * Checks boosters in three groups that may overlap: gifts handed out at an unlock level, usable
 * boosters, and those offered before a level. Each group is picked by filters over the same list,
 * so one item can be reported by several of them.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Items;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Every booster does something, unlocks where the map can show it, and can be bought.</summary>
public sealed class CheckBoosters : TableCheck
{
    protected override void Check()
    {
        var items = Rows<BoosterInfo>().ToList();
        // A gift unlocks after level id 1 and comes with a starting count; two gifts may not share
        // an unlock level.
        var gifts = items.FindAll(item => item is { minLevel: > 1, defaultCount: not 0 });
        RequireUnique(gifts, item => item.minLevel, "unlock level");
        foreach (var gift in gifts)
        {
            // Only a level that exists in the wrong place is caught here. An id that no level has
            // passes, and is left to the reference check below.
            Require(!CityLevels.Exists(level => level.id == gift.minLevel && level is not { subLvl: 1, lvl: > 1 }), gift,
                "a gift lies on the first sub-level of a level after the first");
        }
        foreach (var item in items.Where(item => item.minLevel > 1))
            Refer(Referent.Level, item.minLevel, item);
        foreach (var item in items.Where(item => item.type <= (int)EItemType.IT_UsableAtSettlment))
        {
            Require(item.effect != new Effect(), item, "a booster needs an effect");
            Refer(Sprite.Kind, Booster.BigIconPath(item.id), item);
            // Several store rows may sell the same item; one with a fitting id and a price is
            // enough.
            IEnumerable<StoreInfo> entries = Rows<StoreInfo>().Where(entry => entry.itemId == item.id);
            Require(entries.Any(entry => entry is { id: <= StoreInfoTable.contMaxBoostID, price: > 0 }), item,
                "a booster needs a price in StoreInfo");
        }

        var beforeLevel = items.FindAll(item => item.type == (int)EItemType.IT_UsableBeforeInGameScene);
        foreach (var (index, item) in beforeLevel.Index())
        {
            // Each item is compared with its predecessor in the table: ids 4, 7, 6 are reported at
            // 6.
            bool isInOrder = index == 0 || beforeLevel[index - 1].id < item.id;
            Require(item.minLevel != 1 && item.DisplayType == item.type && isInOrder, item,
                "boosters for the level panel stand in the order of their ids, have DisplayType 2 and unlock at a level id");
        }
    }
}
