using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Level.Control;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>A level at its fullest: every seat taken with three dishes on order, every upgrade bought, and food on every plate.</summary>
public sealed class LevelMeasurement : IMeasurement
{
    private const int CherryCupcake = 6010106;
    private const int Customers = 8;

    public string Name => "level";

    public IEnumerable<Figure> Measure()
    {
        using var game = GameDriver.InLevel(new LevelStart(10, 3) { Upgrades = Upgrades.Full, Change = Crowd });
        game.Level.Node.Add<Host>();
        game.WaitUntil(() => game.Level.CusManager.CurOnSeatCustomer.Count == game.Level.Seats.Length, patience: 60);
        foreach (var plate in Scenes.FindAll<TmProductContainer>().Where(slot => slot is { IsProduct: true, AutoProduct: 0 }))
            game.Level.ProductManager.CreateProduct(CherryCupcake, plate);
        return FrameFigures.Of(game);
    }

    private static void Crowd(LevelInfo level)
    {
        (level.goals, level.limits) = (new Goals { gold = 1000 }, new Limits { visitors = Customers });
        level.orders.fixedOrders = [.. Enumerable.Repeat<List<int>>([CherryCupcake, CherryCupcake, CherryCupcake], Customers)];
    }

    /// <summary>Keeps every customer seated, each in another mood.</summary>
    private sealed class Host : Component
    {
        private const float PatiencePerSeat = 0.2f;

        protected override void Update(float seconds)
        {
            var guests = GameLogicManager.Current!.CusManager.CurOnSeatCustomer;
            for (var i = 0; i < guests.Count; i++)
                guests[i].ChangeSatisfaction((i + 1) * PatiencePerSeat * guests[i].MaxSatisfaction);
        }
    }
}
