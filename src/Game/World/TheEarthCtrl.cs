using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.World;

/// <summary>
/// The world map: turns the globe, sails the ship to the chosen city and enters it. Nothing is saved before the ship has arrived.
/// </summary>
public sealed class TheEarthCtrl : Component, IDragHandler
{
    private const float MaidenVoyageSeconds = 4;
    private const float VoyageSeconds = 2;

    /// <summary>Until then a second click was still meant for the city.</summary>
    private const float MinVoyageSeconds = 0.5f;

    /// <summary>How far north or south the globe can be turned, in radians of its map.</summary>
    private const float MaxTilt = 0.45f;

    /// <summary>How quickly the globe catches up with where it is wanted, in each second.</summary>
    private const float CatchUpRate = 8;

    /// <summary>How far ahead of the ship the first view looks at most, in radians of the map.</summary>
    private const float MaxDistanceAhead = 0.95f;

    /// <summary>The globe swings in from so far east when the scene opens, in the map's pixels.</summary>
    private const float OpeningSwing = 500;

    /// <summary>The numbers under which the tutorial knows this screen.</summary>
    private const int NoNewCity = 1, SecondCityIsNew = 2, LaterCityIsNew = 14;

    [Child("Globe")] private readonly Globe globe = null!;
    [Child("Globe/Landmarks")] private readonly Node landmarks = null!;
    [Child("Globe/Ship")] private readonly GlobeSpot ship = null!;
    [Child("Globe/Ship/Hull/Picture")] private readonly Image hull = null!;

    private List<CityPin> pins = [];
    private Vector2 targetFacing;
    private float maxDegreesPerSecond = 300;
    private bool isSailing;

    private CityPin Here => pins[PlayerRuntimeData.GetLastActiveCity() - 1];

    public void DebugEarthRotateSpeed(float speed) => maxDegreesPerSecond = Math.Max(0, speed);

    /// <summary>A new city is sailed to at once; every other one shows its card first.</summary>
    public void Choose(CityPin pin)
    {
        if (isSailing || Global.IsJumpingScene)
            return;
        TurnTo(pin.Place);
        if (pin.State == CityState.Ready && !ResourceManager.IsNeedUpdateCityMainRes(pin.City))
            SailTo(pin);
        else
            CityInfoPanel.Show(pin);
    }

    public void SailTo(CityPin pin)
    {
        if (pin == Here)
        {
            Enter(pin.City);
            return;
        }

        isSailing = true;
        TouchEventsManager.SetEventsEnable(TouchEventsType.World, this, enable: false);
        VoiceManager.PlayShipHomeMoveSound();
        Run(Voyage(pin));
    }

    public void GoBack() => Global.JumpToLastSelectCity(normalMap: true);

    public void DragBegan(PointerEvent pointer) => targetFacing = globe.Facing;

    public void Dragged(PointerEvent pointer)
    {
        PointerEvent before = pointer with { Position = pointer.Position - pointer.Delta };
        Vector2 moved = pointer.PositionIn(globe.Node) - before.PositionIn(globe.Node);
        TurnTo(targetFacing + moved with { X = -moved.X } * globe.PixelsPerRadian / globe.Radius);
    }

    public void DragEnded(PointerEvent pointer)
    {
    }

    protected override void Start()
    {
        pins = Node.AllBelow<CityPin>();
        foreach (CityPin pin in pins.OrderBy(pin => pin.Place.Y))
            pin.PutLandmarkInto(landmarks);
        ship.Place = Here.Berth;

        CityPin? next = pins.Find(pin => pin.State == CityState.Ready);
        TurnTo(next is null ? Here.Place : BetweenHereAnd(next));
        globe.Facing = targetFacing + new Vector2(OpeningSwing, 0);
        VoiceManager.PlayCityBg();
        int screen = next?.City switch { null => NoNewCity, 2 => SecondCityIsNew, _ => LaterCityIsNew };
        BeginnerGuideManager.CheckTutorial(TriggerType.EnterPanel, screen);
    }

    protected override void Update(float seconds)
    {
        Vector2 left = targetFacing - globe.Facing;
        if (left.LengthSquared() < 0.25f)
            return;
        float maxStep = float.DegreesToRadians(maxDegreesPerSecond) * globe.PixelsPerRadian * seconds;
        globe.Facing += Vector2.Normalize(left) * Math.Min(maxStep, left.Length() * (1 - MathF.Exp(-CatchUpRate * seconds)));
    }

    private static void Enter(int city)
    {
        if (!Global.JumpSceneAsync(Common.GetCitySceneName(city)))
            return;
        PlayerRuntimeData.EnableWorldMapCity(city);
        PlayerRuntimeData.PlayerSelectedWorld = city;
        PlayerRuntimeData.PlayerSelectedLevel = Math.Max(1, PlayerRuntimeData.PlayerLastChooseMaxLevel(city));
        PlayerRuntimeData.Save();
    }

    /// <summary>A click takes the ship there at once.</summary>
    private IEnumerator<Wait> Voyage(CityPin pin)
    {
        var way = new Spline(WayTo(pin));
        float seconds = pin.State == CityState.Ready ? MaidenVoyageSeconds : VoyageSeconds;
        Tween passage = Tween.Over(ship, seconds, share => MoveShip(way.At(share))).Eased(Ease.InOutSine);
        yield return Wait.For(SkippableWait.For(seconds, MinVoyageSeconds, isOver: () => passage.IsDone));
        passage.Stop(complete: true);
        Enter(pin.City);
    }

    /// <summary>Turns the shorter way round, and never so far that a pole faces the player.</summary>
    private void TurnTo(Vector2 place)
    {
        float equator = globe.Map.Size.Y / 2;
        float reach = MaxTilt * globe.PixelsPerRadian;
        float east = MathF.IEEERemainder(place.X - globe.Facing.X, globe.Map.Size.X);
        targetFacing = new Vector2(globe.Facing.X + east, Math.Clamp(place.Y, equator - reach, equator + reach));
    }

    private void MoveShip(Vector2 place)
    {
        if (place.X != ship.Place.X)
            hull.FlipX = place.X < ship.Place.X;
        ship.Place = place;
        TurnTo(place);
    }

    /// <summary>The middle of the way to a city, as far as the ship stays well in the picture.</summary>
    private Vector2 BetweenHereAnd(CityPin pin)
    {
        Vector2 half = (pin.Place + ShorterWayOffset(pin) - Here.Place) / 2;
        float maxAhead = MaxDistanceAhead * globe.PixelsPerRadian;
        return Here.Place + half with { X = Math.Clamp(half.X, -maxAhead, maxAhead) };
    }

    /// <summary>
    /// Neighbours are joined by their sea route. Past several cities the ship takes the straight line, not the grand tour.
    /// </summary>
    private IEnumerable<Vector2> WayTo(CityPin pin) => (pin.City - Here.City) switch
    {
        1 => [Here.Berth, .. pin.Route],
        -1 => Here.Route.Prepend(pin.Berth).Reverse(),
        _ => [Here.Berth, pin.Berth + ShorterWayOffset(pin)],
    };

    /// <summary>What to add to a city's place so that the straight line there goes the shorter way round the globe.</summary>
    private Vector2 ShorterWayOffset(CityPin pin)
    {
        float width = globe.Map.Size.X;
        bool hasRoute = Math.Abs(pin.City - Here.City) == 1;
        return new Vector2(hasRoute ? 0 : width * MathF.Round((Here.Berth.X - pin.Berth.X) / width), 0);
    }
}
