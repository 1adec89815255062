using Harborbite.ConfigureTable;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Balance;

/// <summary>Lets the average cook play the levels that each booster is meant for, with it and without.</summary>
public sealed class BoostersVerb : IVerb
{
    private const int DefaultPlays = 600;

    /// <summary>A booster that raises the wins by less than this is not worth having.</summary>
    private const double MinGain = 0.08;

    /// <summary>One that raises them so much in a quarter of the plays needs no others.</summary>
    private const double SureGain = 3 * MinGain;

    /// <summary>One that seems too weak gets so many times the plays before it is judged, since it may have been chance.</summary>
    private const int PlaysToBeSure = 4;

    public string Name => "boosters";

    public string Usage => "--restaurant N [--only NAME] [--plays P] [--seed S]";

    public string Summary => "How much each booster helps in the levels that it is meant for; fails on one that hardly does.";

    private static List<EProp> Boosters => [.. CDManager.Table<BoosterInfoTable>().Rows
        .Where(row => (EItemType)row.type is EItemType.IT_UsableGameScene or EItemType.IT_UsableBeforeInGameScene)
        .Select(row => (EProp)row.id)];

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int restaurant = arguments.Number<int>("--restaurant");
        int plays = arguments.Number<int>("--plays", DefaultPlays);
        var levels = Places.Read(() => arguments.Only(Boosters, booster => $"{booster}").ToDictionary(booster => booster, MeantFor));
        using var rehearsals = new Rehearsals(series: $"{Name} {arguments.Number<int>("--seed", 1)}");
        List<string> weak = [];
        foreach (var (booster, meant) in levels)
        {
            if (meant is [])
                continue;
            var worth = Compare(booster, meant);
            output.WriteLine($"{booster,-20}{meant.Count,3} levels  {worth.Without,4:P0} without, {worth.With,4:P0} with it");
            if (worth.Gain < MinGain)
                weak.Add($"{booster}");
        }
        string names = weak is [] ? "" : $" ({string.Join(", ", weak)})";
        return new Verdict(weak is [], $"{weak.Count} hardly help{names}; {rehearsals.Count} plays");

        // A player who reaches a level for the first time has only the boosters that are unlocked by then.
        List<LevelInfo> MeantFor(EProp booster) => CDManager.Table<LevelInfoTable>().Rows.FindAll(row => row.region == restaurant
            && IsClose(row) && BoosterSense.Suits(booster, row)
            && row.id >= CDManager.Table<BoosterInfoTable>().GetUsableMinLevel((int)booster));

        Worth Compare(EProp booster, List<LevelInfo> meant)
        {
            var worth = Try(plays / 4);
            if (worth.Gain < SureGain)
                worth = Try(plays);
            if (worth.Gain < MinGain)
                worth = Try(PlaysToBeSure * plays);
            return worth;

            Worth Try(int times) =>
                new(Wins(meant, CookTrial.Average, times), Wins(meant, CookTrial.Average with { Booster = booster }, times));
        }

        double Wins(List<LevelInfo> meant, CookTrial trial, int times) => SideBySide
            .Run(Enumerable.Range(0, times), number => rehearsals.Play(meant[number % meant.Count], trial, number))
            .Average(shift => shift.Won ? 1 : 0);
    }

    /// <summary>Hard levels and third stars can go either way.</summary>
    private static bool IsClose(LevelInfo row) => row.subLvl == LevelTable.SubLevelCount || row.diff > 0;

    /// <summary>The share of the tries that are won without a booster, and with it.</summary>
    private sealed record Worth(double Without, double With)
    {
        public double Gain => With - Without;
    }
}
