using Harborbite.Analytics;
using Harborbite.City.Buildings;
using Harborbite.City.Menu;
using Harborbite.ConfigureTable;
using Harborbite.Events;
using Harborbite.Items;
using Harborbite.Save;

namespace Harborbite.Level.Control;

/// <summary>Pays a won level by its kind, and fills in the win panel.</summary>
internal static class WinRewards
{
    private const int FeatureOpenedByWinning = 7;
    private const string NoticeGift = "EBGT_Notice";

    // The conditions by which achievements tell wins apart.
    private const int FirstStar = 11, SecondStar = 12, ThirdStar = 2, AnyWin = 9;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    public static void Pay(LevelInfo level)
    {
        switch ((LevelType)level.levelType)
        {
            case LevelType.LT_Normal:
                EventStateManager.Instance.AfterGameWinActProcess(ActivityEventType.goldenhat);
                NormaModelGameWinDone(level, PlayerRuntimeData.PlayerSelectedWorld, PlayerRuntimeData.PlayerSelectedLevel);
                break;
            case LevelType.LT_Tournament:
                EventStateManager.Instance.AfterGameWinActProcess(ActivityEventType.actTotalCount);
                TopRankingGameWinDone(level);
                break;
            case LevelType.LT_ActivityMap:
                ActivityMapLevelGameWinDone(PlayerRuntimeData.PlayerSelectedWorld, PlayerRuntimeData.PlayerSelectedLevel);
                break;
        }
    }

    private static void NormaModelGameWinDone(LevelInfo level, int city, int number)
    {
        PlayerRuntimeData.LastPassedMaxLevel(number);
        if (city == Common.InvalidValue)
            return;
        var status = AddStar(city, number);
        if (PlayerLevelData.CurTip > 0)
            Deeds.Report(EDailyTaskType.EDTT_GetTip, PlayerLevelData.CurTip);
        ReportStar(level.region, city, number, status);

        var isForCombos = level.Goal == GoalType.ForComboGolds;
        var gold = isForCombos ? PlayerLevelData.GetGameSceneComboAllGolds() : PlayerLevelData.GetGameSceneTotalGolds();
        var difficulty = Levels.GetLevelInfo(level.id)?.diff ?? 0;
        var diamonds = DrawDiamonds(level.id, difficulty);
        var paid = Wallet.Pay([new(Reward.Gold, gold), new(Reward.Diamonds, diamonds)]);
        var (keys, stars) = (Levels.GetRewardGoldenCard(level.id), Levels.GetRewardStar(level.id));
        PayKeysAndStars(keys, stars);

        var wasDoubled = PropManager.IsUseDoubleGolds;
        LevelCareer.SetPropEffectStatus();
        ReturnHeart();
        UnlockFeatures(city, number);
        var isFirstWinOfGame = (city, number, status) is (1, 1, ELevelStatus.LS_Passed1);
        AdvanceActivities(level, number, countsForRank: !isFirstWinOfGame);
        DataAnalysis.RecordMissionCompleted();

        GameModeBase.SetRewards(gold, diamonds, stars, keys);
        var (earned, tips, combos) = isForCombos
            ? (0, 0, gold)
            : (PlayerLevelData.CurEarnGolds, PlayerLevelData.CurTip, PlayerLevelData.CurComboGolds);
        LevelScreens.WinPanel?.FillInfo(new(paid)
        {
            Golds = earned,
            Tips = tips,
            ComboGolds = combos,
            IsDoubleGolds = wasDoubled,
            Diamonds = diamonds,
            HardBonus = difficulty,
            Tickets = stars,
            Keys = keys,
        });
        CheckNoticeGiftAct(level.id);
    }

    private static void TopRankingGameWinDone(LevelInfo level)
    {
        var diamonds = Math.Max(1, Levels.GetRewardDiamond(level.id));
        FinishEventLevel(Wallet.Pay([new(Reward.Diamonds, diamonds)]));
        DataAnalysis.RecordMissionCompleted();
    }

    private static void ActivityMapLevelGameWinDone(int map, int number)
    {
        if (Levels.CheckLevelIsCheckPoint(map, number))
            Deeds.Report(EActivityTaskType.ChristmasPassedCheckPoint);
        var paid = Wallet.Pay(Reward.Package(Levels.GetCheckPointReward(map, number)));
        PlayerRuntimeData.UpdateActivityMapMaxLevel(map, number);
        FinishEventLevel(paid);
    }

    private static void FinishEventLevel(Payment paid)
    {
        Deeds.Report(EDailyTaskType.EDTT_CompletedLevel);
        LevelCareer.SetPropEffectStatus();
        if (ReturnHeart())
            Deeds.Report(EDailyTaskType.EDTT_ReduceHeart, -1);
        LevelScreens.WinPanel?.FillInfo(new(paid)
        {
            Diamonds = paid.CountOf(Reward.Diamonds),
            Tokens = paid.Rewards.LastOrDefault(reward => Common.ActivityCurrencyArray.Contains(reward.Item)),
        });
    }

    /// <summary>Answers the level's status after the win.</summary>
    private static ELevelStatus AddStar(int city, int number)
    {
        var before = PlayerRuntimeData.GetCityLevelStatus(number);
        if (before == (int)ELevelStatus.LS_Usable && number == Levels.GetMaxLevelInCity(city))
            Global.IsPassedMaxLevel = true;
        GameModeBase.PrevLevelState = before;
        Deeds.Report(EDailyTaskType.EDTT_CollectStar);
        if (before == (int)ELevelStatus.LS_Passed2)
            Deeds.Report(EDailyTaskType.EDTT_Completed3StarLevel);
        Deeds.Report(EDailyTaskType.EDTT_CompletedLevel);
        PlayerRuntimeData.PlayerLevelInfo(number, before + 1);
        return (ELevelStatus)PlayerRuntimeData.GetCityLevelStatus(number);
    }

    private static void ReportStar(int restaurant, int city, int number, ELevelStatus status)
    {
        if (status >= ELevelStatus.LS_Passed1)
        {
            var condition = status switch { ELevelStatus.LS_Passed1 => FirstStar, ELevelStatus.LS_Passed2 => SecondStar, _ => ThirdStar };
            PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_FinishedLevel, condition, number);
            PlayerRuntimeData.SetScore(status - ELevelStatus.LS_Usable, true);
        }
        if ((city, number, status) is (Common.contUnlockAchievementCity, Common.contUnlockAchievementLevel, ELevelStatus.LS_Passed1))
            PlayerRuntimeData.sIsFirstUnlockAchievement = true;
        if (status == ELevelStatus.LS_Passed3 && PlayerRuntimeData.IsPassedAllDiffFromRestautant(restaurant))
            PlayerRuntimeData.sCongratulateRestaurant = restaurant;
        PlayerRuntimeData.sIsLondonFirstLevel = (city, number) is ((int)EWorldType.WT_London, 1);
        PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_FinishedLevel, AnyWin, number);
    }

    private static int DrawDiamonds(int levelId, int difficulty)
    {
        var (diamonds, chance) = (Levels.GetRewardDiamond(levelId), Levels.GetRewardDiamondDrop(levelId));
        return diamonds <= 0 || (chance < 1 && chance <= Rng.Value) ? 0 : diamonds + difficulty;
    }

    private static void PayKeysAndStars(int keys, int stars)
    {
        Global.LevelTK = stars > 0 ? Global.WonTicket : keys > 0 ? Global.WonKey : default;
        if (keys > 0)
        {
            CityBuilding.isFristUnlock = true;
            Deeds.Report(EDailyTaskType.EDTT_CollectKey);
            PlayerRuntimeData.PlayerKeys(keys);
        }
        if (stars > 0)
        {
            Deeds.Report(EDailyTaskType.EDTT_CollectTicket);
            Wallet.Pay([new(Reward.Tickets, stars)]).HoldWhile(() => Global.LevelTK == Global.WonTicket);
        }
    }

    private static bool ReturnHeart()
    {
        if (!PlayerRuntimeData.IsHeartOnUse)
            return false;
        PlayerRuntimeData.PlayerEnergy(1);
        PlayerRuntimeData.IsHeartOnUse = false;
        return true;
    }

    private static void UnlockFeatures(int city, int number)
    {
        if (PlayerRuntimeData.IsCanUsableMiniGameSlotMachine())
            PlayerRuntimeData.UnlockMiniGame(EMiniGameType.EMGT_SlotMachine);
        if (UnOpenFuncManager.Instance.IsUnlock(FeatureOpenedByWinning, city, number) == EUnOpenState.Normal)
            UnOpenFuncManager.Instance.AddFuncOpen(FeatureOpenedByWinning);
    }

    private static void AdvanceActivities(LevelInfo level, int number, bool countsForRank)
    {
        LevelCareer.CountScoreRankFailure(-1);
        if (countsForRank)
            PlayerRuntimeData.sTopActMag.IncScoreRankActivityProgress(number, level.id);
        for (var kind = ELocalActType.ELAT_None; kind <= ELocalActType.ELAT_Drink; kind++)
            LevelCareer.AdvanceLocalActivity(kind, 1);
    }

    /// <summary>Starts the clock of the first special offer, once the player has come far enough.</summary>
    private static void CheckNoticeGiftAct(int levelId)
    {
        if (PlayerRuntimeData.GetNoticeGiftEndTime() > 0)
            return;
        PlayerRuntimeData.GetNotictGiftDDNAInfo(NoticeGift, out var fromLevel, out var seconds);
        if (fromLevel == 0 || seconds == 0)
            (fromLevel, seconds) = (Common.DefNoticeGiftUnlockLevelUID, Common.DefNoticeGiftCdTime);
        if (levelId >= fromLevel)
            PlayerRuntimeData.SetNoticeGiftEndTime(seconds);
    }
}
