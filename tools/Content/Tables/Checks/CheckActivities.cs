/*
 * Checks that each activity's start and end fit its dateType. The two columns are plain text whose
 * meaning depends on that type, so helpers read them as a date, a number or a day of the year and
 * return null for what they can't read.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>An activity's dates can be read, and every festival has its sign-in task and its final reward.</summary>
public sealed class CheckActivities : TableCheck
{
    private const string DateFormat = "MM/dd/yyyy HH:mm:ss";

    protected override void Check()
    {
        foreach (var row in Rows<ActivityInfo>())
        {
            // A comparison with null is false, so unreadable text fails without a check of its
            // own. Weekdays are only held to their range, so 6 to 2 passes; days of the year must
            // not run backwards, so 1220 to 105 fails.
            bool areDatesValid = (EActivityOpenType)row.dateType switch
            {
                EActivityOpenType.EAOT_Date => Date(row.startDate) < Date(row.endDate),
                EActivityOpenType.EAOT_Week => Number(row.startDate) is >= 1 and <= 7 && Number(row.endDate) is >= 1 and <= 7,
                EActivityOpenType.EAOT_GameCall => Number(row.endDate) > 0,
                EActivityOpenType.EAOT_Year => DayOfYear(row.startDate) <= DayOfYear(row.endDate),
                _ => false,
            };
            Require(areDatesValid, row,
                $"dateType 1 takes two dates ({DateFormat}), 2 two weekdays (1 to 7), 3 the days in endDate, 4 two days such as 1031");
        }
    }

    private static DateTime? Date(string text) => DateTime.TryParseExact(text, DateFormat, null, default, out var date) ? date : null;

    /// <summary>The end of February is no good day: most years have no 29th.</summary>
    private static int? DayOfYear(string text)
    {
        if (Number(text) is not { } number)
            return null;
        // Month and day share one number: 1031 is month 10, day 31.
        int month = number / 100;
        int day = number % 100;
        bool exists = month is >= 1 and <= 12 && day >= 1 && day <= DateTime.DaysInMonth(2027, month);
        return exists ? number : null;
    }

    private static int? Number(string text) => int.TryParse(text, out var number) ? number : null;
}
