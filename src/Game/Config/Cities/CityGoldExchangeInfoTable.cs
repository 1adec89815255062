/*
 * Finds a city's gold exchange through a directory keyed by city id, not by the row's own id,
 * which MakeDirectory must have filled before.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The gold exchanges, by city.</summary>
public sealed class CityGoldExchangeInfoTable : ConfigTable<CityGoldExchangeInfo>
{
    public List<CityGoldExchangeInfo> CityGoldExchangeInfo => Rows;
    public OrderedDictionary<int, CityGoldExchangeInfo> ExchangeInfos { get; } = [];

    public override void MakeDirectory() => IndexRows(ExchangeInfos, row => row.cityId);

    public List<ExchangeItem>? GetExchangeItemList(int cityId) => Find(cityId)?.ExchangeItemList;

    public int GetCountdownTime(int cityId) => Find(cityId)?.countdownTime ?? -1;

    private CityGoldExchangeInfo? Find(int cityId)
    {
        // A city without an exchange is logged as an error; the callers then answer null or -1.
        if (!ExchangeInfos.TryGetValue(cityId, out var row))
            Log.Error("【CityGoldExchangeInfoTable】请检查城市ID");
        return row;
    }
}
