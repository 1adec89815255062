using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Save;
using Harborbite.UI.Widgets;

namespace Harborbite.LevelUI.Boosters;

/// <summary>A booster's button in a running level: it uses one, or offers to buy some if the player has none.</summary>
public sealed class PropItem : Component
{
    private const int LevelNotYetWon = 1;
    private const float LockMessageSeconds = 2;

    [Child] private readonly Image face = null!;
    [Child("PropImg")] private readonly Image icon = null!;
    [Child("CountBg")] private readonly Node badge = null!;
    [Child("CountBg/Count")] private readonly Label countText = null!;
    [Child("CountBg/PlusSign")] private readonly Node plusSign = null!;
    [Child("LockImg")] private readonly Image padlock = null!;
    [Child("LockImg/LimitItem")] private readonly LimitItemAni lockMessage = null!;
    [Child("TimeTxt", Optional = true)] private readonly Label? secondsText = null;
    [Child("CustomNub", Optional = true)] private readonly Label? customersText = null;

    public int PropID { get; set; }

    /// <summary>The seconds for which the button rests after a use.</summary>
    public float PropCDTime { get; set; }

    [Child]
    public Button Button { get; private set; } = null!;

    private static BoosterInfoTable Boosters => CDManager.Table<BoosterInfoTable>();

    public void RefreshPropCount(bool isAnima)
    {
        int count = PropManager.GetPropCount(PropID);
        (plusSign.Active, countText.Node.Active) = (count == 0, count != 0);
        countText.Text = $"{Math.Min(count, Booster.MostShown)}";
        if (!isAnima)
            return;
        countText.Node.Scale = Vector2.Zero;
        countText.Node.ScaleThrough([(3, 0.5f), (0.7f, 0.5f), (1, 0.2f)]);
    }

    /// <summary>Shows how many customers will still tip double.</summary>
    public void MoreTipsTextCtrl(int num)
    {
        if (num < 0)
        {
            Log.Warning("Wrong num from Customer;  ---    num of custom(Tips)");
            return;
        }
        customersText?.Node.Active = num > 0;
        customersText?.Text = $"{num}";
        if (num > 0)
            customersText?.Node.ScaleThrough([(2, 0.3f), (1, 0.1f)]);
        else
            BtnBeAnbled(true);
    }

    public void BtnBeAnbled(bool CanPress) => Button.Enabled = CanPress;

    public void EnableSetGray()
    {
        face.Grey = icon.Grey = 1;
        badge.Active = icon.Node.Active = false;
    }

    public void QuickBuyAutoUseProp() => PropButterON();

    public void PropButterON()
    {
        Global.CheckLimitItemExist();
        if (RunningLevel.IsDecided || padlock.Node.Active)
            return;
        VoiceManager.PlayTouch();
        if (PropManager.HaveProp(PropID))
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
        After(LockMessageSeconds, () => lockMessage.Node.Active = false);
    }

    protected override void Start()
    {
        icon.Sprite = Booster.Icon(PropID);
        RefreshPropCount(false);
        bool isNew = TakeFirstUnlock();
        padlock.Node.Active = isNew || !Booster.IsUnlocked(PropID);
        if (padlock.Node.Active)
            EnableSetGray();
        if (isNew)
            Run(Unlock());
    }

    /// <summary>True once in a player's life: on the first try of the level that unlocks the booster.</summary>
    private bool TakeFirstUnlock()
    {
        int level = PlayerRuntimeData.PlayerSelectedLevel;
        if (Booster.UnlockPlace(PropID) != (PlayerRuntimeData.PlayerSelectedWorld, level)
            || PlayerRuntimeData.GetCityLevelStatus(level) != LevelNotYetWon || PlayerRuntimeData.GetItemDic($"{PropID}"))
            return false;
        PlayerRuntimeData.AddItemToDic($"{PropID}");
        Log.Info("第一次解锁");
        return true;
    }

    private IEnumerator<Wait> Unlock()
    {
        yield return Wait.For(padlock.Node.ShakeTurn(45, 0.8f).Delayed(0.1f));
        (padlock.Node.Active, icon.Node.Active) = (false, true);
        yield return Wait.For(Tween.Number(this, 1, 0, 0.5f, grey => face.Grey = icon.Grey = grey));
        badge.Active = true;
        new Chain(badge).Then(badge.Hop(8, 0.2f)).Then(badge.Hop(4, 0.4f));
    }

    private void OfferQuickBuy()
    {
        CDManager.Table<StoreInfoTable>().GetStoreInfoFromPropID(PropID, out _, out _, out int cost, out _);
        RunningLevel.SetPaused(true);
        PurchaseItemDialog.sHUDPropItem = this;
        DataAnalysis.SetShopEnterSource(EShopEnterSource.INGAME_HUD_BOOST);
        PurchaseItemDialog.Offer(PropID, cost, QuickBuyType.FromSweet);
    }

    private void Use()
    {
        Scenes.Find<GameLogicManager>()?.UsePropInRestaurant(PropID);
        switch ((EProp)PropID)
        {
            case EProp.EP_PropAddMoreTip:
                MoreTipsTextCtrl(Boosters.GetMoreTip());
                BtnBeAnbled(false);
                break;
            case EProp.EP_PropOnlyDrink:
                Button.Interactable = false;
                break;
            case EProp.EP_PropAutoServer:
                Run(CountDownAutoServe(Boosters.GetAutoServerTime()));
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
        secondsText?.Node.Active = true;
        for (int shown = -1; seconds > 0; seconds -= RunningLevel.IsRunning ? Time.Delta : 0)
        {
            if (shown != (int)seconds)
                secondsText?.Text = $"{shown = (int)seconds}";
            yield return Wait.Frame;
        }
        secondsText?.Node.Active = false;
        BtnBeAnbled(true);
    }
}
