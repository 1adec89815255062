using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Offers;

/// <summary>What the save keeps of the growth package: one purchase, then a reward each day and a final one.</summary>
public static class GrowthPackageSave
{
    private const string GrowthPackageNotBoughtDate = "1/1/2020 0:00:00";
    private const int UsualGrowthPackageDays = 10;

    private static TmSaveData.GrowthPackagePlayerData? GrowthPackage => SaveDataRef?.GrowthPackagePlayerData;

    extension(PlayerRuntimeData)
    {
        /// <summary>Whether an announced offer is another one than the stored one.</summary>
        public static bool CheckGrowthPackageDataRefreshState(string? title, DateTime startDate) =>
            SaveDates.Parse(GrowthPackage?.startDate) is not { } storedStart || GrowthPackage?.title != title || storedStart < startDate;

        public static void CreateNewGrowthPackageDataInfo(GrowthPackageBasicData basicData) =>
            ChangeAndSave(SaveDataRef, record => record.GrowthPackagePlayerData = new()
            {
                title = basicData.title,
                missionUID = basicData.missionUID,
                startDate = basicData.startDate,
                endDateForPurchase = basicData.endDateForPurchase,
                buyBasicRewardDate = GrowthPackageNotBoughtDate,
                productId = basicData.productId,
                basicRewardId = basicData.basicRewardId,
                basicRewardCount = basicData.basicRewardCount,
                discount = basicData.discount,
                dailyRewardAmountList = basicData.dailyRewardAmountList,
                dailyRewardIsReceivedList = basicData.dailyRewardAmountList.ConvertAll(_ => 0),
                finalRewardIdsList = basicData.finalRewardIdsList,
                finalRewardAmountList = basicData.finalRewardAmountList,
            });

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

        public static bool SetPurchasedBasicReward(DateTime date) =>
            ChangeAndSave(GrowthPackage, package =>
                (package.isPurchasedBasicReward, package.buyBasicRewardDate) = (true, SaveDates.ToText(date)));

        /// <summary>For each day, 1 once its reward was taken.</summary>
        public static List<int> GetDailyRewardIsReceived() =>
            GrowthPackage?.dailyRewardIsReceivedList ?? [.. new int[UsualGrowthPackageDays]];

        /// <summary>Records the claim of a day (from 1); false when the offer has no such day.</summary>
        public static bool SetReceivedDailyReward(int day) =>
            GrowthPackage?.dailyRewardIsReceivedList is { } days && day >= 1 && day <= days.Count
                && ChangeAndSave(days, _ => days[day - 1] = 1);

        public static bool GetIsReceivedFinalReward() => GrowthPackage?.isReceivedFinalReward ?? false;

        public static bool SetReceivedFinalReward() => ChangeAndSave(GrowthPackage, package => package.isReceivedFinalReward = true);

        public static bool DebugSetPurchaseEndDate(DateTime date) =>
            ChangeAndSave(GrowthPackage, package => package.endDateForPurchase = SaveDates.ToText(date));
    }
}
