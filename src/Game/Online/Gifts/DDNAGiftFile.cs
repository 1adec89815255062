using Harborbite.Save;
using Harborbite.Save.Binary;

namespace Harborbite.Online.Gifts;

/// <summary>
/// The gifts that campaigns and messages have sent to this device. Every change is written at once, so a crash loses none. A gift that was
/// taken stays until the player has it for good: if a cloud copy takes the save's place, the gift is still there.
/// </summary>
[Serializable]
public sealed class DDNAGiftFile
{
    private const string FileKey = "ddnagift";

    private static readonly PerStart<DDNAGiftFile> instance = new(LoadAndListen);

    private readonly List<PushGiftInfo> giftList = [];

    [NonSerialized]
    private bool hasChanged;

    public static DDNAGiftFile Instance => instance.Value;

    /// <summary>Forgets the gifts that the player has for good, and writes the others, unless the file is up to date.</summary>
    public void Save()
    {
        int forgotten = giftList.RemoveAll(gift => PlayerRuntimeData.IsKept(gift.itemInstanceId!));
        if (forgotten > 0)
            hasChanged = true;
        if (!hasChanged)
            return;
        bool isWritten = BinarySave.Save(this, FileKey);
        hasChanged = !isWritten;
    }

    public void AddGift(PushGiftInfo giftInfo)
    {
        Log.Info($"giftInfo description is:{giftInfo.description}");
        giftList.Add(giftInfo);
        hasChanged = true;
        AddMissingIds();
        Save();
    }

    public bool IsHaveGift() => PopGiftItem() is not null;

    /// <summary>The oldest gift that the save does not hold yet; those of messages come last.</summary>
    public PushGiftInfo? PopGiftItem() =>
        giftList.Where(gift => !IsTaken(gift)).MinBy(gift => gift.giftType == RewardGiftType.RGT_PushNotificationGift);

    private static bool IsTaken(PushGiftInfo gift) => PlayerRuntimeData.IsGiftTaken(gift.itemInstanceId);

    private static DDNAGiftFile LoadAndListen()
    {
        DDNAGiftFile? loaded = BinarySave.Load<DDNAGiftFile>(FileKey);
        DDNAGiftFile file = loaded?.giftList is null ? new() : loaded;
        file.AddMissingIds();
        file.Save();

        // Further tries, for a write that the disk has refused.
        App.Current.Quitting += file.Save;
        App.Current.PauseChanged += _ => file.Save();
        return file;
    }

    /// <summary>Gives each gift without an id its own, by which the save knows it. Older files have such gifts.</summary>
    private void AddMissingIds()
    {
        for (int i = 0; i < giftList.Count; i++)
        {
            if (giftList[i].itemInstanceId is not null)
                continue;
            giftList[i].itemInstanceId = $"{Time.UtcNow.Ticks:x}-{i}";
            hasChanged = true;
        }
    }
}
