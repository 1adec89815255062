using Harborbite.ConfigureTable;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

// The cities reached, the selected one, the ship and the restaurants' records.
public static partial class PlayerRuntimeData
{
    private const int FirstLeftTickets = 10;

    /// <summary>The city or event map that the player is in. Selecting a city for the first time creates its record.</summary>
    public static int PlayerSelectedWorld
    {
        get => SaveDataRef is not null && Selection.World != 0 ? Selection.World : GetLastActiveCity();
        set
        {
            if (SaveDataRef is not { } record)
                return;
            Selection.World = value;
            if (value == record.LastActiveCity || Common.CheckIsActivityWorld(value))
                return;
            MakeWorldInfoIfNull(value);
            record.LastActiveCity = value;
        }
    }

    private static bool IsOnEventMap => Common.CheckIsActivityWorld(PlayerSelectedWorld);

    /// <summary>The last city that the player was in; event maps do not count.</summary>
    public static int GetLastActiveCity()
    {
        int city = SaveDataRef?.LastActiveCity ?? 0;
        return city != 0 ? city : 1;
    }

    /// <summary>The highest city reached.</summary>
    public static int CanSelectWorld() => SaveDataRef is null ? -1 : Math.Min(GetUsableCity(), Common.CityScenes.Count);

    /// <summary>The number of city records.</summary>
    public static int GetUsableCity() => SaveDataRef?.PlayerWorldInfos.Count ?? 0;

    public static int GetCityFromRegion(int regionId) => CityTable.GetCityFromRegion(regionId);

    /// <summary>The highest city enabled on the world map.</summary>
    public static int EnableWorldMapCity() => SaveDataRef is { } record ? Math.Max(record.EnableWorldMapCity, 1) : -1;

    public static void EnableWorldMapCity(int CityID) => SaveDataRef?.EnableWorldMapCity = Math.Max(SaveDataRef.EnableWorldMapCity, CityID);

    /// <summary>The restaurant at which the ship lies in the last active city.</summary>
    public static int ShipShopType() => City(GetLastActiveCity())?.ShipShopId ?? -1;

    /// <summary>Moves the ship of the selected city.</summary>
    public static void ShipShopType(int ShopType)
    {
        City(PlayerSelectedWorld)?.ShipShopId = ShopType;
        MarkDirty();
    }

    /// <summary>The restaurant at which the ship lies in the highest city.</summary>
    public static int MaxShipShopType() => City(CanSelectWorld())?.ShipShopId ?? -1;

    /// <summary>The furthest restaurant that the ship has reached in any city.</summary>
    public static int CanSelectMaxShopType()
    {
        for (var city = CanSelectWorld(); city >= 1; city--)
        {
            int restaurant = City(city)?.ShipShopId ?? 0;
            if (restaurant != 0)
                return Math.Min(restaurant, Common.CanUnlockMaxShopID);
        }
        return -1;
    }

    /// <summary>The newest restaurant that has a record in the highest city.</summary>
    public static int PlayerMaxRegion() => City(CanSelectWorld())?.Shops is [.., var last] ? last.ID : -1;

    /// <summary>The highest restaurant that can be selected in the last active city.</summary>
    public static int PlayerCanSelectShopType()
    {
        int city = GetLastActiveCity();
        int opened = GetRegionId(city, PlayerCanWatchMaxLevel(city));
        return Math.Min(Math.Max(opened, ShipShopType()), Common.CanUnlockMaxShopID);
    }

    /// <summary>The scene to return to from a level; with <paramref name="normalMap"/> never an event map.</summary>
    public static string GetReturnCityName(bool normalMap = false)
    {
        if (IsOnEventMap && !normalMap)
            return SceneOrFirst(Common.ActivityCityScenes, PlayerSelectedWorld % Common.ActivityCityMinValue);
        return SceneOrFirst(Common.CityScenes, GetLastActiveCity() - 1);

        static string SceneOrFirst(IReadOnlyList<string> scenes, int index) => scenes.ElementAtOrDefault(index) ?? scenes[0];
    }

    public static int GetReturnCityID(bool normalMap = false) => IsOnEventMap && !normalMap ? PlayerSelectedWorld : GetLastActiveCity();

    /// <summary>Creates the record of a city, with its first levels; false when it has one.</summary>
    public static bool MakeWorldInfoIfNull(int cityId)
    {
        if (SaveDataRef is not { } record || cityId <= GetUsableCity() || cityId > Common.CityScenes.Count)
            return false;

        // A city's place in the list is its number, so none can be skipped.
        MakeWorldInfoIfNull(cityId - 1);
        var city = new TmSaveData.WorldInfo { ID = cityId, LeftTickets = FirstLeftTickets };
        record.PlayerWorldInfos.Add(city);
        if (cityId == 1)
        {
            PlayerTickets(1);
            city.Golds = ClampBalance(CityTable.GetCityInitialGold(cityId));
        }
        UnlockNewWatchMaxLevels(cityId);
        MarkDirty();
        return true;
    }

    /// <summary>
    /// Creates a restaurant's record, or adds the devices and ingredients that the tables have gained; false when it is complete.
    /// </summary>
    public static bool MakeShopInfoIfNull(int ShopID)
    {
        if (SaveDataRef is null || Common.CheckIsActivityRegion(ShopID) || PlayerSelectedWorld < 1)
            return false;
        if (City(GetCityFromRegion(ShopID)) is not { } city)
            return false;

        MachineTable.GetDeviceIDsByShop(ShopID, out var devices);
        IngredientTable.GetIngredientIDsByShop(ShopID, out var ingredients);
        if (Restaurant(ShopID) is not { } shop)
        {
            shop = new() { ID = ShopID };
            city.Shops.Add(shop);
        }
        else if (shop.Devices.Count == devices.Count && shop.Ingredients.Count == ingredients.Count)
        {
            return false;
        }

        AddMissing(shop.Devices, devices.Select(MachineInfoTable.GetDeviceIDFromTableID));
        AddMissing(shop.Ingredients, ingredients.Select(IngredientInfoTable.GetIngredientIDFromTableID));
        MarkDirty();
        return true;
    }

    private static void AddMissing<T>(List<T> entries, IEnumerable<int> numbers)
        where T : TmSaveData.UpgradeInfo, new()
    {
        foreach (var number in numbers)
        {
            if (Entry(entries, number) is null)
                entries.Add(new T { ID = number });
        }
    }

    internal static TmSaveData.WorldInfo? City(int cityId) => CityOf(SaveDataRef, cityId);

    private static TmSaveData.WorldInfo? CityOf(TmSaveData.TableItem? record, int cityId) =>
        record is not null && cityId >= 1 && cityId <= record.PlayerWorldInfos.Count ? record.PlayerWorldInfos[cityId - 1] : null;

    // Plain loops: a running kitchen asks for these, and a lambda would allocate each time.
    internal static TmSaveData.ShopInfo? Restaurant(int restaurant)
    {
        if (SaveDataRef is not { } record)
            return null;
        foreach (var city in record.PlayerWorldInfos.Worlds)
        {
            foreach (var shop in city.Shops)
            {
                if (shop.ID == restaurant)
                    return shop;
            }
        }
        return null;
    }

    internal static T? Entry<T>(List<T>? entries, int number)
        where T : TmSaveData.UpgradeInfo
    {
        for (var i = 0; i < entries?.Count; i++)
        {
            if (entries[i].ID == number)
                return entries[i];
        }
        return null;
    }

    internal static int OrSelected(int cityId) => cityId == -1 ? PlayerSelectedWorld : cityId;
}
