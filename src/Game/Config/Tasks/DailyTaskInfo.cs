using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One daily task, or one gift for a number of them.</summary>
public sealed class DailyTaskInfo
{
    public int id { get; init; }

    /// <summary>An <see cref="EDailyTaskFlag"/>.</summary>
    public int flag { get; init; }

    /// <summary>The main level that the player must have passed in the current city.</summary>
    public int unlockLv { get; init; }

    [RefersToText]
    public int titleId { get; init; }

    [RefersToText]
    public int desTextId { get; init; }

    /// <summary>An <see cref="EDailyTaskType"/>.</summary>
    public int completeType { get; init; }

    /// <summary>The count to reach.</summary>
    public int completeParam { get; init; }

    public string useImg { get; init; } = "";

    [RefersTo(Referent.Package)]
    public int rewardId { get; init; }

    /// <summary>The tier of a gift, 1 to 3.</summary>
    public int groupID { get; init; }
}

/// <summary>The kinds of rows among the daily tasks.</summary>
public enum EDailyTaskFlag
{
    EDTF_Close = 0,
    EDTF_Normal = 1,
    EDTF_Difficult = 2,
    EDTF_Target = 999,
}

/// <summary>What a daily task counts.</summary>
public enum EDailyTaskType
{
    EDTT_Invalid = 0,
    EDTT_RecoverHeart = 1,
    EDTT_PlaySlot = 2,
    EDTT_CollectStar = 3,
    EDTT_UseProp = 4,
    EDTT_Upgrade = 5,
    EDTT_ReplaceNewSkin = 6,
    EDTT_CollectKey = 7,
    EDTT_CollectTicket = 8,
    EDTT_Completed3StarLevel = 9,
    EDTT_MaxCombo = 10,
    EDTT_5Combo = 11,
    EDTT_CompletedLevel = 12,
    EDTT_SlotRewardProp = 13,
    EDTT_OrangeJuice = 14,
    EDTT_GetGoodTimes = 15,
    EDTT_UpgradeCostGold = 16,
    EDTT_UseCandy = 17,
    EDTT_OfferDish = 18,
    EDTT_ReduceHeart = 19,
    EDTT_GetTip = 20,
    EDTT_WatchAds = 21,
    EDTT_GetDiamond = 22,
    EDTT_LoseCustomer = 23,
    EDTT_UnlockBuilding = 24,
    EDTT_UnlockNewCity = 25,
    EDTT_UseRevertAllCustomerSatisfaction = 26,
    EDTT_UseNoBurn = 27,
    EDTT_UseCutDownCookTime = 28,
    EDTT_UseDoubleGolds = 29,
    EDTT_InviteFriend = 30,
    EDTT_AddFriend = 31,
    EDTT_SendHeartToFriend = 32,
    EDTT_SpendDiamond = 33,
    EDTT_WatchHeartAds = 34,
    EDTT_ServeCustomer = 35,
    EDTT_CantBurnAndPassedLevel = 36,
    EDTT_FullSatisfaction = 37,
    EDTT_PlayStageClearEvent = 38,
    EDTT_WinningGoldenHat = 39,
    EDTT_PlayedLuckyWheel = 40,
    EDTT_Target = 999,
}
