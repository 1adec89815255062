using Harborbite.Core.TmNetwork;
using Harborbite.Shop;

namespace Harborbite.Offers;

/// <summary>A feature that sells something, and so comes up by itself only while the store can be reached.</summary>
public abstract class Offer<T> : Feature<T>
    where T : Offer<T>, new()
{
    public sealed override void MapNewsDue()
    {
        if (PurchaseManager.IsInitialized && CheckNetwork.Check())
            OpenIfDue();
    }

    protected abstract void OpenIfDue();
}
