using Harborbite.Save;
using Harborbite.Shop;

namespace Harborbite.Analytics;

/// <summary>The engagement service's gifts, which wait in a file of their own.</summary>
[Serializable]
public sealed class DDNAGiftFile
{
    private const string FileKey = "ddnagift";

    /// <summary>Oldest first.</summary>
    public List<PushGiftInfo> giftList = [];

    public static DDNAGiftFile Instance => Session.Find<DDNAGiftFile>()
        ?? Session.Set(BinarySave.Load<DDNAGiftFile>(FileKey) is { giftList: not null } stored ? stored : new DDNAGiftFile());

    public void Save() => BinarySave.Save(this, FileKey);

    public void AddGift(PushGiftInfo giftInfo)
    {
        Log.Info($"giftInfo description is:{giftInfo.description}");
        giftList.Add(giftInfo);
    }

    public bool IsHaveGift() => giftList.Count > 0;

    /// <summary>The first gift, which stays in the list.</summary>
    public PushGiftInfo? PopGiftItem() => giftList.FirstOrDefault();

    public void RemoveTopGift()
    {
        if (IsHaveGift())
            giftList.RemoveAt(0);
    }
}
