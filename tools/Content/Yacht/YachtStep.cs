/*
 * Reads each room file, checks the room, and hands those without a mistake to YachtRows for the
 * tables and to YachtScene for one scene per floor. A room with a mistake is reported and left out
 * of both.
 */
using Harborbite.Content.Tables;
using Harborbite.Content.Templates;
using Harborbite.Core.CommonDefine;

namespace Harborbite.Content.Yacht;

/// <summary>Makes the floors of the yacht, and the rows of its tasks, furniture and gifts, out of the rooms of content/yacht.</summary>
public sealed class YachtStep : ContentStep
{
    public override Stage Stage => Stage.Descriptions;

    public override void Run(ContentBuild build)
    {
        var rooms = new List<(RoomDescription Room, RowReader Reader)>();
        foreach (string file in build.Files("yacht", "*.xml"))
        {
            if (build.ReadXml(file) is not { } xml)
                continue;
            var reader = new RowReader(build, file);
            RoomDescription room = reader.Fill(new RoomDescription(), xml);
            if (MistakeIn(room) is { } mistake)
                build.Fault(reader.PlaceOf(room), mistake);
            else
                rooms.Add((room, reader));
        }

        // The chain of tasks and the counts for the gifts follow the order of this list, so it has
        // to be sorted before YachtRows sees it.
        rooms.Sort((a, b) => a.Room.Id.CompareTo(b.Room.Id));
        new YachtRows(build, rooms).Add();
        foreach (var floor in rooms.GroupBy(entry => Common.GetFloorIndexByRoomId(entry.Room.Id)))
        {
            string scene = Common.GetYachtSceneName(floor.Key);
            build.Shared<TemplateSources>().Add(new TemplateSource(
                Scenes.AssetPath(scene), YachtScene.Make(scene, floor.Select(entry => entry.Room)), build.PathOf($"yacht/{scene}")));
        }
    }

    /// <summary>
    /// The first mistake found is the one told. Unlocking tasks count towards the gifts: if 4 tasks
    /// earn a gift, a room with 2 gifts needs 8 tasks in all.
    /// </summary>
    private static string? MistakeIn(RoomDescription room) => room switch
    {
        _ when Common.GetFloorIndexByRoomId(room.Id) < 1 => "no floor has a room of this number",
        _ when room.Task.Count != room.Gifts.Count * RoomDescription.TasksPerGift =>
            $"expected a gift for every {RoomDescription.TasksPerGift} tasks",
        _ when room.Task.Exists(task => task is { Piece: not null, Junk: not null }) => "a task has a piece or junk, not both",
        _ => null,
    };
}
