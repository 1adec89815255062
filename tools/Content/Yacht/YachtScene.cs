/*
 * Builds the scene of one floor as XML: Make wraps the rooms in the ship's groups, and MakeRoom
 * fills each with its items, its guests and the heroine's place. Rooms are placed within the ship,
 * and what stands in them within the room. Items get their ids from YachtRows.ItemId, so they
 * match the rows of the tables.
 */
using System.Xml.Linq;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;
using Harborbite.Home;
using static Harborbite.Content.Templates.SceneXml;

namespace Harborbite.Content.Yacht;

/// <summary>Puts the rooms of one floor, with all that will ever stand in them, into the ship of "Parts/YachtFloor".</summary>
internal static class YachtScene
{
    private static Vector2 ShipSize => new(6600, 2200);

    public static XElement Make(string name, IEnumerable<RoomDescription> rooms) => Element(
        "Scene",
        new { name, like = "Parts/YachtFloor" },
        Group("HomeCanvas", Group("Ship", Group("Rooms", rooms.Select(MakeRoom)))));

    /// <summary>
    /// Adding half the size turns the room's corner into its centre. Unlocking tasks are left out
    /// of the items, as they have neither a piece nor an id of their own in YachtRows.
    /// </summary>
    private static XElement MakeRoom(RoomDescription room) => Element(
        nameof(YachtRoom),
        new
        {
            name = $"Room{room.Id}",
            like = "Yacht/Room",
            at = FromMiddle(room.At + RoomDescription.Size / 2, ShipSize),
            RoomId = room.Id,
            Dusty = $"{room.Pictures}/room-dusty",
            Clean = $"{room.Pictures}/room-clean",
        },
        Group("Items", room.Task.Where(task => task.Action != ETaskActionType.TAT_UnlockRoom).Select(task => MakeItem(room, task))),
        Group("Guests", room.Guest.Select(MakeGuest)),
        Element("Node", new { name = "Heroine", at = FromMiddle(room.Heroine, RoomDescription.Size) }));

    private static XElement MakeGuest(GuestDescription guest) => Element(nameof(YachtGuest), new
    {
        name = guest.Name,
        like = guest.Look,
        Items = string.Join(", ", guest.Items),
        at = FromMiddle(guest.At, RoomDescription.Size),
        order = (int)guest.At.Y,
    });

    /// <summary>
    /// The order follows Y, as it does for guests, so both sort on one scale: an item at Y 431.7
    /// gets 431. A flat one gets 1 wherever it lies. A ClipPlayer is added only if the task has a
    /// motion, and does not start by itself.
    /// </summary>
    private static XElement MakeItem(RoomDescription room, TaskDescription task)
    {
        int id = YachtRows.ItemId(room, task);
        return Element(
            nameof(YachtItem),
            new
            {
                name = id,
                like = "Yacht/Item",
                ItemID = id,
                at = FromMiddle(task.At, RoomDescription.Size),
                order = task.Flat ? 1 : (int)task.At.Y,
                Effect = task.Effect is { } effect ? Template.FullPath(effect) : null,
                task.Window,
            },
            task.Motion is { } clips ? Element(nameof(ClipPlayer), new { Clips = clips, AutoPlay = "false" }) : null);
    }
}
