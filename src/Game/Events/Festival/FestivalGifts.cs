using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;

namespace Harborbite.Events.Festival;

/// <summary>The gift boxes of the stored festival map. Each is taken once, by the number of its level.</summary>
public static class FestivalGifts
{
    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    /// <summary>The reward package in the box of a level; 0 for a level without one.</summary>
    public static int PackageOf(int map, int level) =>
        level >= 1 && level <= Levels.GetMaxLevelInCity(map) ? Levels.GetTreasureLevelIDs(map, level) : 0;

    public static bool IsAnyWaiting =>
        PlayerRuntimeData.GetActivityMapLevels().Keys.Any(level => IsWaiting(PlayerRuntimeData.GetActivityMapID(), level));

    public static bool IsTaken(int level) => PlayerRuntimeData.GetActivityMapRewards().Contains(level);

    /// <summary>Whether the player has won the level, and left its box closed.</summary>
    public static bool IsWaiting(int map, int level) => IsReached(map, level) && !IsTaken(level) && PackageOf(map, level) > 0;

    /// <summary>A level that is about to be closed again leaves its box as it is.</summary>
    public static void Keep(int map, int level)
    {
        if (IsWaiting(map, level) && PlayerRuntimeData.GetActivityMapInfo() is { } record)
            PlayerRuntimeData.AddOnce(record.ReachedGifts ??= [], level);
    }

    /// <summary>Notes that a box is taken, and answers what is in it. Paid in the same frame, that is in the same save.</summary>
    public static List<Reward> Take(int map, int level)
    {
        if (!IsWaiting(map, level))
            return [];
        PlayerRuntimeData.AddActivityMapReward(map, level);
        return [.. Reward.Package(PackageOf(map, level))];
    }

    /// <summary>Takes every box that was left closed, as <see cref="Take"/> does.</summary>
    public static List<Reward> TakeAll()
    {
        int map = PlayerRuntimeData.GetActivityMapID();
        List<Reward> content = [];
        foreach (int level in PlayerRuntimeData.GetActivityMapLevels().Keys)
            content.AddRange(Take(map, level));
        return content;
    }

    private static bool IsReached(int map, int level) =>
        PlayerRuntimeData.GetActLevelStatus(map, level) == (int)ActivityMapLevelStatus.Passed
        || (PlayerRuntimeData.CheckMapID(map) && PlayerRuntimeData.GetActivityMapInfo()?.ReachedGifts?.Contains(level) == true);
}
