/*
 * Serves dishes from the rows' slots through TryServe and the tower through PassTower2Customer.
 * Both look for a customer who wants the dish and hand nothing over if there is none. AutoServer
 * goes through the serving rows first and then the tower, passing isAuto so that what belongs to
 * the player's own taps is left out.
 */
using Harborbite.Core.Sound;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Level.Control;
using Harborbite.Level.Customers;

namespace Harborbite.Restaurants;

// Handing dishes over, by a tap or by the auto-serve booster.
public abstract partial class KitchenController
{
    public override void AutoServer()
    {
        foreach (var row in rows.Values)
        {
            if (!row.Spec.Serves)
                continue;
            for (int i = 0; i < row.Slots.Count; i++)
            {
                // The answer is not needed here, because TryServe checks with CanServe whether the
                // slot can be served.
                if (row.Slots[i].IsReady)
                    row.Slots[i].TakeOut();
                TryServe(row, row.Slots[i], isAuto: true);
            }
        }
        if (Tower is not null)
            PassTower2Customer(isAuto: true);
    }

    /// <summary>Offers the tower to the customers, and answers whether one took it.</summary>
    protected internal bool PassTower2Customer(bool isAuto)
    {
        // The tower must exist: AutoServer checks that first, and other callers have to as well.
        int dish = Tower!.Dish;
        // A dish of 0 means that the plates match no dish. It is logged only for a tap, not at
        // each automatic try.
        if (dish == 0 && Tower.TowerCount > 0 && !isAuto)
        {
            string plates = string.Concat(Tower.Plates.Select((plate, i) => $"\ndish {i} {plate}"));
            Log.Info($"dont find dish in shop {LevelRegion}{plates}");
        }
        if (CusManager.GetDemandCustomerBySatisfaction(dish, DemandType.Special_Tower) is not { } customer)
            return false;

        Node entry = customer.MenuEntryOf(dish, DemandType.Special_Tower);
        Tower.PresentProductToCusAnim(entry);
        DishSales.Sell(dish, customer, countsForTasks: false);
        ComboAnimationHandle(entry);
        VoiceManager.PlayServingSound(from: entry);
        return true;
    }

    /// <summary>A customer has taken a dish from a row.</summary>
    protected virtual void OnServed(SlotRow row)
    {
    }

    private bool TryServe(SlotRow row, TmProductContainer slot, bool isAuto)
    {
        if (!row.CanServe(slot) || CusManager.GetDemandCustomerBySatisfaction(slot.GetIngredientGroupID()) is null)
            return false;
        // AfterPassedCustomer fills this in through the ref. If it is still null, nothing counts
        // as served, so sound, task and OnServed are all skipped.
        Node? entry = null;
        AfterPassedCustomer(slot, ref entry, isAuto);
        if (entry is null)
            return false;
        VoiceManager.PlayServingSound(from: entry);
        // Only a tap counts for the row's task, while OnServed hears of automatic serving too.
        if (!isAuto && row.Spec.Task is { } task)
            TaskEvents.Report(task);
        OnServed(row);
        return true;
    }
}
