using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.UI.Widgets;

namespace Harborbite.UI;

/// <summary>
/// The base of every panel, on the root of its template. The root's image is the dim layer and the child "BG" the body.
/// It neither shows nor hides the panel by itself: <see cref="StandardPanel"/> does that in the usual way.
/// </summary>
public abstract partial class WinBase : Component, IHolder
{
    /// <summary>The tag of buttons that are given a press highlight.</summary>
    public const string contCommBtnTag = "CommAnimaBtn";

    private UIParam? mParam;
    private Button? backgroundButton;
    private Button? wiredCloseButton;
    private ISceneDrag? touchAction;

    /// <summary>Gets the close sound and the bounce. What a click does is up to the template or the panel.</summary>
    [Child("BG/CloseBtn", Optional = true)]
    public Button? CloseBtn { get; set; }

    /// <summary>Whether a tap on the dim layer closes the panel. If false at the first opening, it never will.</summary>
    public bool IsNeedClickBG { get; set; } = true;

    public bool IsFirstOpen { get; private set; } = true;

    /// <summary>From <see cref="Open"/> until <see cref="Close"/>, so already false while the panel shrinks away.</summary>
    public bool IsOpened { get; set; }

    /// <summary>A closed panel holds the player no more, whatever it has forgotten to give back.</summary>
    public virtual bool CanHold => IsOpened;

    public string PanelName { get; internal set; } = "";

    /// <summary>It is shown, and no other panel of its layer has opened over it.</summary>
    public bool IsInFront
    {
        get
        {
            if (IsDestroyed || !Node.IsActiveInTree)
                return false;
            IEnumerable<Node> nodesInFront = Node.Parent!.Children.SkipWhile(child => child != Node).Skip(1);
            return !nodesInFront.Any(IsOpenOnStack);
        }
    }

    /// <summary>For panels whose own opening sequence has to finish before they may be closed.</summary>
    public bool OpenPanelOver { get; set; }

    /// <summary>The body, which the animations scale and fade. Panels without one are not animated.</summary>
    [Child("BG", Optional = true)]
    protected Node? mBaseBg { get; set; }

    /// <summary>The dim layer.</summary>
    [Child(Optional = true)]
    protected Image? mPanelImg { get; set; }

    /// <summary>Makes a panel that was placed in a scene known under its object's name.</summary>
    public virtual void Register() => UIManager.AddPanelToWinDic(Node.Name, this);

    public void SetupParam(UIParam? param) => mParam = param;

    public bool CheckIsInited() => !IsFirstOpen;

    public virtual void Open()
    {
        if (IsFirstOpen)
        {
            IsFirstOpen = false;
            Init();
        }
        Node.AllBelow<UIText>().ForEach(text => text.ChangeTxt());
        WireCloseButton();
        if (IsOpened)
            Node.Active = true;
        else
            IgnoreClicksUnlessAsked();
        IsOpened = true;
        if (motion != Motion.Closing)
            SetTakesClicks(true);
        TouchEventsManager.SetEventsEnableByGroup(TouchEventsType.TouchMove, this, enable: true);
        if (HoldsMap)
            TouchEventsManager.SetMoveable(TouchEventsType.OpenPanel, this, enable: false);
    }

    public virtual void Close()
    {
        IsOpened = false;
        SetTakesClicks(false);
        SetBackgroundTap(false);
        TouchEventsManager.SetMoveable(TouchEventsType.OpenPanel, this, enable: true);
    }

    /// <summary>Lets a tap on the dim layer close the panel from now on.</summary>
    public void SetBasetBtnInteractable() => Node.Get<Button>()?.Interactable = true;

    /// <summary>Brings an open panel up to date with what happened behind its back, as during a pause of the game.</summary>
    public virtual void CatchUp()
    {
    }

    /// <summary>Turns the dragging of the home's camera off.</summary>
    public virtual void FalseTouch() => touchAction.Alive()?.SetIsCanDrag(false);

    public virtual void TrueTouch() => touchAction.Alive()?.SetIsCanDrag(true);

    /// <summary>The arguments of the present opening; null if the opener gave none.</summary>
    protected T? Given<T>() where T : PanelArgs => (T?)PanelArgs.In(mParam);

    /// <summary>Runs once, in the first <see cref="Open"/>.</summary>
    protected virtual void Init()
    {
        touchAction = ISceneDrag.OfMainCamera;
        if (mPanelImg is not null)
        {
            mPanelImg.CatchesTaps = true;
            if (IsNeedClickBG)
                AddBackgroundButton();
        }
        if (mBaseBg is not null)
        {
            mBaseBg.Get<Graphic>()?.CatchesTaps = true;
            mBaseBg.Scale = Vector2.Zero;
            mPanelImg?.Alpha = 0;
        }
        AddHighLightScriptToChildren(Node);
    }

    protected override void Destroyed()
    {
        UIManager.Forget(this);
        if (IsOpened || IsAnimationing)
            MultiPanelCtrl.Instance?.PanelBeClosed(this);
    }

    /// <summary>Puts the panel at the front of a layer of the interface canvas, or of the canvas if it lacks the layer.</summary>
    protected void MoveToLayer(EUIRootType layer)
    {
        if ((UIManager.getCanvasPartByIndex(layer) ?? UIManager.UIRoot) is { } parent)
            Node.SetParent(parent);
    }

    private static bool IsOpenOnStack(Node node) =>
        node.Active && node.Get<WinBase>() is { IsOpened: true, Stacking: not PanelStacking.Beside };

    protected static void AddHighLightScriptToChildren(Node root)
    {
        foreach (Node node in root.Branch(includeHidden: true).Where(node => node.Tag == contCommBtnTag && node.Get<PressBounce>() is null))
            node.Add<BtnHighLightHandle>();
    }

    private void AddBackgroundButton()
    {
        backgroundButton = Node.GetOrAdd<Button>();
        backgroundButton.Interactable = false;
        backgroundButton.IncludesChildren = false;
        backgroundButton.Clicked.Add(Close);
    }

    private void SetBackgroundTap(bool closes) => backgroundButton?.Interactable = closes && IsNeedClickBG;

    private void WireCloseButton()
    {
        if (CloseBtn is null || CloseBtn == wiredCloseButton)
            return;
        wiredCloseButton = CloseBtn;
        if (CloseBtn.Node.Get<PressBounce>() is null)
            CloseBtn.Node.Add<CloseBtnHandle>();
        CloseBtn.Node.GetOrAdd<ClickSound>().Kind = ClickSoundKind.Close;
    }
}
