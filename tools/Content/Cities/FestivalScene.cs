using System.Xml.Linq;
using Harborbite.City.Levels;
using Harborbite.Engine.Animation;
using Harborbite.Events.Festival;
using static Harborbite.Content.Templates.SceneXml;

namespace Harborbite.Content.Cities;

/// <summary>Fills the template "Parts/FestivalMap" with what a description places on it.</summary>
internal sealed class FestivalScene(FestivalDescription festival, List<Prop> props)
    : MapScene(festival, festival.Level.ConvertAll(level => level.At), props)
{
    public XElement Make(string name) => Element("Scene", new { name, like = "Parts/FestivalMap" },
        Group("MapCanvas", Group("MainCity", Group("MainCityLongBg",
            MakeScenery(),
            Group("Buildings", festival.Building.Select(MakeBuilding)),
            Group("LevelBtns",
                Levels.Select((place, i) => MakeNode(LevelBtn.NameOf(festival.Id, i + 1), place, "Parts/FestivalLevelBtn"))),
            Group("MapRewards", festival.Level.Index().Where(level => level.Item.Gift is not null)
                .Select(level => MakeGiftBox(level.Index + 1, level.Item.Gift!.Value)))))));

    private static XElement MakeBuilding(FestivalBuilding building) => Element(nameof(ActivityMapBuildingCtrl),
        new
        {
            name = Path.GetFileName(building.Picture),
            at = MapDescription.OnCanvas(building.At),
            order = OrderOf(building),
            scale = building.Scale,
            building.LimitLevel,
        },
        Element(nameof(Puppet), new { name = "animation", Rig = building.Picture }));

    private static XElement MakeGiftBox(int level, Vector2 place) =>
        MakeNode($"Box_{level}", place, "Map/FestivalGiftBox").With(null, Element(nameof(ActivityMapGiftBox), new { LimitLevel = level }));
}
