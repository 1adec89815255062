using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>The player never holds less than nothing of anything that can be spent.</summary>
public sealed class NoNegativeBalance : IInvariant
{
    public string? Breach(GameDriver game) => PlayerRuntimeData.SaveDataRef is { } record
        ? Balances(record).Where(balance => balance.Amount < 0).Select(balance =>
            $"The player holds {balance.Amount} {balance.Of}.").FirstOrDefault()
        : null;

    private static IEnumerable<(int Amount, string Of)> Balances(TmSaveData.TableItem record) =>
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
