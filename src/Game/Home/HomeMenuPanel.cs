/*
 * Moves the yacht's two side bars in and out and leads from their buttons to other panels, floors
 * and the city. Init parks the bars outside and registers the feature buttons; Open refreshes what
 * is on offer and slides the bars in, and Close slides them out. SpecialOpen and SpecialRevive do
 * the sliding alone, for callers that want the bars moved without opening or closing the panel.
 */
using Harborbite.City.Menu;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Events.Festival;
using Harborbite.Home.Festival;
using Harborbite.Save;
using Harborbite.StatusBar;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The side bars of the yacht.</summary>
public sealed class HomeMenuPanel : WinBase, IYachtMenu
{
    private const float AwayX = 400;
    private const float LeftSeconds = 0.5f;
    private const float RightSeconds = 0.2f;
    private const int MiniGamesID = 6, SlotMachineID = 7;
    private const int FloorButton = 10;

    [Child("LeftPanel")] private readonly Node LeftPanel = null!;
    [Child("LeftPanel/TaskBtn/Notice")] private readonly Node taskNotice = null!;
    [Child("LeftPanel/FloorBtn")] private readonly Node floorBtn = null!;
    [Child("LeftPanel/FestivalBtn")] private readonly Node festivalBtn = null!;
    [Child("RightPanel")] private readonly Node RightPanel = null!;
    [Child("RightPanel/Games/MiniGameBtn")] private readonly Node MiniGameBtn = null!;
    [Child("RightPanel/Games/TigerTaskBtn")] private readonly Node TigerTaskBtn = null!;

    /// <summary>
    /// Any scene but the first floor's leads to floor 1, so this never names a third floor.
    /// </summary>
    private static int OtherFloor => Scenes.Active.Name == Common.YachtSceneName ? 2 : 1;

    public override void Open()
    {
        base.Open();
        Node.Active = true;
        taskNotice.Active = YachtTaskManager.Instance.CanPay;
        // Hidden when the game has no scene for the other floor, as the jump would have no target.
        floorBtn.Active = Scenes.Exists(Common.GetYachtSceneName(OtherFloor));
        festivalBtn.Active = FestivalActivityData.Instance.IsMapOpen;
        ShowGamesNotice();
        SpecialOpen();
    }

    public override void Close()
    {
        base.Close();
        SpecialRevive();
    }

    public void SpecialOpen()
    {
        // Lifts the block on input that SpecialRevive sets.
        Node.TakesInput = null;
        // The left bar always enters from outside, even if it was halfway; the right one starts
        // from wherever it is.
        LeftPanel.AnchoredPosition = new Vector2(-AwayX, 0);
        Slide(LeftPanel, 0, LeftSeconds);
        Slide(RightPanel, 0, RightSeconds);
    }

    public void SpecialRevive()
    {
        // Input stops at once, so the buttons cannot be pressed during the half second in which
        // they slide away.
        Node.TakesInput = false;
        Slide(LeftPanel, -AwayX, LeftSeconds);
        Slide(RightPanel, AwayX, LeftSeconds);
    }

    public void OpenTasks() => UIManager.OpenPanel(Common.TaskDialog);

    public void ChangeFloor()
    {
        BeginnerGuideManager.CheckTutorial(TriggerType.ShipChangeTier, FloorButton);
        // The check above may have opened a tutorial. The jump then waits for its end, since
        // changing the scene would cut it short.
        if (BeginnerGuideManager.IsTutorialOpening)
            BeginnerGuideManager.AddToTutorialEndCb(GoToOtherFloor);
        else
            GoToOtherFloor();
    }

    public void GoToFestivalDeck() => Global.JumpSceneToHome(ActivityYachtDecoShop.FestivalFloor);

    public void OpenGames() => UIManager.OpenPanel(Common.MiniGameDialog);

    public void OpenSlotMachine()
    {
        // Drops the notice that ShowGamesNotice reads; the buttons follow the next time the panel
        // opens.
        PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_MiniGameSlotMachine, 0);
        UIManager.OpenPanel(Common.SlotMachineDialog);
    }

    public void ReturnToCity() => Global.JumpToLastSelectCity(normalMap: true);

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Medium);
        Node.MoveToBack();
        LeftPanel.AnchoredPosition = new Vector2(-AwayX, 0);
        RightPanel.AnchoredPosition = new Vector2(AwayX, 0);
        // Registers the button and shows it only if the answer is Normal or FuncLock; other states
        // hide it.
        OfferFeature(MiniGameBtn, MiniGamesID);
        OfferFeature(TigerTaskBtn, SlotMachineID);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        // The registrations made in Init refer to buttons that go with this panel.
        UnOpenFuncManager.Instance.ClearFunc(EPanelType.HomeMenuPanel);
    }

    /// <summary>
    /// The floor is worked out when this runs, which may be after a tutorial, not when the button
    /// was pressed.
    /// </summary>
    private static void GoToOtherFloor() => Global.JumpSceneToHome(OtherFloor);

    /// <summary>Shows the button of a feature that the player has reached.</summary>
    private static void OfferFeature(Node button, int id) => button.Active =
        UnOpenFuncManager.Instance.RegisterButton(EPanelType.HomeMenuPanel, button, id) is EUnOpenState.Normal or EUnOpenState.FuncLock;

    /// <summary>
    /// One flag drives both marks, so opening the slot machine settles the two together.
    /// </summary>
    private void ShowGamesNotice()
    {
        bool isNew = PlayerRuntimeData.IsShowNotice(EGameNoticeType.EGNT_MiniGameSlotMachine);
        MiniGameBtn.Child("Notice").Active = isNew;
        TigerTaskBtn.Child("Notice").Active = isNew;
    }

    private static void Slide(Node bar, float x, float seconds)
    {
        // A slide still running would pull the bar the other way, for instance on a quick close
        // after opening.
        Tween.StopAll(bar);
        bar.MoveAnchoredTo(new Vector2(x, 0), seconds).Eased(Ease.InOutBack);
    }
}
