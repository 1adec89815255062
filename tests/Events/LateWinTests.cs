/*
 * Checks that a win counts for the events that ran when its level was begun, even if they end
 * during play. One night is chosen on which the busy days and a piggy bank both end within a
 * single long level. WinLate plays such a level twice: the first crosses the end, the second
 * begins after it.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.Features;
using Harborbite.Events;
using Harborbite.Events.PiggyBank;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Tests.Events;

public sealed class LateWinTests
{
    private static readonly DateTime lastBusyNight = new(2027, 3, 3, 3, 50, 0, DateTimeKind.Utc);

    /// <summary>The end comes while the level is played. The next one is too late.</summary>
    [Fact]
    public void A_win_counts_for_what_ran_when_its_level_was_begun()
    {
        using var game = new GameDriver(new DriverOptions { StartUtc = lastBusyNight, Zone = TimeZoneInfo.Utc });
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        // Started ten minutes short of two days ago, so it ends during the first level.
        Announcing.Begin("piggybank", start: Global.GetServerTimeUtc().AddDays(-2).AddMinutes(10));
        Assert.Equal([true, true], WinLate(game, BusyDays, PiggyBank));
        Assert.Equal([false, false], WinLate(game, BusyDays, PiggyBank));
    }

    private static int BusyDays() => LocalActivityManager.GetProgress(ELocalActType.ELAT_DayAct);

    private static int PiggyBank() => ActivityForPiggyBankManager.Instance.Stock;

    /// <summary>Plays a level for twenty minutes, and answers which of the counts have risen.</summary>
    private static IEnumerable<bool> WinLate(GameDriver game, params Func<int>[] counts)
    {
        game.EnterLevel(new LevelStart(22));
        game.Seconds(1);
        // Read once the level is running, so that only the win itself can raise the counts.
        int[] before = [.. counts.Select(count => count())];
        Time.SleepComputer(TimeSpan.FromMinutes(20));
        game.Seconds(1);
        LevelInfo level = CDManager.Table<LevelInfoTable>().GetLevelInfo(1, 22, 1)!;
        FeatureList.Tell(feature => feature.LevelEnded(new LevelOutcome(level, LevelEnding.Won) { Diamonds = 1 }));
        return [.. counts.Zip(before, (count, earlier) => count() > earlier)];
    }
}
