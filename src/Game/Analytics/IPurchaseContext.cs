namespace Harborbite.Analytics;

/// <summary>A feature of which the event of a purchase says whether it was running.</summary>
public interface IPurchaseContext
{
    void AddTo(DAEventData purchase);
}
