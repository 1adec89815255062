/*
 * Runs one floor of the yacht from the player's arrival on. Created registers the floor for
 * Current, counts the visit and makes the heroine, hidden. Start draws the rooms from the save,
 * frames the newest one, opens the two panels and starts Arrive. Arrive then takes lessons, a paid
 * task that is still unfinished, the errand to the slot machine and the notices strictly one after
 * another, so that no two compete for the screen. HomeTaskFlow plays the tasks and calls back into
 * RoomOf, ItemOf, Refresh and OfferNextTask.
 */
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Retention.Achievements;
using Harborbite.Retention.Daily;
using Harborbite.Retention.Slots;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The conductor of one floor of the yacht.</summary>
public sealed class HomeSceneManager : Component
{
    /// <summary>Half the height of the view onto a room, and onto one piece.</summary>
    public const float DefaultCameraSize = 4.4f, PieceCameraSize = 3.4f;

    private const float WidestCameraSize = 9, ClosestCameraSize = 2.8f;

    private const string HeroinePath = "Assets/Animations/DragonBones/Map/Ruz/Ruz.prefab";
    private const float HeroineSize = 2.9f;
    private const float RestSeconds = 0.5f;
    private const int Entered = 2, EnteredWithPet = 4;

    private static readonly PerStart<HomeSceneManager?> current = new();

    [Child("../HomeCanvas/Ship/Rooms")] private readonly Node roomsParent = null!;
    private Node? heroine;

    public static HomeSceneManager? Current => current.Value.Alive();

    /// <summary>
    /// Collected on first use and kept, so a room added below the parent later is not found. The
    /// order matters, as NewestRoom takes the last unlocked room, and a floor needs at least one
    /// room because Rooms[0] is read as the fallback on each call.
    /// </summary>
    public IReadOnlyList<YachtRoom> Rooms => field ??= roomsParent.AllBelow<YachtRoom>();

    public HomeTaskFlow Flow { get; private set; } = null!;

    protected override int StepOrder => -10;

    /// <summary>The room of this floor that was opened last, or else the first one.</summary>
    private YachtRoom NewestRoom => Rooms.LastOrDefault(room => room.IsUnlocked, Rooms[0]);

    /// <summary>
    /// Null means that the room is not on this floor; HomeTaskFlow.Resume then jumps to the floor
    /// that has it.
    /// </summary>
    public YachtRoom? RoomOf(int room) => Rooms.FirstOrDefault(one => one.RoomId == room);

    public YachtItem? ItemOf(int item) => Rooms.SelectMany(room => room.Items).FirstOrDefault(one => one.ItemID == item);

    /// <summary>Shows everything as the save has it.</summary>
    public void Refresh()
    {
        foreach (YachtRoom room in Rooms)
            room.Refresh();
        NewestRoom.PlaceHeroine(heroine);
    }

    /// <summary>Shows the next task, if the player can pay for it.</summary>
    public void OfferNextTask()
    {
        if (YachtTaskManager.Instance.CanPay && MultiPanelCtrl.IsClearing && !BeginnerGuideManager.IsTutorialOpening)
            UIManager.OpenPanel(Common.TaskDialog);
    }

    /// <summary>Ends the way from a daily task to the slot machine, by opening it.</summary>
    public static void GetSlotGameCallBack()
    {
        if (PlayerRuntimeData.IsCanUsableMiniGameSlotMachine())
            BeginnerGuideManager.CheckTutorial(TriggerType.FirstTigerMachine);
        DailyTaskShortcut shortcut = DailyTaskManager.Instance.Shortcut;
        if (!shortcut.IsNeedOpenSlotInYatch())
            return;
        // A lesson that the check above has just started takes the place of the dialog. The errand
        // is reported as reached either way.
        if (!BeginnerGuideManager.IsTutorialOpening)
            UIManager.OpenPanel(Common.SlotMachineDialog);
        shortcut.GotoSucessed();
    }

    /// <summary>
    /// Answers null if the prefab does not load, and the floor then goes on without her.
    /// </summary>
    internal static Node? MakeHeroine(Node parent)
    {
        Node? heroine = Assets.Load<Template>(HeroinePath)?.Instantiate(parent);
        heroine?.Scale = new Vector2(HeroineSize);
        return heroine;
    }

    protected override void Created()
    {
        current.Value = this;
        Flow = new HomeTaskFlow(this);
        // Read before it is raised: on the first visit this is 0 while 1 is stored, so the errand
        // to the newest level is left; the second visit reads 1 and skips it.
        int visits = PlayerRuntimeData.GetEnterHomeCount();
        PlayerRuntimeData.SetEnterHomeCount(visits + 1);
        if (visits <= 0)
            new MapErrand(MapGoal.NewestLevel).LeaveForMap();
        heroine = MakeHeroine(roomsParent);
        heroine?.Active = false;
    }

    protected override void Start()
    {
        Refresh();
        CameraHandle camera = CameraHandle.Instance!;
        camera.SetScreenSizeLimite(WidestCameraSize, ClosestCameraSize);
        camera.Camera2D.RestingSize = DefaultCameraSize;
        camera.UpdateScreenSize(DefaultCameraSize);
        // A duration of 0 places the camera at once, so the player does not see it travel on
        // arrival.
        camera.MoveToPos(NewestRoom.Node.Position, 0);
        VoiceManager.PlayCityBg();
        UIManager.OpenPanel(Common.HomePlayerInfoPanel);
        UIManager.OpenPanel(Common.HomeMenuPanel);
        Run(Arrive());
    }

    private IEnumerator<Wait> Arrive()
    {
        yield return Wait.Seconds(RestSeconds);

        // While a panel is open the menu is away, and no lesson could point at it.
        yield return Wait.Until(() => MultiPanelCtrl.IsClear);
        BeginnerGuideManager.CheckTutorial(TriggerType.EnterHomeScene, Entered);
        if (Global.HasPetAtHome)
            BeginnerGuideManager.CheckTutorial(TriggerType.EnterHomeScene, EnteredWithPet);
        // A lesson goes first, because Flow.Resume moves the camera and locks touches on the
        // floor.
        if (BeginnerGuideManager.IsOptTutorialOpen(TriggerType.EnterHomeScene))
            yield return Wait.Until(() => !BeginnerGuideManager.IsTutorialOpening);
        // Ends at once if no task is paid for. Otherwise it plays the task and may finish by
        // opening the dialog of the next one, which is why the line below waits for the panels
        // again.
        yield return Wait.For(Flow.Resume());
        yield return Wait.Until(() => MultiPanelCtrl.IsClear);
        GetSlotGameCallBack();
        yield return Wait.Until(() => !BeginnerGuideManager.IsTutorialOpening);
        // Handed on as a function, so that it is asked anew at each call; Flow.IsBusy keeps it
        // false while a task plays.
        Func<bool> isPlayerFree = () => Global.IsPlayerFree && !Global.IsCityCameraMoving && !Flow.IsBusy;
        NewsRound.ShowGiftsWhenFree(this, isPlayerFree);
        AchievementNotices.Watch(this, isPlayerFree);
    }
}
