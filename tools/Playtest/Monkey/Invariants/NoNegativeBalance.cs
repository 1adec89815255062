using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>The player never holds less than nothing of anything that can be spent.</summary>
public sealed class NoNegativeBalance : IInvariant
{
    public string? Breach(GameDriver game) => PlayerRuntimeData.SaveDataRef is { } record
        ? Holdings.In(record).Where(balance => balance.Amount < 0).Select(balance =>
            $"The player holds {balance.Amount} {balance.Of}.").FirstOrDefault()
        : null;
}
