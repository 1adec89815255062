using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Core.Gating;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Achievements;
using Harborbite.Retention.Daily;
using Harborbite.Retention.Slots;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.Retention;

public sealed class DailyLifeTests : IDisposable
{
    private readonly GameDriver game = new(new DriverOptions { StartUtc = new DateTime(2027, 3, 5, 9, 0, 0, DateTimeKind.Utc) });

    private static DailyTaskManager Tasks => DailyTaskManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Tasks_last_for_a_day_through_restarts_and_clocks_that_are_set_back()
    {
        game.WaitForTitle();
        List<int> today = Tasks.DailyTaskDatas.ConvertAll(task => task.Id);
        Assert.Equal((6, 6), (today.Distinct().Count(), Tasks.DailyTaskDatas.DistinctBy(task => task.Type).Count()));
        Finish(Tasks.DailyTaskDatas[0]);
        Assert.NotNull(Tasks.Claim(Tasks.DailyTaskDatas[0], new Silent()));
        Assert.Null(Tasks.Claim(Tasks.DailyTaskDatas[0], new Silent()));

        foreach (int hours in (int[])[10, -48, 0])
        {
            game.Restart(away: TimeSpan.FromHours(hours));
            game.WaitForTitle();
            Assert.Equal(today, Tasks.DailyTaskDatas.ConvertAll(task => task.Id));
            Assert.Equal(1, Tasks.CompletedNum);
        }

        game.Minimise(TimeSpan.FromHours(72));
        game.Seconds(1);
        Assert.Equal((6, 0), (Tasks.DailyTaskDatas.Count, Tasks.CompletedNum));
    }

    [Fact]
    public void When_the_day_turns_the_map_and_open_panels_tell_of_the_new_day()
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        Finish(Tasks.DailyTaskDatas[0]);
        UIManager.CatchUpOpenPanels();
        Assert.True(game.IsShown("DailyTaskBtn/NoticeTip1"));
        Time.SleepComputer(TimeSpan.FromDays(1));
        game.Seconds(2);
        Assert.False(game.IsShown("DailyTaskBtn/NoticeTip1"));

        Announcing.Begin("growth", days: 7);
        GrowthPackageDataMgr.Deliver();
        GrowthPackageDataMgr.Claim();
        PlayerRuntimeData.SaveDataRef!.SlotMachineFreeTimes = 0;
        UIManager.OpenPanel(Common.SlotMachineDialog);
        UIManager.OpenPanel(Common.GrowthPackagePanel);
        game.Seconds(1);
        Assert.Equal("0/3", FreePulls());
        Assert.False(CanCollect());
        Time.SleepComputer(TimeSpan.FromDays(1));
        game.Nudge();
        game.Seconds(2);
        Assert.Equal("3/3", FreePulls());
        Assert.True(CanCollect());

        string FreePulls() => UIManager.GetExistencePanelByName<SlotMachineDialog>(Common.SlotMachineDialog)!.Node
            .Child<Label>("BG/slotmachineFg/FreeTimeCountTxt").Text;

        bool CanCollect() => game.CanTap($"{Common.GrowthPackagePanel}/BG/ClaimBtn");
    }

    [Fact]
    public void Each_gift_of_the_day_opens_with_the_task_that_completes_its_number()
    {
        game.WaitForTitle();
        Assert.Equal(Tasks.DailyTaskDatas.Count, Tasks.TargetDatas[^1].Target);
        foreach (DailyTaskData task in Tasks.DailyTaskDatas)
        {
            Finish(task);
            Tasks.Claim(task, new Silent());
            Assert.All(Tasks.TargetDatas, gift =>
                Assert.Equal(gift.Target <= Tasks.CompletedNum, gift.Status == EDailyTaskStatus.EDTS_WaitReward));
        }
    }

    [Fact]
    public void A_day_with_too_few_tasks_begins_once_with_those_there_are()
    {
        game.WaitForTitle();
        List<DailyTaskInfo> rows = CDManager.Table<DailyTaskInfoTable>().Rows;
        CDManager.Put(new DailyTaskInfoTable { Rows = rows.FindAll(row => row.id is < 1030 or > 2000) });
        Tasks.RefreshDailyTasks();
        Assert.Equal(2, Tasks.DailyTaskDatas.DistinctBy(task => task.Id).Count());
        Assert.Equal(2, Tasks.DailyTaskDatas.Count);
    }

    [Theory]
    [InlineData(EDailyTaskType.EDTT_CollectKey, Common.LevelSelectPanel)]
    [InlineData(EDailyTaskType.EDTT_CollectTicket, Common.LevelSelectPanel)]
    [InlineData(EDailyTaskType.EDTT_Completed3StarLevel, Common.LevelSelectPanel)]
    [InlineData(EDailyTaskType.EDTT_OfferDish, Common.LevelSelectPanel)]
    [InlineData(EDailyTaskType.EDTT_Upgrade, "DeviceUpgradePanel_2")]
    [InlineData(EDailyTaskType.EDTT_WatchAds, null)]
    public void A_shortcut_leads_to_its_place_and_leaves_nothing_locked(EDailyTaskType type, string? panel)
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        Tasks.Shortcut.GoToTaskTarget(type);
        game.Seconds(3);
        Assert.Equal(EDailyTaskType.EDTT_Invalid, Tasks.Shortcut.CurGotoDtType);
        Assert.Equal("", $"{TouchEventsManager.TouchEventsDict}");
        Assert.True(panel is null ? MultiPanelCtrl.Instance!.PanelShowListCount() == 0 : game.IsShown(panel));
    }

    [Fact]
    public void A_task_that_an_older_city_has_no_level_for_leads_to_the_world_map()
    {
        game.WaitForTitle();
        int keys = CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(1);
        game.EnterNewestCity(keys + 3);
        game.EnterCity(city: 1, keys);
        game.WaitForQuietMap();
        Tasks.Shortcut.GoToTaskTarget(EDailyTaskType.EDTT_CollectKey);
        game.WaitForScene(Common.GameWorldMapName);
    }

    [Fact]
    public void The_login_week_goes_on_day_by_day_begins_anew_after_a_missed_one_and_pays_no_day_twice()
    {
        game.EnterCity(keys: 24);
        PlayerRuntimeData.LastEnterMaxLevel(25);
        PlayerRuntimeData.PlayerLastLoginReward(PlayerDay.Today.AddDays(-1));
        (int Days, int Collected, int Paid)[] visits =
            [(0, 1, 1), (1, 2, 1), (0, 2, 0), (1, 3, 1), (2, 1, 1), (5, 1, 1), (-5, 1, 0), (5, 1, 0)];
        foreach ((int days, int collected, int paid) in visits)
        {
            game.Restart(away: TimeSpan.FromDays(days));
            game.WaitForTitle();
            int before = PlayerRuntimeData.PlayerSeqLoginDays();
            game.TapWhenReady(GameDriver.PlayButton);
            game.WaitUntil(() => MainSceneManager.instance is not null);
            game.Seconds(6);
            if (game.IsShown(Common.DailyRewardPanel))
                game.Tap($"{Common.DailyRewardPanel}/BG/CloseBtn");
            game.WaitUntilGone(Common.DailyRewardPanel);
            Assert.Equal(collected, PlayerRuntimeData.GetDailyRewardList().Count(package => package > 0));
            Assert.Equal(paid, PlayerRuntimeData.PlayerSeqLoginDays() - before);
        }
    }

    [Fact]
    public void Both_tabs_pay_their_achievements_and_go_on_with_the_next_stage()
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        foreach (AchievementInfo stage in new[] { 1, 6 }.Select(AchievementDialog.StageToShow).ToList())
        {
            Achieve(stage);
            UIManager.OpenPanel(Common.AchievementDialog);
            game.Seconds(1.5);
            AchievementItem row = Scenes.FindAll<AchievementItem>().First(item => item.mAchiID == stage.id);
            game.Tap(row.Node.Child("Body/ClaimBtn"));
            Assert.Equal(EAchievementRuntimeStatus.EARS_Completed, AchievementDialog.StatusOf(stage.id));
            for (int i = 0; i < 2; i++)
            {
                game.Seconds(2);
                game.Tap(Common.RewardsPanel);
            }
            game.Seconds(3);
            Assert.Equal(stage.id + 1, row.mAchiID);
            UIManager.ClosePanel(Common.AchievementDialog);
            game.Seconds(1);
        }
    }

    [Fact]
    public void A_claim_that_completes_another_achievement_announces_it_over_the_list()
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        Achieve(AchievementDialog.StageToShow(1));
        game.WaitFor(Common.AchievementShowDialog);
        game.WaitUntilGone(Common.AchievementShowDialog);
        UIManager.OpenPanel(Common.AchievementDialog);
        game.Seconds(1.5);
        game.Tap(Scenes.FindAll<AchievementItem>()[0].Node.Child("Body/ClaimBtn"));
        Achieve(AchievementDialog.StageToShow(6));
        for (int i = 0; i < 2; i++)
        {
            game.Seconds(2);
            game.Tap(Common.RewardsPanel);
        }
        game.Seconds(1.5);
        Assert.True(game.IsSeen($"{Common.AchievementShowDialog}/AchievementBanner"));
        game.Tap($"{Common.AchievementShowDialog}/AchievementBanner");
        Assert.True(game.IsShown(Common.AchievementDialog));
    }

    [Fact]
    public void Achievements_that_are_newer_than_the_save_are_not_listed()
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        AchievementInfoTable table = CDManager.Table<AchievementInfoTable>();
        int group = table.AchievementInfos.Values.Max(row => row.groupNumber);
        foreach (AchievementInfo stage in table.AchievementInfos.Values.Where(row => row.groupNumber == group))
            PlayerRuntimeData.Runnings.Remove(stage.id);

        UIManager.OpenPanel(Common.AchievementDialog);
        game.Seconds(1.5);
        List<int> groups = Scenes.FindAll<AchievementItem>().ConvertAll(row => table.GetGroupNumber(row.mAchiID));
        Assert.True(groups.Contains(1) && !groups.Contains(group));
    }

    [Fact]
    public void An_achievement_is_announced_on_the_festivals_map_and_on_the_yacht_too()
    {
        game.EnterFestival();
        Achieve(AchievementDialog.StageToShow(1));
        game.WaitFor(Common.AchievementShowDialog);
        game.WaitUntilGone(Common.AchievementShowDialog);
        game.EnterYacht();
        Achieve(AchievementDialog.StageToShow(6));
        game.WaitFor(Common.AchievementShowDialog);
    }

    [Fact]
    public void A_banner_gives_way_to_the_level_that_the_player_clicks()
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        game.DismissOffers();
        Achieve(AchievementDialog.StageToShow(1));
        game.WaitFor(Common.AchievementShowDialog);
        game.Tap("SelBtn-1-25");
        game.Seconds(0.7);
        Assert.True(game.CanTap("Btns/Normal/PlayBtn"));
        Assert.False(game.IsShown(Common.AchievementShowDialog));
    }

    [Fact]
    public void A_banner_that_still_rises_takes_no_click_from_what_lies_under_it()
    {
        const string Banner = $"{Common.AchievementShowDialog}/AchievementBanner";
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        Achieve(AchievementDialog.StageToShow(1));
        game.WaitFor(Common.AchievementShowDialog);
        game.Seconds(0.5);
        Assert.True(game.IsSeen(Banner));
        Assert.False(game.CanTap(Banner));
        game.Seconds(0.4);
        Assert.True(game.CanTap(Banner));
    }

    private static void Achieve(AchievementInfo stage)
    {
        PlayerRuntimeData.CopeAchievementDebug(stage.id);
        CompleteCondition last = stage.completeCondition[0];
        PlayerRuntimeData.OnEventHandler((EAchievementEventType)last.type, last.condition, 1);
        Assert.Equal(EAchievementRuntimeStatus.EARS_WaitNotification, AchievementDialog.StatusOf(stage.id));
    }

    private static void Finish(DailyTaskData task) => TaskEvents.Report(task.Type, task.Target);

    private sealed class Silent : IRewardShow
    {
        public void Begin(Payment paid)
        {
        }
    }
}
