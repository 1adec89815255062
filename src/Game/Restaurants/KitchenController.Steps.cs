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
    private const float MinPourSeconds = 0.5f;

    /// <summary>Whether a station or a machine can give now: it is not at work, waits for no chore, and is not spoilt.</summary>
    public bool IsFree(SourceSpec source) => NodeOf(source) is { } node
        && node.Get<CountDownMachine>() is not { IsWorking: true }
        && node.Get<Chore>() is not { IsDue: true }
        && GaugeOf(node) is not { IsFresh: false };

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
                CarryOutByItself(step);
        }
        Taps.HandleEarlyTap();
    }

    /// <summary>Carries a step out if it can be. A restaurant that overrides this sees all that happens in its kitchen.</summary>
    /// <param name="slot">The slot whose step it is; null for a station's or a machine's.</param>
    protected internal virtual bool TryCarryOut(Step step, TmProductContainer? slot)
    {
        if (step.Kind == StepKind.Make)
            return TryStartMachine(step, (MachineSpec)step.Source);
        if (slot is null)
            return TryGive(step);
        return step.Kind switch
        {
            StepKind.Move => TryMove(Row(step.Source.Name), slot, step),
            StepKind.TakeOut => slot.TakeOut(),
            StepKind.Serve => TryServe(Row(step.To), slot, isAuto: false),
            StepKind.Stack => Row(step.To).CanServe(slot) && Tower!.AddNewProductToTower(slot),
            _ => CanWorkOn(step, slot) && TryWorkOn(step, slot),
        };
    }

    private bool CanWorkOn(Step step, TmProductContainer slot) =>
        Row(step.To).Accepts(step, slot) && (!step.Source.NeedsRoom || HasRoomAfter(step, slot));

    private void CarryOutByItself(Step step)
    {
        if (step.Kind == StepKind.Make)
        {
            bool hasRoom = step.Source.NeedsRoom ? Row(step.To).TargetOf(step) is not null : Row(step.To).IsEmpty;
            if (hasRoom && IsFree(step.Source))
                TryCarryOut(step, null);
            return;
        }
        var slots = Row(step.Source.Name).Slots;
        for (int i = 0; i < slots.Count; i++)
            TryCarryOut(step, slots[i]);
    }

    /// <summary>Food is done in a row that hands it on in this moment, or else by a tap or not at all.</summary>
    private void HandOn(SlotRow row, TmProductContainer slot)
    {
        foreach (var step in row.Steps)
        {
            if (step.Kind == StepKind.Move && TryCarryOut(step, slot))
                return;
        }
        if (row.Spec.IfFull == Surplus.IsLost)
            slot.DestroyCurrentProduct(IsDouble: false);
    }

    private bool TryGive(Step step)
    {
        Node node = NodeOf(step.Source)!;
        if (!IsFree(step.Source) || Row(step.To).TargetsOf(step) is not [var first, ..] targets)
            return false;

        // A drink is poured where its cup stands.
        TakeOff? from = step.Source is MachineSpec { Pours: not null } ? null : node.Position;
        if (step.Kind == StepKind.Turn)
        {
            foreach (var slot in targets.SelectMany(Row(step.To).With).Distinct().ToList())
                Turn(step, slot);
        }
        else
        {
            Give(step, step.Gives.Numbers, targets, from);
        }
        KitchenEffects.Work(step.Source, node, first.GetRemainWorkTime());
        node.Get<Chore>()?.Use();
        return true;
    }

    /// <summary>The steps that begin and end in the same slot.</summary>
    private bool TryWorkOn(Step step, TmProductContainer slot)
    {
        if (step.Kind == StepKind.Ripen)
            return TryRipen(step, slot);
        List<TmProductContainer> targets = step.FillsAll ? Row(step.To).TargetsOf(step) : [slot];
        foreach (var target in targets)
        {
            if (step.Kind == StepKind.Turn)
                Turn(step, target);
            else if (step.Kind == StepKind.Finish)
                Finish(step.To, target);
            else if (step.ByItself)
                Refill(step, target);
            else
                Give(step, step.Gives.Numbers, [target], from: null);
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
        foreach (var move in steps.FindAll(step => step.Kind == StepKind.Move && step.Source == row))
        {
            var targets = Row(move.To).TargetsOf(move, slot.Food);
            foreach (var target in targets)
                target.Node.Get<DeviceRunningAnimHandle>()?.AwaitFood(AheadSeconds + KitchenEffects.HopSeconds);
            Give(move, [.. slot.Held], targets, from: null);
            foreach (var target in targets)
            {
                Node dish = target.GetIngredientGroup()!;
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
        foreach (var watched in nextSlots.Prepend(slot))
            watched.Done.Add(Appear);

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

    private bool TryRipen(Step step, TmProductContainer slot)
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
        bool isHasty = KitchenState.TryTakeTutorialRush();
        foreach (int ingredient in step.Gives.Numbers)
        {
            if (slot.KeepsRaw)
                ProductManager.AddFreshTo(slot, ingredient);
            else
                ProductManager.AddTo(slot, ingredient, isHasty);
        }
    }

    private bool TryMove(SlotRow row, TmProductContainer slot, Step step)
    {
        if (!TryMoveOne(row, slot, step, joins: false))
            return false;
        if (row.Spec.OneByOne)
            return true;
        foreach (var other in row.With(slot))
        {
            if (other == slot)
                continue;
            bool isMoved = TryMoveOne(row, other, step, joins: true);
            if (!isMoved && row.Spec.Cooks)
                other.DestroyCurrentProduct(IsDouble: false);
        }
        return true;
    }

    private bool TryMoveOne(SlotRow row, TmProductContainer slot, Step step, bool joins)
    {
        if (!row.CanMoveOn(slot) || Row(step.To).TargetOf(step, slot.Food, joins) is null)
            return false;
        MoveFood(row, slot, step, joins);
        return true;
    }

    private void MoveFood(SlotRow row, TmProductContainer slot, Step step, bool joins)
    {
        var food = slot.Food;
        List<Step> moves = row.Spec.OntoAll ? row.Steps.FindAll(each => each.Kind == StepKind.Move) : [step];
        var targets = moves.ConvertAll(move => Row(move.To).TargetsOf(move, food, joins));
        List<int> held = [.. slot.Held];

        // What is shared out was never as large as each share.
        bool isShared = row.Spec.OntoAll || targets.Sum(slots => slots.Count) > 1;
        TakeOff from = isShared ? slot.DishPlace.Position : slot.TakeOff;
        slot.DestroyCurrentProduct(IsDouble: false);
        foreach (var (move, slots) in moves.Zip(targets))
        {
            var brought = move.Brings(food);
            Give(move, [.. held.Where(brought.Numbers.Contains).Union(brought.Numbers)], slots, from);
        }
    }

    private bool TryStartMachine(Step step, MachineSpec machine)
    {
        if (machine.Clock is null)
            return TryGive(step);
        var row = Row(step.To);
        var node = NodeOf(machine)!;
        bool needsRoom = machine.NeedsRoom || machine.PoursFromStart;
        if (!IsFree(machine) || (needsRoom && row.TargetOf(step) is null))
            return false;

        var cups = machine.PoursFromStart ? row.TargetsOf(step) : null;
        float seconds = CookSecondsOf(machine.Device);
        var clock = node.Require<CountDownMachine>();
        clock.TryBegin(seconds, () => Deliver(step, machine, cups));
        KitchenEffects.Squash(node.Require<TmDevice>().Body);
        KitchenEffects.PlaySound(machine.Sound, node);
        if (cups is not null)
            Pour(machine, cups, seconds);
        else if (machine.Pours is not null)
            clock.PourAtEnd(machine.PourSeconds, left => PourWhereRoomIs(step, machine, left));
        return true;
    }

    private void PourWhereRoomIs(Step step, MachineSpec machine, float left)
    {
        if (left < MinPourSeconds)
            return;
        List<TmProductContainer> cups = Row(step.To).TargetsOf(step).FindAll(slot => !slot.IsPouredInto);
        if (cups.Count > 0)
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
        var row = Row(step.To);
        var node = NodeOf(machine)!;
        var targets = cups ?? row.TargetsOf(step);

        // What is poured or falls is already there, and so is what stands in the machine; anything else hops out of it.
        HitArea? body = node.Get<HitArea>() ?? row.Handle?.Get<HitArea>();
        bool standsInMachine = IsInside(body, [node, .. targets.Select(slot => slot.Node)]);
        bool isThere = standsInMachine || machine.Pours is not null || machine.FallSeconds > 0;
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
                KitchenEffects.RiseFromGround(dish);
            if (step.Kind == StepKind.Make && KitchenState.CooksAtOnce)
                KitchenEffects.Finished(slot.GetIngredientGroup()!);
        }
    }

    /// <summary>Lifts what lies in a pile, and answers the slots that are then free underneath.</summary>
    private List<TmProductContainer> LiftPile(IReadOnlyList<TmProductContainer> pile, int by)
    {
        if (by == 0)
            return [];
        for (int i = pile.Count - 1; i >= by; i--)
        {
            var below = pile[i - by];
            Add(pile[i], [.. below.Held], isUsed: false, below.TakeOff, finished: true);
            below.DestroyCurrentProduct(IsDouble: false);
        }
        return [.. pile.Take(by)];
    }
}
