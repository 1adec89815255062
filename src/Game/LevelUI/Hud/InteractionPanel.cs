using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Level.Customers;
using Harborbite.LevelUI.Boosters;
using Harborbite.UI;

namespace Harborbite.LevelUI.Hud;

/// <summary>The buttons of a running level: the boosters that can be used during play, and pause.</summary>
public sealed class InteractionPanel : WinBase
{
    private const float FlightSeconds = 0.75f;

    [Child("PropArea")] private readonly Node propArea = null!;
    [Child("PropArea/PropSockBtn")] private readonly PropItem PropSockBtn = null!;
    [Child("PropArea/PropSweetsBtn")] private readonly PropItem PropSweetsBtn = null!;
    [Child("PropArea/PropTipBtn")] private readonly PropItem PropTipBtn = null!;
    [Child("PropArea/PropOnlyDrinkBtn")] private readonly PropItem PropOnlyDrikBtn = null!;
    [Child("PropArea/PropSockBtn/PropTemplate")] private readonly Node PropTemple = null!;

    private List<PropItem> propArr = [];
    private bool isAllCan;

    public override void Open()
    {
        base.Open();
        Node.Active = true;
    }

    /// <summary>Switches the boosters on or off. Once on, they stay so.</summary>
    public void AllPropBtnCanUse(bool isCan)
    {
        if (isAllCan)
            return;
        isAllCan = isCan;
        propArr.ForEach(booster => booster.BtnBeAnbled(isCan));
    }

    /// <summary>Where a snack that was found in the room flies to.</summary>
    public Node GetPropSockBtnTrans() => PropSockBtn.Node;

    public void ChangeTipBtnStatus(int custom) => PropTipBtn.MoreTipsTextCtrl(custom);

    public void ChangeOnlyDrinkBtnStatus(bool IsInteractable) => PropOnlyDrikBtn.Button.Interactable = IsInteractable;

    public void RefreshPanel(int item) => propArr.ForEach(booster => booster.RefreshPropCount(false));

    /// <summary>
    /// Flies a candy, or with false a snack, to a customer, who does not lose patience meanwhile and then has all of it back.
    /// </summary>
    public void UseCandySingle(Customer customer, bool isTrue)
    {
        PropItem source = isTrue ? PropSweetsBtn : PropSockBtn;
        Node icon = PropTemple.Copy(Node);
        Sprite? treat = Booster.Icon(source.PropID);
        icon.Require<Image>().Sprite = treat;
        icon.Position = source.Node.Position;
        icon.Active = true;
        customer.AwaitCandy();
        new Chain(icon)
            .Then(icon.MoveAlong([customer.PatiencePosition], FlightSeconds))
            .Call(() => VoiceManager.PlayUsePropCandy())
            .Then(icon.ScaleTo(0.3f, 0.1f))
            .OnComplete(() =>
            {
                icon.Destroy();
                customer.Alive()?.ReceiveCandy(treat);
            });
    }

    public void OnPauseClick()
    {
        if (!RunningLevel.IsSingleTouch)
            return;
        Global.CheckLimitItemExist();
        if (!RunningLevel.IsRunning)
            return;
        VoiceManager.PlayTouch();
        UIManager.OpenPanel(Common.PauseBgPanel);
    }

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Bottom);
        propArr = [.. propArea.Children.Where(child => child.Active).Select(child => child.Require<PropItem>())];
        AllPropBtnCanUse(false);
        Wallet.Changed.Add(RefreshPanel);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Wallet.Changed.Remove(RefreshPanel);
    }
}
