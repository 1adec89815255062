namespace Harborbite.Analytics;

/// <summary>What was paid with.</summary>
public enum VirtualCurrency
{
    Undefined,
    Diamond,
    CityCoin,
    Boost,
    YachtCoin,
}

/// <summary>What was paid for.</summary>
public enum EExpendTargetType
{
    Undefined,
    CityCoin,
    Boost,
    Upgrade,
    ReplaceDeco,
    SlotMachine,
    DollMachine,
    YachtCoin,
    Heart,
    Exchange,
}
