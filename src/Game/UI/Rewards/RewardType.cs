namespace Harborbite.UI.Rewards;

/// <summary>The kinds of reward, each with a counter of its own to fly to.</summary>
public enum RewardType
{
    Gold,
    Diamond,
    Ticket,
    Prop,
    Life,
    Key,
    YGold,
    Daily,
    FestivalTaskScore,

    /// <summary>The tokens of events.</summary>
    Multifarious,
    None,
}
