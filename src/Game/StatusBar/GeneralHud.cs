/*
 * Builds a row of currency counters by copying one template node into a content node. The list
 * pairs each counter with its item and has to match the content's children, so both are cleared
 * and filled together. TargetOf searches that list, for rewards as well as for duplicates.
 */
using Harborbite.Engine.Templates;
using Harborbite.Items.Rewards;

namespace Harborbite.StatusBar;

/// <summary>A row of counters for any currencies, as the event home needs it.</summary>
public sealed class GeneralHud : Component, IRewardTarget
{
    [Child("CurrencyItem")] private readonly Node currencyItem = null!;
    [Child("Content")] private readonly Node currencyContent = null!;

    private readonly List<(int ItemID, CurrencyItem Counter)> currencyList = [];

    public void Initialized(IEnumerable<int> initArray)
    {
        ClearCurrency();
        foreach (int itemID in initArray)
            AddCurrencyItem(itemID);
    }

    public void ClearCurrency()
    {
        currencyContent.DestroyChildren();
        currencyList.Clear();
    }

    public void AddCurrencyItem(int itemID)
    {
        // An item that already has a counter is skipped: 5, 7, 5 gives two counters.
        if (TargetOf(itemID) is not null)
            return;
        CurrencyItem counter = currencyItem.Copy(currencyContent).Require<CurrencyItem>();
        counter.Node.Active = true;
        counter.Initialized(itemID);
        currencyList.Add((itemID, counter));
    }

    /// <summary>Makes the counter at this place show another currency.</summary>
    public void ReplayCurrencyByIndex(int index, int newItemID)
    {
        if (index < 0 || index >= currencyList.Count)
            return;
        currencyList[index].Counter.Initialized(newItemID);
        // Without the new ID here, TargetOf would still find this counter under its old item.
        currencyList[index] = currencyList[index] with { ItemID = newItemID };
    }

    /// <summary>
    /// With no match Find returns a default pair whose Counter is null, hence the null check.
    /// </summary>
    public Node? TargetOf(int item) => currencyList.Find(entry => entry.ItemID == item).Counter?.Node;
}
