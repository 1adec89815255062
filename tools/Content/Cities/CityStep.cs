using System.Text.Json;
using System.Xml.Linq;
using Harborbite.City.Buildings;
using Harborbite.City.Celebrations;
using Harborbite.City.Ship;
using Harborbite.Content.Templates;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Cities;

/// <summary>The descriptions of a run, each with its file.</summary>
public sealed class CityDescriptions : List<(CityDescription City, string File)>;

/// <summary>Makes the scene, the buildings' pictures and the ship's route of every described city.</summary>
public sealed class CityStep : ContentStep
{
    public override Stage Stage => Stage.Descriptions;

    public override void Run(ContentBuild build)
    {
        var routes = new ShipPath();
        foreach (string file in build.Files("cities", CityDescription.FileName))
        {
            if (MapReader.Read<CityDescription>(build, file, MistakeIn) is not { } city)
                continue;
            build.Shared<CityDescriptions>().Add((city, file));
            AddScene(build, city, file);
            routes.ShipPaths.Add(ShipRoute.Of(city));
            foreach ((int index, BuildingDescription building) in city.Building.Index())
                AddAssets(build, city, building, index + 1, file);
        }

        if (routes.ShipPaths.Count > 0)
            build.Add<TextAsset>(ShipPath.AssetPath, JsonSerializer.SerializeToUtf8Bytes(routes), new SourcePlace(build.PathOf("cities")));
    }

    private static string? MistakeIn(CityDescription city) => city switch
    {
        _ when city.Id < 1 || city.Id > Common.CityScenes.Count => $"expected an Id from 1 to {Common.CityScenes.Count}",
        { Building: [] or [{ Restaurant: < 1 }, ..] } => "the first building has to be a restaurant",
        _ when city.Leg.Count != city.Restaurants.Count() + 1 => "the ship needs a leg from the sea and one from each restaurant",
        _ when city.Leg[0].Through.Length < 2 || city.Leg.Exists(leg => leg.Through is []) => "a leg needs points, the first leg two",
        _ => null,
    };

    private static void AddScene(ContentBuild build, CityDescription city, string file)
    {
        var place = new SourcePlace(file);
        using var ground = new MapGround(build, city, place);
        List<Vector2> levels = LevelPath.Places(city, ground);
        List<Prop> props = MapProps.Gather(build, city, ground, file);
        string scene = Common.GetCitySceneName(city.Id);
        build.Shared<TemplateSources>().Add(
            new TemplateSource(Scenes.AssetPath(scene), new CityScene(city, levels, props).Make(scene), file));
        foreach (string mistake in LevelPath.Mistakes(city, levels))
            build.Fault(place, mistake);
        foreach ((int leg, Vector2 at) in ShipRoute.Groundings(city, ground))
            build.Fault(place, $"the ship runs aground on leg {leg}, at {at.X:0} {at.Y:0}");
        foreach ((string picture, Vector2 at) in ShipRoute.Collisions(city, ground, sprite => MapProps.SizeOf(build, sprite)))
            build.Fault(place, $"the ship runs through \"{picture}\" at {at.X:0} {at.Y:0}");
        foreach (Vector2 bubble in ShipRoute.BubblesBeforeShip(city))
            build.Fault(place, $"the bubble at {bubble.X:0} {bubble.Y:0} would cover the ship");
    }

    /// <summary>Gives a building's picture and puppet the paths under which the game asks for them.</summary>
    private static void AddAssets(ContentBuild build, CityDescription city, BuildingDescription building, int number, string file)
    {
        if (build.Find<Sprite>(building.Picture) is not { } picture)
            return;
        var place = new SourcePlace(file);
        build.Add<Sprite>(BuildingAssets.RewardPicture(city.Id, number), picture.Data, place);
        if (building.Restaurant > 0)
            build.Add<Sprite>(CongratulatePassedLevel.PosterPath(building.Restaurant), picture.Data, place);

        if (build.Find<Rig>(building.Picture) is null)
            return;
        var figure = new XElement(nameof(Puppet), new XAttribute("name", "Figure"), new XAttribute(nameof(Puppet.Rig), building.Picture),
            new XElement(nameof(CityBuildingSpineAnimHandle)));
        build.Shared<TemplateSources>().Add(new TemplateSource(BuildingAssets.Idle(city.Id, number), figure, file));
    }
}
