/*
 * Answers the choice of a city on the world map by explaining why it is closed, fetching its
 * resources, or sailing there. A CityPin passes itself to Choose, which decides by the pin's
 * State. SailTo joins the routes between the last active city and the chosen one into a single
 * path, and Enter runs when the ship's tween completes. Enter changes the scene first and stores
 * the choice only if that jump was accepted.
 */
using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Home.World;

/// <summary>The world map: sails the ship to the chosen city and enters it. Nothing is saved before the ship has arrived.</summary>
public sealed class TheEarthCtrl : Component
{
    private const int NotOpenYetKey = 524002;
    private const int KeysMissingKey = 524003;
    private const float MaidenVoyageSeconds = 4;
    private const float VoyageSeconds = 1.5f;

    [Child("Ship")] private readonly Node ship = null!;

    private List<CityPin> pins = [];

    public void Choose(CityPin pin)
    {
        // Ignores taps during a voyage or a scene change, which would otherwise start a second
        // voyage over the first.
        if (Tween.IsRunning(ship) || Global.IsJumpingScene)
            return;
        LanguageManager texts = LanguageManager.Instance;
        switch (pin.State)
        {
            case CityState.NotOpenYet:
                Explain(pin, texts.GetText(NotOpenYetKey));
                break;
            case CityState.Locked:
                Explain(pin, texts.GetText(KeysMissingKey, texts.GetCityName(pin.City - 1)));
                break;
            // Comes after the closed states, so nothing is fetched for a city the player may not
            // enter, and before sailing, so the ship does not leave while resources are missing.
            case var _ when ResourceManager.IsNeedUpdateCityMainRes(pin.City):
                ResourceManager.TryToDownloadAB(pin.City);
                break;
            case var state:
                SailTo(pin.City, state == CityState.Ready ? MaidenVoyageSeconds : VoyageSeconds);
                break;
        }
    }

    public void GoBack() => Global.JumpToLastSelectCity(normalMap: true);

    protected override void Created()
    {
        // Must be filled before BerthOf is called. Cities are looked up as pins[city - 1], so the
        // pins have to lie below this node in city order, beginning with city 1.
        pins = Node.AllBelow<CityPin>();
        ship.LocalPosition = BerthOf(PlayerRuntimeData.GetLastActiveCity());
    }

    protected override void Start() => VoiceManager.PlayCityBg();

    private static void Explain(CityPin pin, string why) =>
        UIManager.OpenPanel(Common.CSDialog, new UIParam { ["title"] = LanguageManager.Instance.GetCityName(pin.City), ["info"] = why });

    private static void Enter(int city)
    {
        if (!Global.JumpSceneAsync(Common.GetCitySceneName(city)))
            return;
        Global.IsFirstEnterMap = true;
        PlayerRuntimeData.EnableWorldMapCity(city);
        PlayerRuntimeData.PlayerSelectedWorld = city;
        // Levels count from 1, so a stored value below that is raised to the first level.
        PlayerRuntimeData.PlayerSelectedLevel = Math.Max(1, PlayerRuntimeData.PlayerLastChooseMaxLevel(city));
        PlayerRuntimeData.Save();
    }

    private void SailTo(int city, float seconds)
    {
        int from = PlayerRuntimeData.GetLastActiveCity();
        if (city == from)
        {
            Enter(city);
            return;
        }

        (int first, int last) = (Math.Min(from, city), Math.Max(from, city));
        // Each route leads from the city before to its own, so the path is built upwards and
        // reversed for the way back. From 2 to 5 it is the berth of 2 and the routes of 3, 4 and
        // 5; from 5 to 2 it is the same list backwards.
        List<Vector2> way = [BerthOf(first), .. Enumerable.Range(first + 1, last - first).SelectMany(RouteTo)];
        if (city < from)
            way.Reverse();
        // Only the two ends count: the ship is mirrored if the goal lies to the left, and bends on
        // the way do not turn it.
        ship.Scale = new Vector2(way[^1].X < way[0].X ? -1 : 1, 1);
        TouchEventsManager.SetEventsEnable(TouchEventsType.World, Node.Name, enable: false);
        VoiceManager.PlayShipHomeMoveSound();
        ship.MoveLocalAlong(way, seconds).Eased(Ease.InOutSine).OnComplete(() => Enter(city));
    }

    /// <summary>
    /// RouteTo yields at least one point, so the last one exists. Chart points count y downwards
    /// and are flipped: (100, 40) becomes the rect's point at (0, 1) plus (100, -40).
    /// </summary>
    private Vector2 BerthOf(int city) => RouteTo(city)[^1];

    /// <summary>A city without a route of its own is sailed to in a straight line.</summary>
    private Vector2[] RouteTo(int city) => pins[city - 1] switch
    {
        { Route: [] } pin => [pin.Node.LocalPosition],
        var pin => [.. pin.Route.Select(point => Node.Rect.At(Vector2.UnitY) + point with { Y = -point.Y })],
    };
}
