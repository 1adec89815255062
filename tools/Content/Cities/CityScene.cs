using System.Globalization;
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

namespace Harborbite.Content.Cities;

/// <summary>Fills the template "Parts/CityMap" with what a description places on it. Whatever stands lower is drawn in front.</summary>
internal sealed class CityScene(CityDescription city, List<Vector2> levels, List<Prop> props)
{
    private const float KeyTipHeight = 280;

    /// <summary>A building's picture reaches this far below its front corner.</summary>
    private const float BuildingMargin = 45;

    public XElement Make(string name) => Element("Scene", name, Set("like", "Parts/CityMap"),
        Element(nameof(MainSceneManager), "MainGameManager", Set(nameof(MainSceneManager.NextCityIcon), NextCityIcon())),
        Group("MapCanvas", Group("MainCity",
            Group("MainCityLongBg",
                Element(nameof(Image), "Ground", Set(nameof(Image.Sprite), city.Ground)),
                Group("Props", props.Select(MakeProp)),
                Group("GroundAnim", city.Traveller.Select(MakeTraveller), city.Decoration.SelectMany(MakeDecorations)),
                Group("Buildings", city.Building.Select(MakeBuilding), Group("KeyTips", city.Building.Select(MakeKeyTip))),
                Group("Tellurion", At(city.Globe)),
                Group("LevelBtns",
                    levels.Select((place, i) => Group(LevelBtn.NameOf(city.Id, i + 1), Set("like", "Parts/LevelBtn"), At(place))))),
            Group("AdPops", city.Bubbles.Select((place, i) => Group($"Pos_{i + 1}", At(place)))),
            Group("MysteryShopPos", At(city.Merchant)),
            Group("PosRoot", Group(MainSceneManager.FirstViewName, At(city.FirstView))))));

    private static XElement Element(string kind, string name, params object?[] content) => new(kind, Set("name", name), content);

    private static XElement Group(string name, params object?[] content) => Element("Node", name, content);

    private static XAttribute Set(string name, object value) => new(name, value is Vector2 pair ? Text(pair) : value);

    private static string Text(Vector2 pair) => string.Create(CultureInfo.InvariantCulture, $"{pair.X:0.##} {pair.Y:0.##}");

    private static XAttribute Depth(float y) => Set("order", (int)y);

    private static XElement? Moved(string? clips) => clips is null ? null : new(nameof(ClipPlayer), Set(nameof(ClipPlayer.Clips), clips));

    private static XElement Picture(string name, string sprite, float scale, bool flipped, params object?[] content) =>
        Element(nameof(Image), name, Set(nameof(Image.Sprite), sprite), Set("pivot", "bottom"), Set("scale", scale),
            Set(nameof(Image.FlipX), flipped), content);

    private static XAttribute At(Vector2 place) => Set("at", CityDescription.OnCanvas(place));

    private string NextCityIcon() => city.NextCityIcon ?? $"ui/res-gold-{Math.Min(city.Id + 1, Common.CityScenes.Count)}";

    private XElement MakeProp(Prop prop)
    {
        PropRule rule = city.Prop.Find(rule => rule.Name == prop.Name) ?? new PropRule();
        return Picture(prop.Name, prop.Sprite, prop.Scale, prop.Mirrored,
            At(prop.Place), rule.Flat ? Set("layer", "Default") : Depth(prop.Y), Moved(rule.Clips));
    }

    private static XElement MakeTraveller(TravellerDescription traveller) => Element(nameof(MapTraveller), "Traveller",
        traveller.Flies ? Set("layer", Common.SortLayerProduct) : null,
        Set(nameof(MapTraveller.Route), string.Join(", ", traveller.Route.Select(CityDescription.OnCanvas).Select(Text))),
        Set(nameof(MapTraveller.Speed), traveller.Speed),
        Picture("Picture", traveller.Picture, traveller.Scale, traveller.Flipped,
            Moved(traveller.Clips), Heard(traveller.Sounds)));

    private static IEnumerable<XElement> Heard(List<string> sounds) => sounds is [] ? [] :
    [
        new(nameof(LDCarAudio)),
        .. sounds.Select(sound => Element(nameof(SoundSource), sound, Set(nameof(SoundSource.Clip), $"Assets/Audio/Sounds/{sound}"))),
    ];

    private IEnumerable<XElement> MakeDecorations(DecorationDescription decoration) => decoration.At.Select(place => decoration.AtOnce
        ? Group(Path.GetFileName(decoration.Template), Set("like", decoration.Template), At(place), Depth(place.Y))
        : Element(nameof(MapDelayLoadObject), Path.GetFileName(decoration.Template), At(place), Depth(place.Y),
            Set(nameof(MapDelayLoadObject.DecorationTemplate), Template.FullPath(decoration.Template)),
            Set(nameof(MapDelayLoadObject.Id), MapDelayLoadObject.SectionOf(NearestLevel(place)))));

    private int NearestLevel(Vector2 place) =>
        levels.Count == 0 ? 1 : levels.Index().MinBy(level => Vector2.Distance(level.Item, place)).Index + 1;

    private static XElement MakeBuilding(BuildingDescription building, int index) =>
        Element(nameof(CityBuilding), $"{CityBuilding.NamePrefix}{index + 1}",
        Set("like", building.Restaurant > 0 ? "Parts/CityRestaurant" : "Parts/CityLandmark"),
        At(building.At), Depth(building.At.Y - BuildingMargin), Set("scale", building.Scale),
        Set(nameof(CityBuilding.ShopType), building.Restaurant),
        Set(nameof(CityBuilding.UnlockLevel), index * CityDescription.LevelsPerBuilding),
        Set(nameof(CityBuilding.NameId), building.Name),
        Set(nameof(CityBuilding.NomaleBuildingSpr), building.Picture),
        Element(nameof(Image), "BuildingImg", Set(nameof(Image.Sprite), $"{building.Picture}-locked")),
        building.Fireworks ? Group("UnlockGo", Group("BuildingFireworks", Set("like", "Map/BuildingFireworks"))) : null);

    private static XElement MakeKeyTip(BuildingDescription building, int index) =>
        Group($"Pos_{index + 1}", Set("like", "Assets/Prefabs/CityMapKeyTip/KeysTipItem"), Set("order", building.KeyTipOrder),
            At(building.At - new Vector2(0, KeyTipHeight * building.Scale)));
}
