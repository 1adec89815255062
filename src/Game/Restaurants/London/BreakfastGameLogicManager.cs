using Harborbite.Kitchen;

namespace Harborbite.Restaurants.London;

/// <summary>The breakfast café.</summary>
public sealed class BreakfastGameLogicManager : KitchenController
{
    /// <summary>A tap on any salad bowl serves the first full one.</summary>
    protected override void TapSlot(SlotRow row, TmProductContainer slot) =>
        base.TapSlot(row, row == Row("Bowls") ? row.Slots.FirstOrDefault(bowl => bowl.IsReady, slot) : slot);
}
