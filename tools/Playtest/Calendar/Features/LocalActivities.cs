/*
 * Holds the buttons of the weekday activities against the player's own date, and counts the prize
 * of the busy days once it is reached. Linger does the first: it works out which activities are
 * due, faults each button that disagrees, and opens those that are due. Visit does the second and
 * remembers in isDone what it saw last.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Events;
using Harborbite.Save;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>Each weekday activity shows on its days and on no others, and its panel opens.</summary>
public sealed class LocalActivities : ILiveFeature
{
    private static readonly IReadOnlyList<(int Id, int FirstDay, int LastDay)> weekdays = [(100014, 6, 7), (100001, 1, 2)];

    private bool isDone;

    /// <summary>The tenth win on the busy days has paid.</summary>
    public void Visit(LivePlayer player)
    {
        bool wasDone = isDone;
        // Only the step from not done to done counts as income. Once the progress drops below the
        // last step, the prize can count again.
        isDone = LocalActivityManager.GetProgress(ELocalActType.ELAT_DayAct) == LocalActivityManager.LastStep;
        if (!isDone || wasDone)
            return;
        player.Note("is paid for the busy days");
        player.CountIncome(LocalActivityManager.BusyDaysPrize);
    }

    public void Linger(LivePlayer player)
    {
        // Turns Sunday = 0 into Monday = 1 to Sunday = 7: Sunday gives (0 + 6) % 7 + 1 = 7.
        int today = ((int)PlayerDay.Today.DayOfWeek + 6) % 7 + 1;
        foreach ((int id, int firstDay, int lastDay) in weekdays)
        {
            string button = $"activity_{id}";
            bool isDue = firstDay <= today && today <= lastDay && PlayerRuntimeData.PlayerAllKeys() >= 10;
            if (isDue != player.Game.IsShown(button))
                player.Fault($"{button} {(isDue ? "does not show" : "shows")}");
            if (!isDue)
                continue;
            ELocalActType kind = (ELocalActType)CDManager.Table<ActivityInfoTable>().getActivityType(id);
            player.Note($"{kind} at step {LocalActivityManager.GetProgress(kind)}");
            player.Game.TapAndSettle(button);
            if (!player.Game.IsShown(CDManager.Table<ActivityInfoTable>().getIconAddress(id)))
                player.Fault($"{button} opens nothing");
            player.Settle();
        }
    }
}
