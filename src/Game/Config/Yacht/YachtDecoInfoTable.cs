/*
 * Answers questions about yacht furniture by item id, and converts between a skin's number, its
 * name and its price. Most getters go through Find, so MakeDirectory has to fill the dictionary
 * first; the search by room reads the rows themselves. An unknown id gets a fallback value instead
 * of an exception.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The furniture of the yacht and its skins, which are numbered from 1.</summary>
public sealed class YachtDecoInfoTable : ConfigTable<YachtDecoInfo>
{
    public const int SlotMachineID = 7004002;
    public const int MaxRoom = 30;
    public const int NoSkin = -1;
    public const char SkinSeparator = '_';

    public Dictionary<int, YachtDecoInfo> YachtDecoInfos { get; } = [];

    public override void MakeDirectory() => IndexRows(YachtDecoInfos, row => row.id);

    public string? GetHomeItemSourceSkinName(int itemID) => Find(itemID)?.name;
    /// <summary>
    /// The count also serves as the highest skin number, so prices of −1 have to stand after the
    /// real ones: 0, 50, −1 gives skins 1 and 2.
    /// </summary>
    public int GetHomeItemSkinCount(int itemID) => Find(itemID)?.diamond.Count(price => price != NoSkin) ?? 0;
    public int GetHomeItemPowerID(int itemID) => Find(itemID)?.count ?? -1;
    public int GetRoomID(int itemID) => Find(itemID)?.roomId ?? -1;
    public bool GetInitial(int itemID) => Find(itemID)?.initial ?? false;
    public int GetAnimType(int itemID) => Find(itemID)?.animType ?? 0;
    public int GetShowEffect(int itemID) => Find(itemID)?.showEffects ?? 0;

    public List<string>? GetAllHomeItemSkin(int itemID)
    {
        if (Find(itemID) is null)
            return null;
        IEnumerable<int> skins = Enumerable.Range(1, GetHomeItemSkinCount(itemID));
        return [.. skins.Select(skin => GetSkinIconName(itemID, skin))];
    }

    public string GetSkinIconName(int itemID, string skinName) => skinName;

    public string GetSkinIconName(int itemID, int sort) => Find(itemID) switch
    {
        { } row when sort <= GetHomeItemSkinCount(itemID) => $"{row.name}{SkinSeparator}{sort}",
        { id: SlotMachineID } row => row.name,
        _ => "null",
    };

    public int GetSkinCost(int itemID, string skinName)
    {
        string[] parts = skinName.Split(SkinSeparator);
        // "sofa_2" gives skin 2, while a second separator, as in "big_sofa_2", makes three parts
        // and the answer −1.
        if (parts.Length != 2 || !int.TryParse(parts[1], out int skin))
            return -1;
        return GetSkinCost(itemID, skin);
    }

    public int GetSkinCost(int itemID, int idx)
    {
        // An unknown item has a count of 0, so it always returns here and the direct lookup below
        // cannot miss.
        if (idx < 1 || idx > GetHomeItemSkinCount(itemID))
            return -1;
        return YachtDecoInfos[itemID].diamond[idx - 1];
    }

    public List<int> GetYachtItemFromRoom(int roomID)
    {
        if (roomID is < 1 or > MaxRoom)
            return [];
        return [.. Rows.Where(row => row.roomId == roomID).Select(row => row.id)];
    }

    private YachtDecoInfo? Find(int itemID) => YachtDecoInfos.GetValueOrDefault(itemID);
}
