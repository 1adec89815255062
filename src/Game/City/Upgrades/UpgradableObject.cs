/*
 * Init ties the card to its panel and its Upgrade and has to come first; RefreshItem then redraws
 * it from the save. A click selects the card and opens StoreLockItemPanel or EnterUpgradePanel.
 * After a purchase the card keeps its old ItemLevel until the animation calls ItemUpgrade, which
 * has the panel refresh. ShowFace switches between the locked and the open look, both for a
 * refresh and for the unlocking that CheckUnlock starts.
 */
using Harborbite.City.LevelSelect;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.City.Upgrades;

/// <summary>
/// The card of one device or ingredient on the upgrade panel: its picture, stars and price, or a lock. All of it takes clicks.
/// </summary>
public abstract class UpgradableObject : Component
{
    /// <summary>The lock waits until the panel has come in, and rattles before it gives way.</summary>
    private const float RattleDelay = 0.3f;
    private const float RattleSeconds = 0.4f;
    private const float RattleDegrees = 25;
    private const float RevealSeconds = 1.5f;

    [Child("UpgradableObject/UpgradeBtn")] private readonly Node UpgradeBtn = null!;
    [Child("UpgradableObject/UpgradeBtn/ItemImg")] private readonly Image ItemImg = null!;
    [Child("UpgradableObject/UpgradeBtn/Next")] private readonly Node next = null!;
    [Child("UpgradableObject/UpgradeBtn/Next/NextItemImg")] private readonly Image nextItemImg = null!;
    [Child("UpgradableObject/Wall/Glow")] private readonly Node glow = null!;
    [Child("UpgradableObject/DoneWall")] private readonly Node doneWall = null!;
    [Child("UpgradableObject/Benefits")] private readonly Node benefits = null!;
    [Child("UpgradableObject/Benefits/Companions")] private readonly Node companions = null!;
    [Child("UpgradableObject/LockBtn")] private readonly Node LockBtn = null!;
    [Child("UpgradableObject/LockBtn/LockImg")] private readonly Node LockImg = null!;
    [Child("UpgradableObject/LockBtn/Shape")] private readonly Image lockedShape = null!;
    [Child("UpgradableObject/LockBtn/LevelTxt")] private readonly Label lockedUntil = null!;
    [Child("UpgradableObject/NameTxt")] private readonly UIText nameTxt = null!;
    [Child("UpgradableObject/ItemStars")] private readonly Node ItemStars = null!;
    [Child("UpgradableObject/ItemInfoGoldImg")] private readonly PriceTag price = null!;
    [Child("UpgradableObject/MaxLevelImg")] private readonly Node MaxLevelImg = null!;
    [Child("UpgradableObject/RecommendTip")] private readonly Node recommendTip = null!;
    private DeviceUpgradePanel panel = null!;
    /// <summary>
    /// The picture's anchor as the template has it. Init has to read it before the first refresh,
    /// since ShowNextLook overwrites the anchor at the top level.
    /// </summary>
    private Vector2 partBesideNext;

    public Upgrade Upgrade { get; private set; } = null!;

    /// <summary>The level that the card shows; after a purchase it is one behind until the animation turns it.</summary>
    public int ItemLevel { get; private set; }

    /// <summary>An upgrade drops <see cref="GetDropItemSpr"/> into the place of the old picture.</summary>
    public virtual bool IsPlayDropAnim => false;

    public void Init(DeviceUpgradePanel owner, Upgrade upgrade)
    {
        panel = owner;
        Upgrade = upgrade;
        partBesideNext = ItemImg.Node.AnchorMax;
        nameTxt.ChangeKey(upgrade.NameID);
        lockedUntil.Text = LanguageManager.Instance.GetText(LevelSelectFillInfo.LevelTxtID, upgrade.Row.minLevel);
        Node.Child<Button>("UpgradableObject").Clicked.Set(OnClick);
    }

    public void RefreshItem()
    {
        // Set first, because the stars, the face, the next look and the companions are all drawn
        // from it.
        ItemLevel = Upgrade.Level;
        Sprite? picture = Upgrade.GetStoreSprite(ItemLevel);
        ItemImg.Sprite = picture;
        lockedShape.Sprite = picture;
        ShowNextLook();
        price.Show(Upgrade.CostGold, Upgrade.CostDiamond);
        ShowBenefits();
        ShowCompanions();
        ShowFace(Upgrade.IsLocked);
        RefreshItemStar();
    }

    public void ShowRecommended(bool isRecommended) => recommendTip.Active = isRecommended;

    public void BeginItemUpgrade()
    {
        if (recommendTip.Active)
            panel.HideRecomentdTips();
    }

    /// <summary>The moment of the animation at which the card comes to show the level that was bought.</summary>
    public void ItemUpgrade()
    {
        // Some ingredients rise together, so the other cards may have changed too.
        panel.RefreshInfo();
        // Works out afresh the tips that BeginItemUpgrade may have hidden.
        panel.RefreshRecommendTips();
    }

    /// <summary>The star that the next step lights.</summary>
    public Node? GetCurItemStar() => ItemStars.Children.ElementAtOrDefault(ItemLevel);

    public Node GetUpgradeTarget() => ItemImg.Node;

    public Node GetItemIcon() => ItemImg.Node;

    public Sprite? GetCurrentItemSpr() => ItemImg.Sprite;

    public virtual Sprite? GetDropItemSpr() => GetCurrentItemSpr();

    public void OnClick()
    {
        // Comes before the lock is looked at, so locked cards are selected too. EnterUpgradePanel
        // later calls ShowUpgradAnim without naming a card, so the choice has to be known by then.
        panel.Select(this);
        if (Upgrade.IsLocked)
        {
            // The picture and level are handed over before opening, because the panel writes its
            // text while it fills.
            UIManager.GetPanelByName<StoreLockItemPanel>(Common.StoreLockItemPanel)?.SetUseLevel(Upgrade.Row.minLevel, lockedShape.Sprite);
            UIManager.OpenPanel(Common.StoreLockItemPanel);
        }
        else
        {
            UIManager.GetPanelByName<EnterUpgradePanel>(Common.EnterUpgradePanel)?.SetTarget(Upgrade);
            UIManager.OpenPanel(Common.EnterUpgradePanel);
        }
    }

    /// <summary>Breaks the lock before the player's eyes, the first time that the card is seen after it has become usable.</summary>
    public void CheckUnlock()
    {
        string restaurant = $"{PlayerRuntimeData.PlayerCanSelectShopType()}";
        int id = Upgrade.Row.id;
        // Plays only for an item that is listed as newly unlocked, is open by the save, and has
        // not had its animation in this restaurant.
        if (!DeviceUpgradePanel.UnlockItemIDs.Contains(id) || Upgrade.IsLocked || PlayerRuntimeData.CheckHasAniIDs(restaurant, id))
            return;
        // Noted before the animation starts, so leaving the panel halfway does not bring it back
        // next time.
        PlayerRuntimeData.AddHasAniIDs(restaurant, id);
        PlayUnlockAni();
    }

    private void PlayUnlockAni()
    {
        // The item is already usable, and the lock is put back for show only. OnClick asks
        // Upgrade.IsLocked, so a click during the rattle opens the purchase.
        ShowFace(isLocked: true);
        LockImg.ShakeTurn(RattleDegrees, RattleSeconds, fadeOut: false).Delayed(RattleDelay).OnComplete(DelayShowAni);
    }

    private void DelayShowAni()
    {
        // The open face has to be active before it can grow. With the delay of 0.3 and the rattle
        // of 0.4 seconds, this comes about 0.7 seconds after the start.
        ShowFace(isLocked: false);
        DeviceUpgradeAnimHandle.Sparkle(Node);
        UpgradeBtn.Scale = Vector2.Zero;
        UpgradeBtn.ScaleTo(1, RevealSeconds).Eased(Ease.OutBack);
    }

    /// <summary>Where no step is left, the picture has all the room.</summary>
    private void ShowNextLook()
    {
        bool hasNext = !Upgrade.IsAtMax;
        next.Active = hasNext;
        nextItemImg.Sprite = hasNext ? Upgrade.GetStoreSprite(ItemLevel + 1) : null;
        // At level 2 of 3 the picture keeps its part beside that of level 3; at level 3 it
        // stretches to the full anchor.
        ItemImg.Node.AnchorMax = hasNext ? partBesideNext : Vector2.One;
    }

    private void ShowBenefits()
    {
        // A step that leaves a number as it was gets no chip. At the top, Other is the level
        // before, so the chips show what the last step brought.
        var shown = Upgrade.Benefits.Where(benefit => benefit.Now != benefit.Other).ToList();
        // Hidden chips are included, or those switched off by an earlier refresh could not come
        // back. Benefits beyond the number of chips are not shown.
        foreach ((int index, BenefitChip chip) in benefits.AllBelow<BenefitChip>(includeHidden: true).Index())
        {
            bool isUsed = index < shown.Count;
            chip.Node.Active = isUsed;
            if (isUsed)
                chip.Show(Upgrade, shown[index]);
        }
    }

    private void ShowCompanions()
    {
        IReadOnlyList<Upgrade> others = Upgrade.Companions;
        companions.Active = others.Count > 0 && !Upgrade.IsAtMax;
        foreach ((int index, Image picture) in companions.AllBelow<Image>(includeHidden: true).Index())
        {
            picture.Node.Active = index < others.Count;
            // Drawn at this card's level, not at the companion's own; places without a companion
            // lose their picture.
            picture.Sprite = others.ElementAtOrDefault(index)?.GetStoreSprite(ItemLevel);
        }
    }

    private void ShowFace(bool isLocked)
    {
        // Goes by the level on the card, not the one in the save, so the top-level marks agree
        // with the stars.
        bool isAtMax = ItemLevel >= Upgrade.MaxLevel;
        LockBtn.Active = isLocked;
        UpgradeBtn.Active = !isLocked;
        ItemStars.Active = !isLocked;
        benefits.Active = !isLocked;
        MaxLevelImg.Active = !isLocked && isAtMax;
        doneWall.Active = !isLocked && isAtMax;
        price.Node.Active = !isLocked && !isAtMax;
        glow.Active = !isLocked && !isAtMax;
    }

    private void RefreshItemStar()
    {
        foreach ((int index, Node star) in ItemStars.Children.Index())
        {
            // With a top level of 3 and a card at level 2, three stars are there and the first two
            // are lit.
            star.Active = index < Upgrade.MaxLevel;
            star.Child("Lit").Active = index < ItemLevel;
        }
    }
}
