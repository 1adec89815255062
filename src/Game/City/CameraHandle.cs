using Harborbite.City.Buildings;
using Harborbite.City.Levels;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Engine.Drawing.Cameras;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.City;

/// <summary>
/// The scripted moves of a map's camera. Each answers whether it has begun, and runs its <c>shown</c> action when it is over;
/// a move that is refused drops the action.
/// </summary>
public sealed class CameraHandle : Component
{
    /// <summary>The widest view, in which the ship sails.</summary>
    public const float TargetCameraSize = 11;

    /// <summary>What a level's button and its prizes take up.</summary>
    private const float LevelSpace = 2.4f;

    private const float HurriedSeconds = 0.3f;
    private const string MapPath = "MainCity/MainCityLongBg";

    private static readonly PerStart<CameraHandle?> instance = new();

    [Child]
    private readonly PanAndZoom camera2DPanAndZoom = null!;

    private Action? displayFinishedCB;
    private Routine? delayedFinish;

    public static CameraHandle? Instance => instance.Value.Alive();

    [Child]
    public FollowCamera Camera2D { get; private set; } = null!;

    /// <summary>The object at which the last move was aimed.</summary>
    public Node? MoveTarget { get; private set; }

    private static Node? Map => Scenes.FindByTag(MainSceneManager.MapCanvasTag)?.Find(MapPath);

    private static IEnumerable<CityBuilding> Buildings => Map?.Find("Buildings")?.AllBelow<CityBuilding>() ?? [];

    /// <summary>Switches the player's dragging and zooming. Features go through <see cref="TouchEventsManager"/>.</summary>
    public static void SetMoveable(bool enable)
    {
        if (Instance?.camera2DPanAndZoom is { } gestures)
        {
            gestures.AllowPan = enable;
            gestures.AllowZoom = enable;
        }
    }

    protected override void Created()
    {
        instance.Value = this;
        TouchEventsManager.MoveableChanged.Set(SetMoveable);
        LockTapsDuring(this, camera2DPanAndZoom.PanStarted, camera2DPanAndZoom.PanFinished);
        LockTapsDuring(camera2DPanAndZoom, camera2DPanAndZoom.ZoomStarted, camera2DPanAndZoom.ZoomFinished);
    }

    /// <summary>Moves the view and changes its size, and waits for that. A click takes the player there in a moment.</summary>
    /// <param name="move">Begins one of the moves below, with its duration and the action for its end.</param>
    public IEnumerator<Wait> MoveAndZoom(float size, float duration, Func<float, Action, bool> move)
    {
        UpdateScreenSize(size, duration);
        bool isThere = false;
        if (!move(duration, () => isThere = true))
            yield break;
        yield return Wait.For(SkippableWait.For(duration, isOver: () => isThere));
        if (isThere)
            yield break;
        UpdateScreenSize(size, HurriedSeconds);
        Tween.StopAll(Camera2D.Target, complete: true);
    }

    /// <summary>Adds an action for the end of the move that is under way.</summary>
    public void AddDisplayFinishedCB(Action? action) => displayFinishedCB += action;

    public void UpdateScreenSize(float newSize, float duration = 0, Action<float>? finishedCb = null)
    {
        Global.CameraScale.Set(this, duration > 0);
        Camera2D.Resize(newSize, duration, size =>
        {
            finishedCb?.Invoke(size);
            Global.CameraScale.Release(this);
        });
    }

    public void UpdateMaxScreenSize(float duration) => UpdateScreenSize(TargetCameraSize, duration);

    public void SetScreenSizeLimite(float maxSize, float MinSize)
    {
        camera2DPanAndZoom.MaxSize = maxSize;
        camera2DPanAndZoom.MinSize = MinSize;
    }

    public void SetZoomSpeed(float speed) => camera2DPanAndZoom.ZoomSpeed = speed;

    public void SetMoveSmoothness(float smoothness) => Camera2D.Smoothness = new Vector2(smoothness);

    public void SetMoveMulti(float multiplier) => camera2DPanAndZoom.DragMultiplier = new Vector2(multiplier);

    /// <summary>Without a duration the move is over before this returns.</summary>
    public bool MoveToPos(Vector2 position, float duration, Action? shown = null)
    {
        BeginMove(shown);
        if (duration > 0)
        {
            Camera2D.Target.MoveTo(position, duration).OnComplete(DisplayFinshed);
            return true;
        }

        Camera2D.Target.Position = position;
        Camera2D.CenterOnTarget();
        DisplayFinshed();
        return true;
    }

    /// <summary>A delayed move goes to where the object is now.</summary>
    public bool MoveToTarget(Node target, float duration, float delay = 0, Action? shown = null)
    {
        MoveTarget = target;
        Vector2 position = target.Position;
        if (delay <= 0)
            return MoveToPos(position, duration, shown);
        After(delay, () => MoveToPos(position, duration, shown));
        return true;
    }

    /// <summary>
    /// Follows an object until <see cref="ResetCameraTarget"/>; the move counts as over after <paramref name="finishedTime"/>.
    /// </summary>
    public bool MoveToTargetParent(Node targetParent, float duration, float finishedTime, Action? shown = null)
    {
        MoveTarget = targetParent;
        BeginMove(shown);
        Camera2D.Target.SetParent(targetParent, keepWorldPlace: true);
        CenterFollowTarget(duration);
        if (finishedTime > 0)
            delayedFinish = After(finishedTime, DisplayFinshed);
        else
            DisplayFinshed();
        return true;
    }

    /// <summary>Eases the view onto the object that it follows.</summary>
    public void CenterFollowTarget(float duration)
    {
        if (Camera2D.Target is not { Parent: not null } target)
            return;
        Tween.StopAll(target);
        if (duration > 0)
            target.MoveLocalTo(Vector2.Zero, duration);
        else
            target.LocalPosition = Vector2.Zero;
    }

    /// <summary>Stops following, and leaves the view where it is.</summary>
    public void ResetCameraTarget()
    {
        if (Camera2D.Target is not { Parent: not null } target)
            return;
        Tween.StopAll(target);
        target.SetParent(null, keepWorldPlace: true);
        target.Position = Node.Position;
    }

    public bool MoveToLevel(int levelId, float duration, Action? shown = null)
    {
        if (levelId <= 0)
            return false;
        string button = LevelBtn.NameOf(PlayerRuntimeData.PlayerSelectedWorld, levelId);
        return MoveToButton(button, PlacesAround(levelId), duration, shown);
    }

    /// <param name="company">Comes into the picture too, in this order, as far as all fits.</param>
    public bool MoveToActivityLevel(int levelId, IEnumerable<Rect> company, float duration, Action? shown = null)
    {
        if (levelId <= 0)
            return false;
        string button = LevelBtn.NameOf(PlayerRuntimeData.PlayerSelectedWorld, levelId);
        return MoveToButton(button, company, duration, shown, Camera2D.Size);
    }

    /// <summary>Moves to the globe, which leads to the other cities.</summary>
    public bool MoveToGlobe(float duration, Action? shown = null)
    {
        if (Map?.Find("Tellurion") is not { Active: true } globe)
            return false;
        MoveTarget = globe;
        float size = Math.Min(Camera2D.Size, MainSceneManager.DefaultCameraSize);
        return MoveToPos(MapFraming.Aim(SpaceOf(globe), [], size), duration, shown);
    }

    public bool MoveToShipBtn(float duration, float finishedTime, bool isFollow, Action? shown = null) =>
        MoveToFirstEnterMapCameraPos(Map?.Find("StarShipBtn"), duration, finishedTime, isFollow, shown);

    public bool MoveToFirstEnterMapCameraPos(Node? trans, float duration, float finishedTime, bool isFollow, Action? shown = null)
    {
        if (trans is null)
            return false;
        return isFollow ? MoveToTargetParent(trans, duration, finishedTime, shown) : MoveToTarget(trans, duration, shown: shown);
    }

    /// <summary>
    /// Moves to what the player should see first: a building to open, a missing key, the way to the next city, a missing star, or the
    /// selected level.
    /// </summary>
    public bool CheckContentMove(float duration, Action? shown = null)
    {
        MainSceneManager? city = MainSceneManager.instance;
        if (city?.CheckFirstRestauantUnlocked() == false && Buildings.FirstOrDefault() is { } first)
            return MoveToTarget(first.Middle, duration, shown: shown);
        if (CheckUnlockBuinding(duration, shown))
            return true;
        if (city?.Guide.CheckMoveToKeyLevel(duration, shown) == true)
            return true;
        if (city?.Guide.IsWayOnOpen == true && MoveToGlobe(duration, shown))
            return true;
        if (city is not null && OnlyStarsAreLeft() && city.Guide.CheckMoveToStarLevel(0, (int)ELevelStatus.LS_Passed3, shown))
            return true;
        return CheckMoveToLevel(duration, shown);
    }

    public bool CheckUnlockBuinding(float duration, Action? shown = null)
    {
        CityBuilding? ready = Buildings.FirstOrDefault(building => building.UnlockEnable());
        return ready is not null && MoveToTarget(ready.Middle, duration, shown: shown);
    }

    public bool CheckMoveToLevel(float duration, Action? shown = null)
    {
        int level = PlayerRuntimeData.PlayerSelectedLevel;
        if (level == 1)
            level = Math.Max(1, MainSceneManager.instance?.Path.GetBeforeStarLevel((int)ELevelStatus.LS_Passed3) ?? 1);
        if (!PlayerRuntimeData.IsVaildLevel(level))
            level = PlayerRuntimeData.PlayerCanSelectedMaxLevel(canMaxLevel: true);
        return MoveToLevel(level, duration, shown);
    }

    private static void LockTapsDuring(Component owner, Signal started, Signal finished)
    {
        started.Add(() => TouchEventsManager.SetEventsEnable(TouchEventsType.TouchMove, owner, enable: false, autoReset: false));
        finished.Add(() => TouchEventsManager.SetEventsEnable(TouchEventsType.TouchMove, owner, enable: true, autoReset: false));
    }

    /// <summary>Whether the last key of the game's last restaurant is won.</summary>
    private static bool OnlyStarsAreLeft()
    {
        int city = PlayerRuntimeData.PlayerSelectedWorld;
        if (city != PlayerRuntimeData.CanSelectWorld() || PlayerRuntimeData.MaxShipShopType() < Common.CanUnlockMaxShopID)
            return false;
        LevelInfoTable levels = CDManager.Table<LevelInfoTable>();
        levels.GetBeginAndEndLevelFromRestaurant(city, Common.CanUnlockMaxShopID, out _, out int last);
        return last == PlayerRuntimeData.LastEnterMaxLevelByWorld(city)
            && PlayerRuntimeData.GetCityLevelStatus(last) > levels.GetRewardGoldenCardSubLevel(city, last);
    }

    /// <summary>
    /// The next building to open, the next level, the building that opened this one, and the restaurant in which it is played.
    /// </summary>
    private static IEnumerable<Rect> PlacesAround(int level)
    {
        int city = PlayerRuntimeData.PlayerSelectedWorld;
        int shop = CDManager.Table<LevelInfoTable>().GetRestaurantFromMainLevel(city, level);
        CityBuilding? nextToOpen = Buildings.Where(building => building.UnlockLevel >= level).MinBy(building => building.UnlockLevel);
        CityBuilding? lastOpened = Buildings.Where(building => building.UnlockLevel < level).MaxBy(building => building.UnlockLevel);
        CityBuilding? restaurant = Buildings.FirstOrDefault(building => building.IsRestaurant && building.ShopType == shop);
        Node? nextLevel = Map?.Find($"LevelBtns/{LevelBtn.NameOf(city, level + 1)}");
        Rect? nextLevelSpace = nextLevel is null ? null : SpaceOf(nextLevel);
        Rect?[] around = [nextToOpen?.Outline, nextLevelSpace, lastOpened?.Outline, restaurant?.Outline];
        return around.OfType<Rect>();
    }

    /// <summary>With a booster that waits there to be taken.</summary>
    private static Rect SpaceOf(Node button)
    {
        Rect space = Rect.Around(button.Position, new Vector2(LevelSpace));
        return button.GetBelow<BoosterGift>()?.Outline is { } gift ? space.Union(gift) : space;
    }

    private bool MoveToButton(
        string name, IEnumerable<Rect> company, float duration, Action? shown, float widestView = MainSceneManager.DefaultCameraSize)
    {
        if (Map?.Find($"LevelBtns/{name}") is { } button)
        {
            MoveTarget = button;
            float size = Math.Min(Camera2D.Size, widestView);
            return MoveToPos(MapFraming.Aim(SpaceOf(button), company, size), duration, shown);
        }
        Log.Warning($"[CameraHandle] MoveToLevel: Miss levelBtn! {name}");
        return false;
    }

    /// <summary>A move that is cut short leaves its actions to the one that takes over.</summary>
    private void BeginMove(Action? shown)
    {
        Global.CameraMove.Hold(this);
        Tween.StopAll(Camera2D.Target);
        delayedFinish?.Stop();
        displayFinishedCB += shown;
    }

    private void DisplayFinshed()
    {
        Global.CameraMove.Release(this);
        UIManager.ShowPanelsInCity();
        Action? actions = displayFinishedCB;
        displayFinishedCB = null;
        actions?.Invoke();
    }
}
