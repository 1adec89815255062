using Harborbite.ConfigureTable;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

// The one-time marks, the boosters held and the mini games.
public static partial class PlayerRuntimeData
{
    /// <summary>The main level of the first city that opens the mini games.</summary>
    public const int MiniGameLevel = 9;

    /// <summary>
    /// Sets a mark; for <see cref="EGameNoticeType.EGNT_Boost"/>, <paramref name="param"/> is the booster (0 clears all).
    /// </summary>
    public static void SetShowFlag(EGameNoticeType eType, int value, int param = 0)
    {
        if (SaveDataRef is not { FI: var marks })
            return;
        switch (eType)
        {
            case EGameNoticeType.EGNT_All:
                marks.firstTakeBoost = marks.firstAchievement = marks.firstHome = marks.firstMap = value;
                marks.firstMiniGameSlot = marks.firstMiniGameDoll = value;
                break;
            case EGameNoticeType.EGNT_Boost when value == 1:
                SetBoostFrist(param);
                break;
            case EGameNoticeType.EGNT_Boost:
                ClearBoostFrist(param);
                break;
            case EGameNoticeType.EGNT_Achi:
                marks.firstAchievement = value;
                break;
            case EGameNoticeType.EGNT_Home:
                marks.firstHome = value;
                break;
            case EGameNoticeType.EGNT_Map:
                marks.firstMap = value;
                break;
            case EGameNoticeType.EGNT_MiniGameSlotMachine:
                marks.firstMiniGameSlot = value;
                break;
            case EGameNoticeType.EGNT_MiniGameDollMachine:
                marks.firstMiniGameDoll = value;
                break;
            case EGameNoticeType.EGNT_FirstEnterGame:
                marks.firstEnterGame = value;
                break;
            case EGameNoticeType.EGNT_FirstOpenSlotMachine:
                marks.firstOpenSlotMachine = value;
                break;
            case EGameNoticeType.EGNT_FirstActiveNew:
                marks.firstActiveNew = value;
                break;
        }
    }

    /// <summary>The value of a badge; -1 for a kind that is none.</summary>
    public static int GetShowFlag(EGameNoticeType eType) => SaveDataRef is not { FI: var marks } ? -1 : eType switch
    {
        EGameNoticeType.EGNT_Boost => IsHaveShowBoost() ? 1 : 0,
        EGameNoticeType.EGNT_Achi => marks.firstAchievement,
        EGameNoticeType.EGNT_Home => marks.firstHome,
        EGameNoticeType.EGNT_Map => marks.firstMap,
        EGameNoticeType.EGNT_MiniGameSlotMachine => marks.firstMiniGameSlot,
        EGameNoticeType.EGNT_MiniGameDollMachine => marks.firstMiniGameDoll,
        _ => -1,
    };

    /// <summary>Whether a badge is raised, or a first time is still to come.</summary>
    public static bool IsShowNotice(EGameNoticeType eType) => SaveDataRef is { FI: var marks } && eType switch
    {
        EGameNoticeType.EGNT_All => marks.firstTakeBoost > 0 || marks.firstAchievement > 0 || marks.firstHome > 0 || marks.firstMap > 0
            || marks.firstMiniGameSlot > 0 || marks.firstMiniGameDoll > 0,
        EGameNoticeType.EGNT_Boost => false,
        EGameNoticeType.EGNT_FirstEnterGame => marks.firstEnterGame < 1,
        EGameNoticeType.EGNT_FirstOpenSlotMachine => marks.firstOpenSlotMachine < 1,
        EGameNoticeType.EGNT_FirstActiveNew => marks.firstActiveNew < 1,
        _ => GetShowFlag(eType) > 0,
    };

    /// <summary>Whether the player holds a booster that is still marked as new.</summary>
    public static bool IsHaveShowBoost() => SaveDataRef?.PropInfos.PropInfoNodes.Exists(node => node is { First: > 0, Count: > 0 }) == true;

    /// <summary>Marks a booster as new.</summary>
    public static void SetBoostFrist(int boostID) => MarkBooster(boostID, 1);

    /// <summary>Takes the "new" mark from a booster, or with 0 from all.</summary>
    public static void ClearBoostFrist(int boostID)
    {
        if (boostID != 0)
        {
            MarkBooster(boostID, 0);
            return;
        }
        SaveDataRef?.PropInfos.PropInfoNodes.ForEach(node => node.First = 0);
        Save();
    }

    /// <summary>Whether the booster does not carry the "new" mark.</summary>
    public static bool IsFristTakeBoost(int boostID) => SaveDataRef is not null && GetPropInfoFromID(boostID) is null or { First: 0 };

    public static TmSaveData.PropInfoNode? GetPropInfoFromID(int propID)
    {
        var nodes = SaveDataRef?.PropInfos.PropInfoNodes;
        for (var i = 0; i < nodes?.Count; i++)
        {
            if (nodes[i].ID == propID)
                return nodes[i];
        }
        return null;
    }

    public static bool Owns(int item) => GetPropInfoFromID(item)?.Count > 0;

    /// <summary>Adds an empty entry for a timed booster.</summary>
    public static TmSaveData.PropInfoNode? AddInfinitePropBase(int propID)
    {
        if (SaveDataRef is not { } record)
            return null;
        var node = new TmSaveData.PropInfoNode { ID = propID };
        record.PropInfos.PropInfoNodes.Add(node);
        return node;
    }

    /// <summary>Lists the boosters held, with their counts, and answers how many kinds that is.</summary>
    public static int GetHaveAllProp(out Dictionary<int, int> PropsDic)
    {
        PropsDic = [];
        foreach (var node in SaveDataRef?.PropInfos.PropInfoNodes ?? [])
        {
            if (node.Count > 0 && StoreInfoTable.GetTypeFromPropID(node.ID) == StoreInfoTable.BoosterCategory)
                PropsDic.TryAdd(node.ID, node.Count);
        }
        return PropsDic.Count;
    }

    public static bool IsShowTaskBtnInMenu() => PlayerLevelInfoByCity(1, 1) > LevelOpen;

    public static bool IsShowMiniGameBtnInMenu() => PlayerLevelInfoByCity(1, MiniGameLevel) > LevelOpen;

    internal static int Bit(int position) => 1 << position;

    private static void MarkBooster(int boostID, int mark)
    {
        if (GetPropInfoFromID(boostID) is not { } node)
            return;
        node.First = mark;
        Save();
    }
}
