using Harborbite.ConfigureTable;
using Harborbite.Save;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Retention.Slots;

/// <summary>What the save keeps of the slot machine.</summary>
public static class SlotMachineSave
{
    /// <summary>The main level of the first city that opens the mini games.</summary>
    public const int MiniGameLevel = 9;

    private const int SecondsBetweenVideos = 4 * 60 * 60;

    extension(PlayerRuntimeData)
    {
        public static void ResetSlotMachineFreeTimes() =>
            SaveDataRef?.SlotMachineFreeTimes = CDManager.Table<YachtDecoInfoTable>().GetHomeItemPowerID(YachtDecoInfoTable.SlotMachineID);

        public static int GetMiniGameStatus() => SaveDataRef?.UnlockedMiniGame ?? 0;

        public static void SetMiniGameStatus(EMiniGameType gType, int status)
        {
            SaveDataRef?.UnlockedMiniGame = status == 1 ? GetMiniGameStatus() | Bit((int)gType) : GetMiniGameStatus() & ~Bit((int)gType);
            PlayerRuntimeData.Save();
        }

        public static bool IsUnlockedMiniGame(EMiniGameType gType) => (GetMiniGameStatus() & Bit((int)gType)) != 0;

        /// <summary>Unlocks a mini game and raises the badge; false when it was unlocked before.</summary>
        public static bool UnlockMiniGame(EMiniGameType gType)
        {
            if (SaveDataRef is null || IsUnlockedMiniGame(gType))
                return false;
            PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_MiniGameSlotMachine, 1);
            SetMiniGameStatus(gType, 1);
            return true;
        }

        public static bool IsCanUsableMiniGameSlotMachine() => IsShowMiniGameBtnInMenu();

        public static bool IsShowMiniGameBtnInMenu() => PlayerLevelInfoByCity(1, MiniGameLevel) > LevelOpen;

        /// <summary>Whether the slot machine's first play is behind the player.</summary>
        public static bool IsSlotFirstPlay() => SaveDataRef is { SlotPlayed: not 0 };

        public static void SlotPlayed(int isPlayed) => SaveDataRef?.SlotPlayed = isPlayed;

        /// <summary>
        /// The seconds until the slot machine's advertisement is ready. When it is, this counts as watching it, unless only checked.
        /// </summary>
        public static int WatchSlotMachineAdv(bool checkOnly)
        {
            if (SaveDataRef is not { } record)
                return SecondsBetweenVideos;
            if (SaveDates.Parse(record.LastWatchAdv) is { } watched)
            {
                var elapsed = SaveDates.SecondsBetween(watched, Global.GetLocalTime());

                // After the clock was set back, the wait begins again rather than lasting until the clock has caught up.
                if (elapsed < 0)
                    record.LastWatchAdv = NowText;
                if (elapsed < SecondsBetweenVideos)
                    return SecondsBetweenVideos - (int)Math.Max(elapsed, 0);
            }
            if (!checkOnly)
                record.LastWatchAdv = NowText;
            return 0;
        }
    }
}
