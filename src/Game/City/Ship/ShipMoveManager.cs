using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City.Ship;

/// <summary>Sails the player's ship in from the sea and on from restaurant to restaurant. The station is saved as it casts off.</summary>
public sealed partial class ShipMoveManager : Component
{
    private const int Sea = 0;

    /// <summary>How long the camera takes from the ship to what comes next, also for a player who wants to be there.</summary>
    private const float WayOnSeconds = 1.5f, HurriedWayOnSeconds = 0.5f;

    private static readonly PerStart<ShipMoveManager?> instance = new();

    private Vector2 lastPos;
    private long castOffFrame;

    /// <summary>The player has clicked on the way, and wants to be there.</summary>
    private bool isHurried;

    /// <summary>Raised with the two stations when the ship casts off. All three events drop their listeners after a voyage.</summary>
    public event Action<int, int>? StartMoveEventHandle;

    public event Action<int>? ShipMoveEndEventHandle;

    public event Action? ShipCameraEndMoveEventHandle;

    public static ShipMoveManager? Instance => instance.Value.Alive();

    /// <summary>The ship's picture, below the object that moves.</summary>
    public ShipHeading ShipModel { get; set; } = null!;

    /// <summary>A voyage is under way, from the camera's approach until it has shown what comes next.</summary>
    public bool IsStart { get; private set; }

    /// <summary>It has to come in from the sea or, with all keys won, to leave the city.</summary>
    public bool IsDue => PlayerRuntimeData.ShipShopType() switch
    {
        Sea => MaySailIn(),
        Common.CanUnlockMaxShopID => false,
        _ => PlayerRuntimeData.PlayerKeys() == PlayerRuntimeData.CurentCityMaxKey(),
    };

    /// <summary>The ship is sailing.</summary>
    public bool IsCanMove { get; private set; }

    public int CurrentCityID { get; private set; }

    private static CameraHandle Camera => CameraHandle.Instance!;

    private static MainSceneManager City => MainSceneManager.instance!;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    private Node Ship => ShipModel.Node.Parent!;

    protected override void Created() => instance.Value = this;

    // The ship is in its place from the first frame, although a poster may keep Init waiting.
    protected override void Start() => Place(PlayerRuntimeData.GetLastActiveCity());

    protected override void Update(float seconds)
    {
        // The click that ended what came before does not count.
        isHurried |= IsStart && Input.WentDown && Time.Frame > castOffFrame;
        if (!IsCanMove)
            return;
        ShipModel.Steer(Ship.Position - lastPos, seconds);
        lastPos = Ship.Position;
    }

    /// <summary>Puts the ship at its station, and begins the voyage in from the sea or, with all keys won, out of the city.</summary>
    public void Init(int currentCityID)
    {
        Place(currentCityID);
        bool isAtSea = PlayerRuntimeData.ShipShopType() == Sea;
        if (isAtSea)
            Global.LastCanSelectShopType = Levels.GetRestaurantFromMainLevel(CurrentCityID, 1);
        if (!IsDue)
            return;
        if (isAtSea)
            StartShipMove(moveToLevel: CurrentCityID != 1, () => City.GetCityFirstRestauant()?.ShowFirstRestauantLoadUnlockAnimHandle());
        else
            StartShipMove(moveToLevel: true, null);
    }

    /// <param name="moveToLevel">After the arrival the camera moves on to what the player should see.</param>
    public void StartShipMove(bool moveToLevel, Action? moveEndCb)
    {
        if (!IsStart && GetShipPathItem(PlayerRuntimeData.ShipShopType()) is not null)
            Run(Voyage(PlayerRuntimeData.ShipShopType(), moveToLevel, moveEndCb));
    }

    /// <summary>Sails the leg that leaves a station, only for the eye: neither the camera nor the save takes part.</summary>
    public void PlayShipAnimation(int station)
    {
        if (IsStart || GetShipPath(station) is not [_, ..] points)
            return;
        Tween.StopAll(Ship);
        Dock(station);
        ShipRippleMoveORIdle(isIdle: false);
        Ship.MoveAlong(points, GetOriginNormalizedTime(station)).OnComplete(() => ShipRippleMoveORIdle(isIdle: true));
    }

    /// <summary>Waits for a move of the camera, unless it is refused.</summary>
    private static IEnumerator<Wait> CameraMove(Func<Action, bool> begin, Func<bool>? isCutShort = null)
    {
        bool isShown = false;
        if (begin(() => isShown = true))
            yield return Wait.Until(() => isShown || isCutShort?.Invoke() == true);
    }

    private void Place(int city)
    {
        if (CurrentCityID == city)
            return;
        CurrentCityID = city;
        Ship.Active = Route is not null;
        Dock(PlayerRuntimeData.ShipShopType());
    }

    private void Dock(int station)
    {
        bool isLast = GetShipPathItem(station) is null;
        Ship.Position = isLast ? GetShipEndPos() : GetOriginPos(station);
        ShipModel.Angle = isLast ? GetShipEndAngle() : GetOriginLocalAngle(station);
        lastPos = Ship.Position;
        ShipRippleMoveORIdle(isIdle: true);
    }

    private void ShipRippleMoveORIdle(bool isIdle)
    {
        ShipModel.Node.Child("ShipIdle").Active = isIdle;
        ShipModel.Node.Child("ShipMove").Active = !isIdle;
        IsCanMove = !isIdle;
    }

    /// <summary>The station at which a voyage from this one ends.</summary>
    private int CheckShopType(int from) => from == Sea
        ? GetStartShopID(CurrentCityID)
        : 1 + Levels.GetRestaurantFromMainLevel(CurrentCityID, PlayerRuntimeData.PlayerCanSelectedMaxLevel(canMaxLevel: true));

    /// <summary>In the first city the tutorial may want the ship to wait for a certain level.</summary>
    private bool MaySailIn()
    {
        if (CurrentCityID != 1)
            return true;
        int step = BeginnerGuideManager.GetBeginYachtTutorial();
        if (step <= 0)
            return true;
        int levelId = CDManager.Table<TutorialInfoTable>().GetTriggerParameter(step);
        return Levels.GetLevelInfo(levelId) is { lvl: <= LevelInfoTable.LevelsPerBlock } level
            && PlayerRuntimeData.GetCityLevelStatus(level.lvl) >= (int)ELevelStatus.LS_Usable;
    }

    /// <summary>A click takes the ship to its berth at once.</summary>
    private IEnumerator<Wait> Voyage(int from, bool moveToLevel, Action? arrived)
    {
        IsStart = true;
        isHurried = false;
        castOffFrame = Time.Frame;
        UIManager.HidePanelsInCity();
        MapLocks.InputAndCamera(this, locked: true, autoReset: false);
        yield return Wait.For(CameraMove(shown => Approach(from, shown), () => isHurried));

        int to = CheckShopType(from);
        Tween passage = CastOff(from, to);
        yield return Wait.Until(() => isHurried || passage.IsDone);
        passage.Stop();
        Dock(to);
        if (PlayerRuntimeData.PlayerSelectedLevel <= 1)
            BeginnerGuideManager.CheckTutorial(TriggerType.UnlockNewCity, CurrentCityID - 1);
        if (BeginnerGuideManager.IsTutorialOpening)
            yield return Wait.Until(() => !BeginnerGuideManager.IsTutorialOpening);

        ShipMoveEndEventHandle?.Invoke(to);
        Camera.ResetCameraTarget();
        if (moveToLevel)
        {
            float size = Math.Min(Camera.Camera2D.Size, MainSceneManager.DefaultCameraSize);
            yield return Wait.For(Camera.MoveAndZoom(size, isHurried ? HurriedWayOnSeconds : WayOnSeconds, Camera.CheckContentMove));
        }
        else if (isHurried)
            yield return Wait.For(CameraMove(shown => Camera.MoveToTarget(Ship, HurriedWayOnSeconds, shown: shown)));

        ShipCameraEndMove(from, arrived);
    }

    private bool Approach(int from, Action shown)
    {
        if (from != Sea)
        {
            Camera.UpdateMaxScreenSize(2);
            return Camera.MoveToShipBtn(2, 2, isFollow: true, shown);
        }

        if (!City.IsFirstEnterMap || CurrentCityID == (int)EWorldType.WT_Japan)
            return Camera.MoveToShipBtn(2.5f, 2.5f, isFollow: true, shown);
        Node? firstView = City.PosRoot?.Find(MainSceneManager.FirstViewName);
        return Camera.MoveToFirstEnterMapCameraPos(firstView, 1, 1, isFollow: true, shown);
    }

    private Tween CastOff(int from, int to)
    {
        VoiceManager.PlayShipHomeMoveSound();
        ShipRippleMoveORIdle(isIdle: false);
        Global.LastCanSelectShopType = to;
        PlayerRuntimeData.ShipShopType(to);
        PlayerRuntimeData.Save();
        StartMoveEventHandle?.Invoke(from, to);

        if (GetCombinShipPath(from, to) is not [_, ..] points)
        {
            DataAnalysis.RecordLogMessage(
                $"shipPaths.Length == 0  Ship.position {Ship.Position} city id {CurrentCityID} ShipShopBeginType {from} ShipShopType {to}");
            return Ship.MoveTo(Ship.Position, 0.1f);
        }

        float seconds = GetCombinDuration(from, to);
        Camera.CenterFollowTarget(seconds);
        return Ship.MoveAlong(points, seconds).Eased(Ease.InOutSine);
    }

    private void ShipCameraEndMove(int from, Action? arrived)
    {
        IsStart = false;
        MapLocks.InputAndCamera(this, locked: false);
        if (from == Sea)
            BeginnerGuideManager.CheckBeginYachtTutorial();
        ShipCameraEndMoveEventHandle?.Invoke();
        StartMoveEventHandle = null;
        ShipMoveEndEventHandle = null;
        ShipCameraEndMoveEventHandle = null;
        arrived?.Invoke();
    }
}
