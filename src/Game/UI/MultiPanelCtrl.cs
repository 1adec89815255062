using Harborbite.Core.Gating;

namespace Harborbite.UI;

/// <summary>
/// The stack of open panels of a map, home or restaurant, of which the top one is shown, and the queue of popups that open
/// one at a time when nothing is.
/// </summary>
public sealed class MultiPanelCtrl : Component
{
    private static readonly PerStart<MultiPanelCtrl?> instance = new();

    private readonly List<WinBase> panelShowList = [];

    /// <summary>The panels on their way onto the stack.</summary>
    private readonly Held openingPanels = new();

    /// <summary>A request stays here until its panel has closed.</summary>
    private readonly List<PriorityPanelData> panelPriorityList = [];

    /// <summary>The present scene's controller, if it has one.</summary>
    public static MultiPanelCtrl? Instance => instance.Value.Alive();

    /// <summary>The present scene stacks its panels, none is open or on its way, and no rewards are shown.</summary>
    public static bool IsClear => Instance is { IsBusy: false };

    /// <summary>As <see cref="IsClear"/>, or about to be: what is still shown is on its way out.</summary>
    public static bool IsClearing => Instance is { openingPanels.IsHeld: false } stack
        && stack.panelShowList.TrueForAll(static panel => !panel.IsOpened) && !Global.IsHaveRewardPanel;

    /// <summary>The controller that panels report to; none in the scenes that do not stack them.</summary>
    internal static MultiPanelCtrl? ForPanels =>
        Scenes.Kind is SceneKind.Level or { IsMap: true } or { IsHome: true } ? Instance : null;

    /// <summary>
    /// The shop must not open over something that has to be seen or answered first, nor after the answer. In a level only panels bring the
    /// bar: without one the clock runs.
    /// </summary>
    private bool IsBarHeld
    {
        get
        {
            bool isLevelRunning = Scenes.Kind == SceneKind.Level && panelShowList.Count == 0;
            bool doesPanelHoldIt = panelShowList.Exists(static panel => !panel.IsOpened || panel.HoldsBar);
            return isLevelRunning || doesPanelHoldIt || openingPanels.IsHeld || Global.IsHaveRewardPanel || Global.IsReplaceDialogOpne
                || UIManager.PanelLessons.IsHeld;
        }
    }

    /// <summary>A panel is shown or on its way, or rewards are, so popups wait.</summary>
    private bool IsBusy => panelShowList.Count > 0 || openingPanels.IsHeld || Global.IsHaveRewardPanel;

    /// <summary>When the panel that leaves has gone, the next of the queue opens.</summary>
    internal bool IsNextDue =>
        panelPriorityList.Exists(request => !IsShown(request.PanelName)) && !Global.IsJumpingScene && !Global.IsHaveRewardPanel;

    private static bool IsHome => Scenes.Kind == SceneKind.Yacht;

    /// <summary>Whether a panel may open now. One that has a priority is queued, unless a request for it already is.</summary>
    public bool CheckPanelCanOpen(string PanelName, UIParam? param, Node? parent)
    {
        if (UIManager.QueuePlaceOf(PanelName) is not { } place)
            return true;
        if (Global.IsReplaceDialogOpne)
        {
            Log.Warning("如果当前开着的UI是对比存档UI,不进队列");
            return false;
        }

        bool isFree = !IsBusy && panelPriorityList.Count == 0;
        if (!IsQueued(PanelName))
            panelPriorityList.Add(new PriorityPanelData(PanelName, place, param, parent));
        return isFree;
    }

    public void PanelBeOpened(WinBase panel)
    {
        if (panel.Stacking == PanelStacking.Beside)
            return;
        openingPanels.Release(panel);
        if (panelShowList.Contains(panel))
            return;
        panelShowList.Add(panel);
        CtrlPanelShow();
    }

    public void PanelBeClosed(WinBase panel, bool NeedHideHUD = true, bool hideHomeMenuPanel = false)
    {
        if (panelShowList.Remove(panel))
            CtrlPanelShow(NeedHideHUD, hideHomeMenuPanel);
        ArrangePriorityList(panel.Node.Name);
    }

    /// <summary>Opens the most urgent queued panel, if nothing is shown and the player stays.</summary>
    public void ShowTheListFirstPriority()
    {
        // A queued panel that is coming or going, or that lives beside the stack, has its turn too.
        if (IsBusy || Global.IsJumpingScene || panelPriorityList.Exists(request => IsShown(request.PanelName)))
            return;
        if (panelPriorityList.MinBy(request => request.Place) is { } next)
            UIManager.OpenPanel(next.PanelName, next.Param, next.Parent, NeedCtrl: false)?.IgnoreEarlyClicks();
    }

    /// <summary>The panel that the back key may close, if any. One that answers the key itself is given it here.</summary>
    public WinBase? TheLastPanelInList()
    {
        if (panelShowList.LastOrDefault() is not { IsOpened: true, Escape: PanelEscape.Closes } top)
            return null;
        bool hasTakenTheKey = top.TakeEscape();
        return !hasTakenTheKey && top.Node.IsActiveInTree ? top : null;
    }

    public int PanelShowListCount() => panelShowList.Count;

    private static void UpdateStatusBar(WinBase? top, bool hideHomeMenuPanel = false)
    {
        if (Scenes.Kind == SceneKind.FestivalFloor || !IsStatusBarWanted(top, hideHomeMenuPanel))
            return;
        string bar = UIManager.StatusBarPanel;
        if (!UIManager.Exists(bar) || UIManager.GetPanelByName(bar)?.Node.Get<ICounterChoice>() is not { } counters)
            return;
        if (top is null)
            counters.ShowFor(Scenes.Kind);
        else
            counters.PanelNameToHidde2(top.Node.Name);
    }

    private static bool IsStatusBarWanted(WinBase? top, bool hideHomeMenuPanel)
    {
        if (IsHome)
            return top is not null || !hideHomeMenuPanel;
        return top is null || UIManager.CheckPanelOpeningByName(UIManager.StatusBarPanel);
    }

    public bool IsPriorityListHaveLevelPanel() => IsQueued(Common.LevelSelectPanel);

    /// <summary>Keeps the queue from waiting for a panel that will never report back.</summary>
    internal void OpeningBegun(string name, WinBase? panel)
    {
        if (panel is { IsAnimationing: true, Stacking: not PanelStacking.Beside })
        {
            openingPanels.Hold(panel);
            UpdateStatusBar(panel);
        }
        else if (panel is not { IsOpened: true } && !Global.IsHaveRewardPanel && IsQueued(name))
        {
            ArrangePriorityList(name);
        }
    }

    /// <summary>The panel below comes to light again, and with it its counters. A bare map waits until the last panel has gone.</summary>
    internal void ClosingBegun(WinBase panel)
    {
        if (panelShowList is not [.., var below, var top] || top != panel)
            return;
        UpdateStatusBar(below);
        below.ComeBack();
    }

    protected override void Created() => instance.Value = this;

    protected override void Start()
    {
        if (Scenes.Kind == SceneKind.Level)
            CtrlPanelShow();
    }

    protected override void Update(float seconds)
    {
        if (UIManager.GetExistencePanelByName<WinBase>(UIManager.StatusBarPanel) is { IsOpened: true } and IStatusBar bar)
            bar.SetInfoBtnsActive(!IsBarHeld);
    }

    private static bool IsShown(string name) =>
        UIManager.GetExistencePanelByName<WinBase>(name) is { IsOpened: true, Node.Active: true } or { IsAnimationing: true };

    private bool IsQueued(string name) => panelPriorityList.Exists(request => request.PanelName == name);

    private void ArrangePriorityList(string closedPanel)
    {
        panelPriorityList.RemoveAll(request => request.PanelName == closedPanel);
        ShowTheListFirstPriority();
    }

    private void CtrlPanelShow(bool needHideHud = true, bool hideHomeMenuPanel = false)
    {
        if (Scenes.Kind == SceneKind.FestivalFloor)
            return;
        WinBase? top = panelShowList.LastOrDefault();
        if (IsHome)
            ISceneDrag.OfMainCamera?.PanelsChanged(top is not null);
        if (needHideHud)
            UpdateStatusBar(top, hideHomeMenuPanel);

        top?.ComeBack();
        foreach (WinBase covered in panelShowList.SkipLast(1).Where(panel => panel is { Stacking: PanelStacking.Hides, Node.Active: true }))
            covered.StepAside();
    }

    private sealed record PriorityPanelData(string PanelName, int Place, UIParam? Param, Node? Parent);
}
