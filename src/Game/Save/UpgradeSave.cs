using Harborbite.ConfigureTable;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>The upgrade levels of devices and ingredients, and the cooking level. The caller takes the price and saves.</summary>
public static class UpgradeSave
{
    internal const int MaxCookingLevel = 9;

    /// <summary>A device's or an ingredient's table id is its base + restaurant × this + its number.</summary>
    private const int KitchenIdsPerRestaurant = 100;

    extension(PlayerRuntimeData)
    {
        /// <summary>The level of a device, by its number in the restaurant. On an event map it follows from the progress there.</summary>
        public static int PlayerDeviceLevel(int ShopID, int DeviceGameID)
        {
            if (SaveDataRef is not null && Common.CheckIsActivityRegion(ShopID))
                return MachineTable.GetActivityDeviceLevelByDeviceID(DeviceGameID, EventMap.ReachedLevel(-1));
            return Entry(Restaurant(ShopID)?.Devices, DeviceGameID)?.Level ?? 1;
        }

        public static int PlayerIngredientLevel(int ShopID, int IngredientGameID) =>
            Entry(Restaurant(ShopID)?.Ingredients, IngredientGameID)?.Level ?? 1;

        /// <summary>Raises a device by one level; false when it has no record or is at the top.</summary>
        public static bool PlayerUpgradeDevice(int ShopID, int DeviceID)
        {
            if (!TryRaise(Entry(Restaurant(ShopID)?.Devices, DeviceID), TopDeviceLevel(ShopID, DeviceID)))
                return false;
            ReportUpgrade(EAchievementEventType.EAET_UpgradeMachines, Common.contMachineBase, ShopID, DeviceID);
            return true;
        }

        /// <summary>
        /// Raises an ingredient by one level, and those that go with it to the same; false when it has no record or is at the top.
        /// </summary>
        public static bool PlayerUpgradeIngredient(int ShopID, int IngGameID)
        {
            var ingredients = Restaurant(ShopID)?.Ingredients;
            if (Entry(ingredients, IngGameID) is not { } raised || !TryRaise(raised, Common.MaxValidIngredientLv))
                return false;
            int id = IngredientInfoTable.MakeIngredientTableID(ShopID, IngGameID);
            foreach (IngredientInfo companion in CDManager.Table<IngredientInfoTable>().CompanionsOf(id))
            {
                if (Entry(ingredients, companion.num) is { } linked)
                    linked.Level = Math.Max(linked.Level, raised.Level);
            }
            ReportUpgrade(EAchievementEventType.EAET_UpgradeIngredients, Common.contIngreBase, ShopID, IngGameID);
            return true;
        }

        public static int GetCookingLevel() => SaveDataRef?.CookingLevel ?? 0;

        public static void SetCookingLevel(int level)
        {
            if (level is < 1 or > MaxCookingLevel)
                return;
            SaveDataRef?.CookingLevel = level;
            MarkDirty();
        }
    }

    /// <summary>The highest level of a device: 3, unless its row has fewer.</summary>
    internal static int TopDeviceLevel(int restaurant, int number)
    {
        int levels = MachineTable.GetDeviceMaxLevel(MachineInfoTable.GetPlayerCurrentDeviceTableIDFormGameID(restaurant, number));
        return levels is > 0 and < Common.MaxVaildDeviceLv ? levels : Common.MaxVaildDeviceLv;
    }

    private static bool TryRaise(TmSaveData.UpgradeInfo? entry, int maxLevel)
    {
        if (entry is null || entry.Level >= maxLevel)
            return false;
        entry.Level++;
        return true;
    }

    private static void ReportUpgrade(EAchievementEventType kind, int idBase, int restaurant, int number)
    {
        var counted = kind == EAchievementEventType.EAET_UpgradeMachines
            ? EAchievementUpgradeType.EAUT_Machine
            : EAchievementUpgradeType.EAUT_Ingredient;
        PlayerRuntimeData.OnEventHandler(kind, idBase + restaurant * KitchenIdsPerRestaurant + number, 1);
        PlayerRuntimeData.OnEventHandler(kind, Common.contCityBase + PlayerSelectedWorld, 1);
        PlayerRuntimeData.OnEventHandler(kind, restaurant, 1);
        PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_UpgradeCount, (int)counted, 1);
        MarkDirty();
    }
}
