using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>No two rows of a kind share a key, not even a city's and the festival's.</summary>
public sealed class CheckUniqueKeys : TableCheck
{
    protected override void Check()
    {
        foreach (var tables in Sources.Tables.GroupBy(table => table.RowType))
        {
            if (tables.Key.GetProperty(KeyOf(tables.Key)) is { } key)
                RequireUnique(tables.SelectMany(table => table.RowList.Cast<object>()), key.GetValue, key.Name);
        }
    }

    private static string KeyOf(Type rowType) => rowType.Name switch
    {
        nameof(Adsrewardtypeinfo) => nameof(Adsrewardtypeinfo.adsType),
        nameof(CityGoldExchangeInfo) => nameof(CityGoldExchangeInfo.cityId),
        nameof(NewIngredientInfo) => nameof(NewIngredientInfo.IngredientsID),
        _ => "id",
    };
}
