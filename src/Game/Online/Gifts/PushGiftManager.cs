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

    /// <summary>Sets who is told, on a city map, that the gift button has to be shown.</summary>
    public void SetNewGiftCallback(Action<bool>? callback) => newGiftCallback = callback;

    public void AddGiftInfo(PushGiftInfo giftInfo)
    {
        DDNAGiftFile.Instance.AddGift(giftInfo);
        Announce();
    }

    public bool IsHaveEffectiveGift() => PopGiftItem() is not null;

    /// <summary>The next gift, which stays in the queue until it is consumed.</summary>
    public PushGiftInfo? PopGiftItem() =>
        backendGifts.Find(gift => !PlayerRuntimeData.IsGiftTaken(gift.itemInstanceId))
        ?? DDNAGiftFile.Instance.PopGiftItem();

    public void ConsumeCurGift()
    {
        if (PopGiftItem() is { } gift)
            Consume(gift);
    }

    public void ClearPlayfabGiftList() => backendGifts.Clear();

    /// <summary>Replaces the backend's gifts, unless there are none. Those that the save holds already are only used up.</summary>
    public void ReFreshPlayfabGiftList(IReadOnlyList<ItemInstance> items)
    {
        if (items.Count == 0)
            return;
        backendGifts.Clear();
        backendGifts.AddRange(items.Select(item =>
            new PushGiftInfo(
                RewardGiftType.RGT_CompensationGift, item.DisplayName, item.CustomData)
            { itemInstanceId = item.ItemInstanceId }));
        backendGifts.FindAll(gift => PlayerRuntimeData.IsGiftTaken(gift.itemInstanceId)).ForEach(Consume);
        if (IsHaveEffectiveGift())
            Announce();
    }

    /// <summary>
    /// Removes this very gift, as others may have come before it while it was shown. The save notes that it has it, in the frame that pays
    /// it; its sender forgets it only then.
    /// </summary>
    internal void Consume(PushGiftInfo gift)
    {
        PlayerRuntimeData.SetGiftTaken(gift.itemInstanceId);
        if (backendGifts.RemoveAll(other => other.itemInstanceId == gift.itemInstanceId) > 0)
            Global.FBPFmanager.GetCompensationGiftList(gift.itemInstanceId);
        DDNAGiftFile.Instance.Save();
    }

    private void Announce()
    {
        if (Scenes.Kind == SceneKind.City)
            newGiftCallback?.Invoke(true);
    }
}
