using Harborbite.City;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Retention.Achievements;

/// <summary>Tells of a completed achievement as soon as the player is free on a map.</summary>
public sealed class AchievementNotices : Feature<AchievementNotices>
{
    private const float LookEvery = 1;

    public static void NoticeAchievementCompleted()
    {
        if (Global.IsHaveRewardPanel || PlayerRuntimeData.sIsNoticeAchi || !PlayerRuntimeData.IsHaveWaitNoticeAchi())
            return;
        PlayerRuntimeData.sIsNoticeAchi = true;
        UIManager.OpenIfBuilt(Common.AchievementShowDialog);
    }

    public override void MapEntered(int city)
    {
        MainSceneManager map = MainSceneManager.instance!;
        map.Every(LookEvery, LookEvery, () =>
        {
            if (map.IsEntryOver && map.IsPlayerFree)
                NoticeAchievementCompleted();
        });
    }
}
