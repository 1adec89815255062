/*
 * Edits a save record in place, moving numbers that are out of range to the nearest limit. Apply
 * handles the player-wide fields first, then hands the cities one by one to RepairCity, which
 * works down through levels, shops, devices and ingredients. Nothing is written to disk here.
 */
using Harborbite.ConfigureTable;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>
/// Brings the values of a record that could be read within the limits that the game relies on. A sound record is left as it is.
/// </summary>
internal static class SaveRepair
{
    /// <summary>A century: no clock can be that wrong.</summary>
    private const double MaxSecondsAhead = 3e9;

    public static void Apply(TmSaveData.TableItem record)
    {
        record.PlayerDiamons = ClampBalance(record.PlayerDiamons);
        record.PlayerTickets = ClampBalance(record.PlayerTickets);
        record.YachtGolds = ClampBalance(record.YachtGolds);
        record.Score = ClampBalance(record.Score);
        record.SuperHeartTime = ClampBalance(record.SuperHeartTime);
        record.PlayerEnergy = Math.Clamp(record.PlayerEnergy, 0, Common.PlayerUPMaxEnergy);
        record.CookingLevel = Math.Clamp(record.CookingLevel, 1, UpgradeSave.MaxCookingLevel);
        record.EnableWorldMapCity = Math.Clamp(record.EnableWorldMapCity, 0, Common.CityScenes.Count);
        // Bounded by both the cities in the save and the scenes in the game: with 3 saved and 5
        // scenes, 9 becomes 3.
        record.LastActiveCity = Math.Clamp(record.LastActiveCity, 0, Math.Min(record.PlayerWorldInfos.Count, Common.CityScenes.Count));
        // Pads a short list with zeros, but leaves a record without cities alone.
        while (record.PlayerWorldInfos.Count > 0 && record.DailyRewards.IDs.Count < Common.MaxSeqLoginDays)
            record.DailyRewards.IDs.Add(0);
        foreach (var item in record.PropInfos.PropInfoNodes)
            item.Count = ClampBalance(item.Count);
        for (var i = 0; i < record.PlayerWorldInfos.Count; i++)
            RepairCity(record.PlayerWorldInfos[i], i + 1);
        if (Math.Abs(record.Clock.AheadOfUtc ?? 0) > MaxSecondsAhead)
            record.Clock.AheadOfUtc = null;
        // Moved rather than dropped; clearing the field keeps a second Apply from adding the same
        // season again.
        if (record.LastBattlePassPlayerData is { } season)
            record.Aside.Seasons.Add(season);
        record.LastBattlePassPlayerData = null;
    }

    private static void RepairCity(TmSaveData.WorldInfo city, int number)
    {
        // Position decides the number: index 0 becomes city 1, whatever ID was saved.
        city.ID = number;
        city.Golds = ClampBalance(city.Golds);
        city.Keys = ClampBalance(city.Keys);
        city.LeftTickets = ClampBalance(city.LeftTickets);
        // The larger count wins, so 40 saved levels and 45 in the table allow progress up to 45.
        var lastLevel = Math.Max(city.Levels.Count, CDManager.Table<LevelInfoTable>().GetMaxLevelInCity(number));
        city.LastEnterMaxLevel = Math.Clamp(city.LastEnterMaxLevel, 0, lastLevel);
        city.LastPassedMaxLevel = Math.Clamp(city.LastPassedMaxLevel, 0, lastLevel);
        city.ShipShopId = Math.Clamp(city.ShipShopId, 0, Common.CanUnlockMaxShopID);
        for (var i = 0; i < city.Levels.Count; i++)
            city.Levels[i] = Math.Clamp(city.Levels[i], LevelLocked, LevelFinished);
        // Comes after the clamp, which can itself yield LevelLocked; an empty list does not match.
        if (city.Levels is [LevelLocked, ..])
            city.Levels[0] = LevelOpen;

        foreach (var shop in city.Shops)
            shop.Devices.ForEach(device =>
                device.Level = Math.Clamp(device.Level, 1, UpgradeSave.TopDeviceLevel(shop.ID, device.ID)));
        foreach (var ingredient in city.Shops.SelectMany(shop => shop.Ingredients))
            ingredient.Level = Math.Clamp(ingredient.Level, 1, Common.MaxValidIngredientLv);
    }
}
