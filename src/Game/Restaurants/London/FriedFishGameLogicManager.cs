using Harborbite.Kitchen;

namespace Harborbite.Restaurants.London;

/// <summary>The fried-fish shop.</summary>
public sealed class FriedFishGameLogicManager : KitchenController
{
    /// <summary>A tap on any pudding cup serves the first full one.</summary>
    protected override void TapSlot(SlotRow row, TmProductContainer slot) =>
        base.TapSlot(row, row == Row("PuddingSlots") ? row.Slots.FirstOrDefault(cup => cup.IsReady, slot) : slot);
}
