/*
 * Checks whether a level may be played and, if so, makes it the current one and opens its panel.
 * Both ways in pass MayOpenLevel first; a city level must also have a usable status and lie below
 * the campaign's lock, while a festival level goes straight on with sub-level 1. OpenLevelPanel
 * stores the level number and its LevelInfo before it opens the panel, because the panel reads
 * both while it opens.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Engagement;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.City.LevelSelect;

/// <summary>The gate before the level panel: it opens only for a level that can be played.</summary>
public static class LevelPanelGate
{
    private const int NoLockedLevel = -1;

    extension(UIManager)
    {
        /// <summary>Opens the panel of a level of the selected city, for its next sub-level, if that can be played.</summary>
        public static void CheckOpenLevelPanel(int selectLevel)
        {
            if (!MayOpenLevel(selectLevel, nameof(CheckOpenLevelPanel)))
                return;
            // Within the usable range the status is also the number of the sub-level to play:
            // status 2 opens sub-level 2. A status below the range is reported, and one above
            // PerLevelMaxStatus opens nothing and is not reported.
            int status = PlayerRuntimeData.GetCityLevelStatus(selectLevel);
            if (status < (int)ELevelStatus.LS_Usable)
                ReportRefusal($"{selectLevel} LevelStatus is InvalidValue :{status}", nameof(CheckOpenLevelPanel));
            else if (status <= Common.PerLevelMaxStatus && !IsLockedByCampaign(selectLevel, subLevel: status))
                OpenLevelPanel(selectLevel, subLevel: status);
        }

        /// <summary>Opens the panel of a level of the festival map.</summary>
        public static void CheckOpenActivityLevelPanel(int selectLevel)
        {
            if (MayOpenLevel(selectLevel, nameof(CheckOpenActivityLevelPanel)))
                OpenLevelPanel(selectLevel, subLevel: 1);
        }
    }

    extension(PlayerRuntimeData)
    {
        /// <summary>The level panel is open.</summary>
        public static bool sIsSelectLevelUIOpened => UIManager.CheckPanelOpeningByName(Common.LevelSelectPanel);
    }

    private static bool MayOpenLevel(int level, string gate)
    {
        Log.Info($"[UIManager] {gate} {level}");
        // During a change of scene or a departure the request is dropped without a report, as the
        // level itself is not at fault.
        if (Global.IsJumpingScene || MapGuide.IsGoingAboard)
            return false;
        bool isValid = PlayerRuntimeData.IsVaildLevel(level);
        if (!isValid)
            ReportRefusal($"InvalidValue :{level}", gate);
        return isValid;
    }

    private static void ReportRefusal(string what, string gate) =>
        DataAnalysis.RecordLogMessage($"Error!:  Want to open LevelSelectPanel , selectLevel is {what}   UIManager.{gate}()");

    private static bool IsLockedByCampaign(int level, int subLevel)
    {
        int levelId = CDManager.Table<LevelInfoTable>().GetLevelID(PlayerRuntimeData.PlayerSelectedWorld, level, subLevel);
        int lockId = DDNAManager.GetLockLevelID(out int lastDay);
        // The lock holds from its own ID upwards: with a lock at 120, level 119 opens and 120 does
        // not. The test for -1 has to stay, since all ordinary IDs are above -1 and would count as
        // locked.
        if (lockId == NoLockedLevel || levelId < lockId)
            return false;
        Log.Warning($"Could not Open LevelSelectPanel,OpenLevel {levelId}  >= LevelLockID {lockId}. lockLeftTime is {lastDay}");
        return true;
    }

    private static void OpenLevelPanel(int level, int subLevel)
    {
        // A panel that is open or already waiting in the queue must keep its level, so this
        // returns before the selected level is overwritten.
        if (PlayerRuntimeData.sIsSelectLevelUIOpened || MultiPanelCtrl.Instance?.IsPriorityListHaveLevelPanel() == true)
            return;
        MainSceneManager.instance?.ForgetArrival();
        PlayerRuntimeData.PlayerSelectedLevel = level;
        PlayerRuntimeData.LevelInfo =
            CDManager.Table<LevelInfoTable>().GetLevelInfo(PlayerRuntimeData.PlayerSelectedWorld, level, subLevel);
        UIManager.OpenPanel(Common.LevelSelectPanel);
    }
}
