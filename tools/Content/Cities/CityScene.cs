using System.Xml.Linq;
using Harborbite.City;
using Harborbite.City.Buildings;
using Harborbite.City.Decorations;
using Harborbite.City.Levels;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using static Harborbite.Content.Templates.SceneXml;

namespace Harborbite.Content.Cities;

/// <summary>Fills the template "Parts/CityMap" with what a description places on it. Whatever stands lower is drawn in front.</summary>
internal sealed class CityScene(CityDescription city, List<Vector2> levels, List<Prop> props)
{
    private const float KeyTipHeight = 280;

    /// <summary>A building's picture reaches this far below its front corner.</summary>
    private const float BuildingMargin = 45;

    public XElement Make(string name) => Element("Scene", new { name, like = "Parts/CityMap" },
        Element(nameof(MainSceneManager), new { name = "MainGameManager", NextCityIcon = NextCityIcon() }),
        Group("MapCanvas", Group("MainCity",
            Group("MainCityLongBg",
                Element(nameof(Image), new { name = "Ground", Sprite = city.Ground }),
                Group("Props", props.Select(MakeProp)),
                Group("GroundAnim", city.Traveller.Select(MakeTraveller), city.Decoration.SelectMany(MakeDecorations)),
                Group("Buildings", city.Building.Select(MakeBuilding), Group("KeyTips", city.Building.Select(MakeKeyTip))),
                Spot("Tellurion", city.Globe),
                Group("LevelBtns", levels.Select((place, i) => Spot(LevelBtn.NameOf(city.Id, i + 1), place, "Parts/LevelBtn")))),
            Group("AdPops", city.Bubbles.Select((place, i) => Spot($"Pos_{i + 1}", place))),
            Spot("MysteryShopPos", city.Merchant),
            Group("PosRoot", Spot(MainSceneManager.FirstViewName, city.FirstView)))));

    private static XElement Spot(string name, Vector2 place, string? like = null) =>
        Element("Node", new { name, like, at = CityDescription.OnCanvas(place) });

    private static XElement? Moved(string? clips) => clips is null ? null : Element(nameof(ClipPlayer), new { Clips = clips });

    private static XElement Picture(string name, string sprite, float scale, bool flipped) =>
        Element(nameof(Image), new { name, Sprite = sprite, pivot = "bottom", scale, FlipX = flipped });

    private string NextCityIcon() => city.NextCityIcon ?? $"ui/res-gold-{Math.Min(city.Id + 1, Common.CityScenes.Count)}";

    private XElement MakeProp(Prop prop)
    {
        PropRule rule = city.Prop.Find(rule => rule.Name == prop.Name) ?? new PropRule();
        return Picture(prop.Name, prop.Sprite, prop.Scale, prop.Mirrored).With(
            new
            {
                at = CityDescription.OnCanvas(prop.Place),
                layer = rule.Flat ? "Default" : null,
                order = rule.Flat ? null : (int?)prop.Y,
            },
            Moved(rule.Clips));
    }

    private static XElement MakeTraveller(TravellerDescription traveller) => Element(nameof(MapTraveller),
        new
        {
            name = "Traveller",
            layer = traveller.Flies ? Common.SortLayerProduct : null,
            Route = List(traveller.Route.Select(CityDescription.OnCanvas).Select(Text)),
            traveller.Speed,
        },
        Picture("Picture", traveller.Picture, traveller.Scale, traveller.Flipped)
            .With(null, Moved(traveller.Clips), Heard(traveller.Sounds)));

    private static IEnumerable<XElement> Heard(List<string> sounds) => sounds is [] ? [] :
    [
        Element(nameof(LDCarAudio), null),
        .. sounds.Select(sound => Element(nameof(SoundSource), new { name = sound, Clip = $"Assets/Audio/Sounds/{sound}" })),
    ];

    private IEnumerable<XElement> MakeDecorations(DecorationDescription decoration)
    {
        string name = Path.GetFileName(decoration.Template);
        return decoration.At.Select(place => decoration.AtOnce
            ? Spot(name, place, decoration.Template).With(new { order = (int)place.Y })
            : Element(nameof(MapDelayLoadObject), new
            {
                name,
                at = CityDescription.OnCanvas(place),
                order = (int)place.Y,
                DecorationTemplate = Template.FullPath(decoration.Template),
                Id = MapDelayLoadObject.SectionOf(NearestLevel(place)),
            }));
    }

    private int NearestLevel(Vector2 place) =>
        levels.Count == 0 ? 1 : levels.Index().MinBy(level => Vector2.Distance(level.Item, place)).Index + 1;

    private static XElement MakeBuilding(BuildingDescription building, int index) => Element(nameof(CityBuilding),
        new
        {
            name = $"{CityBuilding.NamePrefix}{index + 1}",
            like = building.Restaurant > 0 ? "Parts/CityRestaurant" : "Parts/CityLandmark",
            at = CityDescription.OnCanvas(building.At),
            order = (int)(building.At.Y - BuildingMargin),
            scale = building.Scale,
            ShopType = building.Restaurant,
            UnlockLevel = index * CityDescription.LevelsPerBuilding,
            NameId = building.Name,
            NomaleBuildingSpr = building.Picture,
        },
        Element(nameof(Image), new { name = "BuildingImg", Sprite = $"{building.Picture}-locked" }),
        building.Fireworks
            ? Group("UnlockGo", Element("Node", new { name = "BuildingFireworks", like = "Map/BuildingFireworks" }))
            : null);

    private static XElement MakeKeyTip(BuildingDescription building, int index) =>
        Spot($"Pos_{index + 1}", building.At - new Vector2(0, KeyTipHeight * building.Scale), "Assets/Prefabs/CityMapKeyTip/KeysTipItem")
            .With(new { order = building.KeyTipOrder });
}
