using Harborbite.ConfigureTable;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>Every kitchen with all its devices, before the first guest comes. Tells the worst, and whatever misses the limit.</summary>
public sealed class RestingKitchensMeasurement : IMeasurement
{
    private const int LongWait = 10_000;

    /// <summary>Now and then something begins: a tram passes, a cat blinks.</summary>
    private const double QuietShare = 0.9;

    public string Name => "kitchens";

    public IEnumerable<Figure> Measure()
    {
        IReadOnlyList<Figure> all = SideBySide.Run(Places.Read(Places.LastLevelOfEachKitchen), MeasureGarbage);
        List<Figure> worstFirst = [.. all.OrderByDescending(garbage => garbage.Value)];
        return [worstFirst[0], .. worstFirst.Skip(1).Where(garbage => !garbage.Held)];
    }

    private static Figure MeasureGarbage(KeyValuePair<int, LevelStart> kitchen)
    {
        using var game = GameDriver.InLevel(kitchen.Value with { Upgrades = Upgrades.Full, Change = KeepGuestsOut });
        return FrameFigures.MeasureGarbage(game, QuietShare) with { Name = $"garbage in kitchen {kitchen.Key}" };
    }

    /// <summary>No clock runs either, which would show something new every second.</summary>
    private static void KeepGuestsOut(LevelInfo level)
    {
        level.goals = new Goals { gold = 1000 };
        level.limits = new Limits { visitors = 8 };
        level.orders.startWait = LongWait;
    }
}
