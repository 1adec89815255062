using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Online.Legacy;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Items;

/// <summary>The items that the player owns, from boosters to diamonds: storing, buying, spending and using them.</summary>
public static partial class PropManager
{
    private const int Diamonds = (int)EProp.EP_PropDiamonds;
    private const EItemType HeroineSkin = (EItemType)20;

    /// <summary>The level chosen on the level panel, for which uses are counted.</summary>
    public static ref LevelInfo? LevelInfo => ref State.Level;

    /// <summary>Thrown food does not count against a level. Only the developer panel sets it.</summary>
    public static ref bool IsCanTrash => ref State.CanTrash;

    /// <summary>Raised when the player gains the heroine's skin item; its listeners are dropped after that.</summary>
    public static Signal IsUsingProp_RuzSkin => State.SkinGained;

    private static Inventory State => Session.Get<Inventory>();

    private static BoosterInfoTable Catalogue => CDManager.Table<BoosterInfoTable>();

    public static int GetPropCount(int propId)
    {
        if (propId == Diamonds)
            return PlayerRuntimeData.SaveDataRef?.PlayerDiamons ?? 0;
        return PlayerRuntimeData.GetPropInfoFromID(propId)?.Count ?? 0;
    }

    public static bool HaveProp(int propId) => GetPropCount(propId) > 0;

    public static bool CheckEnoughCost(int propId, int costValue) => GetPropCount(propId) >= costValue;

    public static bool AddProp(EProp ep, int count) => AddProp((int)ep, count);

    /// <summary>
    /// Puts an item of any kind into the save; the game gives through <see cref="Wallet"/>, which comes here.
    /// A super heart stays there until a level begins.
    /// </summary>
    public static bool AddProp(int propId, int count)
    {
        Log.Info($"AddProp  PropID {propId} Count  {count}");
        if (PlayerRuntimeData.SaveDataRef is not { } record)
            return false;

        if (GetInfinitePropBaseID(propId) == NotTimed)
            Store(record, propId, count);
        else
            InfinitePropProgram(propId, count);

        switch ((EItemType)Catalogue.GetPropEffectType(propId))
        {
            case EItemType.IT_Resource:
                NoUseProp(propId, count, isForce: true);
                break;
            case HeroineSkin:
                IsUsingProp_RuzSkin.Raise();
                IsUsingProp_RuzSkin.Clear();
                break;
        }

        // There is room for more hearts now, and the first of them is on its way.
        if (propId == Common.LargerHeartsItem)
            PlayerRuntimeData.PlayerEnergy(0);

        PlayerRuntimeData.Save();
        Wallet.Announce(propId);
        return true;
    }

    /// <summary>Pays with an item; false, and nothing taken, when the player has too few.</summary>
    public static bool ConsumptionProps(int id, int count)
    {
        if (PlayerRuntimeData.SaveDataRef is null || count < 0 || !CheckEnoughCost(id, count))
            return false;
        if (id == Diamonds)
        {
            PlayerRuntimeData.PlayerDiamons(-count);
            return true;
        }
        if (PlayerRuntimeData.GetPropInfoFromID(id) is not { } entry)
            return false;

        entry.Count -= count;
        LogSpend(id, count);
        PlayerRuntimeData.Save();
        Wallet.Announce(id, isSpent: true);
        return true;
    }

    /// <summary>Buys boosters for <paramref name="cost"/> diamonds in all.</summary>
    public static bool BuyProp(int propID, int count, int cost, BoostBoughtLocation location, IRewardShow? show = null)
    {
        if (PlayerRuntimeData.PlayerDiamons() < cost)
        {
            Log.Warning("not enough diamonds");
            return false;
        }
        PlayerRuntimeData.PlayerDiamons(-cost, true, EExpendTargetType.Boost, propID, count);
        Wallet.Pay([new(propID, count)], show);
        DataAnalysis.RecordBoostBought(propID, location);
        return true;
    }

    /// <summary>Buys the item of a store row, if that is a booster.</summary>
    public static bool PlayerBuyItem(int buyStoreID, int count, int cost, BoostBoughtLocation location, IRewardShow? show = null) =>
        StoreInfoTable.GetTypeFromSortID(buyStoreID) == StoreInfoTable.BoosterCategory
        && CDManager.Table<StoreInfoTable>().GetStoreInfo(buyStoreID) is { } row
        && BuyProp(row.itemId, count, cost, location, show);

    private static void Store(TmSaveData.TableItem record, int propId, int count)
    {
        if (TryChangeCount(propId, count))
            return;
        record.PropInfos.PropInfoNodes.Add(new() { ID = propId });
        TryChangeCount(propId, count);
        if (CDManager.Table<StoreInfoTable>().IsMallBoost(propId) && PlayerRuntimeData.IsFristTakeBoost(propId))
            PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_Boost, 1, propId);
    }

    /// <summary>False when the save has no entry for the item.</summary>
    private static bool TryChangeCount(int propId, int change)
    {
        var entry = PlayerRuntimeData.GetPropInfoFromID(propId);
        entry?.Count = (int)Math.Clamp((long)entry.Count + change, 0, Common.PlayerMaxAssets);
        return entry is not null;
    }

    private static void LogSpend(int propId, int count) => HbLog.Instance.LogCost((int)VirtualCurrency.Boost, 0, propId, 0, count, 0);

    private sealed class Inventory
    {
        public readonly Signal SkinGained = new();
        public LevelInfo? Level;
        public bool CanTrash;
        public bool IsSuperHeartRunning;
    }
}
