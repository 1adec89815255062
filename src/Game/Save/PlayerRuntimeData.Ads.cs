using Harborbite.Items;

namespace Harborbite.Save;

// When advertisements were watched, how many, and what the next one pays.
public static partial class PlayerRuntimeData
{
    /// <summary>The seconds between two advertisements for the slot machine.</summary>
    public const int contIntervalWatch = 4 * 60 * 60;

    public const int contMaxWatchAdsTaskCount = 5;

    private const int AdsTaskYachtGold = 150;
    private const int WatchAdsCoolDownHours = 2;
    private const int MapVideoRestSeconds = 3600;

    // The save keeps two counters in one number: "watch more" in the low four bits, normal ones in the next four.
    private const int AdCounterMax = 0xF;
    private const int NormalAdCounterShift = 4;

    /// <summary>An advertisement that the player asked for, or one more offered after it.</summary>
    public enum WatchAdsType
    {
        NormalWatch,
        WatchMore,
    }

    /// <summary>
    /// The seconds until the slot machine's advertisement is ready. When it is, this counts as watching it, unless only checked.
    /// </summary>
    public static int WatchSlotMachineAdv(bool checkOnly)
    {
        if (SaveDataRef is not { } record)
            return contIntervalWatch;
        if (SaveDates.Parse(record.LastWatchAdv) is { } watched)
        {
            var elapsed = SaveDates.SecondsBetween(watched, Global.GetLocalTime());

            // After the clock was set back, the wait begins again rather than lasting until the clock has caught up.
            if (elapsed < 0)
                record.LastWatchAdv = NowText;
            if (elapsed < contIntervalWatch)
                return contIntervalWatch - (int)Math.Max(elapsed, 0);
        }
        if (!checkOnly)
            record.LastWatchAdv = NowText;
        return 0;
    }

    /// <summary>Counts a finished home task; every second one or so brings an advertisement task, five times in all.</summary>
    public static void CompleteMainTask(int TaskID)
    {
        if (SaveDataRef is not { AdsTask: var task })
            return;
        task.TotalComplMTCount++;
        if (task.Count >= contMaxWatchAdsTaskCount || task.IsShow != 0)
            return;
        task.ActionByTask = TaskID;
        task.IsShow = Rng.Range(0, 2) == 0 ? 1 : 0;
    }

    public static bool isHaveAdsTask() => SaveDataRef is { AdsTask.IsShow: > 0 };

    /// <summary>Pays for the advertisement task on offer; false when there is none.</summary>
    public static bool CompleteAdsTask(IRewardShow? show = null)
    {
        if (SaveDataRef is not { AdsTask: { IsShow: > 0 } task })
            return false;
        task.Count++;
        task.IsShow = 0;
        Wallet.Pay([new(Reward.YachtGold, AdsTaskYachtGold)], show);
        return true;
    }

    // The setters take a date's ticks; the getters answer whole seconds since the year 1.
    public static double GetDoubEnergyBuyPlayAdsTickes() => SaveDataRef?.DoubEnergyBuyPlayAdsTickes ?? 0;

    public static void SetDoubEnergyBuyPlayAdsTickes(long playAdsTickes) =>
        SaveDataRef?.DoubEnergyBuyPlayAdsTickes = WholeSeconds(playAdsTickes);

    public static double GetDoubWinPanelAdsTickes() => SaveDataRef?.DoubWinPanelAdsTickes ?? 0;

    public static void SetDoubWinPanelAdsTickes(long playAdsTickes) => SaveDataRef?.DoubWinPanelAdsTickes = WholeSeconds(playAdsTickes);

    public static double GetDoubCityMapFirstPopAdsTickes() => SaveDataRef?.DoubCityMapFirstPopAdsTickes ?? 0;

    public static void SetDoubCityMapFirstPopAdsTickes(long playAdsTickes) =>
        SaveDataRef?.DoubCityMapFirstPopAdsTickes = WholeSeconds(playAdsTickes);

    public static double GetDoubCityMapSecondPopAdsTickes() => SaveDataRef?.DoubCityMapSecondPopAdsTickes ?? 0;

    public static void SetDoubCityMapSecondPopAdsTickes(long playAdsTickes) =>
        SaveDataRef?.DoubCityMapSecondPopAdsTickes = WholeSeconds(playAdsTickes);

    /// <summary>The seconds until each of the two videos on the map may come again; negative for one that may.</summary>
    public static double[] GetMapVideoWaits()
    {
        double restBegan = Global.GetLocalSeconds() - MapVideoRestSeconds;
        return [GetDoubCityMapFirstPopAdsTickes() - restBegan, GetDoubCityMapSecondPopAdsTickes() - restBegan];
    }

    /// <summary>Starts the cool-down of the watch-ads activity.</summary>
    public static void ReSetWatchAdsActCdTime()
    {
        SaveDataRef?.WatchAdsActCdTime = SaveDates.ToText(Global.GetLocalTime().AddHours(WatchAdsCoolDownHours));
        ReSetClearWatchAdsFlag(WatchAdsType.WatchMore);
    }

    /// <summary>Whether the cool-down is over: two hours past a mark that was itself set two hours ahead.</summary>
    public static bool CheckIfCanWatchActAds()
    {
        if (SaveDataRef is null)
            return false;
        if (SaveDates.Parse(SaveDataRef.WatchAdsActCdTime) is not { } mark)
            return true;

        // A mark further ahead than it is ever set means that the clock was set back.
        var hoursPast = (Global.GetLocalTime() - mark).TotalHours;
        if (hoursPast < -WatchAdsCoolDownHours)
            ReSetWatchAdsActCdTime();
        return hoursPast > WatchAdsCoolDownHours;
    }

    public static void ClearWatchActAdsCD() => SaveDataRef?.WatchAdsActCdTime = null;

    /// <summary>Counts a watched advertisement and answers the diamonds that the caller is to pay for it.</summary>
    public static int GetWatchAdsGetReward(WatchAdsType watchtype)
    {
        if (SaveDataRef is not { } record || !Enum.IsDefined(watchtype))
            return 0;
        var shift = watchtype == WatchAdsType.NormalWatch ? NormalAdCounterShift : 0;
        var watchedBefore = (record.WatchMoreAdsCountFlag >> shift) & AdCounterMax;
        if (watchedBefore < AdCounterMax)
            record.WatchMoreAdsCountFlag += 1 << shift;
        return (watchtype, watchedBefore) switch
        {
            (WatchAdsType.NormalWatch, 0) => 5,
            (WatchAdsType.NormalWatch, 1) => 2,
            _ => 1,
        };
    }

    public static int GetWatchMoreCount() => SaveDataRef?.WatchMoreAdsCountFlag & AdCounterMax ?? -1;

    /// <summary>Clears the "watch more" counter, or for the normal kind both.</summary>
    public static void ReSetClearWatchAdsFlag(WatchAdsType watchtype = WatchAdsType.NormalWatch)
    {
        if (watchtype == WatchAdsType.NormalWatch)
            SaveDataRef?.WatchMoreAdsCountFlag = 0;
        else if (watchtype == WatchAdsType.WatchMore)
            SaveDataRef?.WatchMoreAdsCountFlag &= ~AdCounterMax;
    }

    private static long WholeSeconds(long ticks) => ticks / TimeSpan.TicksPerSecond;
}
