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

    public PushGiftManager() => PlayerRuntimeData.CloudCopyKnown.Add(Finish);

    /// <summary>Sets who is told, on a city map, that the gift button has to be shown.</summary>
    public void SetNewGiftCallback(Action<bool>? callback) => newGiftCallback = callback;

    public void AddGiftInfo(PushGiftInfo giftInfo)
    {
        DDNAGiftFile.Instance.AddGift(giftInfo);
        Announce();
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
        backendGifts.AddRange(items.Where(item => !string.IsNullOrEmpty(item.ItemInstanceId)).Select(item =>
            new PushGiftInfo(
                RewardGiftType.RGT_CompensationGift, item.DisplayName, item.CustomData)
            { itemInstanceId = item.ItemInstanceId }));
        Finish();
        if (IsHaveEffectiveGift())
            Announce();
    }

    /// <summary>Has the senders forget what the player has for good.</summary>
    private void Finish()
    {
        List<PushGiftInfo> kept = backendGifts.FindAll(gift => PlayerRuntimeData.IsKept(gift.itemInstanceId!));
        backendGifts.RemoveAll(kept.Contains);
        kept.ForEach(gift => Global.FBPFmanager.GetCompensationGiftList(gift.itemInstanceId));
        DDNAGiftFile.Instance.Save();
    }

    private void Announce()
    {
        if (Scenes.Kind == SceneKind.City)
            newGiftCallback?.Invoke(true);
    }
}
