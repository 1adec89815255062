/*
 * Photographs the yacht by entering it in several states of progress: before any task, at the
 * opening of its rooms, and with a thousand tasks asked for as done. The helpers read the rooms
 * from the current scene whenever they run, so the same calls serve either floor once the yacht
 * has been entered again. Camera size and position are shared state, which the helpers for ship
 * and room set for themselves before taking a picture.
 */
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Home;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The yacht: the whole ship, every room before and after and in each skin, the way of a task, and the loading picture.</summary>
public sealed class YachtStop : IGalleryStop
{
    /// <summary>
    /// How far the camera goes from the middle along x: minus this for the stern, plus this for the
    /// bow.
    /// </summary>
    private const float ShipEnd = 33;
    private const int Sofa = 7001001;

    public string Name => "yacht";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterYacht(tickets: 500);
        TakeShip(game, album, "ship-before");
        TakeRoom(game, album, HomeSceneManager.Current!.Rooms[0], "before");
        TakeFirstTask(game, album);
        TakeOpenedRooms(game, album);
        game.EnterYacht(tasksDone: 1000, tickets: 500);
        TakeShip(game, album, "ship-after");
        // Sets the camera to the size for a single piece. No reset is needed, because the room
        // pictures that follow set their own size.
        CameraHandle.Instance!.UpdateScreenSize(HomeSceneManager.PieceCameraSize);
        game.LookAt("7003002/Picture");
        game.Tap("7003002/Picture");
        album.TakeAfter(0.5, "faucet");
        TakeSkins(game, album);
        game.ReturnToYacht(floor: 2);
        TakeShip(game, album, "upper-deck");
        TakeSkins(game, album);
        Global.JumpSceneToHome();
        album.TakeLoading();
    }

    /// <summary>A piece from its task to its skin, and what stands in the way: a locked room, too few tickets.</summary>
    private static void TakeFirstTask(GameDriver game, Album album)
    {
        // The steps form one chain: the task has to be paid before the skin dialog comes up, and
        // the flow must be idle before the leftover panels are closed and the sofa is held.
        game.ReturnToYacht();
        game.TapAndSettle("LeftPanel/TaskBtn");
        album.Take("task");
        game.TapWhenReady("PayBtn");
        album.TakeAfter(1.7, "piece-appears");
        game.WaitFor(Common.HomeItemSkinDialog);
        album.TakeAfter(1, "skins");
        game.TapAndSettle("Skins/Skin3");
        album.Take("skin-for-diamonds");
        game.TapAndSettle("Skins/Skin2");
        game.TapAndSettle($"{Common.HomeItemSkinDialog}/BG/OkBtn");
        game.WaitUntil(() => !HomeSceneManager.Current!.Flow.IsBusy);
        game.Seconds(1);
        // The filter is lazy, so the second panel is checked only after the first has been dealt
        // with, and a panel that is not open is skipped.
        foreach (string panel in new[] { Common.HomeTaskAdsDialog, Common.TaskDialog }.Where(UIManager.CheckPanelOpeningByName))
            game.TapAndSettle($"{panel}/BG/CloseBtn");
        // The pointer stays down until the release below, so the picture shows the sofa after 0.7
        // seconds of holding.
        Input.Feed.Press(View.World.ToScreen(HomeSceneManager.Current!.ItemOf(Sofa)!.Middle));
        album.TakeAfter(0.7, "held");
        Input.Feed.Release(Input.Pointer);
        game.Tap("Room2");
        album.TakeAfter(0.5, "locked-room");

        foreach (string panel in new[] { Common.DiannoNotEnoughDialog, Common.HomeBedDialog, Common.HomeTaskAdsDialog })
        {
            UIManager.OpenPanel(panel);
            album.TakeAfter(1, panel);
            game.TapAndSettle($"{panel}/BG/CloseBtn");
        }
    }

    /// <summary>The ship alone, without the interface.</summary>
    private static void TakeShip(GameDriver game, Album album, string name)
    {
        // The interface is hidden only for the two pictures and is shown again at the end, because
        // later steps tap its buttons.
        Node bars = game.Find("UICanvas");
        bars.Active = false;
        CameraHandle.Instance!.UpdateMaxScreenSize(0);
        foreach (string end in new[] { "stern", "bow" })
        {
            CameraHandle.Instance.MoveToPos(new Vector2(end == "bow" ? ShipEnd : -ShipEnd, 0), 0);
            album.TakeAfter(0.2, $"{name}-{end}");
        }

        bars.Active = true;
    }

    /// <summary>Each room on the day on which it is opened.</summary>
    private static void TakeOpenedRooms(GameDriver game, Album album)
    {
        TaskInfoTable tasks = CDManager.Table<TaskInfoTable>();
        // The index counts the tasks before this one, and adding one includes the task that opens
        // the room: for the row at index 4 the yacht is entered with 5 tasks done.
        foreach ((int before, TaskInfo task) in tasks.Rows.Index().ToList())
        {
            if (tasks.WorkOf(task.id) is not (ETaskActionType.TAT_UnlockRoom, var room))
                continue;
            game.EnterYacht(tasksDone: before + 1, floor: Common.GetFloorIndexByRoomId(room));
            TakeRoom(game, album, HomeSceneManager.Current!.RoomOf(room)!, "before");
        }
    }

    private static void TakeSkins(GameDriver game, Album album)
    {
        for (int skin = 1; skin <= 3; skin++)
        {
            // Puts the skin on the active pieces of all rooms first, and only then goes round with
            // the camera. Inactive pieces are left out.
            foreach (YachtItem item in HomeSceneManager.Current!.Rooms.SelectMany(room => room.Items).Where(item => item.Node.Active))
                item.Preview(skin);
            TakeRooms(game, album, $"skin-{skin}");
        }
    }

    private static void TakeRooms(GameDriver game, Album album, string name)
    {
        foreach (YachtRoom room in HomeSceneManager.Current!.Rooms)
            TakeRoom(game, album, room, name);
    }

    private static void TakeRoom(GameDriver game, Album album, YachtRoom room, string name)
    {
        CameraHandle.Instance!.UpdateScreenSize(HomeSceneManager.DefaultCameraSize);
        // A duration of 0 is given for the move, and the picture follows 0.2 seconds later. Its
        // name joins room and state, as in room-2-skin-1.
        CameraHandle.Instance.MoveToPos(room.Node.Position, 0);
        album.TakeAfter(0.2, $"room-{room.RoomId}-{name}");
    }
}
