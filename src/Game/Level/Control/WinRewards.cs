/*
 * Turns a won level into payments, task and achievement reports, and a LevelOutcome. Pay chooses
 * the branch by level type: a normal level stores a star and pays gold, diamonds, keys and
 * tickets, while tournament and activity map levels pay their own reward and then share
 * FinishEventLevel. The normal branch reads the attempt's earnings from PlayerLevelData, and
 * progress goes to PlayerRuntimeData.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;

namespace Harborbite.Level.Control;

/// <summary>Pays a won level by its kind, and fills in the win panel.</summary>
internal static class WinRewards
{
    // The conditions by which achievements tell wins apart.
    private const int FirstStar = 11, SecondStar = 12, ThirdStar = 2, AnyWin = 9;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    public static LevelOutcome Pay(LevelInfo level)
    {
        var win = new LevelOutcome(level, LevelEnding.Won);
        int world = PlayerRuntimeData.PlayerSelectedWorld;
        int number = PlayerRuntimeData.PlayerSelectedLevel;
        // Other level types pay nothing here and get back the outcome with just the level and its
        // ending.
        return (LevelType)level.levelType switch
        {
            LevelType.LT_Normal => NormaModelGameWinDone(win, world, number),
            LevelType.LT_Tournament => TopRankingGameWinDone(win),
            LevelType.LT_ActivityMap => ActivityMapLevelGameWinDone(win, world, number),
            _ => win,
        };
    }

    private static LevelOutcome NormaModelGameWinDone(LevelOutcome win, int city, int number)
    {
        var level = win.Level;
        // Read before AddStar raises the stored status, since both the new star and StatusBefore
        // are worked out from the old value.
        int before = PlayerRuntimeData.GetCityLevelStatus(number);
        PlayerRuntimeData.LastPassedMaxLevel(number);
        // Without a valid city the win ends here: LastPassedMaxLevel has been told, but no star,
        // report or payment follows.
        if (city == Common.InvalidValue)
            return win;
        var status = AddStar(number, before);
        if (PlayerLevelData.CurTip > 0)
            TaskEvents.Report(EDailyTaskType.EDTT_GetTip, PlayerLevelData.CurTip);
        ReportStar(level.region, number, status);

        var isForCombos = level.Goal == GoalType.ForComboGolds;
        var gold = isForCombos ? PlayerLevelData.GetGameSceneComboAllGolds() : PlayerLevelData.GetGameSceneTotalGolds();
        var difficulty = Levels.GetLevelInfo(level.id)?.diff ?? 0;
        var diamonds = DrawDiamonds(level.id, difficulty);
        var paid = Wallet.Pay([new(Reward.Gold, gold), new(Reward.Diamonds, diamonds)]);
        int keys = Levels.GetRewardGoldenCard(level.id);
        int stars = Levels.GetRewardStar(level.id);
        PayKeysAndStars(keys, stars);

        // Copied before SetPropEffectStatus runs, so the panel gets the flag as it stood when the
        // gold was paid.
        var wasDoubled = PropManager.IsUseDoubleGolds;
        LevelAttempt.SetPropEffectStatus();
        TryReturnHeart();
        DataAnalysis.RecordMissionCompleted();

        // The rewards are paid by now, so a missing panel costs only the display. For a combo goal
        // the whole sum goes under ComboGolds, with Golds and Tips at 0.
        LevelScreens.WinPanel?.FillInfo(new(paid)
        {
            Golds = isForCombos ? 0 : PlayerLevelData.CurEarnGolds,
            Tips = isForCombos ? 0 : PlayerLevelData.CurTip,
            ComboGolds = isForCombos ? gold : PlayerLevelData.CurComboGolds,
            IsDoubleGolds = wasDoubled,
            Diamonds = diamonds,
            HardBonus = difficulty,
            Tickets = stars,
            Keys = keys,
        });
        // PayKeysAndStars skips amounts below 1, and the clamp to 0 makes the outcome agree with
        // that.
        return win with { StatusBefore = before, Gold = gold, Diamonds = diamonds, Keys = Math.Max(0, keys), Tickets = Math.Max(0, stars) };
    }

    private static LevelOutcome TopRankingGameWinDone(LevelOutcome win)
    {
        // A tournament win pays at least one diamond: a table entry of 0 becomes 1.
        var diamonds = Math.Max(1, Levels.GetRewardDiamond(win.Level.id));
        var outcome = FinishEventLevel(win, Wallet.Pay([new(Reward.Diamonds, diamonds)]));
        DataAnalysis.RecordMissionCompleted();
        return outcome;
    }

    private static LevelOutcome ActivityMapLevelGameWinDone(LevelOutcome win, int map, int number)
    {
        if (Levels.CheckLevelIsCheckPoint(map, number))
            TaskEvents.Report(EActivityTaskType.ChristmasPassedCheckPoint);
        return FinishEventLevel(win, Wallet.Pay(Reward.Package(Levels.GetCheckPointReward(map, number))));
    }

    /// <summary>
    /// The caller has already paid the rewards. The diamonds are counted back from that payment, so
    /// a mixed package and a plain sum are handled alike.
    /// </summary>
    private static LevelOutcome FinishEventLevel(LevelOutcome win, Payment paid)
    {
        TaskEvents.Report(EDailyTaskType.EDTT_CompletedLevel);
        LevelAttempt.SetPropEffectStatus();
        if (TryReturnHeart())
            TaskEvents.Report(EDailyTaskType.EDTT_ReduceHeart, -1);
        int diamonds = paid.CountOf(Reward.Diamonds);
        LevelScreens.WinPanel?.FillInfo(new(paid)
        {
            Diamonds = diamonds,
            Tokens = paid.Rewards.LastOrDefault(reward => Common.ActivityCurrencyArray.Contains(reward.Item)),
        });
        return win with { Diamonds = diamonds };
    }

    /// <summary>Returns the level's status after the win.</summary>
    private static ELevelStatus AddStar(int number, int before)
    {
        TaskEvents.Report(EDailyTaskType.EDTT_CollectStar);
        // Two stars before means that this win brings the third.
        if (before == (int)ELevelStatus.LS_Passed2)
            TaskEvents.Report(EDailyTaskType.EDTT_Completed3StarLevel);
        TaskEvents.Report(EDailyTaskType.EDTT_CompletedLevel);
        PlayerRuntimeData.PlayerLevelInfo(number, before + 1);
        // Read back rather than taken as before + 1, so that ReportStar works with the status as
        // stored.
        return (ELevelStatus)PlayerRuntimeData.GetCityLevelStatus(number);
    }

    private static void ReportStar(int restaurant, int number, ELevelStatus status)
    {
        if (status >= ELevelStatus.LS_Passed1)
        {
            var condition = status switch
            {
                ELevelStatus.LS_Passed1 => FirstStar,
                ELevelStatus.LS_Passed2 => SecondStar,
                _ => ThirdStar,
            };
            PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_FinishedLevel, condition, number);
            PlayerRuntimeData.SetScore(status - ELevelStatus.LS_Usable, true);
        }
        // Relies on AddStar having stored this win before the restaurant is checked.
        if (status == ELevelStatus.LS_Passed3 && PlayerRuntimeData.IsPassedAllDiffFromRestautant(restaurant))
            PlayerRuntimeData.sCongratulateRestaurant = restaurant;
        // Sent besides the star's own event, so a win with a star sends two.
        PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_FinishedLevel, AnyWin, number);
    }

    private static int DrawDiamonds(int levelId, int difficulty)
    {
        int diamonds = Levels.GetRewardDiamond(levelId);
        if (diamonds <= 0)
            return 0;
        float chance = Levels.GetRewardDiamondDrop(levelId);
        // A chance of 1 or more needs no draw. Difficulty only raises a won amount: 2 diamonds at
        // difficulty 1 give 3 or nothing.
        bool isWon = chance >= 1 || Rng.Value < chance;
        return isWon ? diamonds + difficulty : 0;
    }

    private static void PayKeysAndStars(int keys, int stars)
    {
        if (keys > 0)
        {
            TaskEvents.Report(EDailyTaskType.EDTT_CollectKey);
            PlayerRuntimeData.PlayerKeys(keys);
        }
        if (stars > 0)
        {
            TaskEvents.Report(EDailyTaskType.EDTT_CollectTicket);
            Wallet.Pay([new(Reward.Tickets, stars)]).HoldWhile(() => LevelOutcome.Waiting?.Tickets > 0);
        }
    }

    private static bool TryReturnHeart()
    {
        if (!PlayerRuntimeData.IsHeartOnUse)
            return false;
        PlayerRuntimeData.PlayerEnergy(1);
        // Clearing the flag keeps a second call from returning the same heart again.
        PlayerRuntimeData.IsHeartOnUse = false;
        return true;
    }
}
