namespace Harborbite.City;

/// <summary>A counter that shows one currency and follows its changes.</summary>
[NotYet]
public sealed class CurrencyItem : Component
{
    public void Initialized(int itemID)
    {
    }

    public void ReplayCurrencyID(int itemID)
    {
    }
}
