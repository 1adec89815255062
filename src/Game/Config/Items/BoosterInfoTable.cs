/*
 * Serves item data from three indexes that MakeDirectory builds out of the rows: by id, by unlock
 * level, and the ids of endless-heart items. Most getters go through GetInfoItem and turn an
 * unknown id into −1, null or an empty string, so they need MakeDirectory to have run. The list
 * queries scan the rows directly instead and keep their order.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The catalogue of all items.</summary>
public sealed class BoosterInfoTable : ConfigTable<BoosterInfo>
{
    public Dictionary<int, BoosterInfo> Boosters { get; } = [];

    /// <summary>The items that are given as a gift, by the identifier of the level that unlocks them.</summary>
    public Dictionary<int, BoosterInfo> Boosterslevel { get; } = [];

    /// <summary>The items that make hearts endless for a time.</summary>
    public List<int> SuperHearts { get; } = [];

    /// <summary>
    /// Each index is emptied before it is filled, so a second run does not leave old rows behind.
    /// </summary>
    public override void MakeDirectory()
    {
        IndexRows(Boosters, row => row.id);
        SuperHearts.Clear();
        SuperHearts.AddRange(Rows.Where(row => row.type == (int)EItemType.IT_SuperHeart).Select(row => row.id));
        Boosterslevel.Clear();
        // Unlock levels 0 and 1 are left out because such items are never unlocked or are there
        // from the start, and a count of 0 leaves nothing to give. A row with minLevel 5 and
        // defaultCount 3 is filed under 5.
        foreach (var row in Rows.Where(row => row is { minLevel: not (0 or 1), defaultCount: not 0 }))
            AddUnique(Boosterslevel, row.minLevel, row);
    }

    public BoosterInfo? GetInfoItem(int propID) => Boosters.GetValueOrDefault(propID);
    public BoosterInfo? GetItemFromUnlockLevel(int level) => Boosterslevel.GetValueOrDefault(level);
    public int GetType(int propID) => GetInfoItem(propID)?.type ?? -1;
    public int GetPropEffectType(int propID) => GetType(propID);
    public int GetDisType(int propID) => GetInfoItem(propID)?.DisplayType ?? -1;
    public int GetUsableMinLevel(int propID) => GetInfoItem(propID)?.minLevel ?? -1;
    public int GetPropNameID(int propID) => GetInfoItem(propID)?.textId ?? -1;
    public int GetPropExplainID(int propID) => GetInfoItem(propID)?.desTextId ?? -1;
    public int GetDurationTime(int propID) => GetInfoItem(propID)?.durationTime ?? -1;
    public Effect? GetEffect(int propID) => GetInfoItem(propID)?.effect;
    /// <summary>
    /// An item without endless energy answers 0, the default of its effect; −1 means that the item
    /// itself is unknown.
    /// </summary>
    public int GetImmortality(int propID) => GetEffect(propID)?.immortality ?? -1;
    public string GetPropDynamicIconByID(int propID) => GetInfoItem(propID)?.dynamicIcon ?? "";

    /// <summary>The name of an item's icon. With <paramref name="isUseFix"/> 1, diamonds and gold have another one.</summary>
    public string GetPropUseImgByID(int propID, int isUseFix = 0) => GetInfoItem(propID) switch
    {
        null => "",
        { id: (int)EProp.EP_PropDiamonds or (int)EProp.EP_PropGolds } row when isUseFix == 1 => "fix_" + row.useImg,
        var row => row.useImg,
    };

    public int GetMoreTip() => GetEffect((int)EProp.EP_PropAddMoreTip)?.addMoreTips ?? -1;
    public float GetAutoServerTime() => GetEffect((int)EProp.EP_PropAutoServer)?.autoServer ?? -1;
    /// <summary>
    /// Falls back to 0 where its neighbours give −1, so a missing row reads as no drink orders.
    /// </summary>
    public int GetOnlyDrinkCount() => GetEffect((int)EProp.EP_PropOnlyDrink)?.onlyDrinks ?? 0;
    public int GetAddTime() => GetEffect((int)EProp.EP_PropAddTime)?.addTime ?? -1;
    public int GetAddcustomer() => GetEffect((int)EProp.EP_PropAddCustomer)?.addMoreVistors ?? -1;
    public int GetMoreChance() => GetEffect((int)EProp.EP_PropAddMoreChance)?.addMorechance ?? -1;

    public void GetItemFromConfineWithType(int type, out List<BoosterInfo> items) => items = Rows.FindAll(row => row.type == type);

    public void GetItemFromConfineWithDisplay(int type, out List<BoosterInfo> items) =>
        items = Rows.FindAll(row => row.DisplayType == type);

    /// <summary>
    /// Goes by the item's own type, which can differ from the category under which it is listed.
    /// </summary>
    public int GetItemIDsFromConfine(int type, out List<int> ids) => Ids(row => row.type == type, out ids);

    /// <summary>Goes by the category under which the items are listed.</summary>
    public int GetItemIDsFromConfineWithType(int type, out List<int> ids) => Ids(row => row.DisplayType == type, out ids);

    public int GetAllItemIDs(out List<int> ids) => Ids(_ => true, out ids);

    /// <summary>
    /// Fills a new list on each call, which the caller may change, and returns its length; no match
    /// gives an empty list and 0.
    /// </summary>
    private int Ids(Func<BoosterInfo, bool> isWanted, out List<int> ids)
    {
        ids = [.. Rows.Where(isWanted).Select(row => row.id)];
        return ids.Count;
    }
}
