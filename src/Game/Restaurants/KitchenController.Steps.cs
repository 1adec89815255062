using Harborbite.Engine.Inputs;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Kitchen.Rules;

namespace Harborbite.Restaurants;

// Carrying out the steps that make food. Each answers whether it could.
public abstract partial class KitchenController
{
    /// <summary>After which food that was handed on ahead is seen to go.</summary>
    private const float AheadSeconds = 0.45f;

    /// <summary>In less, no jug comes to a cup that was emptied while it poured into others.</summary>
    private const float LeastPourSeconds = 0.5f;

    /// <summary>Whether a station or a machine can give now: it is not at work, waits for no chore, and is not spoilt.</summary>
    public bool IsFree(SourceSpec source) => NodeOf(source) is { } node
        && node.Get<CountDownMachine>() is not { IsWorking: true }
        && node.Get<Chore>() is not { IsDue: true }
        && KeeperOf(node) is not { IsFresh: false };

    /// <summary>Whether what a workbench is to finish could then move on, if it may not wait there.</summary>
    public bool HasRoomAfter(Step step, TmProductContainer slot)
    {
        if (step.Kind != StepKind.Finish || step.To is { NeedsRoom: false, IfFull: not Surplus.IsLost })
            return true;
        foreach (var next in steps)
        {
            if (next.Kind == StepKind.Move && next.Source == step.Source && Row(next.To).TargetOf(next, slot.Food) is not null)
                return true;
        }
        return false;
    }

    protected override void FixedStep()
    {
        if (KitchenState.IsHeld)
            return;
        foreach (var step in steps)
        {
            if (step.ByItself)
                CarryByItself(step);
        }
        Taps.TakeEarly();
    }

    /// <summary>Carries a step out if it can be. A restaurant that overrides this sees all that happens in its kitchen.</summary>
    /// <param name="slot">The slot whose step it is; null for a station's or a machine's.</param>
    protected internal virtual bool Carry(Step step, TmProductContainer? slot) => (step.Kind, slot) switch
    {
        (StepKind.Make, _) => StartMachine(step, (MachineSpec)step.Source),
        (_, null) => GiveAtOnce(step),
        (StepKind.Move, _) => Move(Row(step.Source.Name), slot, step),
        (StepKind.TakeOut, _) => slot.TakeOut(),
        (StepKind.Serve, _) => Serve(Row(step.To), slot, isAuto: false),
        (StepKind.Stack, _) => Row(step.To).CanServe(slot) && Tower!.AddNewProductToTower(slot),
        _ => Row(step.To).Accepts(step, slot) && (!step.Source.NeedsRoom || HasRoomAfter(step, slot)) && WorkOn(step, slot),
    };

    private void CarryByItself(Step step)
    {
        if (step.Kind == StepKind.Make)
        {
            if ((step.Source.NeedsRoom ? Row(step.To).TargetOf(step) is not null : Row(step.To).IsEmpty) && IsFree(step.Source))
                Carry(step, null);
            return;
        }
        var slots = Row(step.Source.Name).Slots;
        for (int i = 0; i < slots.Count; i++)
            Carry(step, slots[i]);
    }

    /// <summary>Food is done in a row that hands it on in this moment, or else by a tap or not at all.</summary>
    private void HandOn(SlotRow row, TmProductContainer slot)
    {
        if (!row.Steps.Exists(step => step.Kind == StepKind.Move && Carry(step, slot)) && row.Spec.IfFull == Surplus.IsLost)
            slot.DestroyCurrentProduct(IsDouble: false);
    }

    private bool GiveAtOnce(Step step)
    {
        Node node = NodeOf(step.Source)!;
        if (!IsFree(step.Source) || Row(step.To).TargetsOf(step) is not [var first, ..] targets)
            return false;

        // A drink is poured where its cup stands.
        TakeOff? from = step.Source is MachineSpec { Pours: not null } ? null : node.Position;
        if (step.Kind == StepKind.Turn)
            targets.SelectMany(Row(step.To).With).Distinct().ToList().ForEach(slot => Turn(step, slot));
        else
            Give(step, step.Gives.Numbers, targets, from);
        KitchenEffects.Work(step.Source, node, first.GetRemainWorkTime());
        node.Get<Chore>()?.Use();
        return true;
    }

    /// <summary>The steps that begin and end in the same slot.</summary>
    private bool WorkOn(Step step, TmProductContainer slot)
    {
        if (step.Kind == StepKind.Ripen)
            return Ripen(step, slot);
        foreach (var each in step.FillsAll ? Row(step.To).TargetsOf(step) : [slot])
        {
            if (step.Kind == StepKind.Turn)
                Turn(step, each);
            else if (step.Kind == StepKind.Finish)
                Finish(step.To, each);
            else if (step.ByItself)
                Refill(step, each);
            else
                Give(step, step.Gives.Numbers, [each], from: null);
        }
        return true;
    }

    private void Finish(RowSpec row, TmProductContainer slot)
    {
        if (row.HandsOnAhead)
            HandOnAhead(row, slot);
        slot.FinishFreshProduct(ProductManager.DishOf(slot.Held));
    }

    /// <summary>Puts the food into the next slots, unseen, while it still lies in this one.</summary>
    private void HandOnAhead(RowSpec row, TmProductContainer slot)
    {
        foreach (var way in steps.FindAll(step => step.Kind == StepKind.Move && step.Source == row))
        {
            var targets = Row(way.To).TargetsOf(way, slot.Food);
            targets.ForEach(target => target.Node.Get<DeviceRunningAnimHandle>()?.AwaitFood(AheadSeconds + KitchenEffects.HopSeconds));
            Give(way, [.. slot.Held], targets, from: null);
            foreach (Node dish in targets.ConvertAll(target => target.GetIngredientGroup()!))
            {
                dish.Active = false;
                After(AheadSeconds, () => ShowArrival(dish.Alive(), slot));
            }
        }
    }

    /// <summary>Lets food that was handed on ahead hop to where it has been all the time.</summary>
    private static void ShowArrival(Node? dish, TmProductContainer from)
    {
        if (dish is not { Active: false })
            return;
        dish.Active = true;
        KitchenEffects.HopIn(dish, from.TakeOff);
    }

    /// <summary>
    /// A slot that hands on ahead is busy until the work there is over, or until the next slot is done with the food.
    /// </summary>
    private void ShowAhead(SlotRow row)
    {
        if (row.Slots is not [var slot])
            return;
        var nextSlots = row.Spec.Onto.SelectMany(name => Row(name).Slots).ToList();
        foreach (var either in nextSlots.Prepend(slot))
            either.Done.Add(Appear);

        void Appear()
        {
            // What lies there by now is the next dish.
            if (slot.IsFreshProduct)
                return;
            foreach (var next in nextSlots)
                ShowArrival(next.GetIngredientGroup(), slot);
            slot.DestroyCurrentProduct(IsDouble: false);
        }
    }

    private void Turn(Step step, TmProductContainer slot)
    {
        if (!slot.ProductNeedChangeSide)
            return;
        Add(slot, step.Gives.Numbers, isUsed: true, from: null);
        slot.ChangeProductSide();
    }

    private bool Ripen(Step step, TmProductContainer slot)
    {
        if (slot.SecondsLying < step.To.RipenSeconds)
            return false;
        var ripe = (slot.Food - step.Needs + step.Gives).Numbers;
        slot.DestroyCurrentProduct(IsDouble: false);
        Add(slot, ripe, isUsed: false, from: null, finished: true);
        return true;
    }

    private void Refill(Step step, TmProductContainer slot)
    {
        bool isHasty = KitchenState.TakeTutorialHaste();
        foreach (int ingredient in step.Gives.Numbers)
        {
            if (slot.KeepsRaw)
                ProductManager.AddFreshTo(slot, ingredient);
            else
                ProductManager.AddTo(slot, ingredient, isHasty);
        }
    }

    private bool Move(SlotRow row, TmProductContainer slot, Step step)
    {
        if (!MoveOne(row, slot, step, joins: false))
            return false;
        foreach (var other in row.Spec.OneByOne ? [] : row.With(slot))
        {
            if (other != slot && !MoveOne(row, other, step, joins: true) && row.Spec.Cooks)
                other.DestroyCurrentProduct(IsDouble: false);
        }
        return true;
    }

    private bool MoveOne(SlotRow row, TmProductContainer slot, Step step, bool joins)
    {
        if (!row.CanMoveOn(slot) || Row(step.To).TargetOf(step, slot.Food, joins) is null)
            return false;
        Carry(row, slot, step, joins);
        return true;
    }

    private void Carry(SlotRow row, TmProductContainer slot, Step step, bool joins)
    {
        var food = slot.Food;
        List<Step> ways = row.Spec.OntoAll ? row.Steps.FindAll(each => each.Kind == StepKind.Move) : [step];
        var targets = ways.ConvertAll(way => Row(way.To).TargetsOf(way, food, joins));
        List<int> held = [.. slot.Held];

        // What is shared out was never as large as each share.
        TakeOff from = row.Spec.OntoAll || targets.Sum(slots => slots.Count) > 1 ? slot.DishPlace.Position : slot.TakeOff;
        slot.DestroyCurrentProduct(IsDouble: false);
        foreach (var (way, slots) in ways.Zip(targets))
        {
            var brought = way.Brings(food);
            Give(way, [.. held.Where(brought.Numbers.Contains).Union(brought.Numbers)], slots, from);
        }
    }

    private bool StartMachine(Step step, MachineSpec machine)
    {
        if (machine.Clock is null)
            return GiveAtOnce(step);
        var (row, node) = (Row(step.To), NodeOf(machine)!);
        if (!IsFree(machine) || ((machine.NeedsRoom || machine.PoursFromStart) && row.TargetOf(step) is null))
            return false;

        var cups = machine.PoursFromStart ? row.TargetsOf(step) : null;
        float seconds = CookSecondsOf(machine.Device);
        var clock = node.Require<CountDownMachine>();
        clock.Begin(seconds, () => Deliver(step, machine, cups));
        KitchenEffects.Squash(node.Require<TmDevice>().Body);
        KitchenEffects.PlaySound(machine.Sound, node);
        if (cups is not null)
            Pour(machine, cups, seconds);
        else if (machine.Pours is not null)
            clock.PourAtLast(machine.PourSeconds, left => PourWhereRoomIs(step, machine, left));
        return true;
    }

    private void PourWhereRoomIs(Step step, MachineSpec machine, float left)
    {
        if (left >= LeastPourSeconds && Row(step.To).TargetsOf(step).FindAll(slot => !slot.IsPouredInto) is [_, ..] cups)
            Pour(machine, cups, left);
    }

    /// <summary>Shows how slots fill with what the machine will have made after these seconds.</summary>
    private void Pour(MachineSpec machine, List<TmProductContainer> slots, float seconds)
    {
        var pot = NodeOf(machine)!.Require<DrinkInTurnAniCtrl>();
        foreach (var slot in slots)
        {
            ProductManager.PourInto(slot, machine.Makes, seconds);
            pot.DrinkMachineDoSth(Array.IndexOf(pot.SlotTarget, slot));
        }
    }

    /// <param name="cups">The only slots that it may fill; null for any.</param>
    private void Deliver(Step step, MachineSpec machine, List<TmProductContainer>? cups)
    {
        var (row, node) = (Row(step.To), NodeOf(machine)!);
        var targets = cups ?? row.TargetsOf(step);

        // What is poured or falls is already there, and so is what stands in the machine; anything else hops out of it.
        bool isThere = machine.Pours is not null || machine.FallSeconds > 0
            || IsInside(node.Get<HitArea>() ?? row.Handle?.Get<HitArea>(), [node, .. targets.Select(slot => slot.Node)]);
        TakeOff? from = isThere ? null : node.Position;
        KitchenEffects.PlaySound(machine.DoneSound, node);
        node.Get<Chore>()?.Use();
        if (machine.FallSeconds <= 0 || KitchenState.CooksAtOnce)
        {
            Land();
            return;
        }
        targets.ForEach(slot => node.Get<SaladDragonAniCtrl>()?.PlaySalaDownAni(slot.Node));
        After(machine.FallSeconds, Land);

        void Land()
        {
            Give(step, step.Gives.Numbers, targets.FindAll(slot => row.Accepts(step, slot)), from);
            targets.ForEach(slot => slot.EndPouring());
            row.Handle?.Get<Chore>()?.ShowParts();
            Run(ReportWhenCooked(machine.Makes, targets));
        }
    }

    /// <summary>What a machine has put into a pot is there for the player only once the pot has cooked it.</summary>
    private static IEnumerator<Wait> ReportWhenCooked(int ingredient, List<TmProductContainer> slots)
    {
        while (slots.Exists(static slot => slot.IsWorking()))
            yield return Wait.Frame;
        KitchenState.ReportMade(ingredient);
    }

    internal static bool IsInside(HitArea? body, IEnumerable<Node> things) =>
        body is not null && things.All(thing => body.Contains(body.Node.WorldToLocal(thing.Position)));

    /// <summary>Puts a portion into each of some slots.</summary>
    private void Give(Step step, List<int> ingredients, List<TmProductContainer> targets, TakeOff? from)
    {
        if (step.To.Piled && targets.TrueForAll(slot => slot.IsEmpty()))
            targets = LiftPile(Row(step.To).Slots, targets.Count);
        foreach (var slot in targets)
        {
            bool wellsUp = slot.IsEmpty() && from is null && !slot.IsPouredInto;
            Add(slot, ingredients, isUsed: step.Kind is StepKind.Put or StepKind.Fill, from, finished: step.Afterwards);
            if (wellsUp && slot.IngredientGroup is { } dish)
                KitchenEffects.WellUp(dish);
            if (step.Kind == StepKind.Make && KitchenState.CooksAtOnce)
                KitchenEffects.Finished(slot.GetIngredientGroup()!);
        }
    }

    /// <summary>Lifts what lies in a pile, and answers the slots that are then free underneath.</summary>
    private List<TmProductContainer> LiftPile(IReadOnlyList<TmProductContainer> pile, int by)
    {
        for (int i = pile.Count - 1; by > 0 && i >= by; i--)
        {
            var below = pile[i - by];
            Add(pile[i], [.. below.Held], isUsed: false, below.TakeOff, finished: true);
            below.DestroyCurrentProduct(IsDouble: false);
        }
        return [.. pile.Take(by)];
    }
}
