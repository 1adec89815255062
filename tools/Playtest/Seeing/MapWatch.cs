using Harborbite.City.Bubbles;
using Harborbite.City.Buildings;
using Harborbite.City.Decorations;
using Harborbite.City.Levels;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Playtest.Seeing;

/// <summary>
/// Walks a city's map block by block, with as many events at its edges as it can show, and looks for the building that has to be opened
/// and for the level that comes next. Then it looks at each thing on the map, which nothing else may cover, and tries to look beyond the
/// map's edges.
/// </summary>
public sealed class MapWatch
{
    private const int Block = LevelInfoTable.LevelsPerBlock;
    private const float MaxDistanceInView = 9;

    /// <summary>More notches than it takes to draw back as far as the map lets one.</summary>
    private const int FarBack = -20;

    /// <summary>What the view shows between the bar and its lower edge, in world units.</summary>
    private const float PictureHeight = 9.5f;
    private const string Scissors = "Quset";

    private readonly GameDriver game;
    private readonly int city;
    private readonly Lookout lookout = new();

    private MapWatch(GameDriver game, int city)
    {
        this.game = game;
        this.city = city;
    }

    public static IReadOnlyList<string> Inspect(int city)
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        return new MapWatch(game, city).Watch();
    }

    /// <summary>Comes to a level that waits for its gift to be taken, and looks for that.</summary>
    public static IReadOnlyList<string> InspectGift((int City, int Level) place)
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        PlayerRuntimeData.PlayerSelectedLevel = place.Level - 1;
        game.EnterCity(place.City, place.Level - 1);
        var watch = new MapWatch(game, place.City);
        string gift = $"{LevelBtn.NameOf(place.City, place.Level)}/SelBtnProp/PropBubble";
        watch.Look(watch.Thing($"the gift of level {place.Level}", gift), "on entry");
        return [.. watch.lookout.NeverSeen];
    }

    private List<string> Watch()
    {
        int levels = CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(city);
        for (int keys = Block; keys <= levels; keys += Block)
        {
            PlayerRuntimeData.PlayerSelectedLevel = keys - 1;
            game.EnterCity(city, keys - 1);
            Look(Level(keys), "on entry");
            if (keys == levels)
                break;
            if (FitsInView(game.Find(LevelBtn.NameOf(city, keys)), game.Find(CityBuilding.NamePrefix + (keys / Block + 1))))
                Look(Building(keys / Block + 1), "on entry, beside the last level before it");
            game.ReturnFromWin(keys);
            game.WaitFor(Scissors);
            Look(Building(keys / Block + 1), "when it can be opened");
        }

        // The ship leaves, the city is celebrated, and from the next entry on the way to the next one is open.
        game.EnterCity(city, levels);
        game.TapWhenReady(Common.CityPassRewardPanel);
        game.WaitUntilGone(Common.CityPassRewardPanel);
        game.EnterCity(city);
        if (city < Common.CityScenes.Count)
            Look(new Subject("the globe", game.Find("Tellurion"), Sighting.Whole), "on entry, with all keys");
        LookAtAll(levels);
        return [.. lookout.NeverSeen, .. LookBeyondEdges()];
    }

    /// <summary>
    /// Each level with all the prizes that it can have, each bubble and each building. From afar the bars cover most of the map.
    /// </summary>
    private void LookAtAll(int levels)
    {
        for (int level = 1; level <= levels; level++)
            PlayerRuntimeData.PlayerLevelInfo(level, (int)ELevelStatus.LS_Usable, IsForce: true);
        game.EnterCity(city);
        EventEdges.Fill();
        game.Seconds(1);
        game.WaitForQuietMap();

        // A car or a boat covers nothing for long, and where one is now is a matter of luck.
        Scenes.FindAll<MapTraveller>().ForEach(passer => passer.Node.Active = false);
        List<Subject> all =
        [
            .. Enumerable.Range(1, levels).Select(Level),
            .. Enumerable.Range(1, levels).Select(level =>
                Thing($"the prizes of level {level}", $"{LevelBtn.NameOf(city, level)}/Rewards")),
            .. Enumerable.Range(1, levels / Block).Select(Building),
            .. Scenes.FindAll<ThePop>().Select(bubble => Thing("a bubble", bubble.Node.Path)),
            Thing("the globe", "Tellurion"),
        ];
        lookout.LookAtEach(game, all, "with the camera on it", $"city {city}");
        game.Wheel(FarBack);
        game.Seconds(1);
        lookout.LookAtEach(game, all.FindAll(MapLook.IsAtEdge), "from afar", $"city {city}");
    }

    /// <summary>Drags the map into each of its corners, near and from afar.</summary>
    private List<string> LookBeyondEdges()
    {
        Rect map = game.Find("MainCityLongBg").WorldRect;
        Rect seen = map;
        game.App.EveryFrame(FramePhase.End, () => seen = seen.Union(View.World.Area));
        foreach (Vector2 corner in new Vector2[] { new(1, 1), new(-1, 1), new(-1, -1), new(1, -1) })
        {
            Vector2 way = corner * View.ScreenSize / 3;
            for (int pull = 0; pull < 3; pull++)
                game.Drag(View.ScreenSize / 2 + way, View.ScreenSize / 2 - way);
            game.Wheel(FarBack);
            game.Seconds(1);
        }
        return seen == map ? [] : [$"city {city}: the view reaches {seen}, and the map only {map}"];
    }

    /// <summary>Where the path turns back or crosses the water, the next building can stand too far away for one picture.</summary>
    private static bool FitsInView(Node level, Node building)
    {
        Rect outline = building.Require<CityBuilding>().Outline;
        float height = Math.Max(outline.Max.Y, level.Position.Y) - Math.Min(outline.Min.Y, level.Position.Y);
        return Vector2.Distance(level.Position, building.Position) < MaxDistanceInView && height < PictureHeight;
    }

    private Subject Thing(string name, string path) => new(name, game.Find(path), Sighting.Whole);

    private Subject Level(int level) => new($"level {level}", game.Find(LevelBtn.NameOf(city, level)), Sighting.Whole);

    /// <summary>A key sign that still stands before it counts as a part of it, and fireworks above it do not.</summary>
    private Subject Building(int number)
    {
        Node building = game.Find(CityBuilding.NamePrefix + number);
        building.Find("UnlockGo/BuildingFireworks")?.Active = false;
        Node? sign = Scenes.Find($"KeyTips/Pos_{number}");
        return new($"building {number}", sign is null ? [building] : [building, sign], Sighting.Whole);
    }

    private void Look(Subject subject, string moment)
    {
        EventEdges.Fill();
        game.Seconds(1);
        game.WaitForQuietMap();

        // A cloud that drifts by hides nothing for long.
        Scenes.FindAll<MapTraveller>().ForEach(passing => passing.Node.Active = false);
        lookout.Look([subject with { Name = $"{subject.Name} {moment}" }], $"city {city}");
    }
}
