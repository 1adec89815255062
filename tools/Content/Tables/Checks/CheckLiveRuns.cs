/*
 * Makes sure that no two events share a kind, then checks each row's days, the event it avoids and
 * its boxes.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>An event's days lie in its week or month, and what it avoids exists.</summary>
public sealed class CheckLiveRuns : TableCheck
{
    private const int DaysOfWeek = 7;
    private const int DaysOfMonth = 31;

    protected override void Check()
    {
        List<LiveRunInfo> rows = [.. Rows<LiveRunInfo>()];
        RequireUnique(rows, row => row.kind, "kind");
        foreach (LiveRunInfo row in rows)
        {
            Require(Enum.IsDefined((ELiveRhythm)row.rhythm), row, "rhythm is an ELiveRhythm");
            // Any rhythm other than weeks is measured against 31 days.
            int days = row.rhythm == (int)ELiveRhythm.ELR_Weeks ? DaysOfWeek : DaysOfMonth;
            // With firstDay 3, two days ahead reach back to day 1 and pass, but three reach day 0
            // and fail.
            Require(row.firstDay - row.daysAhead >= 1 && row.lastDay >= row.firstDay && row.lastDay <= days, row,
                $"its days, from the announcement on, lie in order between 1 and {days}");
            // This rules out chains and circles, and also an event that avoids itself.
            Require(row.avoids == "" || rows.Exists(other => other.kind == row.avoids && other.avoids == ""), row,
                "it avoids an event that avoids none");
            // Wins of 1, 3, 5 pass; 1, 3, 3 and 3, 1 fail.
            Require(row.stageWins.Count == row.stageRewards.Count && row.stageWins.SequenceEqual(row.stageWins.Distinct().Order()), row,
                "its boxes open one after another, and each has a reward");
        }
    }
}
