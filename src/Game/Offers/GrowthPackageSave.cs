using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Offers;

/// <summary>What the save keeps of the growth package: one purchase, then a reward each day and a final one.</summary>
public static class GrowthPackageSave
{
    private const string GrowthPackageNotBoughtDate = "1/1/2020 0:00:00";
    private const int DefaultGrowthPackageDays = 10;

    private static TmSaveData.GrowthPackagePlayerData? GrowthPackage => SaveDataRef?.GrowthPackagePlayerData;

    extension(PlayerRuntimeData)
    {
        /// <summary>Whether an announced offer is another one than the stored one.</summary>
        public static bool CheckGrowthPackageDataRefreshState(string? title, DateTime startDate) =>
            SaveDates.Parse(GrowthPackage?.startDate) is not { } storedStart || GrowthPackage?.title != title || storedStart < startDate;

        /// <summary>Puts the package on sale, or goes on with it. The one before waits, if it was bought.</summary>
        public static void CreateNewGrowthPackageDataInfo(GrowthPackageBasicData basicData) => ChangeAndSave(SaveDataRef, record =>
        {
            TmSaveData.GrowthPackagePlayerData? known =
                SwitchPackage(record, package => package.title == basicData.title && package.startDate == basicData.startDate);
            record.GrowthPackagePlayerData = known ?? Begin(basicData);
        });

        /// <summary>One that was bought once more goes first. The days of the other wait for its end.</summary>
        public static void RepeatGrowthPackage(GrowthPackageBasicData offer) => ChangeAndSave(SaveDataRef, record =>
        {
            record.GrowthPackagePlayerData!.daysWait = true;
            SwitchPackage(record, _ => false);
            record.GrowthPackagePlayerData = Begin(offer);
        });

        /// <summary>Goes on with a package that was bought and has days left, if the present one has none.</summary>
        public static void ResumeGrowthPackage()
        {
            if (SaveDataRef is { } record && PlayerRuntimeData.GrowthDays.AreOver && record.Aside.GrowthPackages.Exists(HasDaysLeft))
                record.GrowthPackagePlayerData = SwitchPackage(record, HasDaysLeft);
        }

        internal static GrowthDays GrowthDays => new(GrowthPackage ?? new());

        public static GrowthPackageBasicData? GetGrowthPackageBasicData() => GrowthPackage is not { } stored ? null : new()
        {
            title = stored.title,
            missionUID = stored.missionUID,
            startDate = stored.startDate,
            endDateForPurchase = stored.endDateForPurchase,
            productId = stored.productId,
            basicRewardId = stored.basicRewardId,
            basicRewardCount = stored.basicRewardCount,
            discount = stored.discount,
            dailyRewardAmountList = stored.dailyRewardAmountList ?? [],
            finalRewardIdsList = stored.finalRewardIdsList ?? [],
            finalRewardAmountList = stored.finalRewardAmountList ?? [],
        };

        public static bool GetIsPurchasedBasicReward() => GrowthPackage?.isPurchasedBasicReward ?? false;

        public static DateTime GetBuyBasicRewardDate() => SaveDates.Parse(GrowthPackage?.buyBasicRewardDate) ?? DateTime.MinValue;

        /// <summary>Lets the days begin with this date. If the clock may be wrong, they wait for the player.</summary>
        public static bool SetPurchasedBasicReward(DateTime date) => ChangeAndSave(GrowthPackage, package =>
        {
            package.isPurchasedBasicReward = true;
            package.buyBasicRewardDate = SaveDates.ToText(date);
            package.firstDay = SaveDates.ToText(PlayerDay.Of(date));
            if (SaveDataRef!.Clock.Latest > 0)
                package.daysWait = true;
        });

        /// <summary>For each day, 1 once its reward was taken.</summary>
        public static List<int> GetDailyRewardIsReceived() =>
            GrowthPackage?.dailyRewardIsReceivedList ?? [.. new int[DefaultGrowthPackageDays]];

        /// <summary>Records the claim of a day (from 1); false when the offer has no such day.</summary>
        public static bool SetReceivedDailyReward(int day)
        {
            if (GrowthPackage?.dailyRewardIsReceivedList is not { } days || day < 1 || day > days.Count)
                return false;
            return ChangeAndSave(days, _ => days[day - 1] = 1);
        }

        public static bool GetIsReceivedFinalReward() => GrowthPackage?.isReceivedFinalReward ?? false;

        public static bool SetReceivedFinalReward() => ChangeAndSave(GrowthPackage, package => package.isReceivedFinalReward = true);

        public static bool DebugSetPurchaseEndDate(DateTime date) =>
            ChangeAndSave(GrowthPackage, package => package.endDateForPurchase = SaveDates.ToText(date));
    }

    private static bool HasDaysLeft(TmSaveData.GrowthPackagePlayerData package) => !new GrowthDays(package).AreOver;

    /// <summary>Puts the present package aside if it was bought. Returns the wanted one if it was put aside before; else null.</summary>
    private static TmSaveData.GrowthPackagePlayerData? SwitchPackage(
        TmSaveData.TableItem record, Predicate<TmSaveData.GrowthPackagePlayerData> isWanted)
    {
        TmSaveData.GrowthPackagePlayerData? present = record.GrowthPackagePlayerData;
        bool isBought = present?.isPurchasedBasicReward == true;
        return record.Aside.GrowthPackages.Exchange(isBought ? present : null, isWanted);
    }

    private static TmSaveData.GrowthPackagePlayerData Begin(GrowthPackageBasicData offer) => new()
    {
        title = offer.title,
        missionUID = offer.missionUID,
        startDate = offer.startDate,
        endDateForPurchase = offer.endDateForPurchase,
        buyBasicRewardDate = GrowthPackageNotBoughtDate,
        productId = offer.productId,
        basicRewardId = offer.basicRewardId,
        basicRewardCount = offer.basicRewardCount,
        discount = offer.discount,
        dailyRewardAmountList = offer.dailyRewardAmountList,
        dailyRewardIsReceivedList = offer.dailyRewardAmountList.ConvertAll(_ => 0),
        finalRewardIdsList = offer.finalRewardIdsList,
        finalRewardAmountList = offer.finalRewardAmountList,
    };
}
