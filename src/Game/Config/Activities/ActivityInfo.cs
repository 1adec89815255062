using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One local activity of the calendar.</summary>
public sealed class ActivityInfo
{
    public int id { get; init; }

    /// <summary>Group 1 holds the gift offers.</summary>
    public int groupId { get; init; }

    /// <summary>0 disables it.</summary>
    public int flag { get; init; }

    public int rewardGroup { get; init; }

    /// <summary>The discount that an offer shows, in percent.</summary>
    public int discountOff { get; init; }

    public int priority { get; init; }

    [RefersToText]
    public int textId { get; init; }

    /// <summary>The panel that its button opens.</summary>
    public string icon { get; init; } = "";

    /// <summary>An <see cref="ELocalActType"/>.</summary>
    public int type { get; init; }

    public int isFestival { get; init; }

    /// <summary>An <see cref="EActivityOpenType"/>.</summary>
    public int dateType { get; init; }

    /// <summary>A date (MM/dd/yyyy HH:mm:ss), a weekday, 1 for Monday to 7, or a day of each year (1024 for 24 October).</summary>
    public string startDate { get; init; } = "";

    public string startTime { get; init; } = "";

    /// <summary>A date (exclusive), a weekday or a day of each year (both inclusive), or a number of days.</summary>
    public string endDate { get; init; } = "";

    public string endTime { get; init; } = "";

    /// <summary>The package of each step.</summary>
    [RefersTo(Referent.Package)]
    public List<int>? rewards { get; init; }

    /// <summary>Where it sends the player.</summary>
    public int pointingAddress { get; init; }

    /// <summary>1 the left column of the event panel, otherwise the right.</summary>
    public int displayType { get; init; }

    /// <summary>The keys, in all cities, from which on it is there for a player.</summary>
    public int keys { get; init; }
}

/// <summary>
/// How an activity's run time is given: by dates, by weekdays, by the game when it starts an offer, or by days of each year.
/// </summary>
public enum EActivityOpenType
{
    EAOT_Date = 1,
    EAOT_Week = 2,
    EAOT_GameCall = 3,
    EAOT_Year = 4,
}

/// <summary>The kinds of local activities.</summary>
public enum ELocalActType
{
    ELAT_None = 0,
    ELAT_DayAct = 1,
    ELAT_ScoreTop = 2,
    ELAT_RankTop = 3,
    ELAT_Drink = 4,
    ELAT_Maxcombo = 5,
    ELAT_Num = ELAT_Maxcombo,
    ELAT_BeginnerGift = 8,
    ELAT_WatchAds = 9,
    ELAT_NoticeGiftDialog = 10,
    ELAT_NoticeExDialog = 11,
    ELAT_NoticeLeDialog = 12,
    ELAT_Uninterrupt = 1000,
    ELAT_Fruit = 1001,
    ELAT_Spider = 1002,
}
