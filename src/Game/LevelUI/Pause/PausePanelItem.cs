using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.LevelUI.Boosters;
using Harborbite.UI.Texts;
using Harborbite.UI.Widgets;

namespace Harborbite.LevelUI.Pause;

/// <summary>One booster of the pause screen: locked, to be bought, to be switched on, or already running.</summary>
public sealed class PausePanelItem : Component
{
    [Child] private readonly Button itemBtn = null!;
    [Child("Background")] private readonly Image BackG = null!;
    [Child("Background/ItemBg2")] private readonly Node mItemBg2 = null!;
    [Child("ItemIconImg")] private readonly Image ItemIconImg = null!;
    [Child("ItemIconImg")] private readonly ClipPlayer iconMovement = null!;
    [Child("LimitItem")] private readonly LimitItemAni lockHint = null!;
    [Child("NameTxt")] private readonly Label nameText = null!;
    [Child("UsedImg")] private readonly Node UsedImg = null!;
    [Child("UsedImg/DuigouImg")] private readonly Node DuigouImg = null!;
    [Child("UsedImg/ItemInfinityImg")] private readonly Node ItemInfinityImg = null!;
    [Child("ItemCountImg")] private readonly Node ItemCountImg = null!;
    [Child("ItemCountImg/ItemCountTxt")] private readonly Label ItemCountTxt = null!;
    [Child("ItemCountImg/ItemAddImg")] private readonly Node ItemAddImg = null!;
    [Child("ItemTimeImg")] private readonly Node ItemTimeImg = null!;
    [Child("ItemTimeImg/ItemTimeTxt")] private readonly Label ItemTimeTxt = null!;

    private bool propReadyToUse;
    private Routine? refreshTime;

    /// <summary>Hears what the booster does when it is switched on, and null when it is switched off.</summary>
    public Action<string?>? Switched { get; set; }

    public int StoreID { get; private set; }

    public int ItemID { get; private set; }

    public int ItemCount { get; private set; }

    public int ItemCost { get; private set; }

    private int Owned => Booster.CountInLevel(ItemID);

    public void SetupItem(int storeID, int itemID, int count, int cost)
    {
        StoreID = storeID;
        ItemID = itemID;
        ItemCount = count;
        ItemCost = cost;
        nameText.Text = Booster.Name(itemID);
        RefreshInfo();
    }

    /// <summary>Whether the player has switched the booster on.</summary>
    public bool ReadyToUse() => propReadyToUse;

    public void RefreshInfo()
    {
        itemBtn.Clicked.Set(ExplainRunningBooster);
        ItemIconImg.Sprite = Booster.Icon(ItemID);
        bool isUnlimited = InfinitePropProgram(ItemID);
        if (isUnlimited)
            return;
        if (!Booster.IsUnlocked(ItemID))
        {
            SetEnableGrey();
            return;
        }

        bool isRunning = PropManager.GetPropStatus(ItemID) || RunningLevel.BoosterLeft(ItemID) > 0;
        ShowOn(isRunning || propReadyToUse);
        SetItemCount(Owned);
        if (!isRunning)
            itemBtn.Clicked.Set(Owned > 0 ? SelectItemOnClick : OnAddItemBtnClick);
    }

    public void SelectItemOnClick()
    {
        VoiceManager.PlayTouch();
        Global.CheckLimitItemExist();
        propReadyToUse = !propReadyToUse;
        ShowOn(propReadyToUse);
        ExplainSwitch();
    }

    public void OnAddItemBtnClick()
    {
        VoiceManager.PlayTouch();
        Global.CheckLimitItemExist();
        DataAnalysis.SetShopEnterSource(EShopEnterSource.INGAME_PAUSE_BOOST);
        PurchaseItemDialog.Offer(
            ItemID, (int)(ItemCost * CDManager.Table<StoreInfoTable>().GetDiscount(StoreID)), QuickBuyType.FromPauseGame);
    }

    public void MesShow() => LimitItem.Toggle(lockHint, Booster.LockMessage(ItemID));

    public void SetEnableGrey()
    {
        ShowOn(false);
        ItemCountImg.Active = false;
        iconMovement.Enabled = false;
        ItemIconImg.Sprite = Assets.Load<Sprite>($"{Common.PropItemIconPath}prop_lock");
        ItemIconImg.Grey = 1;
        BackG.Grey = 1;
        itemBtn.Clicked.Set(MesShow);
    }

    /// <summary>Shows the clock of a booster that runs for a time, and answers whether this one does.</summary>
    public bool InfinitePropProgram(int propID)
    {
        bool isTimed = PropManager.GetInfinitePropStatus(propID);
        ItemTimeImg.Active = isTimed;
        ItemInfinityImg.Active = isTimed;
        DuigouImg.Active = !isTimed;
        if (isTimed)
            ShowOn(true);
        return isTimed;
    }

    /// <summary>Counts the bought boosters up, and switches one on: that is what they were bought for.</summary>
    public void PausePropQuickBuyRefresh()
    {
        if (Owned == 0)
            return;
        propReadyToUse = true;
        ExplainSwitch();
        RefreshInfo();
        ItemCountImg.Active = true;
        UsedImg.Active = false;
        SetItemCount(1);
        ItemCountTxt.Node.Require<JumpNumberText>().ChangeTargetWithAnim(1, Owned, SetItemCount, () => ShowOn(propReadyToUse));
    }

    public void SetItemCount(int count)
    {
        ItemAddImg.Active = count == 0;
        ItemCountTxt.Node.Active = count > 0;
        ItemCountTxt.Text = $"{Math.Min(count, Booster.MaxShown)}";
    }

    protected override void Activated() => Wallet.Changed.Add(ShowChange);

    protected override void Deactivated() => Wallet.Changed.Remove(ShowChange);

    // Routines end whenever the panel is hidden, so the clock is wound up again each time that it shows.
    protected override void Update(float seconds)
    {
        if (ItemTimeImg.Active && refreshTime is not { IsDone: false })
            refreshTime = Run(UpdateInfinitePropText());
    }

    /// <summary>Shows what was bought in the shop, unless a quick buy is going to.</summary>
    private void ShowChange(int item)
    {
        if ((item == ItemID || PropManager.GetInfinitePropBaseID(item) == ItemID) && !PurchaseItemDialog.sIsPurchasing)
            RefreshInfo();
    }

    private void ExplainRunningBooster()
    {
        VoiceManager.PlayTouch();
        Global.CheckLimitItemExist();
        Switched?.Invoke(Booster.Description(ItemID));
    }

    private void ExplainSwitch() => Switched?.Invoke(propReadyToUse ? Booster.Description(ItemID) : null);

    private void ShowOn(bool on)
    {
        mItemBg2.Active = on;
        UsedImg.Active = on;
        ItemCountImg.Active = !on;
    }

    private IEnumerator<Wait> UpdateInfinitePropText()
    {
        while (PropManager.GetInfinitePropStatus(ItemID))
        {
            double left = PropManager.GetInfinitePropEndTime(ItemID) - Global.GetLocalSeconds();
            ItemTimeTxt.Text = Common.GetFormatTimeFromSecond((int)left);
            yield return Wait.RealSeconds(1);
        }
        propReadyToUse = false;
        RefreshInfo();
    }
}
