using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.UI;

namespace Harborbite.Shop;

/// <summary>Tells how a purchase has ended.</summary>
public sealed class BuyResultDialog : StandardDialog
{
    [Child("BG/TitleImg/TitleTxt")] private readonly Label title = null!;
    [Child("BG/DescriptionTxt")] private readonly Label message = null!;
    [Child("BG/NameTxt")] private readonly Label nameText = null!;
    [Child("BG/NoteTxt")] private readonly Label note = null!;
    [Child("BG/Picture")] private readonly Image picture = null!;
    [Child("BG/Picture/Gift")] private readonly Image gift = null!;
    [Child("BG/Glow")] private readonly Node glow = null!;
    [Child("BG/Items")] private readonly Node items = null!;
    private (bool IsSuccess, bool IsCancelled) outcome;
    private Sprite? giftPicture;
    private Action? closeAction;

    public Sprite? ItemPicture { get; private set; }

    public string ItemName { get; private set; } = "";

    internal static BuyResultDialog? Shown =>
        UIManager.GetExistencePanelByName<BuyResultDialog>(Common.BuyResultDialog) is { IsOpened: true } dialog ? dialog : null;

    public void FillInfo(bool isSuccess, bool isCancelled) => outcome = (isSuccess, isCancelled);

    /// <summary>Says what is being bought.</summary>
    public void SetItem(Sprite? itemPicture, string itemName, Sprite? giftSprite)
    {
        ItemPicture = itemPicture;
        ItemName = itemName;
        giftPicture = giftSprite;
    }

    /// <summary>Runs once, at the next closing.</summary>
    public void SetCloseCallBackAct(Action? action) => closeAction = action;

    /// <summary>Lists, in the open dialog, what was granted. It flies to the counters when the player has read that.</summary>
    /// <param name="remark">What else the purchase brings.</param>
    public void ShowItems(Payment granted, string remark = "")
    {
        note.Text = remark;
        ItemList.Show(items, granted.Rewards);
        granted.HoldWhile(() => !IsDestroyed && IsOpened);
        closeAction += () => Flight.Scattered.Begin(granted);
    }

    /// <summary>Runs the action when the player has read the dialog, or at once if it is not open.</summary>
    internal static void WhenClosed(Action action)
    {
        if (Shown is { } dialog)
            dialog.closeAction += action;
        else
            action();
    }

    /// <summary>Only a player who is looking at the shop is told; anywhere else it would interrupt.</summary>
    internal static void TellOfLateDelivery(ShopProduct product, Payment granted)
    {
        if (!UIManager.CheckPanelOpeningByName(Common.ShopPanel) || UIManager.CheckPanelOpeningByName(nameof(StoreDialog))
            || UIManager.GetPanelByName<BuyResultDialog>(Common.BuyResultDialog) is not { IsOpened: false } dialog)
            return;
        dialog.SetItem(product.Picture, product.Name, null);
        Common.OpenCommPurchaseDialog(isSuccess: true);
        ItemList.Show(dialog.items, granted.Rewards);
    }

    protected override void Fill()
    {
        LanguageManager texts = LanguageManager.Instance;
        (bool isSuccess, bool isCancelled) = outcome;
        int failure = isCancelled ? TextIds.PurchaseCancelled : LanguageManager.contPurchaseFailureID;
        title.Text = texts.GetText(isSuccess ? LanguageManager.contPurchaseSuccessID : failure);
        message.Text = isSuccess ? "" : texts.GetText(isCancelled ? TextIds.NothingBought : TextIds.StoreCannotFinish);
        nameText.Text = isSuccess ? ItemName : "";
        picture.Sprite = ItemPicture ?? picture.Sprite;
        picture.Grey = isSuccess ? 0 : 1;
        glow.Active = isSuccess;
        gift.Sprite = giftPicture;
        gift.Node.Active = isSuccess && giftPicture is not null;
        note.Text = "";
        items.DestroyChildren();
        if (isSuccess)
            VoiceManager.PlayEarnReward();
    }

    protected override void Closing()
    {
        Action? action = closeAction;
        closeAction = null;
        action?.Invoke();
    }
}
