using System.Xml.Linq;
using Harborbite.City;
using Harborbite.City.Buildings;
using Harborbite.City.Levels;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using static Harborbite.Content.Templates.SceneXml;

namespace Harborbite.Content.Cities;

/// <summary>Fills the template "Parts/CityMap" with what a description places on it.</summary>
internal sealed class CityScene(CityDescription city, List<Vector2> levels, List<Prop> props) : MapScene(city, levels, props)
{
    private const float KeyTipHeight = 280;

    public XElement Make(string name) => Element("Scene", new { name, like = "Parts/CityMap" },
        Element(nameof(MainSceneManager), new { name = "MainGameManager", NextCityIcon = NextCityIcon() }),
        Group("MapCanvas", Group("MainCity",
            Group("MainCityLongBg",
                MakeScenery(),
                Group("Buildings", city.Building.Select(MakeBuilding), Group("KeyTips", city.Building.Select(MakeKeyTip))),
                MakeNode("Tellurion", city.Globe),
                Group("LevelBtns", Levels.Select((place, i) => MakeNode(LevelBtn.NameOf(city.Id, i + 1), place, "Parts/LevelBtn")))),
            Group("AdPops", city.Bubbles.Select((place, i) => MakeNode($"Pos_{i + 1}", place))),
            MakeNode("MysteryShopPos", city.Merchant),
            Group("PosRoot", MakeNode(MainSceneManager.FirstViewName, city.FirstView)))));

    private string NextCityIcon() => city.NextCityIcon ?? $"ui/res-gold-{Math.Min(city.Id + 1, Common.CityScenes.Count)}";

    private static XElement MakeBuilding(BuildingDescription building, int index) => Element(nameof(CityBuilding),
        new
        {
            name = $"{CityBuilding.NamePrefix}{index + 1}",
            like = building.Restaurant > 0 ? "Parts/CityRestaurant" : "Parts/CityLandmark",
            at = MapDescription.OnCanvas(building.At),
            order = OrderOf(building),
            scale = building.Scale,
            ShopType = building.Restaurant,
            UnlockLevel = index * LevelInfoTable.LevelsPerBlock,
            NameId = building.Name,
            NomaleBuildingSpr = building.Picture,
        },
        Element(nameof(Image), new { name = "BuildingImg", Sprite = $"{building.Picture}-locked" }),
        MakeOpenParts(building));

    private static XElement? MakeOpenParts(BuildingDescription building)
    {
        XElement?[] parts =
        [
            building.Fireworks ? Element("Node", new { name = "BuildingFireworks", like = "Map/BuildingFireworks" }) : null,
            building.RuzAt is { } ruz
                ? Element("Node", new { name = "RuzPos", at = (ruz - building.At) * new Vector2(1, -1) / building.Scale })
                : null,
        ];
        return parts.All(part => part is null) ? null : Group("UnlockGo", parts);
    }

    private static XElement MakeKeyTip(BuildingDescription building, int index)
    {
        Vector2 place = building.KeysAt ?? building.At - new Vector2(0, KeyTipHeight * building.Scale);
        return MakeNode($"Pos_{index + 1}", place, "Assets/Prefabs/CityMapKeyTip/KeysTipItem").With(new { order = building.KeyTipOrder });
    }
}
