using Harborbite.Analytics;
using Harborbite.City.Menu;
using Harborbite.Core.Gating;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.UI;
using Harborbite.UI.Rewards;
using Harborbite.UI.Texts;

namespace Harborbite.StatusBar;

/// <summary>The extra counter of a status bar, for an event's currency.</summary>
public sealed record TemporaryHUDInfo(int propID, Node HUDGo, Image Img, Label Txt)
{
    /// <summary>The count on display, at which the next count-up starts.</summary>
    public int prePropCount { get; set; }
}

/// <summary>The status bar of maps and restaurants. <see cref="HiddenTopUI"/> chooses which of its counters are seen.</summary>
public sealed partial class PlayerInfoPanel : WinBase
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

    [Child] public HiddenTopUI hiddenTopUI { get; private set; } = null!;

    /// <summary>The bar was opened in a restaurant.</summary>
    public bool IsInTheRest { get; private set; }

    /// <summary>This scene's bar, while it is open.</summary>
    public static PlayerInfoPanel? Shown =>
        UIManager.GetExistencePanelByName<PlayerInfoPanel>(Common.PlayerInfoPanel) is { IsOpened: true } bar ? bar : null;

    public override void Open()
    {
        base.Open();
        TouchEventsManager.SetMoveable(TouchEventsType.OpenPanel, Node.Name, enable: true);
        IsInTheRest = Scenes.Active.Name.Contains(Common.GameScenePreName);
        PlayOpenAnimation();
        SetInfoBtnsActive(true);
        SetTouchEnable(true);
        CheckAddGoldsBtnStatus();
    }

    public override void Close()
    {
        base.Close();
        SlideTo(AwayY, () => Node.Active = false);
    }

    public override void PlayOpenAnimation()
    {
        Node.Active = true;
        if (IsInTheRest || BGImg.AnchoredPosition.Y != 0)
            BGImg.AnchoredPosition = new Vector2(0, AwayY);
        SlideTo(0, ReduceHeartHandle);

        // A restaurant takes the counters away as it starts, which is not to be seen.
        BGImg.Active = !IsInTheRest;
        Tween.After(SettleSeconds, IsInTheRest ? () => BGImg.Active = true : CheckShowTheHeartLetter, this);
    }

    public void SetInfoBtnsActive(bool isenable)
    {
        Log.Info($"PlayerInfo btns enable set {isenable}");
        BGImg.AllBelow<Button>(includeHidden: true).ForEach(button => button.Enabled = isenable);
    }

    public void SetTouchEnable(bool state) => TouchPad.Active = !state;

    /// <summary>Shows the gold's "+" while a video for free coins is to be had.</summary>
    public void CheckAddGoldsBtnStatus() => AddGoldsBtn.Active =
        hiddenTopUI.isCity && UIManager.Exists(Common.FreeCoinsDialog)
        && AdvertisingData.CheckNeedShowAdsNodeByRestaurantID(PlayerRuntimeData.PlayerMaxRegion(), EAdsRewardType.EART_Upgrade)
        && AdsManager.IsRewardedAdReady(AdPlacement.RewardedVideoGameWaitfinish);

    /// <summary>
    /// Where rewards fly to: the first six in the order of <see cref="RewardType"/>, then the extra counter if there is one.
    /// </summary>
    public List<Node> GetTargetTransform()
    {
        if (UIManager.GetExistencePanelByName<MenuPanel>(Common.MenuPanel) is { IsOpened: true } menu)
            BagPos.Position = menu.GetBagPos();
        List<Node> targets = [GoldsImg.Node, DiamonsImg, TicketImg, BagPos, PowerCountTxt.Node, BagPos];
        if (tempHUDInfo is not null)
            targets.Add(tempHUDInfo.Img.Node);
        return targets;
    }

    public Node GetBagObj() => BagPos;

    public void SetGoldsTxt(int num) => GoldsTxt.Text = Common.TransCurrentToMillionString(num);

    public void SetDiamondsTxt(int num) => DiamonsTxt.Text = Common.TransCurrentToMillionString(num);

    public void SetTicketTxt(int num) => TicketTxt.Text = Common.TransCurrentToMillionString(num);

    public void SetMultifariousTxt(int num) => tempHUDInfo?.Txt.Text = Common.TransCurrentToMillionString(num);

    public void SetMultifarious(TemporaryHUDInfo? info)
    {
        if (info is null || !info.HUDGo.IsAlive())
            return;
        tempHUDInfo = info;
        RefreshTempHUDInfo();
    }

    public void RefreshTempHUDInfo()
    {
        if (tempHUDInfo is null)
            return;
        tempHUDInfo.Img.Sprite = ItemIcons.OnCounter(tempHUDInfo.propID);
        SetMultifariousTxt(tempHUDInfo.prePropCount);
    }

    /// <summary>Runs the count-ups that were asked for with <see cref="Global.BeginJumpNum"/>.</summary>
    public void CheckJumpNumText()
    {
        if (Global.TakeJumpNum(RewardType.Gold))
            CountChange(GoldsTxt, ref PlayerRuntimeData.ChangeGoldsNum, PlayerRuntimeData.PlayerGolds(), SetGoldsTxt);
        if (Global.TakeJumpNum(RewardType.Diamond))
            CountChange(DiamonsTxt, ref PlayerRuntimeData.ChangeDiamonsNum, PlayerRuntimeData.PlayerDiamons(), SetDiamondsTxt);
        if (Global.TakeJumpNum(RewardType.Ticket))
            CountChange(TicketTxt, ref PlayerRuntimeData.ChangeTicketsNum, PlayerRuntimeData.PlayerTickets(), SetTicketTxt);
        if (Global.TakeJumpNum(RewardType.Multifarious) && tempHUDInfo is { } extra)
        {
            int count = PropManager.GetPropCount(extra.propID);
            Count(extra.Txt, extra.prePropCount, count, SetMultifariousTxt);
            extra.prePropCount = count;
        }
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
        GoldsImg.Sprite = ItemIcons.Gold();
        SetGoldsTxt(PlayerRuntimeData.PlayerGolds());
        SetDiamondsTxt(PlayerRuntimeData.PlayerDiamons());

        // A ticket that was just won is counted when it has flown here.
        SetTicketTxt(PlayerRuntimeData.PlayerTickets() - Math.Max(0, PlayerRuntimeData.ChangeTicketsNum));
        ChangeAddTimeBtnStatus(isImmediate: true);
        hiddenTopUI.ReFreshALl();
        RefreshTempHUDInfo();
    }

    protected override void Activated()
    {
        PlayerRuntimeData.ChangeTicketsNum = Math.Max(0, PlayerRuntimeData.ChangeTicketsNum);
        Global.SetJumpNumTextCb(CheckJumpNumText);
    }

    protected override void Deactivated() => Global.RemoveJumbTextCb(CheckJumpNumText);

    private static void CountChange(Label counter, ref int change, int balance, Action<int> write)
    {
        if (change != 0)
            Count(counter, counter.Text == $"{balance}" ? balance : Math.Max(0, balance - change), balance, write);
        change = 0;
    }

    private static void Count(Label counter, int from, int to, Action<int> write) =>
        counter.Node.GetOrAdd<JumpNumberText>().ChangeTargetWithAnim(from, to, write);

    private void SlideTo(float y, Action then)
    {
        Tween.StopAll(BGImg);
        BGImg.MoveAnchoredTo(new Vector2(0, y), SlideSeconds).OnComplete(then);
    }
}
