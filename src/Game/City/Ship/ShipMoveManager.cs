using System.Globalization;
using System.Text.Json;
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City.Ship;

/// <summary>Sails the player's ship in from the sea and on from restaurant to restaurant. The station is saved as it casts off.</summary>
public sealed class ShipMoveManager : Component
{
    private const int Sea = 0;
    private const float TurnSeconds = 0.35f;

    private static readonly PerStart<ShipMoveManager?> instance = new();

    private ShipPathItem route = new();
    private Vector2 lastPos;
    private float facing = 1;

    /// <summary>Raised with the two stations when the ship casts off. All three events drop their listeners after a voyage.</summary>
    public event Action<int, int>? StartMoveEventHandle;

    public event Action<int>? ShipMoveEndEventHandle;

    public event Action? ShipCameraEndMoveEventHandle;

    public static ShipMoveManager? Instance => instance.Value.Alive();

    /// <summary>The ship's picture, below the object that moves. It is seen from the side, so it turns by being mirrored.</summary>
    public Node ShipModel { get; set; } = null!;

    /// <summary>A voyage is under way, from the camera's approach until it has shown what comes next.</summary>
    public bool IsStart { get; private set; }

    /// <summary>The ship is sailing.</summary>
    public bool IsCanMove { get; private set; }

    public int CurrentCityID { get; private set; }

    private static CameraHandle Camera => CameraHandle.Instance!;

    private static MainSceneManager City => MainSceneManager.instance!;

    private static LevelInfoTable Levels => CDManager.Table<LevelInfoTable>();

    private Node Ship => ShipModel.Parent!;

    /// <summary>The heading of a movement, in degrees clockwise from north.</summary>
    public static float AngleOf(Vector2 way) => float.RadiansToDegrees(MathF.Atan2(way.X, way.Y));

    protected override void Created() => instance.Value = this;

    // The ship is in its place from the first frame, although a poster may keep Init waiting.
    protected override void Start() => Place(PlayerRuntimeData.GetLastActiveCity());

    protected override void Update(float seconds)
    {
        if (!IsCanMove)
            return;
        Vector2 way = Ship.Position - lastPos;
        lastPos = Ship.Position;
        if (way.X != 0 && FacingOf(AngleOf(way)) != facing)
            ShipModel.ScaleTo(new Vector2(facing = -facing, 1), TurnSeconds).Eased(Ease.InOutSine);
    }

    /// <summary>Puts the ship at its station, and begins the voyage in from the sea or, with all keys won, out of the city.</summary>
    public void Init(int currentCityID)
    {
        Place(currentCityID);
        int station = PlayerRuntimeData.ShipShopType();
        if (station == Sea)
        {
            Global.LastCanSelectShopType = Levels.GetRestaurantFromMainLevel(CurrentCityID, 1);
            if (MaySailIn())
                StartShipMove(moveToLevel: CurrentCityID != 1, () => City.GetCityFirstRestauant()?.ShowFirstRestauantLoadUnlockAnimHandle());
        }
        else if (station < Common.CanUnlockMaxShopID && PlayerRuntimeData.PlayerKeys() == PlayerRuntimeData.CurentCityMaxKey())
        {
            StartShipMove(moveToLevel: true, null);
        }
    }

    /// <param name="moveToLevel">After the arrival the camera moves on to what the player should see.</param>
    public void StartShipMove(bool moveToLevel, Action? moveEndCb)
    {
        if (!IsStart && GetShipPathItem(PlayerRuntimeData.ShipShopType()) is not null)
            Run(Voyage(PlayerRuntimeData.ShipShopType(), moveToLevel, moveEndCb));
    }

    public PathItem? GetShipPathItem(int station) => route.Paths.Find(leg => leg.ID == station);

    /// <summary>The points of the legs from one station to another.</summary>
    public List<Vector2> GetCombinShipPath(int from, int to) =>
        [.. Legs(from, to).SelectMany(leg => leg.Path.ToVector3s()).Select(point => new Vector2(point.X, point.Y))];

    public float GetCombinDuration(int from, int to) =>
        Legs(from, to).Sum(leg => Math.Max(0, float.Parse(leg.OriginNormalizedTime, CultureInfo.InvariantCulture)));

    private static float FacingOf(float angle) => MathF.Sin(float.DegreesToRadians(angle)) > 0 ? -1 : 1;

    /// <summary>Waits for a move of the camera, unless it is refused.</summary>
    private static IEnumerator<Wait> CameraMove(Func<Action, bool> begin)
    {
        bool isShown = false;
        if (begin(() => isShown = true))
            yield return Wait.Until(() => isShown);
    }

    private IEnumerable<PathItem> Legs(int from, int to) => route.Paths.Where(leg => leg.ID >= from && leg.ID < to).OrderBy(leg => leg.ID);

    private void Place(int city)
    {
        if (CurrentCityID == city)
            return;
        CurrentCityID = city;
        ShipPath? routes = Assets.Load<TextAsset>(ShipPath.AssetPath) is { } json ? JsonSerializer.Deserialize<ShipPath>(json.Text) : null;
        ShipPathItem? own = routes?.ShipPaths.Find(item => item.WorldType == city);
        Ship.Active = own is not null;
        route = own ?? route;
        Dock(PlayerRuntimeData.ShipShopType());
    }

    private void Dock(int station)
    {
        PathItem? leg = GetShipPathItem(station);
        Vector3 place = (leg?.OriginPos ?? route.LastPos).ToVector3();
        lastPos = Ship.Position = new Vector2(place.X, place.Y);
        Tween.StopAll(ShipModel);
        ShipModel.Scale = new Vector2(facing = FacingOf(leg?.OriginAngleZ ?? route.LastAngleZ), 1);
        SetSailing(false);
    }

    private void SetSailing(bool isSailing)
    {
        IsCanMove = ShipModel.Child("ShipMove").Active = isSailing;
        ShipModel.Child("ShipIdle").Active = !isSailing;
    }

    /// <summary>In the first city the tutorial may want the ship to wait for a certain level.</summary>
    private bool MaySailIn()
    {
        if (CurrentCityID != 1 || BeginnerGuideManager.GetBeginYachtTutorial() is not (> 0 and var step))
            return true;
        return Levels.GetLevelInfo(CDManager.Table<TutorialInfoTable>().GetTriggerParameter(step)) is { lvl: <= MainSceneManager.LevelsPerBlock } level
            && PlayerRuntimeData.GetCityLevelStatus(level.lvl) == (int)ELevelStatus.LS_Usable;
    }

    private IEnumerator<Wait> Voyage(int from, bool moveToLevel, Action? arrived)
    {
        IsStart = true;
        UIManager.HidePanelsInCity();
        MapLocks.InputAndCamera("Ship", locked: true, autoReset: false);
        yield return Wait.For(CameraMove(shown => Approach(from, shown)));

        int to = from == Sea
            ? route.StartShopID
            : 1 + Levels.GetRestaurantFromMainLevel(CurrentCityID, PlayerRuntimeData.PlayerCanSelectedMaxLevel(canMaxLevel: true));
        yield return Wait.For(CastOff(from, to));
        Dock(to);
        if (PlayerRuntimeData.PlayerSelectedLevel <= 1)
            BeginnerGuideManager.CheckTutorial(TriggerType.UnlockNewCity, CurrentCityID - 1);
        if (BeginnerGuideManager.IsTutorialOpening)
            yield return Wait.Until(() => !BeginnerGuideManager.IsTutorialOpening);

        ShipMoveEndEventHandle?.Invoke(to);
        Camera.ResetCameraTarget();
        if (moveToLevel)
        {
            Camera.UpdateScreenSize(Math.Min(Camera.Camera2D.Size, MainSceneManager.UsualCameraSize), 1.5f);
            yield return Wait.For(CameraMove(shown => Camera.CheckContentMove(1.5f, shown)));
        }

        Finish(from, arrived);
    }

    private bool Approach(int from, Action shown)
    {
        if (from != Sea)
        {
            Camera.UpdateMaxScreenSize(2);
            return Camera.MoveToShipBtn(2, 2, isFollow: true, shown);
        }

        return City.IsFirstEnterMap && CurrentCityID != (int)EWorldType.WT_Japan
            ? Camera.MoveToFirstEnterMapCameraPos(City.PosRoot?.Find(MainSceneManager.FirstViewName), 1, 1, isFollow: true, shown)
            : Camera.MoveToShipBtn(2.5f, 2.5f, isFollow: true, shown);
    }

    private Tween CastOff(int from, int to)
    {
        VoiceManager.PlayShipHomeMoveSound();
        SetSailing(true);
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

    private void Finish(int from, Action? arrived)
    {
        IsStart = false;
        MapLocks.InputAndCamera("Ship", locked: false);
        if (from == Sea)
            BeginnerGuideManager.CheckBeginYachtTutorial();
        City.OpenLastGoldsExchangeActivity();
        ShipCameraEndMoveEventHandle?.Invoke();
        (StartMoveEventHandle, ShipMoveEndEventHandle, ShipCameraEndMoveEventHandle) = (null, null, null);
        arrived?.Invoke();
    }
}
