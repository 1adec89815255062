/*
 * Asks whether to buy a pack of boosters, tries the purchase and, if diamonds are lacking, offers
 * a way to the shop. The pack has to be set with FillInfo before the panel is filled, since Fill
 * and Buy read it from there. Buy notes a refusal in isShort, and ReviveAnimFinishCallback acts on
 * it when the panel's animation has ended.
 */
using Harborbite.Analytics;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.City.LevelSelect;

/// <summary>Asks before a pack of boosters is bought with diamonds.</summary>
public sealed class LevelSelectEnterBuyItemPanel : StandardPanel
{
    [Child("EnterBuyItemBGImg")] private readonly Node box = null!;
    [Child("EnterBuyItemBGImg/InfoTxt")] private readonly Label infoTxt = null!;
    [Child("EnterBuyItemBGImg/ItemImg")] private readonly Image itemImg = null!;
    [Child("EnterBuyItemBGImg/EnterBuyBtn/Price/Text")] private readonly Label price = null!;
    private (int StoreID, int ItemID, int Count, int Cost) pack;
    private bool isShort;

    public void FillInfo(int StoreID, int ItemID, int ItemCount, int ItemCost) => pack = (StoreID, ItemID, ItemCount, ItemCost);

    public void Buy() =>
        CloseAfter(() => isShort = !PropManager.PlayerBuyItem(pack.StoreID, pack.Count, pack.Cost, BoostBoughtLocation.LEVEL_START));

    public override void ReviveAnimFinishCallback()
    {
        // With a cost of 50 and 30 diamonds, 20 are missing. A purchase refused although the
        // diamonds suffice gives 0 or less here and leads to no offer.
        int missing = pack.Cost - PlayerRuntimeData.PlayerDiamons();
        if (isShort && missing > 0)
            PromptPanel.Offer(missing, pack.ItemID, () => AskShopFor(missing));
        base.ReviveAnimFinishCallback();
    }

    protected override void Init()
    {
        mBaseBg = box;
        base.Init();
    }

    protected override void Fill()
    {
        // A failure from an earlier opening must not bring up the offer when the player merely
        // closes the panel this time.
        isShort = false;
        // Without an item the picture stays as it was and the question is asked with an empty
        // name.
        bool isEmpty = pack.ItemID == 0;
        if (!isEmpty)
            itemImg.Sprite = Booster.BigIcon(pack.ItemID);
        infoTxt.Text = LanguageManager.Instance.GetText(
            TextIds.SpendDiamondsQuestion, pack.Cost, pack.Count, isEmpty ? "" : Booster.Name(pack.ItemID));
        price.Text = $"{pack.Cost}";
        price.MarkPrice(PlayerRuntimeData.PlayerDiamons() >= pack.Cost);
    }

    private void AskShopFor(int missing)
    {
        Log.Info($" Want Buy item:{pack.StoreID}");
        // The shop receives the whole pack along with the missing amount, so it knows which
        // purchase the diamonds are for.
        UIManager.GetPanelByName<ShopPanel>(Common.ShopPanel)?.SetWantBuyDiamonds(
            pack.StoreID, pack.ItemID, pack.Count, pack.Cost, missing, true);
    }
}
