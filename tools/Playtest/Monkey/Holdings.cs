/*
 * Reads the amounts from the save record afresh at each call, so two results can be compared to
 * see what was spent in between. Where a kind occurs twice, the first amount counts.
 */
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Playtest.Monkey;

/// <summary>All that the player can spend.</summary>
public static class Holdings
{
    /// <summary>How much the player has of each; nothing before his save is loaded.</summary>
    public static Dictionary<string, int> Current => PlayerRuntimeData.SaveDataRef is { } record
        ? Of(record).GroupBy(holding => holding.Kind).ToDictionary(kind => kind.Key, kind => kind.First().Amount)
        : [];

    /// <summary>
    /// The kind is the key by which ClicksMeanWhatWasSeen compares amounts, so cities and items
    /// carry their ID in it.
    /// </summary>
    public static IEnumerable<(int Amount, string Kind)> Of(TmSaveData.TableItem record) =>
    [
        (record.PlayerDiamons, "diamonds"),
        (record.PlayerEnergy, "hearts"),
        (record.PlayerTickets, "tickets"),
        (record.YachtGolds, "yacht gold"),
        .. record.PlayerWorldInfos.Worlds.Select(city => (city.Golds, $"gold in city {city.ID}")),
        .. record.PlayerWorldInfos.Worlds.Select(city => (city.Keys, $"keys in city {city.ID}")),
        .. record.PropInfos.PropInfoNodes.Select(item => (item.Count, $"of item {item.ID}")),
    ];
}
