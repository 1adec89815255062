using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Online.Legacy;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

// Gold, diamonds, tickets, keys and yacht gold. Amounts out of range are clamped, never refused.
public static partial class PlayerRuntimeData
{
    /// <summary>The gold of the selected city; an event map shares the purse of the highest city.</summary>
    public static int PlayerGolds() => Purse(PlayerSelectedWorld)?.Golds ?? -1;

    public static int GetGoldsOfCity(int cityId) => City(cityId)?.Golds ?? 0;

    /// <summary>Adds to, or sets, the gold of a city (0: the selected one). The last three say what a spend paid for.</summary>
    public static void PlayerGolds(
        int Golds, bool IsInc = true, int city = 0, EExpendTargetType expendTargetType = default, int tarID = 0, int count = 0)
    {
        if (Purse(city == 0 ? PlayerSelectedWorld : city) is not { } purse)
            return;
        if (IsInc && Golds > 0)
        {
            PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_Golds, 0, Golds);
            PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_Golds, purse.ID, Golds);
        }
        purse.Golds = ChangedBalance(purse.Golds, Golds, IsInc);
        SaveBalance(Reward.Gold, Golds, IsInc);
        if (Golds < 0 && expendTargetType != EExpendTargetType.Undefined)
        {
            DataAnalysis.RecordUseGolds(purse.ID, expendTargetType, -Golds);
            HbLog.Instance.LogCost((int)VirtualCurrency.CityCoin, (int)expendTargetType, 0, tarID, -Golds, count);
        }
    }

    public static int PlayerDiamons() => SaveDataRef?.PlayerDiamons ?? -1;

    /// <summary>Adds to, or sets, the diamonds. The last three say what a spend paid for.</summary>
    public static void PlayerDiamons(
        int Diamons, bool IsInc = true, EExpendTargetType expendTargetType = default, int tarID = 0, int count = 0)
    {
        if (SaveDataRef is not { } record)
            return;
        if (IsInc)
            ReportDiamondsToGoals(Diamons);
        record.PlayerDiamons = ChangedBalance(record.PlayerDiamons, Diamons, IsInc);
        SaveBalance(Reward.Diamonds, Diamons, IsInc);

        if (Diamons > 0)
        {
            DataAnalysis.RecordVirtualCurrencyRewarded(VirtualCurrency.Diamond, Diamons);
        }
        else if (Diamons < 0 && expendTargetType != EExpendTargetType.Undefined)
        {
            DataAnalysis.RecordVirtualCurrencySpent(VirtualCurrency.Diamond, expendTargetType, -Diamons);
            HbLog.Instance.LogCost((int)VirtualCurrency.Diamond, (int)expendTargetType, 0, tarID, -Diamons, count);
        }
    }

    public static int PlayerTickets() => SaveDataRef?.PlayerTickets ?? -1;

    /// <summary>Adds tickets.</summary>
    public static void PlayerTickets(int tickets)
    {
        if (SaveDataRef is not { } record)
            return;
        record.PlayerTickets = ChangedBalance(record.PlayerTickets, tickets, true);
        SaveBalance(Reward.Tickets, tickets);
    }

    public static int PlayerLeftTickets() => PlayerLeftTicketsByCity(PlayerSelectedWorld);

    public static int PlayerLeftTicketsByCity(int city) => City(city)?.LeftTickets ?? -1;

    public static int PlayerAllLeftTickets() => SumOverCities(city => city.LeftTickets);

    /// <summary>Sets the tickets still to be won in a city (-1: the last active one); the caller saves.</summary>
    public static void PlayerLeftTickets(int leftTickets, int cityId = -1) =>
        City(cityId == -1 ? GetLastActiveCity() : cityId)?.LeftTickets = ClampBalance(leftTickets);

    /// <summary>The keys of the last active city.</summary>
    public static int PlayerKeys() => PlayerKeysInCity(GetLastActiveCity());

    public static int PlayerKeysInCity(int cityId) => City(cityId)?.Keys ?? -1;

    public static int PlayerAllKeys() => SumOverCities(city => city.Keys);

    /// <summary>How many keys the selected city gives in all.</summary>
    public static int CurentCityMaxKey() => PlayerSelectedWorld == -1 ? -1 : AllLevels.GetCurrentCityMaxKey(PlayerSelectedWorld);

    /// <summary>Adds to, or sets, the keys of the last active city; its last key marks the world map as having news.</summary>
    public static void PlayerKeys(int keys, bool IsInc = true)
    {
        if (City(GetLastActiveCity()) is not { } city)
            return;
        city.Keys = ChangedBalance(city.Keys, keys, IsInc);
        if (city.ID < Common.CityScenes.Count && city.Keys == AllLevels.GetCurrentCityMaxKey(city.ID))
            PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_Map, 1);
        Save();
    }

    public static int YachtGolds() => SaveDataRef?.YachtGolds ?? 0;

    /// <summary>Adds to, or sets, the yacht gold.</summary>
    public static void YachtGolds(int Golds, EExpendTargetType expendType = default, bool IsInc = true)
    {
        if (SaveDataRef is not { } record)
            return;
        record.YachtGolds = ChangedBalance(record.YachtGolds, Golds, IsInc);
        SaveBalance(Reward.YachtGold, Golds, IsInc);
        if (Golds < 0 && expendType != EExpendTargetType.Undefined)
            DataAnalysis.RecordUseYachtGolds(expendType, -Golds);
    }

    internal static void SaveBalance(int item, int amount, bool isInc = true)
    {
        Save();
        Wallet.Announce(item, isSpent: amount < 0 || !isInc);
    }

    internal static int ChangedBalance(int balance, int amount, bool isInc) => ClampBalance(isInc ? (long)balance + amount : amount);

    private static TmSaveData.WorldInfo? Purse(int city) => City(Common.CheckIsActivityWorld(city) ? CanSelectWorld() : city);

    private static int SumOverCities(Func<TmSaveData.WorldInfo, long> amount) =>
        SaveDataRef is { } record ? int.CreateSaturating(record.PlayerWorldInfos.Worlds.Sum(amount)) : -1;

    private static void ReportDiamondsToGoals(int change)
    {
        if (change > 0)
        {
            PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_Diamons, 0, change);
            TaskEvents.Report(EDailyTaskType.EDTT_GetDiamond, change);
            TaskEvents.Report(EActivityTaskType.GetDiamond, change);
        }
        else if (change < 0)
        {
            TaskEvents.Report(EDailyTaskType.EDTT_SpendDiamond, -change);
        }
    }
}
