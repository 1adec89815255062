using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;
using Harborbite.Playtest.Cooking;

namespace Harborbite.Playtest.Balance;

/// <summary>How the cooks have fared at one row.</summary>
/// <param name="play">Plays the row; the number tells a cook's tries apart.</param>
public sealed class RowRecord(LevelInfo row, Band band, Func<CookTrial, int, Shift> play)
{
    /// <summary>A row is a wall to a cook who wins it less often than this in <see cref="WallTries"/> tries.</summary>
    public const int WallWins = 4;

    public const int WallTries = 40;

    /// <summary>A row gets so many before it is said to miss: among hundreds of keys, one always meets unlucky customers.</summary>
    public const int VerdictTries = 480;

    private const int FairnessTries = 10;

    /// <summary>A row that is won hardly more often than is fair gets enough tries to be sure.</summary>
    private const double SuspectMargin = 0.2;

    private const int SureFairnessTries = 120;

    private readonly List<(CookTrial Trial, Shift Shift, bool Counts)> tries = [];

    public LevelInfo Row => row;

    public Band Band => band;

    /// <summary>Whether it belongs to a restaurant's first level.</summary>
    public bool IsInNewRestaurant { get; init; }

    public IEnumerable<Shift> Shifts => tries.Select(one => one.Shift);

    /// <summary>The tries that count for rates. Those that went on until a win would flatter them.</summary>
    public List<Shift> Sample(CookTrial trial) => [.. tries.Where(one => one.Trial == trial && one.Counts).Select(one => one.Shift)];

    public double? Rate(CookTrial trial) => Sample(trial).Average(shift => (double?)(shift.Won ? 1 : 0));

    public int Tries(CookTrial trial) => tries.Count(one => one.Trial == trial);

    public int Wins(CookTrial trial) => tries.Count(one => one.Trial == trial && one.Shift.Won);

    public void Play(CookTrial trial, int times)
    {
        for (int i = 0; i < times; i++)
            tries.Add((trial, play(trial, Tries(trial)), Counts: true));
    }

    /// <summary>Plays so often, as far as the cook has not yet.</summary>
    public void PlayUpTo(int times, CookTrial trial) => Play(trial, times - Sample(trial).Count);

    /// <summary>Plays as often as it takes to tell whether the cook wins often enough.</summary>
    public void PlayForFairness(CookTrial trial)
    {
        PlayUpTo(FairnessTries, trial);
        if (Rate(trial) <= trial.MinFairRate + SuspectMargin)
            PlayUpTo(SureFairnessTries, trial);
        if (Rate(trial) <= trial.MinFairRate)
            PlayUpTo(VerdictTries, trial);
    }

    /// <summary>Plays on until the cook has so many wins, or has had all the tries that a wall gets.</summary>
    public void PlayUntilWins(CookTrial trial, int wins)
    {
        while (Wins(trial) < wins && Tries(trial) < WallTries)
            tries.Add((trial, play(trial, Tries(trial)), Counts: false));
    }
}
