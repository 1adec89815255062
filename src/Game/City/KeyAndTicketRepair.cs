using Harborbite.ConfigureTable;
using Harborbite.Save;

namespace Harborbite.City;

/// <summary>Brings the player's keys and tickets into line with the levels won, so that no miscount can bar the way.</summary>
internal static class KeyAndTicketRepair
{
    /// <summary>The ticket that a new game begins with.</summary>
    private const int FreeTickets = 1;

    /// <summary>A home task above this status has been paid for.</summary>
    private const int UnpaidTaskStatus = 3;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    public static void CheckIfEnoughKeysAndTicket(int city)
    {
        int reached = PlayerRuntimeData.PlayerMaxLevel();
        if (reached == 0)
            return;

        int keys = Levels.GetCurrenLevelMaxKeys(city, reached) - PlayerRuntimeData.PlayerKeys() - Levels.GetLeftKeyCount(reached);
        if (keys != 0)
        {
            Log.Warning($"Keys is not enough! Need {keys}");
            PlayerRuntimeData.PlayerKeys(keys);
        }

        PlayerRuntimeData.PlayerLeftTickets(Levels.GetLeftTicketCount(reached));
        int accountedFor = PlayerRuntimeData.PlayerTickets() + SpentTickets() + PlayerRuntimeData.PlayerAllLeftTickets();
        int tickets = Levels.GetMaxTickets() + FreeTickets - accountedFor;
        if (tickets > 0)
        {
            Log.Warning($"Tickets is not enough! Need {tickets}");
            PlayerRuntimeData.PlayerTickets(tickets);
        }
    }

    private static int SpentTickets()
    {
        if (PlayerRuntimeData.SaveDataRef is not { } record)
            return 0;
        IEnumerable<int> paidTasks = record.ActivedTask.TaskInfoNodes.Where(task => task.Status > UnpaidTaskStatus).Select(task => task.ID);
        TaskInfoTable tasks = CDManager.Table<TaskInfoTable>();
        return record.CompletedTaskIDs.Union(paidTasks).Sum(id => tasks.GetTaskTargetUsableStar(id, 1));
    }
}
