using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>The shop's entries give something, and the continue offer's third of a price is a whole number.</summary>
public sealed class CheckStore : TableCheck
{
    protected override void Check()
    {
        var rescues = Rows<BoosterInfo>().Where(item => item.type == (int)EItemType.IT_UsableAtSettlment).Select(item => item.id).ToList();
        foreach (var entry in Rows<StoreInfo>())
        {
            Require(entry.itemCount > 0, entry, "an entry needs an itemCount");
            Require(StoreInfoTable.GetTypeFromPropID(entry.itemId) == StoreInfoTable.GetTypeFromSortID(entry.id), entry,
                "boosters have the ids 101 to 199, diamonds 201 to 299");
            Require(!rescues.Contains(entry.itemId) || entry.price % 3 == 0, entry, "the price of a rescue booster is a multiple of 3");
        }
    }
}
