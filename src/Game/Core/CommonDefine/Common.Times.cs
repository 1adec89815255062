using Harborbite.Core.Language;
using Harborbite.Engine.Storage;
using Harborbite.Save;

namespace Harborbite.Core.CommonDefine;

/// <summary>A duration as a clock shows it; the hours are not limited to 24.</summary>
public readonly record struct SStopWatch(int mHours, int mMinutes, int mSeconds);

// Dates, and the texts of durations and amounts.
public static partial class Common
{
    /// <summary>A stored date that was never set.</summary>
    public const string InvalidTimeStamp = "00/00/0000 00:00:00";
    public const string DefTimeStamp = "01/01/2000 00:00:00";
    public const string DateTimeFormat = "yyyy-MM-dd HH:mm:ss";
    public const int TimeStampTicksRate = 10000000;

    private const int SecondsPerDay = 86400;

    public static bool CheckIsNormalDateTime(string? date) => date != InvalidTimeStamp;

    /// <summary>Whole days from the start's calendar day to the end's.</summary>
    public static int GetDaysDifference(DateTime start, DateTime end) => (end.Date - start.Date).Days;

    /// <summary>The date that lies so many seconds after the beginning of 1970, without any change of zone.</summary>
    public static DateTime ConvertIntDateTime(double seconds) => new DateTime(1970, 1, 1).AddSeconds(Math.Round(seconds));

    public static SStopWatch GetStopWatchFromSec(int seconds) => new(seconds / 3600, seconds % 3600 / 60, seconds % 60);

    /// <summary>The two largest units of a duration, such as "1h 5m" in English.</summary>
    public static string GetFormatTimeFromSecond(int seconds)
    {
        if (!CheckDuration(seconds))
            return "";
        SStopWatch time = GetStopWatchFromSec(seconds);
        return time.mHours switch
        {
            >= 24 => LanguageManager.Instance.GetText(TextIds.DaysAndHours, time.mHours / 24, time.mHours % 24),
            >= 1 => LanguageManager.Instance.GetText(TextIds.HoursAndMinutes, time.mHours, time.mMinutes),
            _ => LanguageManager.Instance.GetText(TextIds.MinutesAndSeconds, time.mMinutes, time.mSeconds),
        };
    }

    /// <summary>The time that an event has left: in days, and in its last two as a clock.</summary>
    public static string GetActivityRemainTimeTxt(int seconds)
    {
        if (!CheckDuration(seconds))
            return "";
        SStopWatch time = GetStopWatchFromSec(seconds);
        if (time.mHours >= 48)
            return LanguageManager.Instance.GetText(TextIds.Days, GetActivityRemainTimeDay(seconds));
        return $"{time.mHours:D2}:{time.mMinutes:D2}:{time.mSeconds:D2}";
    }

    /// <summary>Whether the local save and its cloud copy carry the same save time.</summary>
    public static bool CompareTheTimeStamp()
    {
        string? local = PlayerRuntimeData.GetLocalSaveTimeStamp();
        if (string.IsNullOrEmpty(local))
            local = StoredSettings.GetString("UTCTimeStamp");
        return local != "" && local == PlayerRuntimeData.ServerData?.SaveTimeStamp;
    }

    /// <summary>The days left, counting the one that has begun.</summary>
    public static int GetActivityRemainTimeDay(int seconds) => CheckDuration(seconds) ? seconds / SecondsPerDay + 1 : 1;

    /// <summary>An amount as its digits, or from 999999 on abbreviated, such as "12.3m". It never shows more than there is.</summary>
    public static string TransCurrentToMillionString(int amount) =>
        amount < UIGeneralShowAssets ? $"{amount}" : LocalNumbers.Abbreviated(amount);

    private static bool CheckDuration(int seconds)
    {
        if (seconds < 0)
            Log.Error("剩余时间有问题,请检查传参");
        return seconds >= 0;
    }
}
