using Harborbite.ConfigureTable;
using Harborbite.Save;

namespace Harborbite.City.Upgrades;

/// <summary>What the player is advised to upgrade.</summary>
public static class UpgradeAdvice
{
    /// <summary>Steps that are recommended only beyond this main level, or cost more than this, never win over another.</summary>
    private const int MaxRecommendedLevel = 200;
    private const int MaxPrice = 100000;

    /// <summary>Lets the upgrade panel greet the newest restaurant's items, but for those that it has from its first level on.</summary>
    public static void RefreshHasAni()
    {
        int restaurant = PlayerRuntimeData.PlayerCanSelectShopType();
        IngredientInfoTable ingredientTable = CDManager.Table<IngredientInfoTable>();
        MachineInfoTable deviceTable = CDManager.Table<MachineInfoTable>();
        ingredientTable.GetIngredientIDsByShop(restaurant, out List<int> ingredients);
        deviceTable.GetDeviceIDsByShop(restaurant, out List<int> devices);
        List<int> unlocked = DeviceUpgradePanel.UnlockItemIDs;
        unlocked.AddRange([.. ingredients.Where(id => ComesLater(ingredientTable.GetUsableLevel(id))).Except(unlocked)]);
        unlocked.AddRange([.. devices.Where(id => ComesLater(deviceTable.GetDeviceMinUsaleLevel(id))).Except(unlocked)]);

        static bool ComesLater(int level) => level % LevelInfoTable.LevelsPerBlock != 1;
    }

    /// <summary>
    /// What makes a level easier and can be paid now, or null. It is one that the upgrade panel recommends, so the player finds it marked
    /// there. Dearer ingredients help only where gold is the goal.
    /// </summary>
    public static Upgrade? For(LevelInfo level)
    {
        List<Upgrade> devices = Upgrade.DevicesOf(level.region);
        List<List<Upgrade>> pages = level.Goal == GoalType.ForGolds ? [Upgrade.IngredientsOf(level.region), devices] : [devices];
        foreach (List<Upgrade> page in pages)
        {
            int index = GetRecomentItemIndex(page);
            if (index >= 0 && page[index].IsInReach && page[index].Row.minLevel <= level.lvl)
                return page[index];
        }
        return null;
    }

    /// <summary>The one to raise next, or -1: the lowest, of those the one recommended earliest, of those the cheapest.</summary>
    public static int GetRecomentItemIndex(List<Upgrade> items)
    {
        List<Upgrade> candidates = items.FindAll(upgrade => !upgrade.IsLocked && upgrade.Level < upgrade.AdvisedLevel);
        candidates = KeepLowest(candidates, upgrade => upgrade.Level, Common.MaxVaildDeviceLv);
        candidates = KeepLowest(candidates, upgrade => upgrade.Row.recomLevels[upgrade.Level - 1], MaxRecommendedLevel);
        candidates = KeepLowest(candidates, upgrade => upgrade.CostGold, MaxPrice);
        int index = candidates.Count > 0 ? items.IndexOf(candidates[0]) : -1;
        Log.Info($" RecomentIndex: {index}");
        return index;
    }

    /// <summary>Keeps the candidates with the lowest value, or none if even that is above the limit. A single one always stays.</summary>
    private static List<Upgrade> KeepLowest(List<Upgrade> candidates, Func<Upgrade, int> valueOf, int limit)
    {
        if (candidates.Count <= 1)
            return candidates;
        int min = candidates.Min(valueOf);
        return min > limit ? [] : candidates.FindAll(upgrade => valueOf(upgrade) == min);
    }
}
