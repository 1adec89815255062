using Harborbite.ConfigureTable;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>The items that the player holds, and which of them are still marked as new.</summary>
public static class ItemSave
{
    extension(PlayerRuntimeData)
    {
        /// <summary>Whether the player holds a booster that is still marked as new.</summary>
        public static bool IsHaveShowBoost() =>
            SaveDataRef?.PropInfos.PropInfoNodes.Exists(node => node is { First: > 0, Count: > 0 }) == true;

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
            PlayerRuntimeData.Save();
        }

        /// <summary>Whether the booster does not carry the "new" mark.</summary>
        public static bool IsFristTakeBoost(int boostID) => SaveDataRef is not null && (GetPropInfoFromID(boostID) is null or { First: 0 });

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
    }

    private static void MarkBooster(int boostID, int mark)
    {
        if (GetPropInfoFromID(boostID) is not { } node)
            return;
        node.First = mark;
        PlayerRuntimeData.Save();
    }
}
