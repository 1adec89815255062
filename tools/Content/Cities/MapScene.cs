/*
 * Builds the XML elements of a map's scenery from its description, its gathered props and the
 * places of its level buttons. MakeScenery puts the ground first, then the props, then a group of
 * travellers followed by decorations. Places stay in the drawing's pixels, y down, until an
 * element is written, when OnCanvas converts them; sort orders come from the unconverted y, so a
 * larger y means further in front. Each prop must already have its Sprite, which MapProps.Gather
 * fills in.
 */
using System.Xml.Linq;
using Harborbite.City.Decorations;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using static Harborbite.Content.Templates.SceneXml;

namespace Harborbite.Content.Cities;

/// <summary>Makes the scenery of a map's scene. Whatever stands lower is drawn in front.</summary>
internal abstract class MapScene(MapDescription map, List<Vector2> levels, List<Prop> props)
{
    /// <summary>A building's picture reaches this far below its front corner.</summary>
    private const float BuildingMargin = 45;

    /// <summary>
    /// The order matters: a button's index plus one is its level number, on which NearestLevel
    /// relies.
    /// </summary>
    protected List<Vector2> Levels => levels;

    /// <summary>All that lies on a map below its buildings.</summary>
    protected IEnumerable<XElement> MakeScenery()
    {
        IEnumerable<XElement> decorations =
            map.Decoration.SelectMany(decoration => decoration.At.Select(place => MakeDecoration(decoration, place)));
        return
        [
            Element(nameof(Image), new { name = "Ground", Sprite = map.Ground }),
            Group("Props", props.Select(MakeProp)),
            Group("GroundAnim", map.Traveller.Select(MakeTraveller), decorations),
        ];
    }

    protected static XElement MakeNode(string name, Vector2 place, string? like = null) =>
        Element("Node", new { name, like, at = MapDescription.OnCanvas(place) });

    /// <summary>
    /// Subtracting the margin gives the y of the front corner, to compare with a prop's y. A
    /// building at y 1500 gets order 1455, so a prop at 1460 is drawn before it and one at 1450
    /// behind.
    /// </summary>
    protected static int OrderOf(PlacedBuilding building) => (int)(building.At.Y - BuildingMargin);

    private static XElement? MakeClipPlayer(string? clips) => clips is null ? null : Element(nameof(ClipPlayer), new { Clips = clips });

    private static XElement MakePicture(string name, string sprite, float scale, bool flipped) =>
        Element(nameof(Image), new { name, Sprite = sprite, pivot = "bottom", scale, FlipX = flipped });

    private XElement MakeProp(Prop prop)
    {
        // Rules are matched by name, so a rule's Clips and Flat also hold for scattered props and
        // those of the table. The rule's Scale is not read here, as the prop carries its own.
        PropRule rule = map.Prop.Find(rule => rule.Name == prop.Name) ?? new PropRule();
        return MakePicture(prop.Name, prop.Sprite, prop.Scale, prop.Mirrored).With(
            new
            {
                at = MapDescription.OnCanvas(prop.Place),
                layer = rule.Flat ? "Default" : null,
                order = rule.Flat ? null : (int?)prop.Y,
            },
            MakeClipPlayer(rule.Clips));
    }

    private static XElement MakeTraveller(TravellerDescription traveller) => Element(nameof(MapTraveller),
        new
        {
            name = "Traveller",
            layer = traveller.Flies ? Common.SortLayerProduct : null,
            Route = List(traveller.Route.Select(MapDescription.OnCanvas).Select(Text)),
            traveller.Speed,
            traveller.WayBack,
        },
        MakePicture("Picture", traveller.Picture, traveller.Scale, traveller.Flipped)
            .With(null, MakeClipPlayer(traveller.Clips), MakeSounds(traveller.Sounds)));

    /// <summary>
    /// A traveller without sounds gets no LDCarAudio either. The sources keep the list's order,
    /// since clips refer to sounds by number.
    /// </summary>
    private static IEnumerable<XElement> MakeSounds(List<string> sounds) => sounds is [] ? [] :
    [
        Element(nameof(LDCarAudio), null),
        .. sounds.Select(sound => Element(nameof(SoundSource), new { name = sound, Clip = $"Assets/Audio/Sounds/{sound}" })),
    ];

    private XElement MakeDecoration(DecorationDescription decoration, Vector2 place)
    {
        string name = Path.GetFileName(decoration.Template);
        if (decoration.AtOnce)
            return MakeNode(name, place, decoration.Template).With(new { order = (int)place.Y });
        // The section comes from the level button nearest to the decoration, not from its position
        // on the map.
        return Element(nameof(MapDelayLoadObject), new
        {
            name,
            at = MapDescription.OnCanvas(place),
            order = (int)place.Y,
            DecorationTemplate = Template.FullPath(decoration.Template),
            Id = MapDelayLoadObject.SectionOf(NearestLevel(place)),
        });
    }

    /// <summary>
    /// Levels count from 1, so the button at index 4 gives 5. Without buttons the answer is 1, as
    /// MinBy would have nothing to choose from.
    /// </summary>
    private int NearestLevel(Vector2 place) =>
        levels.Count == 0 ? 1 : levels.Index().MinBy(level => Vector2.Distance(level.Item, place)).Index + 1;
}
