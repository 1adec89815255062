using Harborbite.City;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Storage;
using Harborbite.Shop;

namespace Harborbite.Offers;

/// <summary>
/// A feature that sells something, and so comes up by itself only while the store can be reached. One return to the map brings one offer at
/// most; the next has to wait for another.
/// </summary>
public abstract class Offer<T> : Feature<T>
    where T : Offer<T>, new()
{
    public sealed override void MapNewsDue()
    {
        if (!OfferTurn.IsTaken && PurchaseManager.IsInitialized && CheckNetwork.Check() && OpenIfDue())
            OfferTurn.Take();
    }

    /// <summary>Answers whether it has come up.</summary>
    protected abstract bool OpenIfDue();
}

/// <summary>Whose turn it is to come up on a map by itself.</summary>
internal static class OfferTurn
{
    private static readonly PerStart<MainSceneManager?> visited = new();

    public static bool IsTaken => visited.Value is { } map && map == MainSceneManager.instance;

    public static void Take() => visited.Value = MainSceneManager.instance;

    /// <summary>Whether an offer is seen for the first time. Asking records it.</summary>
    public static bool IsFirst(string startDate, string kind)
    {
        string setting = $"{startDate}_{kind}_FirstRecivedActivityData";
        if (StoredSettings.GetInt(setting) == 1)
            return false;
        StoredSettings.SetInt(setting, 1);
        return true;
    }
}
