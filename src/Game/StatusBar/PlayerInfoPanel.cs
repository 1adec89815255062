using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online.Account;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.UI;

namespace Harborbite.StatusBar;

/// <summary>The extra counter of a status bar, for an event's currency.</summary>
public sealed record TemporaryHUDInfo(int propID, Node HUDGo, Image Img, Label Txt);

/// <summary>The status bar of maps and restaurants. <see cref="HiddenTopUI"/> chooses which of its counters are seen.</summary>
public partial class PlayerInfoPanel : WinBase, IStatusBar, IRewardBar, IHeartLetter
{
    private const float AwayY = 107;
    private const float SlideSeconds = 0.3f;
    private const float SettleSeconds = 0.5f;

    [Child("BGImg")] private readonly Node BGImg = null!;
    [Child("BGImg/GoldsBGImg/GoldsImg")] private readonly Image GoldsImg = null!;
    [Child("BGImg/GoldsBGImg/GoldsTxt")] private readonly Label GoldsTxt = null!;
    [Child("BGImg/GoldsBGImg/AddGoldsBtn")] private readonly Node AddGoldsBtn = null!;
    [Child("BGImg/DiamonsBGImg/DiamonsImg")] private readonly Node DiamonsImg = null!;
    [Child("BGImg/DiamonsBGImg/DiamonsTxt")] private readonly Label DiamonsTxt = null!;
    [Child("BGImg/StarBGImg/StarImg")] private readonly Node TicketImg = null!;
    [Child("BGImg/StarBGImg/StarCountTxt")] private readonly Label TicketTxt = null!;
    [Child("BagPos")] private readonly Node BagPos = null!;
    [Child("TouchPad")] private readonly Node TouchPad = null!;
    private TemporaryHUDInfo? tempHUDInfo;
    private bool areButtonsActive = true;

    [Child] public HiddenTopUI hiddenTopUI { get; private set; } = null!;

    /// <summary>The bar was opened in a restaurant.</summary>
    public bool IsInTheRest { get; private set; }

    /// <summary>The currency that the gold's counter counts.</summary>
    protected virtual int GoldItem => Reward.Gold;

    /// <summary>This scene's bar, while it is open.</summary>
    public static PlayerInfoPanel? Shown =>
        UIManager.GetExistencePanelByName<PlayerInfoPanel>(UIManager.StatusBarPanel) is { IsOpened: true } bar ? bar : null;

    /// <summary>No reward is on its way and no counter is counting, so every counter that is seen shows the wallet's balance.</summary>
    public static bool AreCountersAtRest =>
        !Wallet.IsAnythingUnderWay && Shown is not { AreHeartsMoving: true }
            && !Scenes.FindAll<ItemCounter>().Exists(one => one.IsCounting);

    public override void Open()
    {
        base.Open();
        IsInTheRest = Scenes.Kind == SceneKind.Level;
        PlayOpenAnimation();
        SetTouchEnable(true);
        CheckAddGoldsBtnStatus();
    }

    public override void Close()
    {
        base.Close();
        SlideTo(AwayY, () => Node.Active = false);
    }

    public override void CatchUp() => CheckAddGoldsBtnStatus();

    public override void PlayOpenAnimation()
    {
        Node.Active = true;
        if (IsInTheRest || BGImg.AnchoredPosition.Y != 0)
            BGImg.AnchoredPosition = new Vector2(0, AwayY);
        SlideTo(0, ReduceHeartHandle);

        // A restaurant takes the counters away as it starts, which is not to be seen.
        BGImg.Active = !IsInTheRest;
        Action onSettled = IsInTheRest ? () => BGImg.Active = true : CheckShowTheHeartLetter;
        Tween.After(SettleSeconds, onSettled, this);
    }

    public void SetInfoBtnsActive(bool isenable)
    {
        if (isenable == areButtonsActive)
            return;
        Log.Info($"PlayerInfo btns enable set {isenable}");
        areButtonsActive = isenable;

        // A lambda would make garbage in every frame, also in those without a change.
        foreach (Button button in BGImg.AllBelow<Button>(includeHidden: true))
            button.Enabled = isenable;
    }

    public void SetTouchEnable(bool state) => TouchPad.Active = !state;

    /// <summary>Shows the gold's "+" while a video for free coins is to be had.</summary>
    public void CheckAddGoldsBtnStatus() => AddGoldsBtn.Active =
        hiddenTopUI.isCity && UIManager.Exists(Common.FreeCoinsDialog)
        && AdvertisingData.CheckNeedShowAdsNodeByRestaurantID(PlayerRuntimeData.PlayerMaxRegion(), EAdsRewardType.EART_Upgrade)
        && AdsManager.IsRewardedAdReady(AdPlacement.RewardedVideoGameWaitfinish);

    /// <summary>Where an item flies to: its counter, or else the bag. Tokens and task points have no place in that.</summary>
    public virtual Node? TargetOf(int item) => item switch
    {
        Reward.Gold or Reward.YachtGold => GoldsImg.Node,
        Reward.Diamonds => DiamonsImg,
        Reward.Tickets => TicketImg,
        Reward.Hearts or (>= (int)EProp.EP_PropHeart15 and <= (int)EProp.EP_PropHeart180) => PowerCountTxt.Node,
        _ when item == tempHUDInfo?.propID => tempHUDInfo.Img.Node,
        (int)EProp.EP_PropDailyTask or (int)EProp.EP_PropFestivalTaskScore => null,
        _ => Common.ActivityCurrencyArray.Contains(item) ? null : GetBagObj(),
    };

    /// <summary>The place of the bag, which lies in the side menu.</summary>
    public virtual Node GetBagObj()
    {
        if (RewardTargets.MenuButton is { } button)
            BagPos.Position = button.Position;
        return BagPos;
    }

    public void SetMultifarious(TemporaryHUDInfo info)
    {
        tempHUDInfo = info;
        info.Img.Sprite = ItemIcons.OnCounter(info.propID);
        ItemCounter.Attach(info.Txt, info.propID);
    }

    public void OnGoldsClick()
    {
        if (AddGoldsBtn.Active)
            UIManager.OpenPanel(Common.FreeCoinsDialog);
    }

    public void OnDiamondsClick() => ShopPanel.Enter(EShopEnterSource.BUTTON_DIAMOND_HUD);

    public void OnStarClick() => UIManager.OpenPanel(Common.DianosMesDialog);

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Top);
        BGImg.AnchoredPosition = new Vector2(0, AwayY);
        GoldsImg.Sprite = ItemIcons.Of(GoldItem);
        ItemCounter.Attach(GoldsTxt, GoldItem);
        ItemCounter.Attach(DiamonsTxt, Reward.Diamonds);
        ItemCounter.Attach(TicketTxt, Reward.Tickets);
        ShowHearts();
        hiddenTopUI.ReFreshALl();
    }

    protected override void Activated()
    {
        Wallet.Changed.Add(OnWalletChanged);
        LanguageManager.Instance.Changed.Add(ShowHearts);
        ShowHeartsLater();
    }

    protected override void Deactivated()
    {
        Wallet.Changed.Remove(OnWalletChanged);
        LanguageManager.Instance.Changed.Remove(ShowHearts);
    }

    private void SlideTo(float y, Action then)
    {
        Tween.StopAll(BGImg);
        BGImg.MoveAnchoredTo(new Vector2(0, y), SlideSeconds).OnComplete(then);
    }
}
