using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.GameAds;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The yacht's furniture, and the skins that the player has for it.</summary>
public sealed class YachtItemManager : Singleton<YachtItemManager>
{
    /// <summary>The piece whose window is open; 0 for none.</summary>
    public int UsedItem { get; private set; }

    private static YachtDecoInfoTable Table => CDManager.Table<YachtDecoInfoTable>();

    private static YachtInfo? Record => PlayerRuntimeData.SaveDataRef?.YachtInfo;

    /// <summary>Brings the pieces of the save in line with the tables. What those do not know stays in the save, unseen.</summary>
    public void Load()
    {
        Record?.InitializeRooms();
        foreach (YachtItemData item in Record?.ActivatedYachtItems ?? [])
            item.Activate();
    }

    /// <summary>The skin that a piece has on; 0 while the player does not have the piece.</summary>
    public int SkinOf(int item) => Record?.FindYachtItem(item) is { } owned
        ? Math.Clamp(owned.UsingSkinIndex, 1, Math.Max(1, Table.GetHomeItemSkinCount(item)))
        : 0;

    public bool HasSkin(int item, int skin) => Table.GetSkinCost(item, skin) == 0
        || (Record?.FindYachtItem(item)?.Skins.ElementAtOrDefault(skin - 1) is YachtItemSkinStatus.Unlocked or YachtItemSkinStatus.Using);

    /// <summary>Gives the player a piece, with the skins that cost nothing. One that is there already stays as it is.</summary>
    public void ActivateYachtItem(int itemId)
    {
        if (Record is not { } record || record.IsYachtItemActivated(itemId) || Table.GetHomeItemSkinCount(itemId) == 0)
            return;
        var item = new YachtItemData(itemId);
        for (int skin = 1; skin <= item.Skins.Count; skin++)
        {
            if (Table.GetSkinCost(itemId, skin) == 0)
                item.UnlockSkin(skin);
        }

        item.Activate();
        record.ActivateYachtItem(item);
        item.UseSkin(1);
        HomeSceneManager.Current?.Refresh();
    }

    /// <summary>Pays for a skin and unlocks it, in one save. Answers false, and takes nothing, if the diamonds do not suffice.</summary>
    public bool BuySkin(int item, int skin)
    {
        int price = Table.GetSkinCost(item, skin);
        if (HasSkin(item, skin))
            return true;
        if (price < 0 || PlayerRuntimeData.PlayerDiamons() < price)
            return false;
        UnlockSkin(item, skin);
        PlayerRuntimeData.PlayerDiamons(-price, expendTargetType: EExpendTargetType.ReplaceDeco, tarID: item);
        return true;
    }

    /// <summary>The videos that count towards a skin. A new day may ask for fewer, but for one at least.</summary>
    public int VideosWatched(int item, int skin) =>
        Math.Min(PlayerRuntimeData.GetSkinVideos(item, skin), AdvertisingData.GetMaxYachtDecoWatchCount() - 1);

    /// <summary>Counts a watched video. Enough of them unlock the skin.</summary>
    public bool CountVideo(int item, int skin)
    {
        int watched = VideosWatched(item, skin) + 1;
        bool isEnough = watched >= AdvertisingData.GetMaxYachtDecoWatchCount();
        PlayerRuntimeData.SetSkinVideos(item, skin, isEnough ? 0 : watched);
        if (!isEnough)
            return false;
        AdvertisingData.ConsumeYachtDecoCount();
        UnlockSkin(item, skin);
        return true;
    }

    /// <summary>A piece that is being placed joins the player's furniture with its first bought skin.</summary>
    public void UnlockSkin(int item, int skin)
    {
        ActivateYachtItem(item);
        Record?.FindYachtItem(item)?.UnlockSkin(skin);
        PlayerRuntimeData.Save();
    }

    public void UseSkin(int item, int skin)
    {
        ActivateYachtItem(item);
        Record?.FindYachtItem(item)?.UseSkin(skin);
    }

    /// <summary>Counts a use of a piece, and answers false if it has none left today. What it brings is paid in the same save.</summary>
    public bool TryUse(int item)
    {
        if (UsesLeft(item) <= 0)
            return false;
        Record!.FindYachtItem(item)!.UsesToday++;
        PlayerRuntimeData.Save();
        return true;
    }

    public int UsesLeft(int item) =>
        Record?.FindYachtItem(item) is { } owned ? Table.GetHomeItemPowerID(item) - owned.UsesToday : 0;

    /// <summary>Gives the player's furniture back its uses of the day.</summary>
    public void ResetAllActivedYachtItemUsableCount() => Record?.ActivatedYachtItems.ForEach(item => item.UsesToday = 0);

    public void OnTouchYachtItem(int itemId)
    {
        if (Record?.IsYachtItemActivated(itemId) != true || HomeSceneManager.Current?.ItemOf(itemId) is not { } item)
            return;
        item.PlayEffect();
        OpenWindow(itemId);
    }

    /// <summary>Opens the panel of a piece that has one.</summary>
    public void OpenWindow(int itemId)
    {
        if (HomeSceneManager.Current?.ItemOf(itemId)?.Window is not { } window)
            return;
        UsedItem = itemId;
        UIManager.OpenPanel(window);
    }

    public void OnListenLeaveUsingYachtItem() => UsedItem = 0;
}
