using Harborbite.ConfigureTable;

namespace Harborbite.Save;

/// <summary>Holds the player at a level until a date. It is not saved: the engagement service sends it again.</summary>
public static class CampaignLock
{
    private static readonly PerStart<(int levelID, DateTime endDate)?> current = new();

    public static void Set(int levelID, DateTime endDate) => current.Value = (levelID, endDate);

    /// <summary>The id of the level from which on a campaign holds the player back, or -1.</summary>
    /// <param name="lastDay">The days that the lock still lasts, or -1.</param>
    public static int FirstLevel(out int lastDay)
    {
        lastDay = -1;
        if (current.Value is not { } held || held.endDate <= Global.GetServerTimeUtc())
            return -1;
        lastDay = (int)Math.Ceiling((held.endDate - Global.GetServerTimeUtc()).TotalDays);
        bool isPassed = PlayerRuntimeData.GetCityLevelStatus(CDManager.Table<LevelInfoTable>().GetMainLevelFromTable(held.levelID)) > 1;
        return isPassed ? -1 : held.levelID;
    }
}
