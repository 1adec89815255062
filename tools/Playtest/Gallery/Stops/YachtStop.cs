using Harborbite.City;
using Harborbite.Home;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The yacht: the whole ship, every room before and after and in each skin, and the way of a task.</summary>
public sealed class YachtStop : IGalleryStop
{
    public string Name => "yacht";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterYacht(tickets: 500);
        TakeShip(game, album, "ship-before");
        foreach (YachtRoom room in HomeSceneManager.Current!.Rooms)
            TakeRoom(game, album, room, "before");

        game.EnterYacht(tasksDone: 1000, tickets: 500);
        TakeShip(game, album, "ship-after");
        for (int skin = 1; skin <= 3; skin++)
        {
            foreach (YachtRoom room in HomeSceneManager.Current!.Rooms)
            {
                foreach (YachtItem item in room.Items.Where(item => item.Node.Active))
                    item.Preview(skin);
                TakeRoom(game, album, room, $"skin-{skin}");
            }
        }
    }

    private static void TakeShip(GameDriver game, Album album, string name)
    {
        CameraHandle.Instance!.UpdateScreenSize(11);
        album.TakeAfter(0.2, name);
    }

    private static void TakeRoom(GameDriver game, Album album, YachtRoom room, string name)
    {
        CameraHandle.Instance!.UpdateScreenSize(HomeSceneManager.UsualCameraSize);
        CameraHandle.Instance.MoveToPos(room.Node.Position, 0);
        album.TakeAfter(0.2, $"room-{room.RoomId}-{name}");
    }
}
