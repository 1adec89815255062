/*
 * Reads and writes the one-time marks kept in the save record's FI, and passes booster marks on to
 * the item entries, where each booster carries its own. SetShowFlag writes a mark, GetShowFlag
 * gives a badge's raw value, and IsShowNotice turns either sort of mark into yes or no. The two
 * sorts run in opposite directions: a badge is raised above 0, while a first time is still to come
 * below 1. Without a loaded save, writing does nothing and the questions answer -1 or false.
 */
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>The one-time marks: badges that are raised, and first times that are still to come.</summary>
public static class NoticeSave
{
    extension(PlayerRuntimeData)
    {
        /// <summary>
        /// Sets a mark; for <see cref="EGameNoticeType.EGNT_Boost"/>, <paramref name="param"/> is the booster (0 clears all).
        /// </summary>
        public static void SetShowFlag(EGameNoticeType eType, int value, int param = 0)
        {
            if (SaveDataRef is not { FI: var marks })
                return;
            switch (eType)
            {
                // Sets the six badge fields only. The first-time marks and the marks on the
                // booster entries keep their values.
                case EGameNoticeType.EGNT_All:
                    marks.firstTakeBoost = value;
                    marks.firstAchievement = value;
                    marks.firstHome = value;
                    marks.firstMap = value;
                    marks.firstMiniGameSlot = value;
                    marks.firstMiniGameDoll = value;
                    break;
                // Must stand before the unguarded booster case, which takes every value other than
                // 1 as a clear. Both booster cases save at once through their helpers; the other
                // cases only change the record.
                case EGameNoticeType.EGNT_Boost when value == 1:
                    PlayerRuntimeData.SetBoostFrist(param);
                    break;
                case EGameNoticeType.EGNT_Boost:
                    PlayerRuntimeData.ClearBoostFrist(param);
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
        public static int GetShowFlag(EGameNoticeType eType)
        {
            if (SaveDataRef is not { FI: var marks })
                return -1;
            // The booster answer is worked out from the items, so a marked booster with a count of
            // 0 gives 0.
            return eType switch
            {
                EGameNoticeType.EGNT_Boost => PlayerRuntimeData.IsHaveShowBoost() ? 1 : 0,
                EGameNoticeType.EGNT_Achi => marks.firstAchievement,
                EGameNoticeType.EGNT_Home => marks.firstHome,
                EGameNoticeType.EGNT_Map => marks.firstMap,
                EGameNoticeType.EGNT_MiniGameSlotMachine => marks.firstMiniGameSlot,
                EGameNoticeType.EGNT_MiniGameDollMachine => marks.firstMiniGameDoll,
                _ => -1,
            };
        }

        /// <summary>Whether a badge is raised, or a first time is still to come.</summary>
        public static bool IsShowNotice(EGameNoticeType eType)
        {
            if (SaveDataRef is not { FI: var marks })
                return false;
            // A first time with 0 stored answers true, and false once it is set to 1. In the last
            // arm, the -1 of a kind without a badge becomes false.
            return eType switch
            {
                EGameNoticeType.EGNT_All => HasBadge(marks),
                EGameNoticeType.EGNT_Boost => false,
                EGameNoticeType.EGNT_FirstEnterGame => marks.firstEnterGame < 1,
                EGameNoticeType.EGNT_FirstOpenSlotMachine => marks.firstOpenSlotMachine < 1,
                EGameNoticeType.EGNT_FirstActiveNew => marks.firstActiveNew < 1,
                _ => GetShowFlag(eType) > 0,
            };
        }

        public static bool IsShowTaskBtnInMenu() => PlayerLevelInfoByCity(1, 1) > LevelOpen;
    }

    /// <summary>
    /// Reads the same six fields that EGNT_All writes, so setting that kind to 0 makes this false.
    /// A new badge field belongs in both places.
    /// </summary>
    private static bool HasBadge(TmSaveData.FirstInfo marks) =>
        marks.firstTakeBoost > 0 || marks.firstAchievement > 0 || marks.firstHome > 0 || marks.firstMap > 0
        || marks.firstMiniGameSlot > 0 || marks.firstMiniGameDoll > 0;
}
