/*
 * Looks up devices by table id and converts between that id and the device number used in play.
 * Rows come through the indexes of UpgradeTable, so these must be filled first; an unknown id
 * gives −1, false or null, but a level outside a row's lists throws. MachinesForRegionAndLevel
 * reads Rows instead, which AddActivityInfoTable does not extend. Burn time and festival level
 * also depend on the running restaurant in PlayerRuntimeData.
 */
using Harborbite.Save;

namespace Harborbite.ConfigureTable;

/// <summary>The devices of all restaurants, with their times, portions and upgrades. Upgrade levels count from 1.</summary>
public sealed class MachineInfoTable() : UpgradeTable<MachineInfo>(PictureFolder)
{
    public const string PictureFolder = "Assets/Textures/Devices/";
    public const int MachineSubMask = 100;
    public const int MachineCityMask = 2000000;
    public const int ActivityMachineCityMask = 13000000;
    public const int DefaultBurnTime = 10;

    public List<MachineInfo> MachineInfo => Rows;
    public OrderedDictionary<int, MachineInfo> MachineInfos => ById;
    public OrderedDictionary<int, OrderedDictionary<int, MachineInfo>> MachineInfosByShop => ByRestaurant;

    public static int GetPlayerCurrentDeviceTableIDFormGameID(int shopType, int gameDeviceID) =>
        MachineCityMask + shopType * MachineSubMask + gameDeviceID;

    /// <summary>
    /// Subtracts instead of taking the remainder, so the id must belong to the given restaurant:
    /// 2000304 gives 4 for restaurant 3, but 104 for restaurant 2.
    /// </summary>
    public static int GetGameDeviceIndexByDeviceID(int shopType, int deviceID) => deviceID - shopType * MachineSubMask - MachineCityMask;

    public static int GetDeviceIDFromTableID(int tableID) => tableID % MachineSubMask;

    public int GetDeviceRegion(int id) => Find(id)?.region ?? -1;
    public int GetDeviceCity(int id) => Find(id)?.cityId ?? -1;
    public string? GetDeviceName(int id) => Find(id)?.text;
    public int GetMachineNameID(int id) => Find(id)?.textId ?? -1;
    public int GetDeviceMinUsaleLevel(int id) => Find(id)?.minLevel ?? -1;
    /// <summary>
    /// The length of portions sets the top level here, whereas the ingredient table counts
    /// upgradeGold.
    /// </summary>
    public int GetDeviceMaxLevel(int id) => Find(id)?.portions.Count ?? -1;
    public int GetDeviceProductTime(int id, int level) => Find(id)?.cookTime[level - 1] ?? -1;
    public int GetDeviceUsableCount(int id, int level) => Find(id)?.portions[level - 1] ?? -1;
    public int GetDeviceUpgradeGold(int id, int level) => Find(id)?.upgradeGold[level - 1] ?? -1;
    public int GetDeviceUpgradeDiamond(int id, int level) => Find(id)?.upgradeDiamond[level - 1] ?? -1;
    public int GetDeviceOvercookTime(int id, int level) => Find(id)?.overcook[level - 1] ?? -1;
    /// <summary>
    /// Hands out the row's own list, so a change made by the caller would alter the table.
    /// </summary>
    public List<int>? GetMachineRecomLevelsByID(int id) => Find(id)?.recomLevels;
    public bool IsDeviceDropAnim(int id) => Find(id)?.dropAnim ?? false;
    public bool IsDeviceDropUseImg(int id) => Find(id)?.dropUseImg ?? false;

    public string? GetDeviceImage(int id, int level) => Image(id, level);
    public string? GetDeviceImagePath(int id, int level) => PathOf(Image(id, level));
    public string? GetDeviceStoreImage(int id, int level) => StoreImage(id, level);
    public string? GetDeviceStoreImagePath(int id, int level) => PathOf(StoreImage(id, level));
    public string GetDeviceStoreSpritePath(int id, int level) => PathOf($"Device_{id}_{level}");
    public float GetDeviceStoreImageScale(int id) => StoreImageScale(id);

    /// <summary>The burn time at the level to which the player has raised the device in the running restaurant.</summary>
    public int GetDeviceOvercookTime(int id)
    {
        // The device must stand in the running restaurant, because its number is worked out from
        // that restaurant's offset.
        var restaurant = PlayerRuntimeData.LevelRegion;
        return GetDeviceOvercookTime(id, PlayerRuntimeData.PlayerDeviceLevel(restaurant, GetGameDeviceIndexByDeviceID(restaurant, id)));
    }

    /// <summary>
    /// Takes the restaurant from the row, so this also works for a device outside the running
    /// level.
    /// </summary>
    public override int PlayerLevelOf(int id) => PlayerRuntimeData.PlayerDeviceLevel(GetDeviceRegion(id), GetDeviceIDFromTableID(id));

    public int GetDeviceIDsByShop(int shop, out List<int> devices) => IdsOf(shop, out devices);

    /// <summary>The devices that a city restaurant has at a main level.</summary>
    public List<int> MachinesForRegionAndLevel(int region, int level) =>
        [.. Rows.Where(row => row.region == region && row.minLevel <= level).Select(row => row.id)];

    /// <summary>On the festival map devices are not bought: they rise by themselves at their recommended levels.</summary>
    public int GetActivityDeviceLevelByDeviceID(int deviceGameID, int preSelectMaxLevel)
    {
        var steps = GetMachineRecomLevelsByID(GetPlayerCurrentDeviceTableIDFormGameID(PlayerRuntimeData.LevelRegion, deviceGameID));
        // Relies on ascending levels, since the last one reached counts all before it. With [5,
        // 12, 20] and main level 12 the index is 1, so two steps are taken and the device is at
        // level 3. Below 5 the index is −1, which makes 0 steps, as does an unknown device.
        int stepsTaken = steps?.FindLastIndex(level => preSelectMaxLevel >= level) + 1 ?? 0;
        return 1 + stepsTaken;
    }

    protected override int TopLevelOf(int id) => GetDeviceMaxLevel(id);
}
