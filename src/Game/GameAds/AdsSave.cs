using Harborbite.Save;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.GameAds;

/// <summary>The cool-down of the videos that pay diamonds, and what the next one pays.</summary>
public static class AdsSave
{
    private const int WatchAdsCoolDownHours = 2;

    // The save keeps two counters in one number: "watch more" in the low four bits, normal ones in the next four.
    private const int AdCounterMax = 0xF;
    private const int NormalAdCounterShift = 4;

    extension(PlayerRuntimeData)
    {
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
    }
}
