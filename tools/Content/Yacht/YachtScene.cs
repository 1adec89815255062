using System.Globalization;
using System.Xml.Linq;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;
using Harborbite.Home;

namespace Harborbite.Content.Yacht;

/// <summary>Puts the rooms of one floor, with all that will ever stand in them, into the ship of "Parts/YachtFloor".</summary>
internal static class YachtScene
{
    private static Vector2 ShipSize => new(6600, 2200);

    public static XElement Make(string name, IEnumerable<RoomDescription> rooms) => new("Scene", Set("name", name),
        Set("like", "Parts/YachtFloor"),
        Group("HomeCanvas", Group("Ship", Group("Rooms", rooms.Select(MakeRoom)))));

    private static XElement MakeRoom(RoomDescription room) => new(nameof(YachtRoom), Set("name", $"Room{room.Id}"),
        Set("like", "Yacht/Room"), Set("at", FromMiddle(room.At + RoomDescription.Size / 2, ShipSize)),
        Set(nameof(YachtRoom.RoomId), room.Id),
        Set(nameof(YachtRoom.Dusty), $"{room.Pictures}/room-dusty"),
        Set(nameof(YachtRoom.Clean), $"{room.Pictures}/room-clean"),
        Group("Items", room.Task.Where(task => task.Action != ETaskActionType.TAT_UnlockRoom).Select(task => MakeItem(room, task))));

    private static XElement MakeItem(RoomDescription room, TaskDescription task)
    {
        int id = YachtRows.ItemId(room, task);
        return new XElement(nameof(YachtItem), Set("name", $"{id}"), Set("like", "Yacht/Item"), Set(nameof(YachtItem.ItemID), id),
            Set("at", FromMiddle(task.At, RoomDescription.Size)), Set("order", task.Flat ? 1 : (int)task.At.Y),
            task.Effect is { } effect ? Set(nameof(YachtItem.Effect), Template.FullPath(effect)) : null,
            task.Window is { } window ? Set(nameof(YachtItem.Window), window) : null);
    }

    private static XElement Group(string name, params object?[] content) => new("Node", Set("name", name), content);

    private static XAttribute Set(string name, object value) => new(name, value);

    /// <summary>A place of a drawing in the units of its object: from the middle, y up.</summary>
    private static string FromMiddle(Vector2 place, Vector2 size) =>
        string.Create(CultureInfo.InvariantCulture, $"{place.X - size.X / 2:0.##} {size.Y / 2 - place.Y:0.##}");
}
