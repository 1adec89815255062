using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Kitchen.Rules;
using Harborbite.Level;
using Harborbite.Level.Customers;
using Harborbite.Restaurants;

namespace Harborbite.Playtest.Cooking;

/// <summary>A tap, or a double tap, on a kitchen object.</summary>
/// <param name="Serves">The dish that it is meant to hand over.</param>
public sealed record CookMove(Node Target, bool Twice = false, int Serves = 0);

/// <summary>
/// Looks at the orders and the kitchen and chooses one move, by following the kitchen's steps back from each order. It remembers nothing,
/// so it recovers from every slip, and knows no restaurant.
/// </summary>
/// <param name="noticed">The customers whom the cook has seen; without them, all.</param>
public sealed partial class CookPlan(KitchenController controller, CookSkill skill, IEnumerable<Customer>? noticed = null)
{
    /// <summary>For a combo goal dishes are saved up until there are this many, while the customers are patient enough.</summary>
    private const int ComboBatch = 4;

    private const float ComboPatience = 0.4f;

    /// <summary>Whoever stretches a combo serves its next dish with so many seconds to spare.</summary>
    private const double ComboSafetySeconds = 0.5;

    private readonly KitchenDescription kitchen = controller.Kitchen;
    private readonly KitchenFlow flow = controller.Flow;
    private readonly Menu menu = controller.Node.GetOrAdd<Menu>();

    /// <summary>What each slot is meant to come to hold.</summary>
    private readonly Dictionary<TmProductContainer, Plate> claims = [];

    private readonly List<Customer> waiting = [.. (noticed ?? controller.CusManager.CurOnSeatCustomer)
        .Where(customer => customer is { IsShowMenu: true, MyStatus: ECustomerStatus.CS_Waiting })
        .OrderBy(customer => customer.Satisfaction)];

    public CookMove? Next()
    {
        var jobs = AssignSlots();
        var towers = AssignTowerSlots();
        foreach (var order in towers)
            jobs.AddRange(order.Plates);

        // Dishes that serve themselves need no hand.
        bool servesItself = controller.Boosters.BoosterLeft(EProp.EP_PropAutoServer) > 0;
        return Rescue()
            ?? WorkTower(towers)
            ?? (servesItself ? Advance(jobs) : null)
            ?? Serve(jobs)
            ?? Advance(jobs)
            ?? DoChores()
            ?? FillHeat()
            ?? Tidy()
            ?? Stock()
            ?? AdvanceBegun(jobs)
            ?? MakeAhead()
            ?? RefillHeat();
    }

    private static CookMove Tap(SlotRow row, TmProductContainer slot) => new(row.HandleOf(slot));

    private static CookMove? ThrowAway(SlotRow row, TmProductContainer slot) =>
        GameModeBase.IsCanAbandon && row.CanThrow(slot) ? new CookMove(row.HandleOf(slot), Twice: true) : null;

    private static bool IsDone(Job job) => job.Slot is { } slot && job.Row.CanServe(slot) && job.Row.PlateIn(slot) == job.Goal;

    /// <summary>
    /// Gives each open order, the most urgent first, the slot that is nearest to it. Finished dishes are given out before all.
    /// </summary>
    private List<Job> AssignSlots()
    {
        List<Job> jobs = [];
        foreach (var customer in waiting)
        {
            foreach (var demand in customer.DemandList)
            {
                if (demand is { IsOK: false, Type: not DemandType.Special_Tower } && JobOf(demand.DemandProductID) is { } job)
                    jobs.Add(job);
            }
        }
        foreach (var job in jobs)
            job.Slot = Claim(job.Row, job.Goal, onlyFinished: true);
        foreach (var job in jobs)
            job.Slot ??= Claim(job.Row, job.Goal);
        return jobs;
    }

    private Job? JobOf(int dish) => menu.GoalOf(dish, controller) is { } goal ? new Job(dish, goal, controller.Row(goal.Row)) : null;

    /// <summary>Reserves the free slot that is furthest on its way to a goal.</summary>
    private TmProductContainer? Claim(SlotRow row, Plate goal, bool onlyFinished = false)
    {
        TmProductContainer? best = null;
        for (int i = 0; i < row.Slots.Count; i++)
        {
            var slot = row.Slots[i];
            if (claims.ContainsKey(slot) || (onlyFinished && slot.Food != goal.Food) || !FitsGoal(row, slot, goal))
                continue;
            if (best is null || IsAhead(slot, best))
                best = slot;
        }
        if (best is not null)
            claims[best] = goal;
        return best;

        static bool IsAhead(TmProductContainer slot, TmProductContainer other) => slot.Food.Count == other.Food.Count
            ? slot.GetRemainWorkTime() < other.GetRemainWorkTime()
            : slot.Food.Count > other.Food.Count;
    }

    /// <summary>Leaves a claimed slot to others.</summary>
    private void Release(TmProductContainer slot) => claims.Remove(slot);

    private bool FitsGoal(SlotRow row, TmProductContainer slot, Plate goal) =>
        !slot.ProductIsBurned() && !SlotRow.IsBlocked(slot) && row.IsWithinReach(slot) && flow.CanBecome(row.PlateIn(slot), goal);

    private CookMove? Serve(List<Job> jobs)
    {
        var done = jobs.FindAll(job => job.Row.Spec.Serves && IsDone(job));
        return done is [var job, ..] && !ShouldWaitForCombo(done.Count) ? Tap(job.Row, job.Slot!) with { Serves = job.Dish } : null;
    }

    /// <summary>Whether finished dishes are worth more when they are served later.</summary>
    private bool ShouldWaitForCombo(int done)
    {
        if (done >= ComboBatch || waiting.Exists(customer => customer.Satisfaction <= ComboPatience * customer.MaxSatisfaction))
            return false;
        double comboSecondsLeft = ComboInfoTable.LastComboTime - Time.Now;
        if (comboSecondsLeft <= 0)
            return GameModeBase.DemandComboGolds > 0;
        bool needsGold = GameModeBase.DemandGold > 0 || GameModeBase.DemandComboGolds > 0;
        return needsGold && skill.StretchesCombos && comboSecondsLeft > ComboSafetySeconds;
    }

    /// <summary>
    /// The next step towards some dish. One that has no slot makes room, or begins to cook ahead where that risks nothing.
    /// </summary>
    private CookMove? Advance(List<Job> jobs)
    {
        bool cooksAhead = KitchenState.NothingBurns || (GameModeBase.IsCanBurned && GameModeBase.IsCanAbandon);
        foreach (var job in jobs)
        {
            CookMove? move = job.Slot is null ? MakeRoom(job.Row) : null;
            if (move is null && (job.Slot is not null || cooksAhead))
                move = Advance(job.Row, job.Slot, job.Goal);
            if (move is not null)
                return move;
        }
        return null;
    }

    /// <summary>
    /// A dish without a slot keeps what it will be made of, though one that has a slot may wait for just that: with nothing else to do, the
    /// dish that has been begun gets it.
    /// </summary>
    private CookMove? AdvanceBegun(List<Job> jobs)
    {
        var begun = jobs.FindAll(job => job.Slot is not null);
        if (begun.Count == jobs.Count)
            return null;
        claims.Clear();
        foreach (var job in begun)
            claims[job.Slot!] = job.Goal;
        return Advance(begun);
    }

    /// <summary>The move that brings a slot nearer to a goal: a step that is open now, or one that prepares a later one.</summary>
    private CookMove? Advance(SlotRow row, TmProductContainer? slot, Plate goal)
    {
        Plate now = slot is null ? new Plate(row.Spec) : row.PlateIn(slot);
        var ways = flow.WaysBetween(now, goal);
        Food inPreparation = default;
        Plate? withoutSlot = null;
        for (int i = 0; i < ways.Count; i++)
        {
            Way way = ways[i];
            if (inPreparation.HasAny(way.Adds))
                continue;
            TmProductContainer? target = way.Before == now ? slot : null;
            CookMove? move = null;
            if (way.From is not { } ingredient)
            {
                move = TapFor(way.Step, row, target);
            }
            else if (Claim(controller.Row(ingredient.Row), ingredient) is { } ingredientSlot)
            {
                move = MoveIngredient(way.Step, ingredient, ingredientSlot, target);
                inPreparation = inPreparation + ingredient.Food;
            }
            else if (target is not null)
            {
                withoutSlot ??= ingredient;
            }
            if (move is not null)
                return move;
        }
        return withoutSlot is { } wanted && !inPreparation.HasAny(wanted.Food) ? MakeRoom(controller.Row(wanted.Row)) : null;
    }

    /// <summary>Makes a plate in a slot of another row, and moves it over if there is a target for it.</summary>
    private CookMove? MoveIngredient(Step step, Plate plate, TmProductContainer slot, TmProductContainer? target)
    {
        var row = controller.Row(plate.Row);
        if (row.PlateIn(slot) != plate)
            return Advance(row, slot, plate);
        return !step.ByItself && row.CanMoveOn(slot) && WouldReach(step, plate.Food, target) ? Tap(row, slot) : null;
    }

    /// <summary>The tap for a step that needs no other slot.</summary>
    private CookMove? TapFor(Step step, SlotRow row, TmProductContainer? slot)
    {
        if (step.ByItself || slot is null)
            return null;
        if (step.Source is RowSpec)
            return row.Accepts(step, slot) && controller.HasRoomAfter(step, slot) ? Tap(row, slot) : null;
        return controller.IsFree(step.Source) && WouldReach(step, default, slot) ? new CookMove(controller.NodeOf(step.Source)!) : null;
    }

    /// <summary>Food goes to the first slot that takes it, which must be this one or one that it does no harm.</summary>
    private bool WouldReach(Step step, Food moved, TmProductContainer? slot)
    {
        var row = controller.Row(step.To);
        if (slot is null || !row.Accepts(step, slot, moved))
            return false;
        var first = row.TargetOf(step, moved)!;
        Plate before = row.PlateIn(first);
        return before == row.PlateIn(slot) || !claims.TryGetValue(first, out var meant)
            || flow.CanBecome(kitchen.Rules.Result(step, before, moved)!.Value, meant);
    }

    /// <summary>Empties a slot whose food nobody has asked for: into an empty slot further on, or into the bin.</summary>
    private CookMove? MakeRoom(SlotRow row)
    {
        for (int i = 0; i < row.Slots.Count; i++)
        {
            var slot = row.Slots[i];
            if (claims.ContainsKey(slot) || slot.Working || slot.ProductIsBurned())
                continue;
            CookMove? move = MoveOn(row, slot, onlyToEmpty: true) ?? ThrowAway(row, slot);
            if (move is not null)
                return move;
        }
        return null;
    }

    private sealed record Job(int Dish, Plate Goal, SlotRow Row)
    {
        public TmProductContainer? Slot { get; set; }
    }

    /// <summary>Keeps, for as long as the level lasts, what is slow to work out.</summary>
    private sealed class Menu : Component
    {
        private readonly Dictionary<int, Plate?> goals = [];
        private List<Step>? stock;
        private List<Plate>? plain;
        private List<IGrouping<RowSpec, Step>>? heat;

        public Plate? GoalOf(int dish, KitchenController controller)
        {
            if (!goals.TryGetValue(dish, out Plate? goal))
            {
                DishSpec spec = controller.Kitchen.Dishes.First(one => controller.Kitchen.DishId(one.Number) == dish);
                goal = controller.Flow.GoalOf(spec);
                goals.Add(dish, goal);
            }
            return goal;
        }

        /// <summary>The steps that are worth taking before anything is ordered, the machines' first.</summary>
        public List<Step> StockOf(KitchenController controller) => stock ??=
        [
            .. BeginningsIn(controller)
                .Where(step =>
                    step.Kind == StepKind.Make || controller.Row(step.To).Steps.TrueForAll(next => IsSure(next, controller.Flow)))
                .OrderBy(step => step.Kind != StepKind.Make),
        ];

        /// <summary>The steps that put raw food on the heat, for each row.</summary>
        public List<IGrouping<RowSpec, Step>> HeatOf(KitchenController controller) => heat ??= [.. controller.Steps
            .Where(step => step is { Kind: StepKind.Put or StepKind.Fill, ByItself: false, IsTopping: false, To.Cooks: true })
            .GroupBy(step => step.To)];

        /// <summary>The plainest dish of each row in which all begin alike.</summary>
        public List<Plate> PlainOf(KitchenController controller)
        {
            if (plain is null)
            {
                var dishes = controller.Kitchen.Dishes.Select(dish => GoalOf(controller.Kitchen.DishId(dish.Number), controller));
                var rows = dishes.OfType<Plate>().GroupBy(goal => goal.Row).Where(row => controller.Flow.HasOneBeginning(row.Key));
                plain = [.. rows.Select(row => row.MinBy(goal => goal.Food.Count))];
            }
            return plain;
        }

        private static IEnumerable<Step> BeginningsIn(KitchenController controller) => controller.Steps
            .Where(step => step is { Kind: StepKind.Make or StepKind.Put or StepKind.Fill, ByItself: false, IsTopping: false })
            .Where(step => controller.Flow.HasOneBeginning(step.To));

        private static bool IsSure(Step next, KitchenFlow flow) =>
            next.Kind != StepKind.Move || (!next.IsTopping && flow.HasOneBeginning(next.To));
    }
}
