using Harborbite.ConfigureTable;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>
/// Brings the values of a record that could be read within the limits that the game relies on. A sound record is left as it is.
/// </summary>
internal static class SaveRepair
{
    private const int DaysOfLongestEvent = 31;

    public static void Apply(TmSaveData.TableItem record)
    {
        record.PlayerDiamons = Balance(record.PlayerDiamons);
        record.PlayerTickets = Balance(record.PlayerTickets);
        record.YachtGolds = Balance(record.YachtGolds);
        record.Score = Balance(record.Score);
        record.SuperHeartTime = Balance(record.SuperHeartTime);
        record.PlayerEnergy = Math.Clamp(record.PlayerEnergy, 0, Common.PlayerUPMaxEnergy);
        record.CookingLevel = Math.Clamp(record.CookingLevel, 1, UpgradeSave.MaxCookingLevel);
        record.EnableWorldMapCity = Math.Clamp(record.EnableWorldMapCity, 0, Common.CityScenes.Count);
        record.LastActiveCity = Math.Clamp(record.LastActiveCity, 0, Math.Min(record.PlayerWorldInfos.Count, Common.CityScenes.Count));
        while (record.PlayerWorldInfos.Count > 0 && record.DailyRewards.IDs.Count < Common.MaxSeqLoginDays)
            record.DailyRewards.IDs.Add(0);
        foreach (var item in record.PropInfos.PropInfoNodes)
            item.Count = Balance(item.Count);
        for (var i = 0; i < record.PlayerWorldInfos.Count; i++)
            RepairCity(record.PlayerWorldInfos[i], i + 1);
        TakeBackTime(record);
    }

    /// <summary>
    /// What was done at a time that is yet to come was done under a clock that ran ahead. It counts as done now, or its wait would last
    /// until that time; and a booster or an offer that lasts for a time keeps what it had left.
    /// </summary>
    private static void TakeBackTime(TmSaveData.TableItem record)
    {
        DateTime now = Global.GetLocalTime();
        DateTime lastSave = SaveDates.Parse(record.LastSaveTime) ?? now;

        // A journey to the west sets the clock back too, and must not cost the events that run.
        TakeBackEvents(record, Global.GetServerTimeUtc().AddDays(lastSave > now.AddDays(1) ? 0 : DaysOfLongestEvent));
        if (lastSave <= now)
            return;

        record.LastLoginRewardTime = NotFarAhead(record.LastLoginRewardTime, now.Date);
        record.LastDailyTaskTime = NotFarAhead(record.LastDailyTaskTime, now.Date);
        record.LastActivityTaskTime = NotFarAhead(record.LastActivityTaskTime, now.Date);
        record.LastResettingTime = NotFarAhead(record.LastResettingTime, now.Date);
        record.ActivityTaskOpenTime = NoLater(record.ActivityTaskOpenTime, Global.GetServerTimeUtc());
        record.FirstEnterDate = NoLater(record.FirstEnterDate, now.Date);
        var videos = record.AdvertisingLocalData;
        videos.lastUpdateDate = NoLater(videos.lastUpdateDate, Global.GetServerTimeUtc());
        videos.lastUpdateBubbleDate = NoLater(videos.lastUpdateBubbleDate, Global.GetServerTimeUtc());

        double seconds = SaveDates.SecondsSinceYear1(now);
        record.DoubEnergyBuyPlayAdsTickes = Math.Min(record.DoubEnergyBuyPlayAdsTickes, seconds);
        record.DoubWinPanelAdsTickes = Math.Min(record.DoubWinPanelAdsTickes, seconds);
        record.DoubCityMapFirstPopAdsTickes = Math.Min(record.DoubCityMapFirstPopAdsTickes, seconds);
        record.DoubCityMapSecondPopAdsTickes = Math.Min(record.DoubCityMapSecondPopAdsTickes, seconds);

        long setBack = SaveDates.SecondsBetween(now, lastSave);
        foreach (var item in record.PropInfos.PropInfoNodes)
            item.endTime = Math.Max(0, item.endTime - setBack);
        if (record.SpecialOfferEndTime > 0)
            record.SpecialOfferEndTime = Math.Max(1, record.SpecialOfferEndTime - setBack);
    }

    /// <summary>
    /// An event that lies later than any can be known was met under a clock that ran ahead. It gives way to those that come before it, and
    /// what was paid for goes on with them.
    /// </summary>
    private static void TakeBackEvents(TmSaveData.TableItem record, DateTime latest)
    {
        double seconds = SaveDates.SecondsSinceYear1(latest);
        if (record.JackpotPlayerData is { } jackpot)
            jackpot.EndTimeTicks = Math.Min(jackpot.EndTimeTicks, seconds);
        if (record.PiggyBankData is { } bank)
            bank.close = Math.Min(bank.close, seconds);
        if (record.ActivityMapInfo is { } festival)
            (festival.StartTime, festival.EndTime) = (NoLater(festival.StartTime, latest), NoLater(festival.EndTime, latest));
        TmSaveData.ActivityTaskInfo tasks = record.ActivityTaskInfo;
        (tasks.startTime, tasks.endTime) = (NoLater(tasks.startTime, latest), NoLater(tasks.endTime, latest));
        if (record.GrowthPackagePlayerData is { } growth)
            (growth.startDate, growth.buyBasicRewardDate) = (NoLater(growth.startDate, latest), NoLater(growth.buyBasicRewardDate, latest));
        if (record.BattlePassPlayerData is not { } season || SaveDates.Parse(season.startTime) is not { } start || start <= latest)
            return;
        (record.BattlePassPlayerData, record.LastBattlePassPlayerData) = (record.LastBattlePassPlayerData ?? new(), null);
        if (season.ticksState)
            KeepTicket(record);
    }

    /// <summary>The ticket waits as an item for a season that has none.</summary>
    private static void KeepTicket(TmSaveData.TableItem record)
    {
        List<TmSaveData.PropInfoNode> items = record.PropInfos.PropInfoNodes;
        if (items.Find(item => item.ID == Common.SeasonTicketItem) is { } tickets)
            tickets.Count++;
        else
            items.Add(new() { ID = Common.SeasonTicketItem, Count = 1 });
    }

    private static string? NotFarAhead(string? day, DateTime today) =>
        SaveDates.Parse(day) is { } parsed ? SaveDates.ToText(SaveDates.NotFarAhead(parsed, today)) : day;

    private static string? NoLater(string? date, DateTime limit) =>
        SaveDates.Parse(date) is { } parsed && parsed > limit ? SaveDates.ToText(limit) : date;

    private static void RepairCity(TmSaveData.WorldInfo city, int number)
    {
        city.ID = number;
        city.Golds = Balance(city.Golds);
        city.Keys = Balance(city.Keys);
        city.LeftTickets = Balance(city.LeftTickets);
        var lastLevel = Math.Max(city.Levels.Count, CDManager.Table<LevelInfoTable>().GetMaxLevelInCity(number));
        city.LastEnterMaxLevel = Math.Clamp(city.LastEnterMaxLevel, 0, lastLevel);
        city.LastPassedMaxLevel = Math.Clamp(city.LastPassedMaxLevel, 0, lastLevel);
        city.ShipShopId = Math.Clamp(city.ShipShopId, 0, Common.CanUnlockMaxShopID);
        for (var i = 0; i < city.Levels.Count; i++)
            city.Levels[i] = Math.Clamp(city.Levels[i], LevelLocked, LevelFinished);
        if (city.Levels is [LevelLocked, ..])
            city.Levels[0] = LevelOpen;

        foreach (var shop in city.Shops)
            shop.Devices.ForEach(device =>
                device.Level = Math.Clamp(device.Level, 1, UpgradeSave.TopDeviceLevel(shop.ID, device.ID)));
        foreach (var ingredient in city.Shops.SelectMany(shop => shop.Ingredients))
            ingredient.Level = Math.Clamp(ingredient.Level, 1, Common.MaxValidIngredientLv);
    }
}
