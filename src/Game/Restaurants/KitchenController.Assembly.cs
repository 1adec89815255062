using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Save;

namespace Harborbite.Restaurants;

// Putting ingredients into slots.
public abstract partial class KitchenController
{
    /// <summary>Whether the ingredients used here count for achievements.</summary>
    protected virtual bool CountsIngredients => true;

    /// <summary>Counts food that a restaurant's own device has thrown away.</summary>
    public static void SpecialCookDestoryProduct(Node targetTrans)
    {
        TrashBinContrl.Instance?.ChangeTrashBinSkin();
        KitchenState.ReportThrown(targetTrans.Position);
    }

    /// <summary>Counts food that a restaurant's own device has burnt.</summary>
    public static void SepecialCookBurnedProduct(Node targetTrans) => KitchenState.ReportBurnt(targetTrans);

    /// <summary>
    /// Adds an ingredient to a slot. It hops there <paramref name="from"/> a place of the world, and a dish that it joins bounces.
    /// </summary>
    public void MakeRestaurantProduct(
        TmProductContainer slot, int GameID, bool IsAchievement, Vector2? from = null, bool finished = false) =>
        Add(slot, [GameID], IsAchievement, from, finished);

    /// <summary>Adds an ingredient that stays raw, also to a slot that would cook it.</summary>
    public void MakeRestaurantFreshProduct(TmProductContainer slot, int GameID)
    {
        ProductManager.AddFreshTo(slot, GameID);
        ShowAdded(slot, from: null);
    }

    /// <summary>Turns a slot's raw ingredients into their finished dish, here or in an empty slot; false if they make none.</summary>
    public bool CookFreshProductToRealProduct(TmProductContainer FreshContainer, TmProductContainer TargetContainer)
    {
        int dish = ProductManager.DishOf(FreshContainer.GetFreshProductIDList());
        if (!TryTakeFresh(FreshContainer, TargetContainer))
            return false;
        ProductManager.CreateProduct(dish, TargetContainer);
        return true;
    }

    /// <summary>Moves a slot's raw ingredients, still raw, to an empty one; false if they make no dish.</summary>
    public bool PutPreFreshContainToTargetFreshContain(TmProductContainer PreContainer, TmProductContainer TargetContainer)
    {
        var ingredients = PreContainer.GetFreshProductIDList();
        TakeOff from = PreContainer.TakeOff;
        if (!TryTakeFresh(PreContainer, TargetContainer))
            return false;
        foreach (int ingredient in ingredients)
            ProductManager.AddFreshTo(TargetContainer, ingredient);
        ShowAdded(TargetContainer, from);
        return true;
    }

    /// <summary>Adds an ingredient to the row's first dish that has another and lacks it.</summary>
    public bool PriorityAddSlotToContainer(SlotRow row, int prioritySlot, int slot)
    {
        if (row.Slots.FirstOrDefault(each => each.Held.Contains(prioritySlot) && !each.Held.Contains(slot)) is not { } target)
            return false;
        MakeRestaurantProduct(target, slot, IsAchievement: true);
        return true;
    }

    private static void ShowAdded(TmProductContainer slot, TakeOff? from)
    {
        if (slot.GetIngredientGroup() is not { } dish)
            return;
        if (from is { } start)
            KitchenEffects.HopIn(dish, start);
        else
            KitchenEffects.Squash(dish);
    }

    /// <param name="isUsed">The ingredients count for achievements.</param>
    private void Add(TmProductContainer slot, List<int> ingredients, bool isUsed, TakeOff? from, bool finished = false)
    {
        bool isNew = slot.IsEmpty();
        int countBefore = slot.Held.Count;
        if (isNew && from is not null)
            slot.Node.Get<DeviceRunningAnimHandle>()?.AwaitFood(KitchenEffects.HopSeconds);
        foreach (int ingredient in ingredients)
        {
            int tableId = IngredientInfoTable.MakeIngredientTableID(LevelRegion, ingredient);
            if (isUsed && CountsIngredients)
                PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_UsedIngredients, tableId, 1);
            if (slot.KeepsRaw && !finished)
                ProductManager.AddFreshTo(slot, ingredient);
            else
                ProductManager.AddTo(slot, ingredient, finished, ProductManager.checkUseingMulityList(slot.Held, slot));
        }
        ShowAdded(slot, isNew ? from : null);
        if (isNew || from is not { } start || slot.IngredientGroup is not { } dish)
            return;
        foreach (var item in dish.Items.Skip(countBefore).ToList())
            KitchenEffects.HopOnto(dish, item, start.Place);
    }

    /// <summary>Empties a slot whose raw ingredients make a dish for which the target has room.</summary>
    private bool TryTakeFresh(TmProductContainer fresh, TmProductContainer target)
    {
        bool makesDish = ProductManager.DishOf(fresh.GetFreshProductIDList()) != 0;
        bool hasRoom = target == fresh || target.IsEmpty();
        if (!makesDish || !hasRoom)
            return false;
        fresh.DestroyCurrentProduct(IsDouble: false);
        return true;
    }
}
