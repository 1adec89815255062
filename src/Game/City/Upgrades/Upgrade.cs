using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Save;

namespace Harborbite.City.Upgrades;

/// <summary>A device or an ingredient of a restaurant as something to raise: its row of the tables and its level in the save.</summary>
public sealed record Upgrade(IUpgradeInfo Row)
{
    /// <summary>The first restaurant's first two devices do well enough at this level.</summary>
    private const int StarterDevices = 2, StarterLevel = 2;

    public int Restaurant => Row.region;

    /// <summary>Its number in the restaurant.</summary>
    public int Number => Row.id % MachineInfoTable.MachineSubMask;

    public bool IsDevice => Row is MachineInfo;

    public int NameID => Row is MachineInfo device ? device.textId : ((IngredientInfo)Row).textId;

    public int Level =>
        IsDevice ? PlayerRuntimeData.PlayerDeviceLevel(Restaurant, Number) : PlayerRuntimeData.PlayerIngredientLevel(Restaurant, Number);

    public int MaxLevel =>
        Row is MachineInfo device ? Math.Min(device.portions.Count, Common.MaxVaildDeviceLv) : Common.MaxValidIngredientLv;

    public bool IsAtMax => Level >= MaxLevel;

    /// <summary>The level up to which the player is advised to raise it.</summary>
    public int AdvisedLevel
    {
        get
        {
            bool isStarter = IsDevice && Restaurant == 1 && Number <= StarterDevices;
            return isStarter ? Math.Min(MaxLevel, StarterLevel) : MaxLevel;
        }
    }

    /// <summary>The level that brings it is not open yet.</summary>
    public bool IsLocked => Row.minLevel > PlayerRuntimeData.PlayerLastChooseMaxLevel(Row.cityId)
        && Row.minLevel > PlayerRuntimeData.LastEnterMaxLevelByWorld(Row.cityId);

    /// <summary>The price of the next step.</summary>
    public int CostGold => IsAtMax ? 0 : Row.upgradeGold[Level - 1];

    public int CostDiamond => IsAtMax || !Global.GetIsNeedDiamondUpgrade() ? 0 : Row.upgradeDiamond[Level - 1];

    /// <summary>What rises with it, at no further cost.</summary>
    public IReadOnlyList<Upgrade> Companions =>
        IsDevice ? [] : [.. CDManager.Table<IngredientInfoTable>().CompanionsOf(Row.id).Select(row => new Upgrade(row))];

    /// <summary>
    /// The numbers that its steps change: as they are, and as the next step makes them. At the top there is none, and the last step is the
    /// one to compare with.
    /// </summary>
    public IEnumerable<(UpgradeBenefitItem.EBenefit Kind, int Now, int Other)> Benefits
    {
        get
        {
            int now = Level - 1;
            int other = IsAtMax ? Math.Max(0, Level - 2) : Level;
            if (Row is not MachineInfo device)
            {
                List<int> gold = ((IngredientInfo)Row).gold;
                if (gold[now] != 0)
                    yield return (UpgradeBenefitItem.EBenefit.EB_GoldNum, gold[now], gold[other]);
                yield break;
            }

            if (device.cookTime[now] != 0)
                yield return (UpgradeBenefitItem.EBenefit.EB_CookTime, device.cookTime[now], device.cookTime[other]);
            if (device.portions[now] != 0 && CountsPortions(device))
                yield return (UpgradeBenefitItem.EBenefit.EB_UseableCount, device.portions[now], device.portions[other]);
            if (device.overcook[now] != 0 && device.overcook[now] != device.overcook[other])
                yield return (UpgradeBenefitItem.EBenefit.EB_BurnTime, device.overcook[now], device.overcook[other]);
        }
    }

    /// <summary>The player could buy the next step now.</summary>
    public bool IsInReach =>
        !IsLocked && !IsAtMax && CostGold <= PlayerRuntimeData.PlayerGolds() && CostDiamond <= PlayerRuntimeData.PlayerDiamons();

    public static List<Upgrade> DevicesOf(int restaurant) => Of(CDManager.Table<MachineInfoTable>().MachineInfosByShop, restaurant);

    public static List<Upgrade> IngredientsOf(int restaurant) => Of(CDManager.Table<IngredientInfoTable>().ShopIngredientInfos, restaurant);

    /// <summary>Its picture at a level: the one drawn for the panel if there is one, else the kitchen's.</summary>
    public Sprite? GetStoreSprite(int level)
    {
        string kind = IsDevice ? "Device" : "Ingredient";
        return Load($"{kind}_{Row.id}_{level}") ?? Load(Row.storeImg + level) ?? KitchenPicture(level);
    }

    public Sprite? KitchenPicture(int level) => Load(Row.useImg + level);

    /// <summary>
    /// Raises it by one level and takes the price, in one save. Nothing is taken if it cannot rise or the player has too little.
    /// </summary>
    public bool Buy(int gold, int diamonds)
    {
        int listPrice = CostGold;
        if (IsAtMax || gold > PlayerRuntimeData.PlayerGolds() || diamonds > PlayerRuntimeData.PlayerDiamons())
            return false;
        if (!TryRaiseLevel())
            return false;
        PlayerRuntimeData.PlayerGolds(-gold, expendTargetType: EExpendTargetType.Upgrade, tarID: Row.id);
        PlayerRuntimeData.PlayerDiamons(-diamonds, expendTargetType: EExpendTargetType.Upgrade, tarID: Row.id);
        TaskEvents.Report(EDailyTaskType.EDTT_UpgradeCostGold, listPrice);
        TaskEvents.Report(EDailyTaskType.EDTT_Upgrade);
        if (DevicesOf(Restaurant).Concat(IngredientsOf(Restaurant)).All(upgrade => upgrade.IsAtMax))
            PlayerRuntimeData.SetStoreDic($"{Restaurant}", 1);
        return true;
    }

    /// <summary>One pot or one mat often fills all plates at once, so its single place at every level is not told as "1".</summary>
    private static bool CountsPortions(MachineInfo device) => device.portions.Count == 1 || device.portions.Max() > 1;

    private static List<Upgrade> Of<TRow>(OrderedDictionary<int, OrderedDictionary<int, TRow>> byRestaurant, int restaurant)
        where TRow : IUpgradeInfo =>
        [.. byRestaurant.GetValueOrDefault(restaurant)?.Values.Select(row => new Upgrade(row)) ?? []];

    private bool TryRaiseLevel() =>
        IsDevice
            ? PlayerRuntimeData.PlayerUpgradeDevice(Restaurant, Number)
            : PlayerRuntimeData.PlayerUpgradeIngredient(Restaurant, Number);

    private Sprite? Load(string name)
    {
        string folder = IsDevice ? MachineInfoTable.PictureFolder : IngredientInfoTable.PictureFolder;
        return Assets.TryLoad<Sprite>(folder + name + Common.PngSuffix);
    }
}
