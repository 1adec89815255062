using Harborbite.Online;

namespace Harborbite.Shop;

/// <summary>The queue of gifts that wait for the player.</summary>
[NotYet]
public sealed class PushGiftManager : Singleton<PushGiftManager>
{
    public void ClearPlayfabGiftList()
    {
    }

    public void ReFreshPlayfabGiftList(IReadOnlyList<ItemInstance> items)
    {
    }

    /// <summary>The instance of the first gift from the backend; null if there is none.</summary>
    public string? GetPlayFabGiftItemInstanceId() => null;
}
