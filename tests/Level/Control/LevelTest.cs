/*
 * Lets a test play a whole level with known orders and without cooking. Start must come first,
 * since Game, Level and Seated have nothing to read before it. WaitForSeated then runs the game
 * until customers show their menus, Serve offers one finished dish, and Done adds up what Heard
 * has collected.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Features;
using Harborbite.Kitchen;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Level.Customers;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Level.Control;

/// <summary>A level of the cupcake shop with given orders, in which dishes appear ready-made.</summary>
public abstract class LevelTest : IDisposable
{
    protected const int Juice = 6010101, Plain = 6010102, Cream = 6010103;
    protected const float Patience = 20, Spawn = 2, TipRate = 0.3f;

    protected ListeningFeature Heard { get; } = new();

    protected GameDriver Game { get; private set; } = null!;

    protected GameLogicManager Level => Game.Level;

    protected IReadOnlyList<Customer> Seated => Level.CusManager.CurOnSeatCustomer;

    protected static TmProductContainer Plate =>
        Scenes.FindAll<TmProductContainer>().First(slot => slot is { IsProduct: true, Cooks: false });

    protected static EGameStatus Status => GameInstance.GetGameStatus();

    public void Dispose()
    {
        Game?.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Unless changed, the level is won with one dish and ends with its last customer.</summary>
    protected void Start(List<List<int>> orders, Action<LevelInfo>? change = null, int number = 9, params EProp[] boosters) =>
        Game = GameDriver.InLevel(new LevelStart(number)
        {
            Boosters = boosters,
            Change = level =>
            {
                level.goals = new Goals { dishes = 1 };
                level.limits = new Limits { visitors = orders.Count };
                level.giveTips = true;
                level.orders.fixedOrders = orders;
                level.orders.startWait = 1;
                level.orders.numOfVistors = 0;
                level.orders.rushAfter = 0;
                // Equal bounds leave the control point nothing to pick between, so patience, pace
                // and tips do not move with the difficulty.
                level.orders.minWait = Patience;
                level.orders.maxWait = Patience;
                level.orders.minSpawn = Spawn;
                level.orders.maxSpawn = Spawn;
                level.orders.minTips = TipRate;
                level.orders.maxTips = TipRate;
                FeatureList.Add(Heard);
                // Runs last, so a test can override each value set above.
                change?.Invoke(level);
            },
        });

    /// <summary>
    /// The outer list holds the same inner list count times, so a change to one order shows in the
    /// others.
    /// </summary>
    protected static List<List<int>> Orders(int count, params int[] dishes) => [.. Enumerable.Repeat<List<int>>([.. dishes], count)];

    /// <summary>All that the level has reported for one type of task.</summary>
    protected int Done(Enum task) => Heard.Deeds.Where(deed => deed.Task.Equals(task)).Sum(deed => deed.Amount);

    protected Customer[] WaitForSeated(int count)
    {
        Game.WaitUntil(() => Seated.Count(customer => customer.IsShowMenu) >= count);
        // Copies everybody seated, which can be more than count and include customers whose menu
        // does not show yet.
        return [.. Seated];
    }

    /// <summary>Answers whether somebody took the dish.</summary>
    protected bool Serve(int dish)
    {
        var plate = Plate;
        // A dish that nobody took last time is still on the plate and has to go first.
        plate.DestroyCurrentProduct(false);
        Level.ProductManager.CreateProduct(dish, plate);
        Node? entry = null;
        Level.AfterPassedCustomer(plate, ref entry);
        // The call sets entry only when a customer takes the dish, and the plate must be empty in
        // just that case.
        Assert.Equal(entry is not null, plate.IsEmpty());
        return entry is not null;
    }

    protected void Win()
    {
        WaitForSeated(1);
        // Holds only if a seated customer has ordered Plain, so Start needs such an order.
        Assert.True(Serve(Plain));
        Game.WaitUntil(() => GameModeBase.GameWin);
    }
}
