using Harborbite.Online.Outside;
using Harborbite.Save;

namespace Harborbite.Online.Gifts;

/// <summary>
/// The queue of gifts that wait for the player: the backend's first, then the engagement service's, then the pushed ones.
/// </summary>
public sealed class PushGiftManager : Singleton<PushGiftManager>
{
    private readonly List<PushGiftInfo> backendGifts = [];
    private Action<bool>? newGiftCallback;

    public PushGiftManager() => PlayerRuntimeData.CloudCopyKnown.Add(FinishKeptGifts);

    /// <summary>Sets who is told, on a city map, that the gift button has to be shown.</summary>
    public void SetNewGiftCallback(Action<bool>? callback) => newGiftCallback = callback;

    public void AddGiftInfo(PushGiftInfo giftInfo)
    {
        DDNAGiftFile.Instance.AddGift(giftInfo);
        ShowGiftButtonOnMap();
    }

    public bool IsHaveEffectiveGift() => PopGiftItem() is not null;

    /// <summary>The next gift, which stays in the queue until the save notes that it was taken.</summary>
    public PushGiftInfo? PopGiftItem() =>
        backendGifts.Find(gift => !PlayerRuntimeData.IsGiftTaken(gift.itemInstanceId))
        ?? DDNAGiftFile.Instance.PopGiftItem();

    public void ConsumeCurGift() => PlayerRuntimeData.SetGiftTaken(PopGiftItem()?.itemInstanceId);

    public void ClearPlayfabGiftList() => backendGifts.Clear();

    /// <summary>Replaces the backend's gifts, unless there are none. Those that the save holds already are only used up.</summary>
    public void ReFreshPlayfabGiftList(IReadOnlyList<ItemInstance> items)
    {
        if (items.Count == 0)
            return;
        backendGifts.Clear();
        foreach (ItemInstance item in items)
        {
            if (string.IsNullOrEmpty(item.ItemInstanceId))
                continue;
            var gift = new PushGiftInfo(RewardGiftType.RGT_CompensationGift, item.DisplayName, item.CustomData, item.ItemInstanceId);
            backendGifts.Add(gift);
        }
        FinishKeptGifts();
        if (IsHaveEffectiveGift())
            ShowGiftButtonOnMap();
    }

    /// <summary>Has the senders forget what the player has for good.</summary>
    private void FinishKeptGifts()
    {
        List<PushGiftInfo> kept = backendGifts.FindAll(gift => PlayerRuntimeData.IsKept(gift.itemInstanceId!));
        backendGifts.RemoveAll(kept.Contains);
        foreach (PushGiftInfo gift in kept)
            Global.FBPFmanager.GetCompensationGiftList(gift.itemInstanceId);
        DDNAGiftFile.Instance.Save();
    }

    private void ShowGiftButtonOnMap()
    {
        if (Scenes.Kind == SceneKind.City)
            newGiftCallback?.Invoke(true);
    }
}
