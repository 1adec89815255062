using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Level.Control;
using Harborbite.Level.Customers;
using Harborbite.UI;

namespace Harborbite.Tutorial.Overlay;

/// <summary>The visible half of the tutorial. Each opening lays out the engine's present step, as its row of the table says.</summary>
public sealed class BeginnerGuidePanel : CoverPanel
{
    private const string Extras = Template.Folder + "BeginnerGuide/";
    private const string MapMaskPath = "MainCity/BeginnerGuideMask";
    private const float ReleaseSeconds = 0.05f;

    /// <summary>
    /// A step that any click ends must outlast the clicks that a busy player still means for the kitchen: it waits until there was none
    /// for this long.
    /// </summary>
    private const float ReadingSeconds = 0.6f;

    /// <summary>Whoever goes on clicking for so long means the step.</summary>
    private const float MaxReadingSeconds = 2;

    private const int TwiceAsFastDevice = 2002104, EarlyDevice = 2001710;

    /// <summary>Where "Click to continue" can stand, from its usual place on. It takes the first that is free, or else the last.</summary>
    private static readonly IReadOnlyList<float> hintPlaces = [0, 380, -380];

    [Child] private readonly Button clickWinBtn = null!;
    [Child] private readonly GuidanceEventPenetrate passage = null!;
    [Child("Extras")] private readonly Node extras = null!;
    [Child("ClickHint")] private readonly Node clickHint = null!;

    /// <summary>The map's own mask, while the step asks for a click on the map.</summary>
    private Node? mainCameraMask;

    /// <summary>Until then, a click puts off the moment from which a click ends the step.</summary>
    private double readingEnds;

    public static BeginnerGuidePanel? Existing => UIManager.GetExistencePanelByName<BeginnerGuidePanel>(Common.BeginnerGuidePanel);

    [Child]
    public Spotlight Spotlight { get; private set; } = null!;

    [Child]
    public GuideSpeech Speech { get; private set; } = null!;

    /// <summary>The step will end by itself, and a click does not hurry it.</summary>
    public bool IsAutoClose { get; private set; }

    private static TutorialInfoTable Table => GuideSteps.Table;

    public override void Open()
    {
        base.Open();
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Study, this);
        ResetAllGOActive();
        Speech.Hide();
        RefreshInfo(BeginnerGuideManager.CurrentID);
    }

    public override void Close()
    {
        ResetAllGOActive();
        base.Close();
    }

    /// <summary>Clears the step away. The panel goes on catching clicks until it is closed.</summary>
    public void ResetAllGOActive()
    {
        CancelCalls();
        IsAutoClose = false;
        clickHint.Active = false;
        clickWinBtn.Interactable = false;
        readingEnds = 0;
        Spotlight.Leave();
        Speech.Leave();
        extras.DestroyChildren();
        passage.SetTargetImage(null);
        mainCameraMask.Alive()?.Active = false;
        mainCameraMask = null;
    }

    public void SetBGMaskImgColor(float r, float g, float b, float a) => Spotlight.SetShade(new Color(r, g, b, a));

    public void OnClickWinBtnClick()
    {
        if (!BeginnerGuideManager.IsForceLock && !IsAutoClose)
            BeginnerGuideManager.ClickWinBtnHandle();
    }

    /// <summary>
    /// While it is shown it answers, even if the rest of the interface does not. When it goes, its parts fade by themselves.
    /// </summary>
    protected override void Show(bool isShown)
    {
        Node.TakesInput = isShown;
        if (isShown)
            Node.Active = true;
        else
            After(GuideSpeech.FadeSeconds, () => Node.Active = false);
    }

    protected override void Update(float seconds)
    {
        if (Input.WentDown && Time.Now < readingEnds)
            EndOnClickAfter(Math.Min(ReadingSeconds, (float)(readingEnds - Time.Now)));

        // A dialog over the map would take the click on the target, and could not be closed either.
        if (mainCameraMask is not null && MultiPanelCtrl.Instance?.PanelShowListCount() > 0)
            BeginnerGuideManager.Postpone();
    }

    /// <summary>For how long the target's device works; 0 if it is none.</summary>
    private static float WorkSeconds(Node? target)
    {
        if (target?.Get<TmDevice>() is not { DeviceGameID: > 0 } device)
            return 0;
        float tableSeconds = CDManager.Table<MachineInfoTable>().GetDeviceProductTime(device.TableID, device.GetItemLevel());
        float seconds = WorkSeconds(device.TableID, tableSeconds);
        if (seconds <= 0)
            Log.Error($"Device worktime is {seconds} for {device.TableID} at level {device.GetItemLevel()}");
        return seconds;
    }

    private static float WorkSeconds(int device, float tableSeconds)
    {
        bool isHurried = PropManager.IsUseCutDownCookTime;
        if (device == EarlyDevice)
            return isHurried ? 1 : tableSeconds - 3;
        float seconds = isHurried && tableSeconds > 0 ? 0.5f : tableSeconds;
        return device == TwiceAsFastDevice ? seconds / 2 : seconds;
    }

    private void RefreshInfo(int step)
    {
        Spotlight.CheckCircleAndHand(step);
        ShowContent(step);
        if (GuideSteps.EndsOnTarget(step))
            CheckCityMapToUI();
        if (Table.GetFinishCondition(step) == (int)FinishCondition.AutoCloseWin)
        {
            float workSeconds = WorkSeconds(BeginnerGuideManager.CurHighLightGo);
            AutoCloseWin(workSeconds > 0 ? workSeconds : Table.GetFinishParameter(step));
        }
        if (Table.GetPause(step) == 1)
            GameLogicManager.Current?.GameLogicPauseClick(true, this);

        // A long press that nothing listens to can only end here.
        bool isUnheardPress =
            Table.GetHandType(step) == HandType.LongTouch && Table.GetActionType(step) != TriggerAction.LongPressTipsForBubble;
        bool endsOnTarget = GuideSteps.EndsOnTarget(step) && !isUnheardPress;
        if (IsAutoClose || endsOnTarget)
        {
            After(ReleaseSeconds, () => ActiveEvents(endsOnClick: false));
            return;
        }
        readingEnds = Time.Now + MaxReadingSeconds;
        EndOnClickAfter(ReadingSeconds);
    }

    private void EndOnClickAfter(float seconds)
    {
        CancelCalls();
        After(seconds, () => ActiveEvents(endsOnClick: true));
    }

    private void ActiveEvents(bool endsOnClick)
    {
        readingEnds = 0;
        PlaceHint();
        clickHint.Active = endsOnClick;
        clickWinBtn.Interactable = endsOnClick;
        BeginnerGuideManager.SetEventsEnable(true);
    }

    private void PlaceHint()
    {
        Rect[] taken = [.. Spotlight.Taken, .. Speech.Covered];
        foreach (float place in hintPlaces)
        {
            clickHint.LocalPosition = clickHint.LocalPosition with { X = place };
            if (!taken.Any(ScreenArea.Of(clickHint).Overlaps))
                break;
        }
    }

    private void ShowContent(int step)
    {
        TriggerAction action = Table.GetActionType(step);
        bool asksForName = GuideSteps.AsksForName(step);
        Node? extra = null;
        if (asksForName)
            extra = ShowExtra("EnterName");
        else if (action == TriggerAction.Animation)
            extra = ShowExtra("LevelStars");
        else if (action == TriggerAction.Slider)
            extra = ShowExtra("YachtGoldBeginnerSlider");

        bool isSilent = action is TriggerAction.None or TriggerAction.CircleClick or TriggerAction.JumpScene or TriggerAction.Slider;
        if (isSilent || asksForName)
        {
            Speech.CheckGirlActive(step);
            return;
        }
        List<Rect> taken = [.. Spotlight.Taken];
        if (extra is not null)
            taken.Add(ScreenArea.Of(extra));
        if (Scenes.Find(Table.GetDialogueAssetPath(step)) is { } subject)
            taken.Add(ScreenArea.Of(subject));
        Speech.Say(step, taken, InUse());
    }

    private Node? ShowExtra(string template) => Assets.Load<Template>(Extras + template)?.Instantiate(extras);

    /// <summary>While a step points at a part of the kitchen: all that the kitchen works with, the guests and their orders.</summary>
    private static IReadOnlyList<Rect> InUse()
    {
        if (BeginnerGuideManager.CurHighLightGo is not { IsInInterface: false })
            return [];
        return
        [
            .. Scenes.FindAll<TouchResponser>().Select(fixture => ScreenArea.Of(fixture.Node)),
            .. Scenes.FindAll<CustomerBody>().Select(guest => ScreenArea.Of(guest.Node)),
            .. Scenes.FindAll<CustomerDisplay>().Select(order => ScreenArea.Of(order.Node)),
        ];
    }

    /// <summary>Lets clicks through to a target on the map, whose own mask keeps them from the rest.</summary>
    private void CheckCityMapToUI()
    {
        if (BeginnerGuideManager.CurHighLightGo is not { IsInInterface: false } target || target.Root.Find(MapMaskPath) is not { } mask)
            return;
        passage.SetTargetImage(target);
        mainCameraMask = mask;
        mask.Active = true;
    }

    private void AutoCloseWin(float seconds)
    {
        if (seconds <= 0)
            return;
        IsAutoClose = true;
        After(seconds, BeginnerGuideManager.ClickWinBtnHandle);
    }
}
