using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.City;

/// <summary>What a city's map gives only once. Each mark is saved together with what it stands for.</summary>
public static class CityMapSave
{
    extension(PlayerRuntimeData)
    {
        public static bool IsFirstRestaurantOpened(int cityId) => PlayerRuntimeData.City(cityId)?.FirstRestaurantOpened == true;

        public static void NoteFirstRestaurantOpened(int cityId) =>
            ChangeAndSave(PlayerRuntimeData.City(cityId), city => city.FirstRestaurantOpened = true);

        /// <summary>Whether the city's last key is won and its reward not paid.</summary>
        public static bool IsCityRewardDue(int cityId) =>
            PlayerRuntimeData.City(cityId) is { RewardPaid: not true } city
            && city.Keys == CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(cityId);

        /// <summary>Null if the reward is not due.</summary>
        public static Payment? ClaimCityReward(int cityId, int package)
        {
            if (!IsCityRewardDue(cityId))
                return null;
            bool isMarked = ChangeAndSave(PlayerRuntimeData.City(cityId), city => city.RewardPaid = true);
            return isMarked ? Wallet.Pay(Reward.Package(package)) : null;
        }

        /// <summary>Whether the booster that a level introduces has been taken.</summary>
        public static bool HasGivenProp(int cityId, int level) => PlayerRuntimeData.City(cityId)?.GivenPropLevel.Contains(level) == true;

        public static void NoteGivenProp(int cityId, int level) =>
            ChangeAndSave(PlayerRuntimeData.City(cityId), city => AddOnce(city.GivenPropLevel, level));

        public static bool HasAllUpgrades(int restaurant) => SaveDataRef?.StoreDic?.ContainsKey($"{restaurant}") == true;

        /// <summary>Notes with 1 that a restaurant has every upgrade.</summary>
        public static void SetStoreDic(string ShopType, int num)
        {
            if (SaveDataRef is { } record)
            {
                record.StoreDic ??= [];
                record.StoreDic[ShopType] = num;
            }
            MarkDirty();
        }
    }
}
