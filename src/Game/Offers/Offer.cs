using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Storage;
using Harborbite.Shop;

namespace Harborbite.Offers;

/// <summary>A feature that sells something, and so comes up by itself only while the store can be reached.</summary>
public abstract class Offer<T> : Feature<T>
    where T : Offer<T>, new()
{
    public override MapNews? GetNews()
    {
        if (!PurchaseManager.IsInitialized || !CheckNetwork.Check())
            return null;
        return GetShowIfDue() is { } show ? new MapNews(NewsKind.Offer, show) : null;
    }

    /// <summary>What brings the offer up; null if it has no reason to come by itself.</summary>
    protected abstract Action? GetShowIfDue();
}

/// <summary>Whether an offer has come up by itself before.</summary>
internal sealed record OfferSighting(string StartDate, string Kind)
{
    public bool IsDue => StoredSettings.GetInt(Setting) != 1;

    private string Setting => $"{StartDate}_{Kind}_FirstRecivedActivityData";

    public void MarkSeen() => StoredSettings.SetInt(Setting, 1);
}
