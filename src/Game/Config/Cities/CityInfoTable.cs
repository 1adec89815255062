/*
 * Answers questions about cities and their restaurants. MakeDirectory indexes the cities by id,
 * and the two Find methods search that index for a city or for a restaurant within it. Lookups
 * that know just a restaurant's id go through the rows of all cities instead.
 * GetRestaurantComboTime also depends on the level that is running.
 */
using Harborbite.Save;

namespace Harborbite.ConfigureTable;

/// <summary>The cities and their restaurants.</summary>
public sealed class CityInfoTable : ConfigTable<CityInfo>
{
    /// <summary>The shortest combo that pays gold.</summary>
    public const int FirstPaidCombo = 3;

    private const float DefaultComboSeconds = 2;

    /// <summary>The combo gold on a festival map, which has no row.</summary>
    public static readonly IReadOnlyList<int> activityCombos = [10, 20, 30, 45, 60, 80];

    public OrderedDictionary<int, CityInfo> mCityInfoDic { get; } = [];

    public override void MakeDirectory()
    {
        mCityInfoDic.Clear();
        // TryAdd keeps the first row if a city id occurs twice, where Add would throw.
        Rows.ForEach(row => mCityInfoDic.TryAdd(row.id, row));
    }

    public int GetCityNameTextID(int city) => Find(city)?.textId ?? -1;
    public int GetCityInitialGold(int city) => Find(city)?.initialGold ?? 0;
    public List<int>? GetCityTutorialIDs(int city) => Find(city)?.cityTutorialIDs;
    public int GetFirstRestauantID(int city) => Find(city)?.regions.FirstOrDefault()?.id ?? -1;
    public int GetLastRestauantID(int city) => Find(city)?.regions.LastOrDefault()?.id ?? -1;
    public int GetExchangeRate(int city, int restaurant) => Find(city, restaurant)?.exchangeRate ?? 0;
    public int GetCityUnlockRestaurantBoxId(int city, int restaurant) => Find(city, restaurant)?.unlockRaward ?? 0;

    /// <summary>
    /// Null, not an empty list, if no city has a restaurant.
    /// </summary>
    public List<int>? GetFirstRestList() => OfEachCity(GetFirstRestauantID);

    public List<int>? GetLastRestList() => OfEachCity(GetLastRestauantID);

    /// <summary>
    /// A restaurant that no city has is counted to city 1.
    /// </summary>
    public int GetCityFromRegion(int regionId) => Rows.Find(city => city.regions.Exists(region => region.id == regionId))?.id ?? 1;

    public List<int>? GetAdRewardGoldRange(int regionId) =>
        Rows.SelectMany(city => city.regions).FirstOrDefault(region => region.id == regionId)?.adRewardGold;

    /// <summary>The gold that a combo of this length has paid in all.</summary>
    public int GetCombo(int city, int restaurant, int combo)
    {
        // Shorter combos pay nothing and would give a negative index below.
        if (combo < FirstPaidCombo)
            return 0;
        IReadOnlyList<int>? gold = Find(city, restaurant)?.combo;
        // Only ids above the festival limit fall back to the shared list; another unknown city or
        // restaurant pays 0.
        if (gold is null && city > Common.ActivityCityMinValue)
            gold = activityCombos;
        // Combo 3 reads the first entry. On a festival map combo 6 reads index 3, which is 45, and
        // combo 8 the last, 80. The caller must keep the combo within the list's length.
        return gold?[combo - FirstPaidCombo] ?? 0;
    }

    /// <summary>The combo window of the running level's restaurant, in seconds.</summary>
    public float GetRestaurantComboTime()
    {
        // Outside a level there is no restaurant to ask, so the default of 2 seconds applies.
        if (PlayerRuntimeData.LevelInfo is not { } level)
            return DefaultComboSeconds;
        double seconds = Find(level.cityId, level.region)?.comboTime ?? 0;
        // A missing restaurant and one with 0 in its row both get the default.
        return seconds != 0 ? (float)seconds : DefaultComboSeconds;
    }

    private CityInfo? Find(int city) => mCityInfoDic.GetValueOrDefault(city);

    // A plain loop: the combo window is asked for in every frame of a level.
    private Region? Find(int city, int restaurant)
    {
        if (Find(city) is not { } row)
            return null;
        foreach (var region in row.regions)
        {
            if (region.id == restaurant)
                return region;
        }
        return null;
    }

    private List<int>? OfEachCity(Func<int, int> restaurantOf)
    {
        // Cities without restaurants report -1 and are left out, so positions in the result need
        // not match those of the cities.
        var restaurants = mCityInfoDic.Keys.Select(restaurantOf).Where(id => id != -1).ToList();
        return restaurants.Count > 0 ? restaurants : null;
    }
}
