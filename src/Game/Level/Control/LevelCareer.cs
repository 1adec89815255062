using Harborbite.ConfigureTable;
using Harborbite.Events;
using Harborbite.Items;
using Harborbite.Retention;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Level.Control;

/// <summary>What one try at a level means for the player's hearts, winning streak and events.</summary>
internal sealed class LevelCareer
{
    private const int ScoreRankEvent = 2;

    private int winningStreakNum;
    private int battlePassScore = -1;

    /// <summary>Levels of the festival map count for no other event.</summary>
    public static bool CheckIsAddAdditionalScore => !Common.CheckIsActivityWorld(PlayerRuntimeData.PlayerSelectedWorld);

    /// <summary>Every try counts as a failure from its start, so that quitting does not help; a win takes it back.</summary>
    public static void CountScoreRankFailure(int change)
    {
        if (Global.ServerEvents is [{ ActType: ScoreRankEvent }])
            PlayerRuntimeData.IncGameFailureToScoreRank(GameModeBase.CurLevelTableID, change);
    }

    /// <summary>Moves a local activity on, if one of this kind runs and is not finished. Answers whether it did.</summary>
    public static bool AdvanceLocalActivity(ELocalActType kind, int by)
    {
        var activities = PlayerRuntimeData.sLocalActMag;
        var id = activities.GetActivityIDFromType(kind);
        if (!activities.IsUsableActivity(kind) || activities.IsFinishedActivity(id))
            return false;
        activities.UpdateActivityProgress(id, by, true);
        return true;
    }

    /// <summary>Ends the effects of the level's boosters, and its combo figures.</summary>
    public static void SetPropEffectStatus()
    {
        PropManager.Init();
        ComboInfoTable.RestActivityCombo();
    }

    /// <summary>Stakes a heart and the winning streak. Only a win gives them back.</summary>
    public void Enter()
    {
        PlayerRuntimeData.IsHeartOnUse = !PropManager.IsUseSuperHeart;
        if (PlayerRuntimeData.IsHeartOnUse)
        {
            PlayerRuntimeData.PlayerEnergy(-1);
            Deeds.Report(EDailyTaskType.EDTT_ReduceHeart);
        }
        winningStreakNum = PlayerRuntimeData.GetDailyWinningStreaking();
        SetStreak(0);
        PlayerRuntimeData.Save();
    }

    /// <summary>Reminds the player of the golden hats, and notes what the level is worth to the season pass.</summary>
    public void JoinEvents(Action pause, Action resume)
    {
        if (!CheckIsAddAdditionalScore)
            return;
        if (GoldenHatActivity.Instance.GetActivityStatus() == EventActivityStatus.IsAcitve && !BeginnerGuideManager.IsTutorialOpening)
            UIManager.Open(new GoldenHatLevelBeginRemindPanel.Args(pause, resume));

        var (pass, level) = (BattlePassActivity.Instance, GameModeBase.CurLevelTableID);
        battlePassScore = pass.GetBattlePassWinScore(level);
        if (pass.CheckBattlePassIsFirstWin(level))
            pass.SetIsFirstLevel(true);
        pass.CheckUpdateBattlePassFirstWinList(level);
    }

    public void Win(LevelInfo level)
    {
        if (PlayerLevelData.CurBurnedCount < 1 || PropManager.IsUseAddMoreChance)
            Deeds.Report(EDailyTaskType.EDTT_CantBurnAndPassedLevel);
        CheckActivityScore(isWin: true);
        WinRewards.Pay(level);
        SetStreak(winningStreakNum + 1);
        PlayerRuntimeData.IsPlayReduceEnergy = false;
    }

    public void Lose(bool scoresEvents)
    {
        SetPropEffectStatus();
        if (!BeginnerGuideManager.IsTutorialOpening)
            AdvanceLocalActivity(ELocalActType.ELAT_Uninterrupt, -1);
        if (scoresEvents)
            CheckActivityScore(isWin: false);

        // A loss costs a heart even if the one that was staked has grown back meanwhile.
        PlayerRuntimeData.IsPlayReduceEnergy = !PropManager.IsUseSuperHeart;
        if (!PropManager.IsUseSuperHeart && PlayerRuntimeData.PlayerEnergy() == Common.GetPlayerMaxEnergy())
            PlayerRuntimeData.PlayerEnergy(-1);
        PlayerRuntimeData.IsHeartOnUse = false;
        PlayerRuntimeData.Save();
        Global.SaveNetData();
        if (!scoresEvents)
            return;
        Global.IsWantGetTicket = false;
        EventStateManager.Instance.RefreshActivitySeverData();
    }

    private static void SetStreak(int wins)
    {
        PlayerRuntimeData.SetDailyWinningStreaking(wins);
        Deeds.Report(EActivityTaskType.WinningStreak, wins);
    }

    private void CheckActivityScore(bool isWin)
    {
        if (!CheckIsAddAdditionalScore)
            return;
        JackpotLuckyWheelManager.Instance.RestaurantGameDoneProcess(isWin);
        if (!isWin)
            return;
        BattlePassActivity.Instance.CheckActivityScore(battlePassScore);
        FruitRunDataMgr.Instance.AddMyScore(PlayerLevelData.CurComboScore);
    }
}
