/*
 * Plays the yacht: paying tickets for tasks, choosing and buying skins, collecting gifts and using
 * furniture. A task goes through Pay, then often a skin dialog, and counts as completed only after
 * that; TakeWhatComes clears the rewards before the next one. The results are read from the
 * managers and the save data, which restarts put to the test. Manager instances are shared through
 * static properties, so they are looked up anew each time.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.GameAds;
using Harborbite.Home;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Tests.Home;

public sealed class YachtTests : IDisposable
{
    private const int Sofa = 7001001;

    private readonly GameDriver game = new();

    private static YachtTaskManager Tasks => YachtTaskManager.Instance;

    private static TaskInfoTable Table => CDManager.Table<TaskInfoTable>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_paid_piece_waits_for_its_skin_through_a_restart_and_costs_its_tickets_once()
    {
        game.EnterYacht(tickets: 3);
        Pay();
        game.WaitFor(Common.HomeItemSkinDialog);
        int left = PlayerRuntimeData.PlayerTickets();
        Assert.Equal(2, left);
        // The ticket is gone, 3 to 2, but the task stays open until a skin is confirmed.
        Assert.False(Tasks.IsHadCompletedTheTask(Table.Rows[0].id));

        game.Restart();
        var heard = new ListeningFeature();
        FeatureList.Add(heard);
        // Enters with the same two tickets, so a second charge would show as fewer than two at the
        // end.
        game.EnterYacht(tickets: left);
        game.WaitFor(Common.HomeItemSkinDialog);
        game.Seconds(1);
        // The back key must not close the dialog: the taps that follow only work if it is still
        // open.
        game.Press(Key.Back);
        game.Tap("Skins/Skin2");
        game.Tap($"{Common.HomeItemSkinDialog}/BG/OkBtn");
        game.WaitUntil(() => Tasks.IsHadCompletedTheTask(Table.Rows[0].id));
        Assert.Equal((left, 2), (PlayerRuntimeData.PlayerTickets(), YachtItemManager.Instance.SkinOf(Sofa)));
        Assert.Single(heard.Deeds, deed => deed.Task is EDailyTaskType.EDTT_ReplaceNewSkin);
    }

    [Fact]
    public void A_player_with_all_tickets_finishes_every_room_by_taps_and_gets_each_gift_once()
    {
        game.EnterYacht();
        // Hands out exactly the sum of all task prices, so a double charge would leave a later
        // task unpaid, and zero at the end means each was charged in full.
        PlayerRuntimeData.PlayerTickets(Table.Rows.Sum(task => Table.GetTaskAllTargetUsableStar(task.id)));
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        while (Tasks.CurrentTask is { } task)
        {
            Pay();
            // Not every task asks for a skin, so this waits for whichever comes first, the
            // completion or the dialog.
            game.WaitUntil(() => Tasks.IsHadCompletedTheTask(task) || UIManager.CheckPanelOpeningByName(Common.HomeItemSkinDialog));
            if (UIManager.CheckPanelOpeningByName(Common.HomeItemSkinDialog))
                game.TapWhenReady($"{Common.HomeItemSkinDialog}/BG/OkBtn");
            game.WaitUntil(() => Tasks.IsHadCompletedTheTask(task));

            // He has what he did to himself before a gift, a video or the next task is offered.
            game.Seconds(2);
            Assert.Null(Aim.TopPanel);
            TakeWhatComes();
        }

        var stages = CDManager.Table<YachtRewardsPhaseInfoTable>().Rows.SelectMany(phase => phase.Stage).ToList();
        Assert.Equal(0, PlayerRuntimeData.PlayerTickets());
        // Multiplied before dividing, in whole numbers: four stages would give 20 / 2 = 10
        // diamonds. The comparison of IDs below also fails on a gift given twice or out of order.
        Assert.Equal(diamonds + 5 * stages.Count / 2, PlayerRuntimeData.PlayerDiamons());
        Assert.Equal(stages.Select(stage => stage.stageID), PlayerRuntimeData.GetReceivedYachtGiftIDs());
        Assert.All(HomeSceneManager.Current!.Rooms, room => Assert.Equal(6, room.Items.Count(item => item.Node.Active)));
    }

    [Fact]
    public void Too_few_tickets_cost_nothing_and_lead_to_a_ticket_on_the_map()
    {
        game.EnterYacht();
        Pay();
        game.TapWhenReady($"{Common.DiannoNotEnoughDialog}/BG/EnterBtn");
        // The errand is noted before the scene changes, so the map knows what to lead to on
        // arrival.
        Assert.Equal(MapGoal.Ticket, MapErrand.Waiting?.Goal);
        Assert.Equal(0, PlayerRuntimeData.PlayerTickets());
        game.WaitForScene(Common.GetCitySceneName(1));
    }

    [Fact]
    public void A_bought_skin_is_paid_once_and_previews_leave_nothing_behind()
    {
        game.EnterYacht(tasksDone: 1);
        // With IsInc off the balance is set to 25, not raised by it.
        PlayerRuntimeData.PlayerDiamons(25, IsInc: false);
        YachtItem sofa = HomeSceneManager.Current!.ItemOf(Sofa)!;
        Hold(sofa);
        game.Tap("Skins/Skin3");
        // Closing after a preview must restore both sides: the stored skin stays 1, and the
        // picture shown is that of skin 1 again.
        game.TapAndSettle($"{Common.HomeItemSkinDialog}/BG/CloseBtn");
        Assert.Equal((25, 1), (PlayerRuntimeData.PlayerDiamons(), YachtItemManager.Instance.SkinOf(Sofa)));
        Assert.Same(YachtItem.PictureOf(Sofa, 1), sofa.Node.Child<Image>("Picture").Sprite);

        // The first round buys for 10 diamonds, 25 to 15. In the second the skin is owned, so the
        // dialog offers OK and nothing more is charged.
        for (int time = 0; time < 2; time++)
        {
            Hold(sofa);
            game.Tap("Skins/Skin3");
            game.TapAndSettle($"{Common.HomeItemSkinDialog}/BG/{(time == 0 ? "BuyBtn" : "OkBtn")}");
        }

        Assert.Equal((15, 3), (PlayerRuntimeData.PlayerDiamons(), YachtItemManager.Instance.SkinOf(Sofa)));
    }

    [Fact]
    public void Videos_watched_for_a_skin_count_until_it_is_had()
    {
        const int Skin = 3;
        // The check at the top of the second round proves that one video is not enough, and the
        // restart between them that the first is remembered. The counter is set in each round
        // before the dialog opens.
        for (int video = 0; video < 2; video++)
        {
            Assert.NotEqual(Skin, YachtItemManager.Instance.SkinOf(Sofa));
            game.EnterYacht(tasksDone: 1);

            // The second skin of a day takes two.
            AdvertisingData.LocalData.yachtConsumeNum = 1;
            Hold(HomeSceneManager.Current!.ItemOf(Sofa)!);
            game.Tap($"Skins/Skin{Skin}");
            game.Tap($"{Common.HomeItemSkinDialog}/BG/VideoBtn");
            game.WatchVideo();
            game.Seconds(1);
            game.Restart();
            game.WaitForTitle();
        }

        Assert.Equal(Skin, YachtItemManager.Instance.SkinOf(Sofa));
    }

    [Fact]
    public void The_bed_gives_a_heart_once_a_day()
    {
        game.EnterYacht(tasksDone: 1000);
        // Adds the difference to 2, so the hearts start at a known number whatever they were.
        PlayerRuntimeData.PlayerEnergy(2 - PlayerRuntimeData.PlayerEnergy());
        string button = $"{Common.HomeBedDialog}/BG/EnterBtn";
        OpenBed();
        game.TapAndSettle(button);
        Assert.Equal(3, PlayerRuntimeData.PlayerEnergy());
        OpenBed();
        Assert.False(game.IsShown(button));

        game.TapAndSettle($"{Common.HomeBedDialog}/BG/CloseBtn");
        game.Minimise(TimeSpan.FromDays(1));
        game.Nudge();
        game.ForgoDayGifts();

        // With full hearts the day's nap is kept for later.
        Assert.False(PlayerRuntimeData.HasRoomForHearts);
        OpenBed();
        Assert.False(game.IsShown(button));

        game.TapAndSettle($"{Common.HomeBedDialog}/BG/CloseBtn");
        // Taking one heart makes room again, and the nap that was held back is now offered.
        PlayerRuntimeData.PlayerEnergy(-1);
        OpenBed();
        Assert.True(game.IsShown(button));

        // Nor can it be taken once the last heart has come back while the dialog was open.
        game.Minimise(TimeSpan.FromHours(1));
        // Just over a second, so that the open dialog can notice the change without being
        // reopened.
        game.Seconds(1.1);
        Assert.False(game.IsShown(button));

        PlayerRuntimeData.PlayerEnergy(-1);
        game.Seconds(1.1);
        game.TapAndSettle(button);
        Assert.False(PlayerRuntimeData.HasRoomForHearts);

        // The bed must be brought into view before its picture can be tapped.
        void OpenBed()
        {
            game.LookAt("Room2");
            game.TapAndSettle("7002001/Picture");
        }
    }

    [Fact]
    public void A_tapped_rocking_chair_rocks_and_comes_to_rest()
    {
        game.EnterYacht(tasksDone: 1000, floor: 2);
        game.LookAt("Room12");
        Node chair = game.Find("7012003/Picture");
        game.Tap("7012003/Picture");
        game.Seconds(0.3);
        // The tolerance makes anything within 1 of zero count as still, so the chair has to swing
        // clearly. Three seconds later it must be almost exactly upright.
        Assert.NotEqual(0, chair.Rotation, tolerance: 1f);
        game.Seconds(3);
        Assert.Equal(0, chair.Rotation, tolerance: 0.01f);
    }

    [Fact]
    public void Tasks_rooms_and_pieces_that_the_tables_do_not_know_are_passed_over()
    {
        game.EnterCity(keys: 1);
        TmSaveData.TableItem record = PlayerRuntimeData.SaveDataRef!;
        // Mixes unknown IDs for a finished task, an active task, a piece and a room with one real
        // finished task. Only the real one may count, so the second row becomes the current task.
        record.CompletedTaskIDs.AddRange([999999, Table.Rows[0].id]);
        record.ActivedTask.TaskInfoNodes = [new() { ID = 123456, Status = (int)ETaskStatus.ETS_WaitFinish }];
        record.YachtInfo.ActivateYachtItem(new YachtItemData { Id = 7099001 });
        record.YachtInfo.UnlockRoom(29);
        // The record was changed directly, so the manager has to read it again.
        Tasks.Load();
        game.EnterYacht();
        Assert.Equal(Table.Rows[1].id, Tasks.CurrentTask!.Value);
        Assert.Equal(ETaskStatus.ETS_Usable, Tasks.GetTaskStatus(Table.Rows[1].id));
    }

    /// <summary>
    /// Opens the task dialog only if it is not already open. Does not check that the payment went
    /// through; callers wait for the result they expect.
    /// </summary>
    private void Pay()
    {
        if (!UIManager.CheckPanelOpeningByName(Common.TaskDialog))
            game.TapWhenReady("LeftPanel/TaskBtn");
        game.TapWhenReady("PayBtn");
    }

    /// <summary>Closes the gifts that a task may bring, until the next task is offered or the menu is back.</summary>
    private void TakeWhatComes()
    {
        game.WaitUntil(() => !HomeSceneManager.Current!.Flow.IsBusy);
        game.Seconds(1);
        // Several panels may come one after another, so it taps near the lower edge until none is
        // left.
        while (Global.IsHaveRewardPanel)
        {
            game.TapAt(new Vector2(960, 1000));
            game.Seconds(0.5);
        }

        if (UIManager.CheckPanelOpeningByName(Common.HomeTaskAdsDialog))
            game.TapAndSettle($"{Common.HomeTaskAdsDialog}/BG/CloseBtn");
    }

    /// <summary>
    /// A drag from a point to itself for 1.2 seconds is a long press, which opens the skin dialog.
    /// The item's place is in world coordinates and must be converted to the screen first.
    /// </summary>
    private void Hold(YachtItem item)
    {
        Vector2 place = View.World.ToScreen(item.Middle);
        game.Drag(place, place, seconds: 1.2);
        game.WaitFor(Common.HomeItemSkinDialog);
        game.Seconds(1);
    }
}
