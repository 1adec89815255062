/*
 * Plays a level whose orders are replaced so that they cover the region's menu, and returns a
 * sentence for each thing that did not show as it should. Inspect starts the game with
 * OrderWholeMenu as the level's change, then hands over to Watch. There a cook makes one move at a
 * time, and after each one Look gathers food, clocks and waiting customers as subjects for the
 * shared lookout. Wrong order bubbles are noted on the way, while the customers' subjects are
 * enumerated. The result joins what the lookout never saw, those wrong bubbles and the kinds that
 * never showed at all.
 */
using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Level.Customers;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Restaurants;

namespace Harborbite.Playtest.Seeing;

/// <summary>Has every dish of a kitchen ordered and cooked, and watches the screen: food, orders, customers, patience and clocks.</summary>
public sealed class KitchenWatch
{
    /// <summary>A topping lies under the next one, and dough behind an oven's door.</summary>
    private const float PartlyVisible = 0.15f;

    private const int DishesAnOrder = 3;
    /// <summary>
    /// Serves both as the wait of the orders and as the limit of played seconds after which Watch
    /// gives up.
    /// </summary>
    private const int EndlessPatience = 3000;
    private const int MovesBeforeBreak = 40;

    /// <summary>Long enough for all that is on the heat to burn.</summary>
    private const int BreakSeconds = 25;

    /// <summary>
    /// Watch compares these with the beginnings of subject names, so they have to match the wording
    /// in Food, Clocks and Guest.
    /// </summary>
    private static readonly IReadOnlyList<string> kinds = ["the dish", "the order", "the customer", "the patience", "the clock"];

    private readonly GameDriver game;
    private readonly LevelStart start;
    private readonly Lookout lookout = new();
    /// <summary>
    /// The same bubble is checked again at every look, and the set keeps its sentence only once.
    /// </summary>
    private readonly SortedSet<string> wrongOrders = [];

    private KitchenWatch(GameDriver game, LevelStart start)
    {
        this.game = game;
        this.start = start;
    }

    private static DishInfoTable Dishes => CDManager.Table<DishInfoTable>();

    /// <summary>What was not seen as it should be, in a level that has the whole menu.</summary>
    public static IReadOnlyList<string> Inspect(LevelStart level)
    {
        using var game = GameDriver.InLevel(level with { Change = OrderWholeMenu });
        return new KitchenWatch(game, level).Watch();
    }

    /// <summary>
    /// Stacked dishes are told apart by their number of parts and others by their negated id, so
    /// only stacks of equal height fall together.
    /// </summary>
    private static void OrderWholeMenu(LevelInfo level)
    {
        // Of the dishes that are stacked from others, one of each height will do.
        var menu = Dishes.GetDishInfosByRegion(level.region)!.Values.DistinctBy(dish => dish.dishes?.Count ?? -dish.id).ToList();
        // Seven plain dishes and two that need their own order give groups of 3, 3 and 1 and two
        // single ones: five orders, and so five visitors.
        List<List<int>> orders =
        [
            .. menu.Where(dish => !NeedsOwnOrder(dish)).Select(dish => dish.id).Chunk(DishesAnOrder).Select(Enumerable.ToList),
            .. menu.Where(NeedsOwnOrder).Select(dish => new List<int> { dish.id }),
        ];
        level.goals = new Goals { dishes = menu.Count };
        level.limits = new Limits { visitors = orders.Count };
        level.orders.fixedOrders = orders;
        level.orders.minWait = EndlessPatience;
        level.orders.maxWait = EndlessPatience;

        // True for a stack and for any dish that is part of one, even if that stack was dropped
        // from the menu above.
        static bool NeedsOwnOrder(DishInfo dish) =>
            dish.dishes is not null || Dishes.Rows.Any(stack => stack.dishes?.Contains(dish.id) == true);
    }

    /// <summary>
    /// The state is part of the name, so a clock has to be seen both while cooking and while
    /// burning, if it shows both.
    /// </summary>
    private static IEnumerable<Subject> Clocks() => Scenes.FindAll<CountDownItem>().Where(clock => clock.IsShown)
        .Select(clock => new Subject($"the clock {clock.Node.Path} ({(clock.IsNormal ? "cooking" : "burning")})", clock.Node));

    /// <summary>
    /// What lies below the top of a pile or is still seen on its workbench is hidden on purpose, and some devices are drawn with
    /// their food.
    /// </summary>
    private IEnumerable<Subject> Food()
    {
        var kitchen = (KitchenController)game.Level;
        var hidden = kitchen.Rows.SelectMany(row => row.Slots.Where(slot => row.Spec.ShowsFood || !row.IsWithinReach(slot)));
        return Scenes.FindAll<TmProductContainer>().Except(hidden)
            .Where(slot => slot.IngredientGroup is { IsCanPresent: false, Node.Active: true })
            .SelectMany(slot => DishAndItems("the dish", slot.IngredientGroup!, $"on {slot.Node.Path}", PartlyVisible));
    }

    /// <summary>
    /// A description may draw two items as one picture, and all that is folded, so only the whole dish has to have any.
    /// </summary>
    private static IEnumerable<Subject> DishAndItems(string kind, IngredientGroup dish, string place, float share)
    {
        yield return new Subject($"{kind} {string.Join(" + ", dish.Items.Select(Describe))} {place}", dish.Node, share);
        if (dish.Place == FoodPlace.Folding)
            yield break;
        foreach (TmProduct item in dish.Items)
        {
            // An item is skipped only if each of its layers gives way to some ingredient of the
            // dish. One layer without such an ingredient is enough to demand that the item shows.
            bool isInOtherPicture = item.Layers.All(layer => layer.Spec.Unless.Exists(dish.IsHaveIngredient));
            if (!isInOtherPicture)
                yield return new Subject($"{Describe(item)} {place}", [.. item.Layers.Select(layer => layer.Node)], PartlyVisible);
        }
    }

    private static string Describe(TmProduct item)
    {
        if (item.IsBurn)
            return $"{item.Spec.Name} (burnt)";
        return item.IsCompleted ? item.Spec.Name : $"{item.Spec.Name} (raw)";
    }

    /// <summary>
    /// A dish without sub-dishes stands for itself. Sorting lets Guest compare regardless of
    /// sequence, while an ingredient that occurs twice still has to occur twice.
    /// </summary>
    private static IEnumerable<int> IngredientsOf(int dish) =>
        (Dishes.GetDishSub(dish) ?? [dish]).SelectMany(Dishes.GetComponentIngredient).Order();

    private List<string> Watch()
    {
        var cook = new Cook(game, CookSkill.Good);
        int moves = 0;
        while (Cook.IsNeededIn(game.Level))
        {
            if (game.SecondsPlayed > EndlessPatience)
                throw game.Failure("The whole menu was never served.");
            cook.Act();
            Look();
            // The count starts at 0 and rises after this check, so the only break follows the 41st
            // move. A level that is done sooner has none.
            if (moves == MovesBeforeBreak)
                TakeBreak();
            moves++;
        }

        // Seen holds only subjects that showed enough, so a kind that was there but always covered
        // is reported here too.
        var absent = kinds.Where(kind => !lookout.Seen.Any(name => name.StartsWith(kind))).Select(kind => $"{Where}: {kind} never showed.");
        return [.. lookout.NeverSeen, .. wrongOrders, .. absent];
    }

    /// <summary>
    /// The cook does nothing meanwhile, and looking after each second catches the states that food
    /// and clocks pass through on the way to burnt.
    /// </summary>
    private void TakeBreak()
    {
        for (int second = 0; second < BreakSeconds; second++)
        {
            game.Seconds(1);
            Look();
        }
    }

    private string Where => $"restaurant {game.Level.LevelRegion}, upgrades {start.Upgrades}";

    private void Look()
    {
        var guests = game.Level.CusManager.CurOnSeatCustomer.Where(guest =>
            guest is { IsShowMenuOver: true, MyStatus: ECustomerStatus.CS_Waiting });
        lookout.Look([.. Food(), .. Clocks(), .. guests.SelectMany(Guest)], Where);
    }

    private IEnumerable<Subject> Guest(Customer guest)
    {
        string seat = $"at seat {guest.CurSeatIdx}";
        yield return new Subject($"the customer {guest.Node.Name} {seat}", guest.Body.Node);
        yield return new Subject($"the patience {seat}", guest.Display.Bar.Node, Sighting.Whole);
        // Orders and menu entries are paired by position, so served orders may only be filtered
        // out after the pairing. Otherwise the remaining orders would be matched with the wrong
        // entries.
        foreach ((DemandData order, Node entry) in guest.DemandList.Zip(guest.Menu.Children).Where(pair => !pair.First.IsOK))
        {
            List<IngredientGroup> shown = entry.AllBelow<IngredientGroup>();
            var ingredients = shown.SelectMany(dish => dish.GetIngredientIDs()).Order();
            if (!ingredients.SequenceEqual(IngredientsOf(order.DemandProductID)))
                wrongOrders.Add($"{Where}: the bubble shows {string.Join(" + ", shown.SelectMany(dish => dish.Items).Select(Describe))} "
                    + $"for dish {order.DemandProductID}.");
            var subjects = shown.SelectMany(dish => DishAndItems("the order", dish, $"in the bubble {seat}", Sighting.Half));
            foreach (Subject subject in subjects)
                yield return subject;
        }
    }
}
