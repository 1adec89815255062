using Harborbite.Analytics;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.UI;

namespace Harborbite.Shop;

/// <summary>What a player is short of.</summary>
public enum PromptType { NotEnoughDiamonds = 1 }

/// <summary>Says how many diamonds are missing for an item, and leads to the shop.</summary>
public sealed class PromptPanel : StandardDialog
{
    [Child("BG/DescriptionTxt")] private readonly Label message = null!;
    [Child("BG/Picture/Item")] private readonly Image itemPicture = null!;
    private (int Missing, int ItemID, Action? OnShopOpened) info;

    /// <inheritdoc cref="SetInfo"/>
    public static void Offer(int missing, int itemID, Action? onShopOpened)
    {
        UIManager.GetPanelByName<PromptPanel>(Common.PromptPanel)?.SetInfo(PromptType.NotEnoughDiamonds, missing, itemID, onShopOpened);
        UIManager.OpenPanel(Common.PromptPanel);
    }

    /// <param name="onShopOpened">Tells the shop, once it is open, what the diamonds are for.</param>
    public void SetInfo(PromptType type, int missing, int itemID, Action? onShopOpened) => info = (missing, itemID, onShopOpened);

    public void Confirm() => CloseAfter(() =>
    {
        if (UIManager.CheckPanelOpeningByName(Common.ShopPanel) || ShopPanel.Enter(EShopEnterSource.LEVEL_START_MENU_BOOST) is not null)
            info.OnShopOpened?.Invoke();
    });

    protected override void Fill()
    {
        message.Text = LanguageManager.Instance.GetText(TextIds.DiamondsMissing, info.Missing);
        itemPicture.Sprite = ItemIcons.Prop(info.ItemID);
    }
}
