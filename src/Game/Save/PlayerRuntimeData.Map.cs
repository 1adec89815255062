using Harborbite.Items;

namespace Harborbite.Save;

// What a city's map gives only once. Each mark is saved together with what it stands for.
public static partial class PlayerRuntimeData
{
    /// <summary>The restaurant that has three stars in every level and whose poster and reward are still to come, or 0.</summary>
    public static int sCongratulateRestaurant
    {
        get => SaveDataRef?.CongratulateRestaurant ?? 0;
        set => ChangeAndSave(SaveDataRef, record => record.CongratulateRestaurant = value == 0 ? null : value);
    }

    public static bool IsFirstRestaurantOpened(int cityId) => City(cityId)?.FirstRestaurantOpened == true;

    public static void NoteFirstRestaurantOpened(int cityId) => ChangeAndSave(City(cityId), city => city.FirstRestaurantOpened = true);

    /// <summary>Whether the city's last key is won and its reward not paid.</summary>
    public static bool IsCityRewardDue(int cityId) =>
        City(cityId) is { RewardPaid: not true } city && city.Keys == AllLevels.GetCurrentCityMaxKey(cityId);

    /// <summary>Null if the reward is not due.</summary>
    public static Payment? ClaimCityReward(int cityId, int package) =>
        IsCityRewardDue(cityId) && ChangeAndSave(City(cityId), city => city.RewardPaid = true) ? Wallet.Pay(Reward.Package(package)) : null;

    /// <summary>Whether the booster that a level introduces has been taken.</summary>
    public static bool HasGivenProp(int cityId, int level) => City(cityId)?.GivenPropLevel.Contains(level) == true;

    public static void NoteGivenProp(int cityId, int level) => ChangeAndSave(City(cityId), city => AddOnce(city.GivenPropLevel, level));

    public static bool HasAllUpgrades(int restaurant) => SaveDataRef?.StoreDic?.ContainsKey($"{restaurant}") == true;

    /// <summary>Notes with 1 that a restaurant has every upgrade.</summary>
    public static void SetStoreDic(string ShopType, int num)
    {
        if (SaveDataRef is { } record)
            (record.StoreDic ??= [])[ShopType] = num;
        MarkDirty();
    }
}
