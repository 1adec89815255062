using Harborbite.Save;
using Harborbite.Save.Binary;

namespace Harborbite.Online.Gifts;

/// <summary>
/// The gifts of the engagement service that wait to be handed out. Every change is written at once, so a crash loses none.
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

    /// <summary>Writes the queue, unless the file is up to date.</summary>
    public void Save() => hasChanged = hasChanged && !BinarySave.Save(this, FileKey);

    public void AddGift(PushGiftInfo giftInfo)
    {
        Log.Info($"giftInfo description is:{giftInfo.description}");
        giftInfo.itemInstanceId ??= $"{Time.UtcNow.Ticks:x}-{giftList.Count}";
        giftList.Add(giftInfo);
        hasChanged = true;
        Save();
    }

    public bool IsHaveGift() => PopGiftItem() is not null;

    /// <summary>The oldest gift that the save does not hold yet.</summary>
    public PushGiftInfo? PopGiftItem() => giftList.Find(gift => !PlayerRuntimeData.IsGiftTaken(gift.itemInstanceId));

    /// <summary>Forgets a gift, once it is in the save for good.</summary>
    public void Remove(PushGiftInfo gift)
    {
        if (!giftList.Remove(gift))
            return;
        hasChanged = true;
        if (PlayerRuntimeData.SaveNow())
            Save();
    }

    private static DDNAGiftFile LoadAndListen()
    {
        DDNAGiftFile file = BinarySave.Load<DDNAGiftFile>(FileKey) is { giftList: not null } loaded ? loaded : new();

        // Further tries, for a write that the disk has refused.
        App.Current.Quitting += file.Save;
        App.Current.PauseChanged += _ => file.Save();
        return file;
    }
}
