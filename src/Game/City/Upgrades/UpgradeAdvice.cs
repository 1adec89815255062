using Harborbite.ConfigureTable;
using Harborbite.Save;

namespace Harborbite.City.Upgrades;

/// <summary>What the player is advised to upgrade.</summary>
public static class UpgradeAdvice
{
    /// <summary>Steps that are recommended only beyond this main level, or cost more than this, never win over another.</summary>
    private const int LatestLevel = 200;
    private const int MaxPrice = 100000;

    /// <summary>Lets the upgrade panel greet the newest restaurant's items, but for those that it has from its first level on.</summary>
    public static void RefreshHasAni()
    {
        int restaurant = PlayerRuntimeData.PlayerCanSelectShopType();
        IngredientInfoTable ingredientTable = CDManager.Table<IngredientInfoTable>();
        MachineInfoTable deviceTable = CDManager.Table<MachineInfoTable>();
        ingredientTable.GetIngredientIDsByShop(restaurant, out List<int> ingredients);
        deviceTable.GetDeviceIDsByShop(restaurant, out List<int> devices);
        DeviceUpgradePanel.UnlockItemIDs.AddRange([.. ingredients.Where(id => ComesLater(ingredientTable.GetUsableLevel(id)))
            .Concat(devices.Where(id => ComesLater(deviceTable.GetDeviceMinUsaleLevel(id))))
            .Except(DeviceUpgradePanel.UnlockItemIDs)]);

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
        return pages.Select(page => page.ElementAtOrDefault(GetRecomentItemIndex(page)))
            .FirstOrDefault(upgrade => upgrade is { IsInReach: true } && upgrade.Row.minLevel <= level.lvl);
    }

    /// <summary>The one to raise next, or -1: the lowest, of those the one recommended earliest, of those the cheapest.</summary>
    public static int GetRecomentItemIndex(List<Upgrade> items)
    {
        List<Upgrade> left = items.FindAll(upgrade => !upgrade.IsLocked && upgrade.Level < upgrade.AdvisedLevel);
        left = Smallest(left, upgrade => upgrade.Level, Common.MaxVaildDeviceLv);
        left = Smallest(left, upgrade => upgrade.Row.recomLevels[upgrade.Level - 1], LatestLevel);
        int index = Smallest(left, upgrade => upgrade.CostGold, MaxPrice) is [var best, ..] ? items.IndexOf(best) : -1;
        Log.Info($" RecomentIndex: {index}");
        return index;
    }

    private static List<Upgrade> Smallest(List<Upgrade> candidates, Func<Upgrade, int> value, int bound)
    {
        if (candidates.Count <= 1)
            return candidates;
        int least = candidates.Min(value);
        return least > bound ? [] : candidates.FindAll(upgrade => value(upgrade) == least);
    }
}
