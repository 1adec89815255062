using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>A level at its fullest: every seat taken with three dishes on order, every upgrade bought, and food on every plate.</summary>
public sealed class LevelMeasurement : IMeasurement
{
    private const int CherryCupcake = 6010106;
    private const int Customers = 8;

    /// <summary>Longer than the measuring takes, so that nobody leaves.</summary>
    private const int PatienceSeconds = 3600;

    public string Name => "level";

    public IEnumerable<Figure> Measure()
    {
        using var game = GameDriver.InLevel(new LevelStart(10, 3) { Upgrades = Upgrades.Full, Change = Crowd });
        game.WaitUntil(() => game.Level.CusManager.CurOnSeatCustomer.Count == game.Level.Seats.Length, patience: 60);
        foreach (var plate in Scenes.FindAll<TmProductContainer>().Where(slot => slot is { IsProduct: true, AutoProduct: 0 }))
            game.Level.ProductManager.CreateProduct(CherryCupcake, plate);
        return FrameFigures.Of(game);
    }

    private static void Crowd(LevelInfo level)
    {
        level.limits = new Limits { visitors = Customers };
        level.orders.minWait = level.orders.maxWait = PatienceSeconds;
        level.orders.fixedOrders = [.. Enumerable.Repeat<List<int>>([CherryCupcake, CherryCupcake, CherryCupcake], Customers)];
    }
}
