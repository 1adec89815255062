namespace Harborbite.Home;

/// <summary>The yacht's furniture.</summary>
[NotYet]
public sealed class YachtItemManager : Singleton<YachtItemManager>
{
    public bool Load() => true;

    /// <summary>Runs in every save.</summary>
    public void Save()
    {
    }

    /// <summary>Gives the furniture its daily uses back.</summary>
    public void ResetAllActivedYachtItemUsableCount()
    {
    }

    public void OnTouchYachtItem(int itemId)
    {
    }
}
