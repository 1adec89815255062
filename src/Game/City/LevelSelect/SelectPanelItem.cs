/*
 * Shows one booster before a level and handles its click, its countdown and its use. SetupItem
 * comes first; it stores the booster and its pack and calls RefreshInfo, which finds the offer,
 * resets the choice and redraws the slot. Show derives the look of the slot from the offer, the
 * choice and the recommendation, so it has to follow a change to any of them. While the slot is
 * active it listens to the wallet, and Update ends a timed offer when its time is up. UseProp
 * applies the booster if it is chosen.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.LevelUI.Boosters;
using Harborbite.UI.Texts;
using Harborbite.UI.Widgets;

namespace Harborbite.City.LevelSelect;

/// <summary>
/// The slot of one booster before a level: locked, to be bought, to be chosen, or chosen for as long as a timed one runs.
/// </summary>
public sealed class SelectPanelItem : Component
{
    [Child("Background")] private readonly Image BackG = null!;
    [Child("Background/ItemBg2")] private readonly Node mItemBg2 = null!;
    [Child("ItemIconImg/Picture")] private readonly Image ItemIconImg = null!;
    [Child("ItemIconImg/Picture")] private readonly ClipPlayer ItemAni = null!;
    [Child("ItemIconImg/LimitItem")] private readonly LimitItemAni lockTip = null!;
    [Child("ItemIconImg/LimitItem/LimitTxt")] private readonly Label lockTipTxt = null!;
    [Child("Lock")] private readonly Node lockImg = null!;
    [Child("NameTxt")] private readonly UIText nameTxt = null!;
    [Child("ItemCountImg")] private readonly Node ItemCountImg = null!;
    [Child("ItemCountImg/ItemCountTxt")] private readonly Label ItemCountTxt = null!;
    [Child("ItemCountImg/ItemAddImg")] private readonly Node ItemAddImg = null!;
    [Child("UsedImg")] private readonly Node UsedImg = null!;
    [Child("UsedImg/DuigouImg")] private readonly Node DuigouImg = null!;
    [Child("UsedImg/ItemInfinityImg")] private readonly Node ItemInfinityImg = null!;
    [Child("ItemTimeImg")] private readonly Node ItemTimeImg = null!;
    [Child("ItemTimeImg/ItemTimeTxt")] private readonly Label ItemTimeTxt = null!;
    [Child("RecommendTip")] private readonly Node recommendTip = null!;
    /// <summary>
    /// Set by RefreshInfo alone. Clicks and drawing go by this stored value, so a change in stock
    /// has no effect on them until the next refresh.
    /// </summary>
    private Offer offer;
    private bool isShowRecommend;
    /// <summary>
    /// The seconds at the last update, kept so that the label is rewritten only when the number
    /// changes.
    /// </summary>
    private int shownSeconds;
    /// <summary>
    /// The count before it is capped for display, so that ShowGain can still notice a gain above
    /// the cap.
    /// </summary>
    private int shownCount;

    private enum Offer { Locked, ToBuy, ToChoose, Timed }

    public int itemID { get; private set; }

    public int StoreID { get; private set; }

    /// <summary>The size and the price of the pack in the store.</summary>
    public int ItemCount { get; private set; }

    public int ItemCost { get; private set; }

    /// <summary>Chosen for the coming level.</summary>
    public bool IsUsed { get; private set; }

    /// <summary>
    /// Any scene that is not a level counts as the city here; it decides how a use or a purchase is
    /// reported.
    /// </summary>
    private static bool isCity => Scenes.Kind != SceneKind.Level;

    /// <summary>A winning streak gives one for the next level.</summary>
    private bool IsGranted => Booster.IsLentForNextLevel(itemID);

    /// <summary>
    /// With none in stock and one lent this is 1, which is enough to make the slot one to choose
    /// from.
    /// </summary>
    private int Available => PropManager.GetPropCount(itemID) + (IsGranted ? 1 : 0);

    public void SetupItem(int StoreID, int propID, int Count, int Cost)
    {
        this.StoreID = StoreID;
        itemID = propID;
        ItemCount = Count;
        ItemCost = Cost;
        ItemIconImg.Sprite = ItemIcons.Prop(propID);
        nameTxt.ChangeKey(CDManager.Table<BoosterInfoTable>().GetPropNameID(propID));
        RefreshInfo();
    }

    public void SetShowRecommendTip()
    {
        // Kept as a flag because Show runs again on each change. The tip itself appears only while
        // the booster can be bought or chosen.
        isShowRecommend = true;
        Show();
    }

    public void RefreshInfo()
    {
        offer = FindOffer();
        // A refresh drops the player's own choice. A timed booster is chosen by itself and can't
        // be switched off with a click.
        IsUsed = offer == Offer.Timed;
        SetItemCount(Available);
        Show();
        Animate();
    }

    public void OnClick()
    {
        // Read before the next line closes any open explanation. Otherwise a second click on a
        // locked slot would open the message again instead of just closing it.
        bool wasExplained = lockTip.Node.Active;
        Global.CheckLimitItemExist();
        if (offer == Offer.ToChoose)
            SelectItemOnClick();
        else if (offer == Offer.ToBuy)
            OnAddItemBtnClick();
        else if (offer == Offer.Locked && !wasExplained)
            ShowMessage();
    }

    /// <summary>After a purchase that began here: counts the new boosters in and chooses one.</summary>
    public void SelectPropQuickBuyRefresh()
    {
        // If the slot has already left the buying state, or nothing has arrived, there is nothing
        // to count in, and choosing here could undo a choice.
        if (offer != Offer.ToBuy || Available == 0)
            return;
        RefreshInfo();
        // The label runs up from 0, passing each step through SetItemCount, which also keeps
        // shownCount in step with what is seen.
        ItemCountTxt.Node.GetOrAdd<JumpNumberText>().ChangeTargetWithAnim(0, Available, SetItemCount);
        // The refresh may have found a timed booster instead; that one is chosen already, and the
        // toggle would switch it off.
        if (offer == Offer.ToChoose)
            SelectItemOnClick();
    }

    /// <summary>Applies the booster to the coming level, if it is chosen.</summary>
    public void UseProp()
    {
        BoostUsedLocation location = isCity ? BoostUsedLocation.LEVEL_START : BoostUsedLocation.LEVEL_REPLAY;
        // A lent or timed booster can be used with an empty stock, so its use is forced.
        if (IsUsed)
            PropManager.UseProp(itemID, location, Force: IsGranted || offer == Offer.Timed);
    }

    protected override void Activated()
    {
        // Before SetupItem the offer has its default value, Locked, so no clip is asked for while
        // the booster is still unknown.
        Animate();
        Wallet.Changed.Add(ShowGain);
    }

    /// <summary>
    /// Undoes the subscription made in Activated, so that an inactive slot is not called and a
    /// return does not add it twice.
    /// </summary>
    protected override void Deactivated() => Wallet.Changed.Remove(ShowGain);

    protected override void Update(float seconds)
    {
        if (offer != Offer.Timed)
            return;
        // An end time of 1000 at local second 910 leaves 90. At 0 or less, RefreshInfo moves the
        // slot on to whatever offer now holds.
        int left = (int)(PropManager.GetInfinitePropEndTime(itemID) - Global.GetLocalSeconds());
        if (left <= 0)
            RefreshInfo();
        else if (left != shownSeconds)
            ItemTimeTxt.Text = Common.GetFormatTimeFromSecond(left);
        shownSeconds = left;
    }

    private Offer FindOffer()
    {
        // A running timed booster goes before the lock and the stock, as it needs neither. The
        // lock comes next, so boosters in stock can't be chosen before they are unlocked.
        if (PropManager.GetInfinitePropStatus(itemID))
            return Offer.Timed;
        if (!Booster.IsUnlocked(itemID))
            return Offer.Locked;
        return Available > 0 ? Offer.ToChoose : Offer.ToBuy;
    }

    private void Animate()
    {
        if (offer != Offer.Locked)
            ItemAni.Play($"booster_{itemID}");
    }

    /// <summary>Shows boosters that have come, unless a quick buy is going to. One that is spent stays while the panel leaves.</summary>
    private void ShowGain(int item)
    {
        // Only the number is changed here, because RefreshInfo would drop the choice. With 3
        // shown, a count of 4 is taken over and one of 2 is ignored.
        if (offer == Offer.ToChoose && Available > shownCount)
            SetItemCount(Available);
        else if (offer == Offer.ToBuy && !PurchaseItemDialog.sIsPurchasing && (Available > 0 || PropManager.GetInfinitePropStatus(itemID)))
            RefreshInfo();
    }

    private void SetItemCount(int num)
    {
        shownCount = num;
        ItemCountTxt.Text = $"{Math.Min(num, Booster.MaxShown)}";
    }

    private void SelectItemOnClick()
    {
        // Reached only from the choosing state, so a locked slot or one with nothing in stock
        // can't become chosen.
        IsUsed = !IsUsed;
        Show();
    }

    private void Show()
    {
        bool isLocked = offer == Offer.Locked;
        bool showsCount = offer is Offer.ToBuy or Offer.ToChoose;
        lockImg.Active = isLocked;
        ItemIconImg.Grey = isLocked ? 1 : 0;
        BackG.Grey = isLocked ? 1 : 0;
        ItemIconImg.Alpha = isLocked ? 0.45f : 1;
        mItemBg2.Active = IsUsed;
        UsedImg.Active = IsUsed;
        // Both marks lie under UsedImg: the tick for a booster the player chose, the infinity sign
        // for a timed one.
        DuigouImg.Active = offer == Offer.ToChoose;
        ItemCountTxt.Node.Active = offer == Offer.ToChoose;
        ItemInfinityImg.Active = offer == Offer.Timed;
        ItemTimeImg.Active = offer == Offer.Timed;
        // The add sign is a child of this node, so the node stays active for buying too; only its
        // own picture is then switched off.
        ItemCountImg.Active = showsCount;
        ItemCountImg.Require<Image>().Enabled = offer == Offer.ToChoose;
        // The count gives way to the mark of a chosen booster. It is made transparent and not
        // inactive, so its place in the offer's look stays as set above.
        ItemCountImg.Opacity = IsUsed ? 0 : 1;
        ItemAddImg.Active = offer == Offer.ToBuy;
        recommendTip.Active = isShowRecommend && showsCount;
    }

    private void ShowMessage()
    {
        lockTipTxt.Text = Booster.LockMessage(itemID);
        lockTip.ShowBtn();
    }

    /// <summary>
    /// Opens the purchase dialog at the discounted price, rounded up to whole diamonds: a cost of
    /// 25 with a factor of 0.75 gives 18.75 and so 19.
    /// </summary>
    private void OnAddItemBtnClick()
    {
        // In decimals, as 30 times a float's 0.8 is a little over 24 and would be rounded up to 25.
        int cost = (int)Math.Ceiling(ItemCost * (decimal)CDManager.Table<StoreInfoTable>().GetDiscount(StoreID));
        PurchaseItemDialog.Offer(itemID, cost, isCity ? QuickBuyType.FromLevSelect : QuickBuyType.FromFailGame);
    }
}
