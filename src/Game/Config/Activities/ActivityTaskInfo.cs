using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One task of a festival.</summary>
public sealed class ActivityTaskInfo
{
    /// <summary>The festival's index × 10000 + a number; number 9999 is its final reward.</summary>
    public int id { get; init; }

    /// <summary>The day of the festival on which it can be drawn, from 1.</summary>
    public int days { get; init; }

    /// <summary>0 disables it.</summary>
    public int flag { get; init; }

    [RefersToText]
    public int taskNameId { get; init; }

    [RefersToText]
    public int desTextId { get; init; }

    /// <summary>An <see cref="EActivityTaskType"/>.</summary>
    public int completeType { get; init; }

    /// <summary>The count to reach.</summary>
    public int completeParam { get; init; }

    /// <summary>How often it can be completed.</summary>
    public int upperLimit { get; init; }

    public string useImg { get; init; } = "";

    [RefersTo(Referent.Package)]
    public int rewardId { get; init; }
}

/// <summary>What a festival task counts.</summary>
public enum EActivityTaskType
{
    EDTT_Invalid = 0,
    SignIn = 1,
    Christmas_SweetHouse = 2,
    Christmas_Chicken = 3,
    Christmas_Gingersnap = 4,
    Christmas_GrenadineJuice = 5,
    ChristamsRestOfferDish = 6,
    ServeCustomer = 7,
    ChristmasPassedCheckPoint = 8,
    DailyTaskCompleteNum = 9,
    WinningStreak = 10,
    ReplaceSkin = 11,
    PlaySlot = 12,
    OfferDish = 13,
    GetDiamond = 14,
    WatchAds = 15,
}
