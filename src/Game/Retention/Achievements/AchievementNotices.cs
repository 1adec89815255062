using Harborbite.City;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Retention.Achievements;

/// <summary>Tells of a completed achievement as soon as the player is free on a map.</summary>
public sealed class AchievementNotices : Feature<AchievementNotices>
{
    private const float CheckIntervalSeconds = 1;

    /// <summary>Looks again and again, for as long as the map is there.</summary>
    public static void Watch(Component map, Func<bool> isPlayerFree) => map.Every(CheckIntervalSeconds, CheckIntervalSeconds, () =>
    {
        if (isPlayerFree())
            NoticeAchievementCompleted();
    });

    public override void MapEntered(int city)
    {
        MainSceneManager map = MainSceneManager.instance!;
        Watch(map, () => map.IsEntryOver && map.IsPlayerFree);
    }

    /// <param name="isOverPanel">Whether the banner may come while a panel is open.</param>
    public static void NoticeAchievementCompleted(bool isOverPanel = false)
    {
        if (!PlayerRuntimeData.sIsNoticeAchi && PlayerRuntimeData.IsHaveWaitNoticeAchi())
            UIManager.OpenPanel(Common.AchievementShowDialog, NeedCtrl: !isOverPanel);
    }
}

/// <summary>Whether an achievement is being announced.</summary>
public static class AchievementNoticeState
{
    extension(PlayerRuntimeData)
    {
        public static bool sIsNoticeAchi => UIManager.CheckPanelOpeningByName(Common.AchievementShowDialog);
    }
}
