using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.Utilities;
using Harborbite.Events.Contests;
using Harborbite.Events.GoldenHat;
using Harborbite.Events.Tournament;
using Harborbite.Items;
using Harborbite.Online;
using Harborbite.Retention.Jackpot;
using Harborbite.Retention.Slots;
using Harborbite.Save;
using static Harborbite.ConfigureTable.EDailyTaskType;

namespace Harborbite.Retention.Daily;

/// <summary>Draws the tasks of a day: some kinds in their hardest form, the others in an easier one. No kind comes twice.</summary>
internal static class DailyTaskDraw
{
    private const float HardShare = 0.4f;
    private const int MaxStars = 3;

    /// <summary>How many pulls of the slot machine it takes to be fairly sure of a booster.</summary>
    private const int PullsPerBooster = 15;

    /// <summary>How many glasses customers order in a level, at least.</summary>
    private const int JuicesALevel = 3;

    /// <summary>How many keys a player wins on most days.</summary>
    private const int KeysADay = 3;

    private const int DiamondsPerOneToSpend = 5;

    /// <summary>What has to be left of an event for a task that asks for it.</summary>
    private const int SecondsForEvent = 72000;

    /// <summary>A new day may begin on an event's map, whose levels count for no daily task.</summary>
    private static int City => PlayerRuntimeData.GetLastActiveCity();

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    /// <summary>The next star of each level that the player has reached and not finished.</summary>
    private static IEnumerable<LevelInfo> StarsToWin
    {
        get
        {
            for (int level = 1; level <= Levels.GetMaxLevelInCity(City); level++)
            {
                int nextStar = PlayerRuntimeData.GetCityLevelStatus(City, level);
                if (nextStar is > 0 and <= MaxStars)
                    yield return Levels.GetLevelInfo(City, level, nextStar)!;
            }
        }
    }

    /// <summary>The ids in ascending order; fewer than asked for when the player can do too few kinds.</summary>
    public static List<int> Draw(int count)
    {
        var rows = CDManager.Table<DailyTaskInfoTable>().DailyTaskInfos.Values.Where(IsDailyTaskEnable);
        List<List<DailyTaskInfo>> kinds = [.. rows.GroupBy(row => row.completeType).Select(kind => kind.ToList())];
        int hardCount = (int)MathF.Round(count * HardShare);
        List<List<DailyTaskInfo>> hardKinds = GameUtility.RandomList(Math.Min(hardCount, kinds.Count), kinds);
        List<List<DailyTaskInfo>> easierKinds = GameUtility.RandomList(Math.Min(count - hardCount, kinds.Count), kinds);
        List<int> drawn = [.. hardKinds.Select(kind => kind[^1].id), .. easierKinds.Select(kind => DrawEasierRow(kind).id)];
        drawn.Sort();
        return drawn;
    }

    /// <summary>The rows of a kind grow harder, and the last is left out unless it is the only one.</summary>
    private static DailyTaskInfo DrawEasierRow(List<DailyTaskInfo> kind) => kind[Rng.Range(0, Math.Max(1, kind.Count - 1))];

    /// <summary>Whether this player can do the task today.</summary>
    private static bool IsDailyTaskEnable(DailyTaskInfo row) =>
        row is { flag: not ((int)EDailyTaskFlag.EDTF_Close or (int)EDailyTaskFlag.EDTF_Target), completeType: > 0 }
        && PlayerRuntimeData.PlayerPassedMaxLevel(City) >= row.unlockLv
        && AmountLeft((EDailyTaskType)row.completeType) >= row.completeParam;

    /// <summary>How much of what a task asks for is left to the player. What comes with every level has no end.</summary>
    public static int AmountLeft(EDailyTaskType kind) => kind switch
    {
        EDTT_InviteFriend or EDTT_SendHeartToFriend => Global.FBPFmanager.IsPFLogined(social: true) ? int.MaxValue : 0,
        EDTT_CollectStar or EDTT_CompletedLevel => SumOverLevels((_, won) => MaxStars - won),
        EDTT_Completed3StarLevel => SumOverLevels((_, won) => won < MaxStars ? 1 : 0),
        EDTT_CollectKey => SumOverLevels((level, won) => won < Levels.GetRewardGoldenCardSubLevel(City, level) ? 1 : 0),
        EDTT_CollectTicket => SumOverLevels((level, won) =>
            Enumerable.Range(won + 1, MaxStars - won).Count(subLevel => Levels.GetRewardStar(City, level, subLevel) > 0)),
        EDTT_GetGoodTimes => StarsToWin.Sum(level => level.goals.likes),
        EDTT_OrangeJuice => JuicesALevel * StarsToWin.Count(level => level.region == DailyTaskShortcut.JuiceRestaurant),
        EDTT_Upgrade => UpgradesLeft(),
        EDTT_UseProp => BoostersOwned(),
        EDTT_UseDoubleGolds => ReadyToUse(EProp.EP_PropGreenFood),
        EDTT_UseCutDownCookTime => ReadyToUse(EProp.EP_PropSpeed),
        EDTT_UseNoBurn => ReadyToUse(EProp.EP_PropNoBurn),
        // Only who has plenty is asked to spend some.
        EDTT_SpendDiamond => PlayerRuntimeData.PlayerDiamons() / DiamondsPerOneToSpend,
        EDTT_UnlockBuilding => KeysToNextBuilding() <= KeysADay ? 1 : 0,
        // Nobody should have to lose a heart for it.
        EDTT_WatchHeartAds => PlayerRuntimeData.HasRoomForHearts ? int.MaxValue : 0,
        EDTT_PlaySlot => SlotMachine.PullsInHand,
        EDTT_SlotRewardProp => SlotMachine.PullsInHand / PullsPerBooster,
        EDTT_ReplaceNewSkin => PlayerRuntimeData.SaveDataRef?.YachtInfo.ActivatedYachtItems.Count > 0 ? int.MaxValue : 0,
        EDTT_PlayedLuckyWheel => JackpotLuckyWheelManager.Instance.SecondsLeft > SecondsForEvent ? 1 : 0,
        EDTT_PlayStageClearEvent => WinsFor(TournamentActivity.Instance),
        EDTT_WinningGoldenHat => WinsFor(GoldenHatActivity.Instance),
        _ => int.MaxValue,
    };

    /// <summary>A contest that the player has joined counts any number of wins, if it goes on for long enough.</summary>
    private static int WinsFor(EventActivityBaseManager contest) =>
        contest.IsRunning && contest.GetEndtimeRemainTime() > SecondsForEvent ? int.MaxValue : 0;

    /// <summary>Hands each level of the city over with the number of its stars that are won.</summary>
    private static int SumOverLevels(Func<int, int, int> left) =>
        Enumerable.Range(1, Levels.GetMaxLevelInCity(City))
            .Sum(level => left(level, Math.Clamp(PlayerRuntimeData.GetCityLevelStatus(City, level) - 1, 0, MaxStars)));

    private static int UpgradesLeft()
    {
        int restaurant = PlayerRuntimeData.PlayerCanSelectShopType();
        return Upgrade.DevicesOf(restaurant).Concat(Upgrade.IngredientsOf(restaurant))
            .Where(upgrade => !upgrade.IsLocked).Sum(upgrade => upgrade.MaxLevel - upgrade.Level);
    }

    /// <summary>A building takes the keys of a block of levels. Beyond reach once the city's last one stands.</summary>
    private static int KeysToNextBuilding()
    {
        int keys = PlayerRuntimeData.PlayerKeysInCity(City);
        int missing = LevelInfoTable.LevelsPerBlock - keys % LevelInfoTable.LevelsPerBlock;
        return keys + missing < Levels.GetCurrentCityMaxKey(City) ? missing : int.MaxValue;
    }

    private static int ReadyToUse(EProp booster) => Booster.IsUnlocked((int)booster) ? PropManager.GetPropCount((int)booster) : 0;

    private static int BoostersOwned()
    {
        PlayerRuntimeData.GetHaveAllProp(out Dictionary<int, int> boosters);
        return (int)Math.Min(int.MaxValue, boosters.Values.Sum(count => (long)count));
    }
}
