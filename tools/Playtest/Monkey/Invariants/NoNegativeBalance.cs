using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>The player never holds less than nothing of anything that can be spent.</summary>
public sealed class NoNegativeBalance : IInvariant
{
    public string? Check(GameDriver game)
    {
        if (PlayerRuntimeData.SaveDataRef is not { } record)
            return null;
        return Holdings.Of(record).Where(balance => balance.Amount < 0)
            .Select(balance => $"The player holds {balance.Amount} {balance.Kind}.").FirstOrDefault();
    }
}
