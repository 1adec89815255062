/*
 * Checks how achievements count, wait for their claim and pay, on a small table that PutTables
 * supplies in place of the game's own. Tests raise events directly or through calls that raise
 * them, such as PlayerGolds, and then look at three places in the save: Runnings while an
 * achievement counts, WaitNotifications once its goal is met, and Completeds after it is paid.
 */
using Harborbite.ConfigureTable;
using Harborbite.Save;
using static Harborbite.ConfigureTable.EAchievementEventType;
using static Harborbite.Retention.Achievements.AchievementRewards;
using static Harborbite.Save.AchievementEvents;
using static Harborbite.Save.AchievementSave;
using static Harborbite.Save.NoticeSave;
using static Harborbite.Save.PlayerRuntimeData;
using static Harborbite.Save.UpgradeSave;

namespace Harborbite.Tests.Save;

public class AchievementTests : PlayerTest
{
    /// <summary>
    /// These are the ids of the table rows and also the keys under which the save keeps the
    /// achievements.
    /// </summary>
    private const int Gold = 1, MoreGold = 2, GoldInLondon = 3, DishesInRestaurant = 4, TwoStars = 5, WholeKitchen = 6, SwitchedOff = 7;
    private const int Package = 8100001;

    [Fact]
    public void An_achievement_counts_across_restarts_waits_and_pays_once()
    {
        PlayerGolds(60);
        // Spending must not lower the count, which stays at 60 and survives the restart.
        PlayerGolds(-60);
        Game.Restart();
        Assert.Equal(60, PlayerRuntimeData.Runnings[Gold].Data[0].Counts);
        Assert.False(
            GetAhievementReward(Gold) || IsShowNotice(EGameNoticeType.EGNT_Achi) || PlayerRuntimeData.Runnings.ContainsKey(SwitchedOff));

        // 60 and 140 make 200, which meets the goal of 100 and also both goals of the second row,
        // 150 and 200. The empty condition at the end of that row must not hold it back.
        PlayerGolds(140);
        Assert.Equal((2, 1), (GetAchievementStatus(Gold), GetAchievementStatus(MoreGold)));
        Assert.True(IsHaveWaitNoticeAchi() && IsShowNotice(EGameNoticeType.EGNT_Achi));
        // Only Gold has tips set, so once it is noted nothing waits for a notice, although
        // MoreGold is met too.
        RecordNoticedAchi(Gold);
        Assert.False(IsHaveWaitNoticeAchi());

        Assert.True(GetAhievementReward(Gold));
        Game.Restart();
        Assert.False(GetAhievementReward(Gold));
        Assert.False(GetAhievementReward(MoreGold), "its package is not in the table");
        Assert.Equal([Gold], PlayerRuntimeData.Completeds);
        Assert.Equal([MoreGold], PlayerRuntimeData.WaitNotifications.Keys);
    }

    [Fact]
    public void Achievements_of_a_city_or_a_restaurant_count_only_there()
    {
        // The 500 gold are earned outside city 2 and the dish is sold outside the restaurant, so
        // both achievements keep running. In city 2 ten gold are then enough.
        PlayerGolds(500);
        OnEventHandler(EAET_SaledDishes, 0, 1);
        Assert.True(PlayerRuntimeData.Runnings.ContainsKey(GoldInLondon) && PlayerRuntimeData.Runnings.ContainsKey(DishesInRestaurant));

        PlayerSelectedWorld = 2;
        PlayerGolds(10);
        Assert.Contains(GoldInLondon, PlayerRuntimeData.WaitNotifications.Keys);
    }

    [Fact]
    public void Level_and_upgrade_conditions_look_at_the_players_state()
    {
        MakeShopInfoIfNull(1);
        PlayerLevelInfo(1, 2);
        OnEventHandler(EAET_FinishedLevel, (int)EAchiFinLevelType.EAFLT_MiddleTo, 1);
        // Device 1 gets both its upgrades but device 2 only one, so the kitchen isn't finished
        // yet. The fourth upgrade further down completes it.
        foreach (var device in (int[])[1, 1, 2])
            PlayerUpgradeDevice(1, device);
        Assert.Empty(PlayerRuntimeData.WaitNotifications);

        // The same event is raised again and counts only now that the stored result is 3 instead
        // of 2, so the stored state decides and not the event alone.
        PlayerLevelInfo(1, 3);
        OnEventHandler(EAET_FinishedLevel, (int)EAchiFinLevelType.EAFLT_MiddleTo, 1);
        PlayerUpgradeDevice(1, 2);
        Assert.Equal([TwoStars, WholeKitchen], PlayerRuntimeData.WaitNotifications.Keys);
    }

    protected override void PutTables()
    {
        CDManager.Put(new DailyBonusInfoTable { Rows = [new() { id = Package, items = [new() { itemId = 100401, param = 5 }] }] });
        CDManager.Put(new MachineInfoTable { Rows = [Device(2000101), Device(2000102)] });
        CDManager.Put(new AchievementInfoTable
        {
            Rows =
            [
                new()
                {
                    id = Gold, flag = 1, tips = 1, completeCondition = When(EAET_Golds, 0, 100),
                    achievementRewards = new() { itemId = Package },
                },
                new() { id = MoreGold, flag = 1, completeCondition = [.. When(EAET_Golds, 0, 150), .. When(EAET_Golds, 0, 200), new()] },
                new() { id = GoldInLondon, flag = 1, cityId = 2, completeCondition = When(EAET_Golds, 0, 10) },
                new() { id = DishesInRestaurant, flag = 1, region = 1, completeCondition = When(EAET_SaledDishes, 0, 1) },
                new() { id = TwoStars, flag = 1, completeCondition = When(EAET_FinishedLevel, (int)EAchiFinLevelType.EAFLT_MiddleTo, 1) },
                new() { id = WholeKitchen, flag = 1, completeCondition = When(EAET_UpgradeMachines, 1001, 0) },
                new() { id = SwitchedOff, completeCondition = When(EAET_Golds, 0, 1) },
            ],
        });
    }

    /// <summary>
    /// Three portions make three grades, which a device reaches in two upgrades.
    /// </summary>
    private static MachineInfo Device(int id) => new() { id = id, cityId = 1, region = 1, portions = [1, 2, 3] };

    /// <summary>
    /// Returns a list, so that a row can take it whole or spread several into one.
    /// </summary>
    private static List<CompleteCondition> When(EAchievementEventType kind, int condition, int goal) =>
        [new() { type = (int)kind, condition = condition, num = goal }];
}
