using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>
/// A level at its fullest: every seat taken with three dishes on order in another mood, every upgrade bought, and food on every plate.
/// </summary>
public sealed class LevelMeasurement : IMeasurement
{
    private const int CherryCupcake = 6010106;
    private const int Customers = 8;
    private const int PatienceDelayPercent = 30_000;

    /// <summary>One for each mood, and far enough above the next to last through the measurement.</summary>
    private static readonly IReadOnlyList<float> patienceShares = [0.2f, 0.47f, 0.6f, 0.9f];

    public string Name => "level";

    public IEnumerable<Figure> Measure()
    {
        using var game = GameDriver.InLevel(new LevelStart(10, 3) { Upgrades = Upgrades.Full, Change = Crowd });
        SlowPatience();
        game.WaitUntil(() => game.Level.CusManager.CurOnSeatCustomer.Count == game.Level.Seats.Length, timeout: 60);
        foreach ((var guest, float share) in game.Level.CusManager.CurOnSeatCustomer.Zip(patienceShares))
            guest.ChangeSatisfaction(share * guest.MaxSatisfaction);
        foreach (var plate in Scenes.FindAll<TmProductContainer>().Where(slot => slot is { IsProduct: true, Cooks: false }))
            game.Level.ProductManager.CreateProduct(CherryCupcake, plate);
        return FrameFigures.Measure(game);
    }

    private static void Crowd(LevelInfo level)
    {
        level.goals = new Goals { gold = 1000 };
        level.limits = new Limits { visitors = Customers };
        level.orders.fixedOrders = [.. Enumerable.Repeat<List<int>>([CherryCupcake, CherryCupcake, CherryCupcake], Customers)];
    }

    /// <summary>The bars still shrink in every frame, but so slowly that everybody stays seated and in the same mood.</summary>
    private static void SlowPatience() =>
        PropManager.GetPropEffectHandle<PropEffectForSatAllBou>(PropEffectDefine.PropEffectType.Satisfaction_All_Double)!
            .Invoke(new Effect { delayCurCustomers = PatienceDelayPercent }, count: 1);
}
