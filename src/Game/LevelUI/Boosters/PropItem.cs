/*
 * Runs a booster's button through a level: Start draws it locked or usable, a press uses the
 * booster or opens the purchase dialog, and a use can put the button to rest. What wakes it
 * depends on the booster: the end of PropCDTime, the end of the auto-serve countdown, or a call
 * that tells MoreTipsTextCtrl that no customers are left. The purchase dialog receives this button
 * as its opener; on closing it refreshes the count and, after a successful buy, triggers the press
 * again, so that the booster is used at once.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Level.Control;
using Harborbite.Save;
using Harborbite.UI.Widgets;

namespace Harborbite.LevelUI.Boosters;

/// <summary>A booster's button in a running level: it uses one, or offers to buy some if the player has none.</summary>
public sealed class PropItem : Component
{
    private const int LevelNotYetWon = 1;
    private const float LockMessageSeconds = 1;

    [Child] private readonly Image face = null!;
    [Child("PropImg")] private readonly Image PropImg = null!;
    [Child("CountBg")] private readonly Node bgT = null!;
    [Child("CountBg/Count")] private readonly Label PropCountTxt = null!;
    [Child("CountBg/PlusSign")] private readonly Node PlusSign = null!;
    [Child("LockImg")] private readonly Image LockImg = null!;
    [Child("LockImg/LimitItem")] private readonly LimitItemAni lockMessage = null!;
    [Child("TimeTxt", Optional = true)] private readonly Label? AutoServerTimeTxt = null;
    [Child("CustomNub", Optional = true)] private readonly Label? CustomNumText = null;

    public int PropID { get; set; }

    /// <summary>The seconds for which the button rests after a use.</summary>
    public float PropCDTime { get; set; }

    [Child]
    public Button Button { get; private set; } = null!;

    private static BoosterInfoTable Boosters => CDManager.Table<BoosterInfoTable>();

    public void RefreshPropCount(bool isAnima)
    {
        int count = Booster.CountInLevel(PropID);
        PlusSign.Active = count == 0;
        PropCountTxt.Node.Active = count != 0;
        PropCountTxt.Text = $"{Math.Min(count, Booster.MaxShown)}";
        if (!isAnima)
            return;
        // The number grows from nothing, overshoots to 3, shrinks to 0.7 and settles at 1. The
        // last step has to be 1, or the label would keep a wrong size.
        PropCountTxt.Node.Scale = Vector2.Zero;
        PropCountTxt.Node.ScaleThrough([(3, 0.5f), (0.7f, 0.5f), (1, 0.2f)]);
    }

    /// <summary>Shows how many customers will still tip double.</summary>
    public void MoreTipsTextCtrl(int num)
    {
        if (num < 0)
        {
            Log.Warning("Wrong num from Customer;  ---    num of custom(Tips)");
            return;
        }
        // With 2 customers left the number shows and pulses; with 0 it disappears, and the button
        // that Use switched off can be pressed again.
        CustomNumText?.Node.Active = num > 0;
        CustomNumText?.Text = $"{num}";
        if (num > 0)
            CustomNumText?.Node.ScaleThrough([(2, 0.3f), (1, 0.1f)]);
        else
            BtnBeAnbled(true);
    }

    public void BtnBeAnbled(bool CanPress) => Button.Enabled = CanPress;

    public void EnableSetGray()
    {
        face.Grey = 1;
        PropImg.Grey = 1;
        bgT.Active = false;
        PropImg.Node.Active = false;
    }

    public void PropButterON()
    {
        Global.CheckLimitItemExist();
        // The lock's picture stays active until Unlock has finished shaking it, so a press during
        // that animation does nothing either.
        if (RunningLevel.IsDecided || LockImg.Node.Active)
            return;
        VoiceManager.PlayTouch();
        if (Booster.CountInLevel(PropID) > 0)
            Use();
        else
            OfferQuickBuy();
    }

    public void ShowLockMessage()
    {
        if (lockMessage.Node.Active || Booster.IsUnlocked(PropID))
            return;
        LimitItem.Toggle(lockMessage, Booster.LockMessage(PropID));
        CancelCalls();
        After(LockMessageSeconds, DelayCloseMes);
    }

    protected override void Start()
    {
        PropImg.Sprite = Booster.Icon(PropID);
        RefreshPropCount(false);
        bool isNew = TryNoteFirstUnlock();
        // The booster may already count as unlocked on this first try; isNew keeps the lock in
        // view so that Unlock has something to remove.
        bool isLocked = isNew || !Booster.IsUnlocked(PropID);
        LockImg.Node.Active = isLocked;
        if (isLocked)
            EnableSetGray();
        if (isNew)
            Run(Unlock());
    }

    private void DelayCloseMes() => lockMessage.Node.Active = false;

    /// <summary>True once in a player's life: on the first try of the level that unlocks the booster.</summary>
    private bool TryNoteFirstUnlock()
    {
        int level = PlayerRuntimeData.PlayerSelectedLevel;
        // World and level must both match. Noting the id below makes later calls return false,
        // even while the level is still not won.
        if (Booster.UnlockPlace(PropID) != (PlayerRuntimeData.PlayerSelectedWorld, level)
            || PlayerRuntimeData.GetCityLevelStatus(level) != LevelNotYetWon || PlayerRuntimeData.GetItemDic($"{PropID}"))
            return false;
        PlayerRuntimeData.AddItemToDic($"{PropID}");
        Log.Info("第一次解锁");
        return true;
    }

    private IEnumerator<Wait> Unlock()
    {
        yield return Wait.For(LockImg.Node.ShakeTurn(45, 0.8f).Delayed(0.1f));
        LockImg.Node.Active = false;
        PropImg.Node.Active = true;
        // Grey runs from 1 to 0 in half a second, undoing EnableSetGray; the count's background,
        // hidden there as well, returns only after that.
        yield return Wait.For(Tween.Number(this, 1, 0, 0.5f, grey =>
        {
            face.Grey = grey;
            PropImg.Grey = grey;
        }));
        bgT.Active = true;
        new Chain(bgT).Then(bgT.Hop(8, 0.2f)).Then(bgT.Hop(4, 0.4f));
    }

    private void OfferQuickBuy()
    {
        CDManager.Table<StoreInfoTable>().GetStoreInfoFromPropID(PropID, out _, out _, out int cost, out _);
        DataAnalysis.SetShopEnterSource(EShopEnterSource.INGAME_HUD_BOOST);
        PurchaseItemDialog.Offer(PropID, cost, QuickBuyType.FromSweet, this);
    }

    private void Use()
    {
        // These two are used through the running level's own boosters, and without a current level
        // nothing happens. The others go through PropManager, with Force telling whether a lent
        // one was taken.
        if ((EProp)PropID is EProp.EP_PropSnack or EProp.EP_PropCandy)
            GameLogicManager.Current?.Boosters.UsePropInRestaurant(PropID);
        else
            PropManager.UseProp(PropID, BoostUsedLocation.LEVEL_HUD, Force: Booster.TryUseLent(PropID));
        RefreshPropCount(false);
        switch ((EProp)PropID)
        {
            case EProp.EP_PropAddMoreTip:
                // The text comes first because a count of 0 would enable the button, and the next
                // line has to have the last word.
                MoreTipsTextCtrl(Boosters.GetMoreTip());
                BtnBeAnbled(false);
                break;
            case EProp.EP_PropOnlyDrink:
                Button.Interactable = false;
                break;
            case EProp.EP_PropAutoServer:
                Run(CountDownAutoServe(Boosters.GetAutoServerTime()));
                // Leaves before the cooldown, which could otherwise wake the button while the
                // countdown is still running.
                return;
        }
        if (PropCDTime > 0)
            Run(CoolDown());
    }

    private IEnumerator<Wait> CoolDown()
    {
        BtnBeAnbled(false);
        yield return Wait.Seconds(PropCDTime);
        BtnBeAnbled(true);
    }

    private IEnumerator<Wait> CountDownAutoServe(float seconds)
    {
        BtnBeAnbled(false);
        AutoServerTimeTxt?.Node.Active = true;
        // No remaining time truncates to -1, so the first pass always writes the text. From 5
        // seconds it shows 5, then 4 as soon as any time has passed, and it is written again only
        // when the whole number changes.
        int shown = -1;
        while (seconds > 0)
        {
            if (shown != (int)seconds)
            {
                shown = (int)seconds;
                AutoServerTimeTxt?.Text = $"{shown}";
            }
            yield return Wait.Frame;
            // Time counts only while the level runs, so a pause holds the countdown and the button
            // stays off.
            if (RunningLevel.IsRunning)
                seconds -= Time.Delta;
        }
        AutoServerTimeTxt?.Node.Active = false;
        BtnBeAnbled(true);
    }
}
