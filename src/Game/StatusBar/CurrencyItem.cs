/*
 * Joins an icon and a label into a counter, whose label an ItemCounter then keeps up to date.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;

namespace Harborbite.StatusBar;

/// <summary>A counter that shows one currency and follows its changes.</summary>
public sealed class CurrencyItem : Component
{
    [Child("Node/Icon")] private readonly Image icon = null!;
    [Child("Node/Text")] private readonly Label countText = null!;

    public void Initialized(int itemID)
    {
        // Attach reuses the label's ItemCounter, so calling this again switches the item.
        ItemCounter.Attach(countText, itemID);
        icon.Sprite = ItemIcons.OnCounter(itemID);
        if (icon.Sprite is null)
            Log.Error($"You are creating a currency [item id is :{itemID}] without resources");
    }
}
