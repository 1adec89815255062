using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Level;
using Harborbite.Level.Customers;
using Harborbite.Restaurants;

namespace Harborbite.Playtest.Cooking;

/// <summary>A tap, or a double tap, on a kitchen object.</summary>
/// <param name="Serves">The dish that it is meant to hand over.</param>
public sealed record CookMove(Node Target, bool Twice = false, int Serves = 0);

/// <summary>
/// Looks at the orders and the kitchen and chooses one move. It remembers nothing, so it recovers from every slip, and knows a
/// restaurant only through its description.
/// </summary>
public sealed partial class CookPlan(KitchenController controller, CookSkill skill, IEnumerable<Customer> noticed)
{
    /// <summary>Food is rescued when it would burn within this many taps.</summary>
    private const int TapsOfSafety = 6;

    /// <summary>For a combo goal dishes are saved up until there are this many, while the customers are patient enough.</summary>
    private const int ComboBatch = 4;

    private const float ComboPatience = 0.4f;

    private readonly KitchenDescription kitchen = controller.Kitchen;

    /// <summary>The dish that each slot is meant for.</summary>
    private readonly Dictionary<TmProductContainer, DishSpec> claims = [];

    private readonly List<Customer> waiting = [.. noticed
        .Where(customer => customer is { IsShowMenu: true, MyStatus: ECustomerStatus.CS_Waiting })
        .OrderBy(customer => customer.Satisfaction)];

    private IEnumerable<(SlotRow Row, TmProductContainer Slot)> Slots =>
        controller.Rows.SelectMany(row => row.Slots, (row, slot) => (row, slot));

    public CookMove? Next()
    {
        var jobs = ShareOutOrders();
        var towers = ShareOutTowers();
        jobs.AddRange(towers.SelectMany(order => order.Plates));
        return Rescue() ?? WorkTower(towers) ?? Serve(jobs) ?? First(jobs, Advance) ?? Tidy() ?? Stock();
    }

    private static CookMove? First<T>(IEnumerable<T> items, Func<T, CookMove?> moveOf) =>
        items.Select(moveOf).FirstOrDefault(move => move is not null);

    private static bool IsPartOf(TmProductContainer slot, DishSpec dish) => !slot.ProductIsBurned() && slot.Held.All(dish.Of.Contains);

    private static bool IsDone(Job job) => job.Slot is { IsReady: true } slot && slot.Held.Count == job.Dish.Of.Count;

    private static CookMove? ThrowAway(TmProductContainer slot) => GameModeBase.IsCanAbandon ? new CookMove(slot.Node, Twice: true) : null;

    /// <summary>
    /// Gives each open order, the most urgent first, the slot that is nearest to it. Finished dishes are given out before all.
    /// </summary>
    private List<Job> ShareOutOrders()
    {
        var plates = Session.Get<KnownPlates>().Of(kitchen);
        List<Job> jobs = [.. waiting.SelectMany(customer => customer.DemandList).Where(demand => !demand.IsOK)
            .Select(demand => kitchen.Dishes.First(dish => kitchen.DishId(dish.Number) == demand.DemandProductID))
            .SelectMany(dish => plates.Where(plate => plate.Row.Serves && plate.Is(dish)).Take(1),
                (dish, plate) => new Job(dish, controller.Row(plate.Row.Name)))];
        foreach (var job in jobs)
            job.Slot = Claim(job.Row, job.Dish, slot => IsPartOf(slot, job.Dish) && slot.Held.Count == job.Dish.Of.Count);
        foreach (var job in jobs)
            job.Slot ??= Claim(job.Row, job.Dish, slot => IsPartOf(slot, job.Dish));
        return jobs;
    }

    private TmProductContainer? Claim(SlotRow row, DishSpec dish, Func<TmProductContainer, bool> suits)
    {
        var slot = row.Slots.Where(slot => !claims.ContainsKey(slot) && suits(slot))
            .OrderByDescending(slot => slot.Held.Count).ThenBy(slot => slot.GetRemainWorkTime()).FirstOrDefault();
        if (slot is not null)
            claims[slot] = dish;
        return slot;
    }

    private CookMove? Rescue() => First(Slots, at => at.Slot switch
    {
        { ProductNeedChangeSide: true } => Tap(at.Row, at.Slot),
        { SecondsUntilBurnt: { } left } when left < skill.SecondsPerTap * TapsOfSafety =>
            MoveOn(at.Row, at.Slot) ?? (GameModeBase.IsCanBurned ? null : ThrowAway(at.Slot)),
        _ => null,
    });

    private CookMove? Serve(List<Job> jobs)
    {
        var done = jobs.FindAll(job => job.Row.Spec.Serves && IsDone(job));
        bool savesUp = GameModeBase.DemandComboGolds > 0 && Time.Now > ComboInfoTable.LastComboTime && done.Count < ComboBatch
            && waiting.TrueForAll(customer => customer.Satisfaction > ComboPatience * customer.MaxSatisfaction);
        return done is [var job, ..] && !savesUp ? Tap(job.Row, job.Slot!) with { Serves = kitchen.DishId(job.Dish.Number) } : null;
    }

    /// <summary>The next step towards a dish. One that has no slot makes room, or begins to cook ahead where that risks nothing.</summary>
    private CookMove? Advance(Job job)
    {
        if (job.Slot is null && First(job.Row.Slots.Where(slot => slot.IsReady && !claims.ContainsKey(slot)), ThrowAway) is { } makeRoom)
            return makeRoom;
        if (job.Slot is null && !(GameModeBase.IsCanBurned && GameModeBase.IsCanAbandon))
            return null;
        return First(job.Dish.Of.Except(job.Slot?.Held ?? []), ingredient => Supply(job.Dish, job.Row, job.Slot, ingredient));
    }

    /// <summary>
    /// The move that brings an ingredient nearer to a slot: from a station, a machine, or a row in which it is cooked first.
    /// </summary>
    private CookMove? Supply(DishSpec dish, SlotRow row, TmProductContainer? slot, int ingredient)
    {
        if (StationFor(row, ingredient) is { } station)
            return Reaches(station, ingredient, slot) ? new CookMove(controller.NodeOf(station)!) : null;
        if (kitchen.Machines.Find(machine => machine.Row == row.Spec.Name && machine.Makes == ingredient) is { } maker)
            return slot?.IsEmpty() == true ? Start(maker) : null;

        var plates = Session.Get<KnownPlates>().Of(kitchen);
        if (plates.Find(plate => plate.Row.Onto == row.Spec.Name && plate.Held.Contains(ingredient)) is not { } source)
            return null;
        var feeder = controller.Row(source.Row.Name);
        return Claim(feeder, dish, each => IsPartOf(each, dish)) switch
        {
            null => null,
            var pan when pan.IsEmpty() => Supply(dish, feeder, pan, ingredient),
            var pan => pan.IsReady && Reaches(feeder.Spec, ingredient, slot) ? Tap(feeder, pan) : null,
        };
    }

    /// <summary>Food goes to the first slot that takes it, which must be this one or one that it does no harm.</summary>
    private bool Reaches(SourceSpec source, int ingredient, TmProductContainer? slot) =>
        slot is not null && source.Fits(ingredient, slot.Held) && controller.TargetOf(source, ingredient) is { } target
        && (target.Held.SequenceEqual(slot.Held) || claims.GetValueOrDefault(target)?.Of.Contains(ingredient) != false);

    private CookMove? Tidy() => First(Slots, at => at.Slot.ProductIsBurned() ? ThrowAway(at.Slot) : MoveOn(at.Row, at.Slot));

    private CookMove? MoveOn(SlotRow row, TmProductContainer slot) =>
        slot.IsReady && controller.TargetOf(row.Spec, slot.Held[0]) is not null ? Tap(row, slot) : null;

    /// <summary>With nothing else to do: starts the machines, and cooks as many bases as there are plates to take them.</summary>
    private CookMove? Stock() =>
        First(kitchen.Machines.Where(machine => machine.Makes > 0 && controller.Row(machine.Row!).Slots.Any(slot => slot.IsEmpty())), Start)
        ?? First(kitchen.Stations.Where(IsWorthStocking), station => new CookMove(controller.NodeOf(station)!));

    private bool IsWorthStocking(StationSpec station)
    {
        if (station.Needs.Count > 0 || controller.NodeOf(station) is null || controller.TargetOf(station, station.Ingredient) is null)
            return false;
        var row = controller.Row(station.Onto!);
        return row.Spec.Onto is not { } next
            || (row.Spec.Needs.Count == 0
                && row.Slots.Count(slot => !slot.IsEmpty() && !slot.ProductIsBurned()) < controller.Row(next).Slots.Count(slot =>
                    slot.IsEmpty()));
    }

    private StationSpec? StationFor(SlotRow row, int ingredient) =>
        kitchen.Stations.Find(station =>
            station.Onto == row.Spec.Name && station.Ingredient == ingredient && controller.NodeOf(station) is not null);

    private CookMove? Start(MachineSpec machine) =>
        controller.NodeOf(machine) is { } node && !node.Require<CountDownMachine>().IsWorking ? new CookMove(node) : null;

    /// <summary>A row that takes no taps is worked through its machine.</summary>
    private CookMove Tap(SlotRow row, TmProductContainer slot) =>
        new(row.Spec.Tap is null ? controller.NodeOf(kitchen.Machines.First(machine => machine.Row == row.Spec.Name))! : slot.Node);

    private sealed record Job(DishSpec Dish, SlotRow Row)
    {
        public TmProductContainer? Slot { get; set; }
    }

    /// <summary>Keeps what can be made in each kitchen, which is slow to work out.</summary>
    private sealed class KnownPlates
    {
        private readonly Dictionary<int, List<Plate>> byRestaurant = [];

        public List<Plate> Of(KitchenDescription kitchen) =>
            byRestaurant.GetValueOrDefault(kitchen.Restaurant) ?? (byRestaurant[kitchen.Restaurant] = kitchen.ReachablePlates());
    }
}
