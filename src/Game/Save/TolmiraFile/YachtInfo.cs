using Harborbite.ConfigureTable;

namespace Harborbite.Save.TolmiraFile;

/// <summary>
/// The yacht home in the save: its unlocked rooms and its activated furniture. Nothing here saves; the home's managers do.
/// </summary>
public sealed class YachtInfo
{
    public YachtInfo()
    {
    }

    /// <summary>Converts the home of an early save. Furniture without an unlocked skin was never the player's, and is dropped.</summary>
    public YachtInfo(TmSaveData.HomeInfo? homeInfo)
    {
        if (homeInfo is null)
            return;
        UnlockedRooms.AddRange(Enumerable.Range(1, Math.Clamp(homeInfo.LastActivieRoom, 0, YachtDecoInfoTable.MaxRoom)));
        foreach (var old in homeInfo.HomeItems)
        {
            if (old.ID == YachtDecoInfoTable.SlotMachineID)
                PlayerRuntimeData.SaveDataRef?.SlotMachineFreeTimes = old.Count;

            var item = new YachtItemData { Id = old.ID, Skins = old.Skins.ConvertAll(skin => (YachtItemSkinStatus)skin) };
            if (!item.Skins.Contains(YachtItemSkinStatus.Unlocked))
                continue;
            if (old.UsingSkin >= 1 && old.UsingSkin <= item.Skins.Count)
                item.Skins[old.UsingSkin - 1] = YachtItemSkinStatus.Using;
            ActivateYachtItem(item);
        }
    }

    /// <summary>In the order in which they were unlocked.</summary>
    public List<int> UnlockedRooms { get; set; } = [];

    public List<YachtItemData> ActivatedYachtItems { get; set; } = [];

    /// <summary>Unlocks the first room and every room that has activated furniture.</summary>
    public void InitializeRooms()
    {
        UnlockRoom(1);
        var table = CDManager.Table<YachtDecoInfoTable>();
        foreach (var room in ActivatedYachtItems.Select(item => table.GetRoomID(item.Id)).Where(room => room > 0))
            UnlockRoom(room);
    }

    public void UnlockRoom(int roomId)
    {
        if (!IsRoomUnlocked(roomId))
            UnlockedRooms.Add(roomId);
    }

    public bool IsRoomUnlocked(int roomId) => UnlockedRooms.Contains(roomId);

    public void RestUnlockedRooms() => UnlockedRooms.Clear();

    public int LastUnlockedRoom() => UnlockedRooms.LastOrDefault(1);

    public YachtItemData? FindYachtItem(int itemId) => ActivatedYachtItems.Find(item => item.Id == itemId);

    public bool IsYachtItemActivated(int itemId) => FindYachtItem(itemId) is not null;

    /// <summary>Puts the item at the end of the list, in place of any with its id.</summary>
    public void ActivateYachtItem(YachtItemData yachtItemData)
    {
        DeactivateYachtItem(yachtItemData.Id);
        ActivatedYachtItems.Add(yachtItemData);
    }

    public void DeactivateYachtItem(int itemId) => ActivatedYachtItems.RemoveAll(item => item.Id == itemId);
}
