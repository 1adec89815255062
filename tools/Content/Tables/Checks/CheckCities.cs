/*
 * Walks through the cities and their restaurants in table order and checks numbering, rates and
 * the rows that other tables must hold for them. Restaurant faults are reported on the city's row,
 * so their messages carry the restaurant's id.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Every restaurant lies in one city and has all its rates.</summary>
public sealed class CheckCities : TableCheck
{
    protected override void Check()
    {
        var cities = Rows<CityInfo>().ToList();
        RequireCounted(cities, city => city.id, "cities");
        // Runs on from city to city: if the first has restaurants 1 to 3, the second must begin
        // with 4. It counts positions, so after a skipped id the later ones are reported as well.
        int number = 1;
        foreach (var city in cities)
        {
            Require(city.regions.Count > 0, city, "a city needs a restaurant");
            foreach (var region in city.regions)
            {
                string name = $"restaurant {region.id}";
                Require(region.id == number, city, $"restaurants are numbered through all cities; expected {number}, not {region.id}");
                Require(region.exchangeRate > 0, city, $"{name} needs an exchangeRate");
                Require(region.combo.Count == CityInfoTable.activityCombos.Count && region.combo.SequenceEqual(region.combo.Order()), city,
                    $"{name} needs six rising combo values");
                // The pattern also demands exactly two values, not just the right order.
                Require(region.adRewardGold is [var min, var max] && min <= max, city, $"{name} needs the least and the most adRewardGold");
                Require(Rows<Adsrewardcontrolinfo>().Any(ads => ads.id == region.id), city, $"{name} needs a row in AdsRewardControlInfo");
                number++;
            }
            Require(city.id == 1 || Rows<CityGoldExchangeInfo>().Any(exchange => exchange.cityId == city.id && exchange.countdownTime > 0),
                city, "every city after the first needs a gold exchange");
        }
    }
}
