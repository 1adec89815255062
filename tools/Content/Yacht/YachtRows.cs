/*
 * Turns the rooms into rows of three tables and into sprites. Add first numbers the tasks of all
 * rooms as one chain, so that each row can name its neighbours, then adds the row of every task
 * and, unless the task unlocks a room, the row and pictures of its item. A second pass over the
 * rooms adds the gifts, with a running count of tasks. Both passes follow the order of the list
 * handed in, so it has to be sorted beforehand. YachtScene calls ItemId too, which gives the
 * objects of a scene the ids of the rows made here.
 */
using Harborbite.ConfigureTable;
using Harborbite.Content.Tables;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Home;

namespace Harborbite.Content.Yacht;

/// <summary>The rooms' rows in the tables of the home: one chain of tasks, the pieces and heaps, and the gifts on the way.</summary>
internal sealed class YachtRows(ContentBuild build, IReadOnlyList<(RoomDescription Room, RowReader Reader)> rooms)
{
    /// <summary>
    /// Room 3 has task ids from 103001 and item ids from 7003001. The ids of two rooms stay apart
    /// as long as neither has more than 1000 tasks.
    /// </summary>
    private const int FirstTask = 100000;
    private const int FirstItem = 7000000;
    private const int PerRoom = 1000;

    /// <summary>Pieces are numbered before the heaps, in the order in which they are placed.</summary>
    public static int ItemId(RoomDescription room, TaskDescription task)
    {
        // False sorts before true and OrderBy is stable: if room 3 has an unlocking task, a heap,
        // piece A and piece B, the pieces get 7003001 and 7003002, and the heap 7003003.
        IEnumerable<TaskDescription> items = room.Task.Where(other => other.Action != ETaskActionType.TAT_UnlockRoom)
            .OrderBy(other => other.Junk is not null);
        // The task has to be one of the room's items. An unlocking one is not met here, and would
        // get the number after the last item.
        int index = items.TakeWhile(other => other != task).Count();
        return FirstItem + room.Id * PerRoom + index + 1;
    }

    /// <summary>The stem of an item's skins.</summary>
    public static string SkinName(RoomDescription room, TaskDescription task) =>
        task.Piece is { } piece ? $"{Path.GetFileName(room.Pictures)}-{piece}" : task.Junk!;

    public void Add()
    {
        var sources = build.Shared<TableSources>();
        List<(int Id, RoomDescription Room, TaskDescription Task, RowReader Reader)> chain = [];
        foreach ((RoomDescription room, RowReader reader) in rooms)
        {
            foreach ((int i, TaskDescription task) in room.Task.Index())
                chain.Add((FirstTask + room.Id * PerRoom + i + 1, room, task, reader));
        }
        foreach ((int i, (int id, RoomDescription room, TaskDescription task, RowReader reader)) in chain.Index())
        {
            SourcePlace place = reader.PlaceOf(task);
            // Neighbours come from the whole chain, so the last task of one room leads to the
            // first of the next. Only the ends of the chain lack one.
            int? before = i > 0 ? chain[i - 1].Id : null;
            int? after = i + 1 < chain.Count ? chain[i + 1].Id : null;
            sources.Add<TaskInfoTable>(TaskRow(id, room, task, before, after), place);
            if (task.Action == ETaskActionType.TAT_UnlockRoom)
                continue;
            sources.Add<YachtDecoInfoTable>(ItemRow(room, task), place);
            AddPictures(room, task, place);
        }

        int tasksBefore = 0;
        foreach ((int i, (RoomDescription room, RowReader reader)) in rooms.Index())
        {
            sources.Add<YachtRewardsPhaseInfoTable>(PhaseRow(i + 1, room, tasksBefore), reader.PlaceOf(room));
            // Unlocking tasks count as well, just as they do in the chain.
            tasksBefore += room.Task.Count;
        }
    }

    /// <summary>
    /// The target's param depends on the action: the id of the room for an unlocking task,
    /// otherwise the id that ItemRow gives the item.
    /// </summary>
    private static TaskInfo TaskRow(int id, RoomDescription room, TaskDescription task, int? before, int? after) => new()
    {
        id = id,
        taskQueue = (int)ETaskType.ETT_Main,
        preTaskIds = before is { } previous ? [previous] : [],
        nextTaskIds = after is { } next ? [next] : [],
        textId = task.Action == ETaskActionType.TAT_UnlockRoom ? room.Name : task.Name,
        conversationContent = [task.Line],
        targets =
        [
            new Target
            {
                stars = task.Tickets,
                type = (int)task.Action,
                param = task.Action == ETaskActionType.TAT_UnlockRoom ? room.Id : ItemId(room, task),
            },
        ],
    };

    private static YachtDecoInfo ItemRow(RoomDescription room, TaskDescription task) => new()
    {
        id = ItemId(room, task),
        roomId = room.Id,
        name = SkinName(room, task),
        initial = task.Junk is not null,
        count = task.Uses,
        diamond = task.Junk is null ? task.Diamonds : [],
        animType = 2,
    };

    /// <summary>
    /// Counts run on across rooms: with 12 tasks before and 4 to a gift, the second gift is due at
    /// 12 + 2 * 4 = 20. Stage ids come from the phase's number, not the room's id: that gift in
    /// phase 3 is stage 32.
    /// </summary>
    private static YachtRewardsPhaseInfo PhaseRow(int number, RoomDescription room, int tasksBefore) => new()
    {
        id = number,
        room = room.Id,
        roomLanguageID = room.Name,
        Stage =
        [
            .. room.Gifts.Select((gift, i) => new stageItem
            {
                stageID = number * 10 + i + 1,
                TasksCount = tasksBefore + (i + 1) * RoomDescription.TasksPerGift,
                giftID = gift,
            }),
        ],
    };

    /// <summary>Gives the drawings the paths under which the game asks for a skin.</summary>
    private void AddPictures(RoomDescription room, TaskDescription task, SourcePlace place)
    {
        string name = SkinName(room, task);
        (string Skin, string Drawing)[] pictures = task.Junk is not null
            ? [(name, $"yacht/{name}")]
            : [.. task.Diamonds.Select((_, i) => ($"{name}_{i + 1}", $"{room.Pictures}/{task.Piece}-{i + 1}"))];
        foreach ((string skin, string drawing) in pictures)
        {
            // A missing drawing is a fault of the task's place. A skin that already has a sprite
            // is left alone, so tasks may share a heap.
            if (build.Find<Sprite>(drawing) is not { } picture)
                build.Fault(place, $"there is no drawing \"{drawing}\"");
            else if (build.Find<Sprite>(YachtItem.PicturePath(skin)) is null)
                build.Add<Sprite>(YachtItem.PicturePath(skin), picture.Data, place);
        }
    }
}
