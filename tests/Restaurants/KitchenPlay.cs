using Harborbite.ConfigureTable;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Rules;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Level;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Restaurants;

namespace Harborbite.Tests.Restaurants;

/// <summary>The base of tests that tap their way through a kitchen of a city.</summary>
public abstract class KitchenPlay(int city = 1) : IDisposable
{
    /// <summary>In these seconds anything cooks, and nothing burns.</summary>
    private const string CookSeconds = "7.5";

    private const double TapSeconds = 0.25;
    private const int RandomTaps = 300, Timeout = 500;

    protected GameDriver Game { get; set; } = null!;

    protected KitchenController Shop => (KitchenController)Game.Level;

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Enters a level that forbids nothing and to which no customer comes.</summary>
    protected void Open(int level, Upgrades upgrades = Upgrades.AsSaved, Action? change = null, DriverOptions? options = null)
    {
        Game = GameDriver.InLevel(new LevelStart(level, City: city) { Upgrades = upgrades, Change = Prepare }, options);

        void Prepare(LevelInfo row)
        {
            Quieten(row);
            change?.Invoke();
        }
    }

    /// <summary>Does the same in any kitchen, with all upgrades and also before it has levels.</summary>
    protected void Visit(int restaurant)
    {
        Game = GameDriver.InLevel(new LevelStart(1));
        Game.EnterLevel(Places.LevelOf(restaurant) with { Upgrades = Upgrades.Full, Change = Quieten });
    }

    protected static void Quieten(LevelInfo level)
    {
        level.orders.startWait = 1000;
        level.limits = new Limits { visitors = 10 };
    }

    /// <summary>The ingredients in each slot of a row: "1 2|1|".</summary>
    protected string Contents(string row) => string.Join('|', Shop.Row(row).Slots.Select(slot => slot.Food));

    protected int Filled(string row) => Shop.Row(row).Slots.Count(slot => !slot.IsEmpty());

    /// <summary>Everything that some order of taps puts where it can be served, with all devices and stations there.</summary>
    protected List<Plate> ServedPlates() =>
        [.. new KitchenFlow(Shop.Kitchen.Rules, Shop.Kitchen.Rules.Steps).Plates.Where(plate => plate.Row.Serves)];

    /// <summary>Taps by name, and waits for a number of seconds or, at "wait", until anything is cooked.</summary>
    protected void Play(string steps) => Game.PlayKitchen($"{steps.Replace("wait", CookSeconds)} 0", TapSeconds);

    protected void DoubleTap(string name)
    {
        Game.Tap(name);
        Game.Seconds(0.1);
        Play(name);
    }

    /// <summary>
    /// Enters a level in which every dish is ordered, and lets the cook serve them to patient customers: once in a clean kitchen, and once
    /// in one that has had random taps, double taps and pauses.
    /// </summary>
    protected void AssertServesEveryDish(LevelStart level)
    {
        foreach (int taps in new[] { 0, RandomTaps })
        {
            List<int> menu = [];
            Game.EnterLevel(level with { Change = row => menu = OrderEveryDish(row, after: taps * TapSeconds) });
            TapAtRandom(taps);
            var cook = new Cook(Game, CookSkill.Good);
            double end = Game.SecondsPlayed + Timeout;
            while (PlayerLevelData.CurProductCount < menu.Count)
            {
                foreach (var customer in Shop.CusManager.CurOnSeatCustomer.Where(each => each.Satisfaction < each.MaxSatisfaction / 4))
                    customer.ChangeSatisfaction(customer.MaxSatisfaction / 2, IsInc: true);
                if (Game.SecondsPlayed > end)
                    throw Game.Failure(
                        $"After {taps} random taps only {PlayerLevelData.CurProductCount} of {menu.Count} dishes are served.");
                cook.Act();
            }
        }
    }

    /// <summary>Plays the taps, expects the ingredients in the row's first slot, and throws them away.</summary>
    protected void AssertFillsAndEmpties(int level, string taps, string row, string ingredients)
    {
        Open(level);
        Play(taps);
        Assert.Equal(ingredients, string.Join(' ', Shop.Row(row).Slots[0].Held.Order()));

        DoubleTap($"{row}1");
        Assert.Equal(0, Filled(row));
    }

    /// <summary>Each dish is ordered once.</summary>
    private static List<int> OrderEveryDish(LevelInfo level, double after)
    {
        var kitchen = KitchenDescription.Of(level.region);
        List<int> menu = [.. kitchen.Dishes.Select(dish => kitchen.DishId(dish.Number))];
        level.orders.fixedOrders = [.. menu.Chunk(2).Select(order => order.ToList())];
        level.goals = new Goals { gold = 1 };
        level.limits = new Limits { visitors = menu.Count };
        level.orders.startWait = (int)after + 1;
        level.orders.minWait = Timeout;
        level.orders.maxWait = Timeout;
        level.orders.minSpawn = 1;
        level.orders.maxSpawn = 1;
        return menu;
    }

    private void TapAtRandom(int taps)
    {
        var random = new Random(Game.Options.Seed);
        var targets = Scenes.FindAll<TouchResponser>();
        for (int tap = 0, target = 0; tap < taps; tap++)
        {
            target = random.Next(4) == 0 ? target : random.Next(targets.Count);
            Game.Tap(targets[target].Node);
            Shop.GameLogicPauseClick(random.Next(20) == 0);
            Game.Seconds(random.NextDouble() * TapSeconds);
            Shop.PausedContinueClick();
        }
    }
}
