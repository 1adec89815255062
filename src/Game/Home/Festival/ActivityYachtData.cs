using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Home.Festival;

/// <summary>The decorations of the festival deck: what they cost, who has them, and what each spot shows.</summary>
public static class ActivityYachtData
{
    /// <summary>The look that a spot has of its own.</summary>
    public const int Plain = -1;

    private static TmSaveData.TMActivityYachtItemInfo? Saved => PlayerRuntimeData.SaveDataRef?.ActivityYachtItemInfo;

    private static ActivityYachtDecoInfoTable Table => CDManager.Table<ActivityYachtDecoInfoTable>();

    /// <summary>Gives a player who comes for the first time a deck with plain spots.</summary>
    public static void CheckActivityYatchData()
    {
        if (Saved is not { activityYachtItemDic.Count: 0 } saved)
            return;
        foreach (ActivityYachtDecoInfo spot in Table.Rows)
            saved.activityYachtItemDic.Add(spot.id, Plain);
        PlayerRuntimeData.Save();
    }

    /// <summary>The festival whose skin a spot shows.</summary>
    public static int GetItemUseSkinIndexByID(int id) => Saved?.activityYachtItemDic.GetValueOrDefault(id, Plain) ?? Plain;

    public static void SaveSkinID(int id, int skinID)
    {
        if (Saved?.activityYachtItemDic.ContainsKey(id) != true)
            return;
        Saved.activityYachtItemDic[id] = skinID;
        PlayerRuntimeData.Save();
    }

    /// <summary>What a festival sells. One that has no tokens sells nothing.</summary>
    public static IReadOnlyList<SingleActivityYachtDecoInfo> SkinsOf(int festival) =>
        CurrencyOf(festival) is null ? [] : Table.GetSingleActivityYachtInfoListByActivityID(festival) ?? [];

    public static bool IsOwned(SingleActivityYachtDecoInfo skin) => PlayerRuntimeData.Owns(skin.typeActivity.itemId);

    /// <summary>Takes the tokens and gives the skin in one save. Answers false, and takes nothing, if there are too few.</summary>
    public static bool TryBuy(SingleActivityYachtDecoInfo skin, int festival)
    {
        int item = skin.typeActivity.itemId;
        if (IsOwned(skin) || CurrencyOf(festival) is not { } tokens)
            return false;
        if (!PropManager.ConsumptionProps(tokens, skin.typeActivity.quantity))
            return false;
        PropManager.AddProp(item, 1);
        DataAnalysis.RecordActivityDecoChanged(item, PropManager.GetPropCount(tokens));
        return true;
    }

    private static int? CurrencyOf(int festival) =>
        festival >= 0 && festival < Common.ActivityCurrencyArray.Count ? Common.ActivityCurrencyArray[festival] : null;
}
