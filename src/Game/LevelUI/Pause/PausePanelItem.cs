using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Level;
using Harborbite.LevelUI.Boosters;
using Harborbite.UI.Texts;
using Harborbite.UI.Widgets;

namespace Harborbite.LevelUI.Pause;

/// <summary>One booster of the pause screen: locked, to be bought, to be switched on, or already running.</summary>
public sealed class PausePanelItem : Component
{
    [Child] private readonly Button button = null!;
    [Child("Background")] private readonly Image background = null!;
    [Child("Background/ItemBg2")] private readonly Node onBackground = null!;
    [Child("ItemIconImg")] private readonly Image icon = null!;
    [Child("ItemIconImg")] private readonly ClipPlayer iconMovement = null!;
    [Child("LimitItem")] private readonly LimitItemAni lockHint = null!;
    [Child("NameTxt")] private readonly Label nameText = null!;
    [Child("UsedImg")] private readonly Node onMark = null!;
    [Child("UsedImg/DuigouImg")] private readonly Node tick = null!;
    [Child("UsedImg/ItemInfinityImg")] private readonly Node infinity = null!;
    [Child("ItemCountImg")] private readonly Node badge = null!;
    [Child("ItemCountImg/ItemCountTxt")] private readonly Label countText = null!;
    [Child("ItemCountImg/ItemAddImg")] private readonly Node plus = null!;
    [Child("ItemTimeImg")] private readonly Node clock = null!;
    [Child("ItemTimeImg/ItemTimeTxt")] private readonly Label clockText = null!;

    private bool propReadyToUse;
    private Routine? refreshTime;

    public int StoreID { get; private set; }

    public int ItemID { get; private set; }

    public int ItemCount { get; private set; }

    public int ItemCost { get; private set; }

    private int Owned => PropManager.GetPropCount(ItemID);

    public void SetupItem(int storeID, int itemID, int count, int cost)
    {
        (StoreID, ItemID, ItemCount, ItemCost) = (storeID, itemID, count, cost);
        nameText.Text = Booster.Name(itemID);
        RefreshInfo();
    }

    /// <summary>Whether the player has switched the booster on.</summary>
    public bool ReadyToUse() => propReadyToUse;

    public int GetPropID() => ItemID;

    public void RefreshInfo()
    {
        button.Clicked.Clear();
        icon.Sprite = Booster.Icon(ItemID);
        if (InfinitePropProgram(ItemID))
            return;
        if (!Booster.IsUnlocked(ItemID))
        {
            SetEnableGrey();
            return;
        }

        bool isRunning = PropManager.GetPropStatus(ItemID);
        ShowOn(isRunning || propReadyToUse);
        SetItemCount(Owned);
        if (!isRunning)
            button.Clicked.Set(Owned > 0 ? SelectItemOnClick : OnAddItemBtnClick);
    }

    public void SelectItemOnClick()
    {
        VoiceManager.PlayTouch();
        Global.CheckLimitItemExist();
        ShowOn(propReadyToUse = !propReadyToUse);
    }

    public void OnAddItemBtnClick()
    {
        VoiceManager.PlayTouch();
        Global.CheckLimitItemExist();
        DataAnalysis.SetShopEnterSource(EShopEnterSource.INGAME_PAUSE_BOOST);
        PurchaseItemDialog.Offer(ItemID, (int)(ItemCost * CDManager.Table<StoreInfoTable>().GetDiscount(StoreID)), QuickBuyType.FromPauseGame);
    }

    public void MesShow() => LimitItem.Toggle(lockHint, Booster.LockMessage(ItemID));

    public void SetEnableGrey()
    {
        ShowOn(false);
        badge.Active = iconMovement.Enabled = false;
        icon.Sprite = Assets.Load<Sprite>($"{Common.PropItemIconPath}prop_lock");
        icon.Grey = background.Grey = 1;
        button.Clicked.Set(MesShow);
    }

    /// <summary>Shows the clock of a booster that runs for a time, and answers whether this one does.</summary>
    public bool InfinitePropProgram(int propID)
    {
        bool isTimed = PropManager.GetInfinitePropStatus(propID);
        (clock.Active, infinity.Active, tick.Active) = (isTimed, isTimed, !isTimed);
        if (isTimed)
            ShowOn(true);
        return isTimed;
    }

    /// <summary>Counts the bought boosters up, and switches one on: that is what they were bought for.</summary>
    public void PausePropQuickBuyRefresh()
    {
        PurchaseItemDialog.sIsPurchasing = PurchaseItemDialog.sPurchasingStatus = false;
        if (Owned == 0)
            return;
        propReadyToUse = true;
        RefreshInfo();
        (badge.Active, onMark.Active) = (true, false);
        SetItemCount(1);
        countText.Node.Require<JumpNumberText>().ChangeTargetWithAnim(1, Owned, SetItemCount, () => ShowOn(propReadyToUse));
    }

    public void SetItemCount(int count)
    {
        (plus.Active, countText.Node.Active) = (count == 0, count > 0);
        countText.Text = $"{Math.Min(count, Booster.MostShown)}";
    }

    // Routines end whenever the panel is hidden, so the clock is wound up again each time that it shows.
    protected override void Update(float seconds)
    {
        if (clock.Active && refreshTime is not { IsDone: false })
            refreshTime = Run(UpdateInfinitePropText());
    }

    private void ShowOn(bool on) => (onBackground.Active, onMark.Active, badge.Active) = (on, on, !on);

    private IEnumerator<Wait> UpdateInfinitePropText()
    {
        while (PropManager.GetInfinitePropStatus(ItemID))
        {
            double left = PropManager.GetInfinitePropEndTime(ItemID) - Global.GetLocalTime().Ticks / TimeSpan.TicksPerSecond;
            clockText.Text = Common.GetFormatTimeFromSecond((int)left);
            yield return Wait.RealSeconds(1);
        }
        propReadyToUse = false;
        RefreshInfo();
    }
}
