using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>What the player has already been shown or asked.</summary>
public static class SeenSave
{
    extension(PlayerRuntimeData)
    {
        public static int GetEnterHomeCount() => SaveDataRef?.EnterHomeCount ?? -1;

        public static void SetEnterHomeCount(int Count) => SaveDataRef?.EnterHomeCount = Count;

        /// <summary>The marks of the rate-us prompt; without a save all are set, so that it keeps quiet.</summary>
        public static int GetCanAutoRateUs() => SaveDataRef?.HaveRateUs ?? byte.MaxValue;

        public static void SetCanAutoRateUs(int Flag)
        {
            SaveDataRef?.HaveRateUs |= Flag;
            PlayerRuntimeData.Save();
        }

        /// <summary>Notes that an item's unlocking was shown.</summary>
        public static void AddItemToDic(string id)
        {
            if (SaveDataRef is { } record)
                (record.ItemUnlock ??= []).TryAdd(id, 1);
        }

        public static bool GetItemDic(string id) => SaveDataRef?.ItemUnlock?.ContainsKey(id) == true;

        /// <summary>
        /// Whether the unlock animation of a device or an ingredient has played in the restaurant <paramref name="type"/>.
        /// </summary>
        public static bool CheckHasAniIDs(string type, int id) =>
            SaveDataRef?.DeviceIngredientIDs.GetValueOrDefault(type)?.Contains(id) == true;

        /// <summary>Notes an unlock animation; only the restaurant of the last call keeps its notes.</summary>
        public static void AddHasAniIDs(string type, int id)
        {
            if (SaveDataRef is not { DeviceIngredientIDs: var shown })
                return;
            if (!shown.TryGetValue(type, out var ids))
            {
                shown.Clear();
                ids = [];
                shown[type] = ids;
            }
            ids.Add(id);
            PlayerRuntimeData.Save();
        }
    }
}
