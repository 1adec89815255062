using Harborbite.Core;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.GameServer;

/// <summary>What one player has done in one run of a contest.</summary>
public sealed class ContestRecord
{
    public string Kind { get; init; } = "";

    /// <summary>The run's number.</summary>
    public int Run { get; init; }

    public DateTime Joined { get; init; }

    /// <summary>When the server was last asked. On a clock set back by a little it answers as it did then, so no score falls.</summary>
    public DateTime Latest { get; set; }

    public int Score { get; set; }

    /// <summary>The fruit that the player has chosen for the fruit run.</summary>
    public int? Racer { get; set; }

    /// <summary>The player has had the reward.</summary>
    public bool IsClaimed { get; set; }
}

/// <summary>The contests that each player has joined.</summary>
public sealed class ContestBook
{
    private const int MaxClaimed = 4;

    private readonly ServiceFile<Dictionary<string, List<ContestRecord>>> file = new("contests");

    public ContestRecord? Find(string player, Run run) =>
        EntriesOf(player).Find(entry => entry.Kind == run.Kind && entry.Run == run.Id);

    /// <summary>
    /// Enters the player. The oldest runs whose reward he has had are forgotten. The latest are not: one that was over only by a wrong
    /// clock goes on.
    /// </summary>
    public ContestRecord Join(string player, Run run)
    {
        List<ContestRecord> entries = EntriesOf(player);
        file.State[player] = entries;
        List<ContestRecord> claimed = entries.FindAll(entry => entry.Kind == run.Kind && entry.IsClaimed);
        entries.RemoveAll(claimed.SkipLast(MaxClaimed).Contains);
        var joined = new ContestRecord { Kind = run.Kind, Run = run.Id, Joined = Global.GetServerTimeUtc() };
        entries.Add(joined);
        return joined;
    }

    /// <summary>The oldest run that is over and still owes the player something.</summary>
    public Run? Owed(string player, string kind) => EntriesOf(player)
        .Where(entry => entry.Kind == kind && !entry.IsClaimed)
        .Select(entry => LocalCalendar.Find(kind, entry.Run))
        .FirstOrDefault(run => run?.End <= Global.GetServerTimeUtc());

    public void Save() => file.Save();

    private List<ContestRecord> EntriesOf(string player) => file.State.GetValueOrDefault(player) ?? [];
}
