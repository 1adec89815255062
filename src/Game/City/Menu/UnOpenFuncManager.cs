using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.City.Menu;

/// <summary>The menus whose buttons stand for features.</summary>
public enum EPanelType { MenuPanel, HomeMenuPanel }

public enum EUnOpenState
{
    Normal,

    /// <summary>Switched off.</summary>
    Hide,

    /// <summary>Announced, but not to be had.</summary>
    FuncLock,

    /// <summary>Still ahead of the player.</summary>
    LevelLock,
}

/// <summary>Tells which features the player has reached, and keeps the menus' buttons for them.</summary>
public sealed class UnOpenFuncManager : Feature<UnOpenFuncManager>
{
    private const int OpenedByWinning = 7;
    private const int SwitchedOff = -1;
    private const int Announced = -99;

    private readonly Dictionary<EPanelType, Dictionary<int, Node>> funcs = [];

    private static List<TmSaveData.OpenFuncData>? Seen => PlayerRuntimeData.SaveDataRef?.FuncOpenInfo.funcOpenNodes;

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome is { IsWon: true, IsCityLevel: true, Level: var level }
            && IsUnlock(OpenedByWinning, level.cityId, level.lvl) == EUnOpenState.Normal)
            AddFuncOpen(OpenedByWinning);
    }

    /// <summary>Keeps a menu's button for a feature, and tells how the feature stands for the player.</summary>
    public EUnOpenState RegisterButton(EPanelType type, Node button, int id)
    {
        AddFunc(type, button, id);
        EUnOpenState state = IsUnlock(id, PlayerRuntimeData.CanSelectWorld(), PlayerRuntimeData.PlayerPassedMaxLevel());
        if (state == EUnOpenState.Normal)
            AddFuncOpen(id);
        return state;
    }

    public void AddFunc(EPanelType type, Node button, int id)
    {
        funcs.TryAdd(type, []);
        if (!funcs[type].TryAdd(id, button))
            Log.Error("AddFunc(Transform trans) Dic funcs have the same key");
    }

    /// <summary>A menu's buttons by their features.</summary>
    public IReadOnlyDictionary<int, Node> GetFunc(EPanelType type) => funcs.GetValueOrDefault(type) ?? [];

    public void ClearFunc(EPanelType type) => funcs.Remove(type);

    /// <summary>The state of a feature for a player who has reached this city and passed this main level.</summary>
    public EUnOpenState IsUnlock(int id, int nowMapID, int nowLevels)
    {
        UnOpenFuncInfo? feature = CDManager.Table<UnOpenFuncInfoTable>().Get(id);
        if (feature is null)
        {
            DataAnalysis.RecordLogMessage($"IsUnlock() id {id} btn status is null!!!  please check the UnOpenFuncInfoTable");
            return EUnOpenState.Hide;
        }

        if (feature.levels == SwitchedOff)
            return EUnOpenState.Hide;
        if (feature.levels == Announced)
            return EUnOpenState.FuncLock;
        bool isReached = feature.mapID < nowMapID || (feature.mapID == nowMapID && nowLevels >= feature.levels);
        return isReached ? EUnOpenState.Normal : EUnOpenState.LevelLock;
    }

    /// <summary>Notes that the player has seen the feature open; the next save writes it.</summary>
    public void AddFuncOpen(int id)
    {
        if (Entry(id) is null)
            Seen?.Add(new() { id = id });
    }

    /// <summary>1 for a feature that was never seen open.</summary>
    public int isFuncFirst(int id) => Entry(id)?.unOpenState ?? 1;

    public void SetFuncFirst(int id, int isFirst) => Entry(id)?.unOpenState = isFirst;

    private static TmSaveData.OpenFuncData? Entry(int id) => Seen?.Find(entry => entry.id == id);
}
