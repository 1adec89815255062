using System.Diagnostics.CodeAnalysis;

namespace Harborbite.Online.Gifts;

/// <summary>Who sent a gift.</summary>
public enum RewardGiftType { RGT_PushNotificationGift, RGT_CompensationGift, RGT_DDNAGift }

/// <summary>A gift that waits for the player. The names of its fields are those of the gift file.</summary>
[Serializable]
[SuppressMessage("Design", "CA1051", Justification = "The gift file stores fields, by their names.")]
public sealed class PushGiftInfo
{
    public const string DefaultDescription = "There is a gift for you!";

    /// <summary>Item identifiers and their amounts, as the sender wrote them.</summary>
    public Dictionary<string, string> itemDict = [];

    public string description = DefaultDescription;

    /// <summary>By this the save knows the gift once it has it. The backend names its own; the others are named as they arrive.</summary>
    public string? itemInstanceId;

    public RewardGiftType giftType;

    public PushGiftInfo()
    {
    }

    public PushGiftInfo(RewardGiftType vGiftType, string? vDescription, Dictionary<string, string> vItemDict, string? instanceId = null)
    {
        giftType = vGiftType;
        description = string.IsNullOrEmpty(vDescription) ? DefaultDescription : vDescription;
        itemDict = vItemDict;
        itemInstanceId = instanceId;
    }
}
