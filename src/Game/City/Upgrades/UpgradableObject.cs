using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.City.Upgrades;

/// <summary>The card of one device or ingredient on the upgrade panel: its picture, stars and price, or a lock.</summary>
public abstract class UpgradableObject : Component
{
    private const float RevealDelay = 0.4f;
    private const float RevealSeconds = 1.5f;

    [Child("UpgradableObject/UpgradeBtn")] private readonly Node UpgradeBtn = null!;
    [Child("UpgradableObject/UpgradeBtn/ItemImg")] private readonly Image ItemImg = null!;
    [Child("UpgradableObject/LockBtn")] private readonly Node LockBtn = null!;
    [Child("UpgradableObject/LockBtn/Shape")] private readonly Image lockedShape = null!;
    [Child("UpgradableObject/LockBtn/LevelTxt")] private readonly Label lockedUntil = null!;
    [Child("UpgradableObject/NameTxt")] private readonly UIText nameTxt = null!;
    [Child("UpgradableObject/ItemStars")] private readonly Node ItemStars = null!;
    [Child("UpgradableObject/ItemInfoGoldImg")] private readonly PriceTag price = null!;
    [Child("UpgradableObject/MaxLevelImg")] private readonly Node MaxLevelImg = null!;
    [Child("UpgradableObject/RecommendTip")] private readonly Node recommendTip = null!;
    private DeviceUpgradePanel panel = null!;

    public Upgrade Upgrade { get; private set; } = null!;

    /// <summary>The level that the card shows; after a purchase it is one behind until the animation turns it.</summary>
    public int ItemLevel { get; private set; }

    public void Init(DeviceUpgradePanel owner, Upgrade upgrade)
    {
        (panel, Upgrade) = (owner, upgrade);
        nameTxt.ChangeKey(upgrade.NameID);
        Node.Child<Button>("UpgradableObject").Clicked.Set(OnClick);
    }

    public void RefreshItem()
    {
        ItemLevel = Upgrade.Level;
        bool isLocked = Upgrade.IsLocked;
        ItemImg.Sprite = lockedShape.Sprite = Upgrade.Picture(ItemLevel);
        lockedUntil.Text = LanguageManager.Instance.GetText(LevelSelectFillInfo.LevelTxtID, Upgrade.Row.minLevel);
        LockBtn.Active = isLocked;
        UpgradeBtn.Active = ItemStars.Active = !isLocked;
        MaxLevelImg.Active = !isLocked && Upgrade.IsAtMax;
        price.Node.Active = !isLocked && !Upgrade.IsAtMax;
        RefreshPrice();
        RefreshItemStar();
    }

    public void RefreshPrice() => price.Show(Upgrade.CostGold, Upgrade.CostDiamond);

    public void ShowRecommended(bool isRecommended) => recommendTip.Active = isRecommended;

    /// <summary>The star that the next step lights.</summary>
    public Node? GetCurItemStar() => ItemStars.Children.ElementAtOrDefault(ItemLevel);

    public Node GetUpgradeTarget() => UpgradeBtn;

    public Node GetItemIcon() => ItemImg.Node;

    /// <summary>The picture that drops onto the card when it is upgraded, if one does.</summary>
    public virtual Sprite? GetDropItemSpr() => null;

    public void OnClick()
    {
        panel.Select(this);
        if (Upgrade.IsLocked)
        {
            UIManager.GetPanelByName<StoreLockItemPanel>(Common.StoreLockItemPanel)?.SetUseLevel(Upgrade.Row.minLevel);
            UIManager.OpenPanel(Common.StoreLockItemPanel);
        }
        else
        {
            UIManager.GetPanelByName<EnterUpgradePanel>(Common.EnterUpgradePanel)?.SetTarget(Upgrade);
            UIManager.OpenPanel(Common.EnterUpgradePanel);
        }
    }

    /// <summary>Lets the picture burst in, the first time that it is seen after it has become usable.</summary>
    public void CheckUnlock()
    {
        (string restaurant, int id) = ($"{PlayerRuntimeData.PlayerCanSelectShopType()}", Upgrade.Row.id);
        if (!DeviceUpgradePanel.UnlockItemIDs.Contains(id) || Upgrade.IsLocked || PlayerRuntimeData.CheckHasAniIDs(restaurant, id))
            return;
        PlayerRuntimeData.AddHasAniIDs(restaurant, id);
        UpgradeBtn.Scale = Vector2.Zero;
        UpgradeBtn.ScaleTo(1, RevealSeconds).Delayed(RevealDelay).Eased(Ease.OutBack).OnStart(() => DeviceUpgradeAnimHandle.Sparkle(Node));
    }

    private void RefreshItemStar()
    {
        foreach ((int index, Node star) in ItemStars.Children.Index())
        {
            star.Active = index < Upgrade.MaxLevel;
            star.Child("Lit").Active = index < ItemLevel;
        }
    }
}

/// <summary>The card of a device.</summary>
public sealed class UpgradableDevice : UpgradableObject
{
    public override Sprite? GetDropItemSpr() => Upgrade.Row switch
    {
        MachineInfo { dropAnim: true, dropUseImg: true } => Upgrade.KitchenPicture(ItemLevel),
        MachineInfo { dropAnim: true } => Upgrade.Picture(1),
        _ => null,
    };
}

/// <summary>The card of an ingredient.</summary>
public sealed class IngredientUpgrade : UpgradableObject;
