/*
 * Sells the next level of the Upgrade given to SetTarget, which has to come before opening because
 * Fill reads it. A click runs through UpgradeItem, which goes to the shop, offers an exchange
 * through NotEnoughCoinDialog, or buys and closes. That dialog comes back through
 * UseDiamondUpgrade with the price agreed there. Buy leaves its result in upgradeSuccess, and
 * ShowSuccess uses it up when it has the restaurant's DeviceUpgradePanel play the animation.
 */
using Harborbite.Analytics;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.UI;

namespace Harborbite.City.Upgrades;

/// <summary>Shows what the next step of a device or an ingredient brings, and sells it.</summary>
public sealed class EnterUpgradePanel : StandardDialog
{
    private const string BenefitTemplate = Template.Folder + "UpgradableObject/UpgradeBenefitItem";

    [Child("BG/TitleImg/TitleTxt")] private readonly UIText TitleTxt = null!;
    [Child("BG/Icons/ItemImg")] private readonly Image ItemImg = null!;
    [Child("BG/Icons/ArrowsImg")] private readonly Node iconArrow = null!;
    [Child("BG/Icons/Glow")] private readonly Node nextItemGlow = null!;
    [Child("BG/Icons/NextItemImg")] private readonly Image NextItemImg = null!;
    [Child("BG/UpdateBenefitInfo")] private readonly Node updateBenefitInfoTrans = null!;
    [Child("BG/UpgradeTipTxt")] private readonly Label UpgradeTipTxt = null!;
    [Child("BG/MaxLevelImg")] private readonly Node maxMark = null!;
    [Child("BG/GoldUpgradeBtn")] private readonly Node EnterUpgradeBtn = null!;
    [Child("BG/GoldUpgradeBtn/Price")] private readonly PriceTag price = null!;
    /// <summary>
    /// Null until SetTarget. It outlasts closing, and UseDiamondUpgrade depends on that, since
    /// OfferExchange closes this panel before the exchange is agreed.
    /// </summary>
    private Upgrade target = null!;
    /// <summary>
    /// Carries the outcome of Buy to ShowSuccess, which clears it so that a later closing without a
    /// purchase plays no animation.
    /// </summary>
    private bool upgradeSuccess;

    /// <summary>
    /// The restaurant's number is part of the panel's name. Null means that there is no such panel,
    /// and the animation is then skipped.
    /// </summary>
    private DeviceUpgradePanel? UpgradePanel =>
        UIManager.GetExistencePanelByName<DeviceUpgradePanel>(Common.DeviceUpgradePanel + target.Restaurant);

    /// <summary>Says, before each opening, what is for sale.</summary>
    public void SetTarget(Upgrade upgrade) => target = upgrade;

    public void OnEnterUpgradeBtnClick()
    {
        // A pass through UpgradeItem can sell a level, so a click counts only while the panel is
        // open.
        if (IsOpened)
            UpgradeItem();
    }

    /// <summary>Sells the step for another panel, which has agreed this price. Nothing is taken unless the level rises.</summary>
    public bool UseDiamondUpgrade(int gold, int diamonds)
    {
        if (!Buy(gold, diamonds))
            return false;
        // An open panel shows the success from ReviveAnimFinishCallback once it is closed. A panel
        // that is already closed gets no such callback, so the success is shown here.
        if (IsOpened)
            Close();
        else
            ShowSuccess();
        return true;
    }

    public override void ReviveAnimFinishCallback()
    {
        base.ReviveAnimFinishCallback();
        ShowSuccess();
    }

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        SetBasetBtnInteractable();
    }

    protected override void Fill()
    {
        int level = target.Level;
        bool isMax = target.IsAtMax;
        TitleTxt.ChangeKey(target.NameID);
        ItemImg.Sprite = target.GetStoreSprite(level);
        // At the top there is no next level to draw, and clearing the sprite keeps an earlier
        // target's picture from staying behind.
        NextItemImg.Sprite = isMax ? null : target.GetStoreSprite(level + 1);
        iconArrow.Active = !isMax;
        nextItemGlow.Active = !isMax;
        NextItemImg.Node.Active = !isMax;
        ShowBenefits(isMax);
        ShowUpgradeTip();
        RefreshUpgradeBtn();
    }

    private void ShowUpgradeTip()
    {
        UpgradeTipTxt.Node.Active = !target.IsAtMax;
        UpgradeTipTxt.Text = UpgradeTip();
    }

    private string UpgradeTip()
    {
        LanguageManager texts = LanguageManager.Instance;
        // Tested before the kind of the row, so the hammer gets its own hint and not the general
        // one.
        if (target.Row.id == UpgradeBenefitItem.HammerID)
            return texts.GetText(TextIds.HammerUpgradeHint);
        if (target.IsDevice)
            return texts.GetText(TextIds.DeviceUpgradeHint);
        IReadOnlyList<Upgrade> companions = target.Companions;
        if (companions.Count == 0)
            return texts.GetText(TextIds.IngredientUpgradeHint);
        IEnumerable<string> names = companions.Select(companion => texts.GetText(companion.NameID));
        return texts.GetText(TextIds.UpgradedAsWell, texts.List(names));
    }

    private void RefreshUpgradeBtn()
    {
        EnterUpgradeBtn.Active = !target.IsAtMax;
        maxMark.Active = target.IsAtMax;
        price.Show(target.CostGold, target.CostDiamond);
    }

    private void ShowBenefits(bool isMax)
    {
        // Fill runs again for other targets, and without this the earlier rows would pile up under
        // the new ones.
        updateBenefitInfoTrans.DestroyChildren();
        foreach ((UpgradeBenefitItem.EBenefit kind, int now, int other) in target.Benefits)
        {
            Assets.Load<Template>(BenefitTemplate)?.Instantiate(updateBenefitInfoTrans)
                .Require<UpgradeBenefitItem>().FillInfo(target.Row.id, kind, isMax, now, other);
        }
    }

    private void UpgradeItem()
    {
        // Diamonds come first because the exchange makes up only for gold. At a cost of 500 gold
        // and 2 diamonds, a player with 1 diamond goes to the shop whatever his gold, and one with
        // 300 gold and 2 diamonds gets the exchange offer.
        if (PlayerRuntimeData.PlayerDiamons() < target.CostDiamond)
            ShopPanel.Enter(EShopEnterSource.MENU_UPGRADE);
        else if (PlayerRuntimeData.PlayerGolds() < target.CostGold)
            OfferExchange();
        else if (Buy(target.CostGold, target.CostDiamond))
            Close();
    }

    private bool Buy(int gold, int diamonds)
    {
        // Stored on failure too, so that an earlier success cannot be shown for a purchase that
        // failed.
        upgradeSuccess = target.Buy(gold, diamonds);
        if (upgradeSuccess)
            VoiceManager.PlayUpdateSound();
        else
            Log.Warning($"{(target.IsDevice ? "Device" : "Ingredient")} upgrade failed");
        return upgradeSuccess;
    }

    private void ShowSuccess()
    {
        if (upgradeSuccess)
            UpgradePanel?.ShowUpgradAnim();
        upgradeSuccess = false;
    }

    private void OfferExchange()
    {
        int gold = PlayerRuntimeData.PlayerGolds();
        int exchanged =
            CurrencyUtility.GetExchangeCount(CurrencyType.CT_Gold, target.CostGold - gold, CurrencyType.CT_Diamon, target.Restaurant);
        // The step's own diamonds are added to those for the missing gold. With 700 of 1000 gold
        // and a cost of 2 diamonds, 300 gold are exchanged; if that takes 3 diamonds, the offer is
        // 700 gold and 5 diamonds. A result below 1 means no offer, passed on as null.
        int? diamonds = exchanged < 1 ? null : exchanged + target.CostDiamond;
        UIManager.GetPanelByName<NotEnoughCoinDialog>(Common.NotEnoughCoinDialog)
            ?.FillInfo(gold, target.CostGold, diamonds, target.Restaurant);
        UIManager.OpenPanel(Common.NotEnoughCoinDialog);
        Close();
    }
}
