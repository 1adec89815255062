using Harborbite.ConfigureTable;

namespace Harborbite.Shop;

public enum CurrencyType { CT_Gold = 1, CT_Diamon }

/// <summary>The rate between a restaurant's gold and diamonds.</summary>
public static class CurrencyUtility
{
    /// <summary>How much of the source currency buys the amount in demand, rounded up; -1 where the restaurant has no rate.</summary>
    public static int GetExchangeCount(CurrencyType demand, int amount, CurrencyType source, int restaurant)
    {
        CityInfoTable cities = CDManager.Table<CityInfoTable>();
        int goldPerDiamond = cities.GetExchangeRate(cities.GetCityFromRegion(restaurant), restaurant);
        if (goldPerDiamond < 1)
            return -1;
        return (demand, source) switch
        {
            (CurrencyType.CT_Gold, CurrencyType.CT_Diamon) => (amount + goldPerDiamond - 1) / goldPerDiamond,
            (CurrencyType.CT_Diamon, CurrencyType.CT_Gold) => amount * goldPerDiamond,
            _ => amount,
        };
    }
}
