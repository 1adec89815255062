/*
 * Builds the XML tree of a kitchen's scene from its description. Build lays out the controller and
 * the backdrop, then the room parts, bin, machines, rows, stations and tower. Machines, slots,
 * stations and the tower all pass through MakeFixture, which assembles the common nodes, while
 * MakePart and MakePicture draw what is seen. Components find their nodes by paths such as
 * "Body/Picture/Idle" or "../" and a row's name, so a node's name or nesting can't change without
 * the settings that point to it.
 */
using System.Xml.Linq;
using Harborbite.Core.CommonDefine;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Kitchen.TmTouch;
using static Harborbite.Content.Templates.SceneXml;

namespace Harborbite.Content.Kitchens;

/// <summary>Writes a kitchen's scene. All that upgrades decide begins hidden; the controller switches it on.</summary>
internal sealed class KitchenScene(KitchenDescription kitchen, HandleXml handles)
{
    /// <summary>
    /// Both the scene that the result builds on and the stem of a city's variant: for city 3,
    /// SceneOfCity looks for LevelScene3.xml in the same template folder and falls back to this one
    /// if there is none.
    /// </summary>
    private const string SharedScene = "Parts/LevelScene";

    // Within the layer of the food.
    private const int FrontOrder = 10;
    /// <summary>
    /// Lies between the parts in front at 10 and the clock at 60. The sign for a turn shares the
    /// clock's order, because it takes the clock's place.
    /// </summary>
    private const int SmokeOrder = 20;
    private const int ClockOrder = 60;

    /// <summary>
    /// Restaurant 12 gives "GameScene12". KitchenStep derives the asset path from the same name, so
    /// the scene and its path agree.
    /// </summary>
    public static string NameOf(KitchenDescription kitchen) => $"GameScene{kitchen.Restaurant}";

    /// <summary>
    /// Parts that a kitchen lacks, such as a tower, are passed on as null. The room parts are
    /// selected along with their index, because NameOf needs it for parts without a name.
    /// </summary>
    public XElement Build(ContentBuild build) => Element("Scene", new { name = NameOf(kitchen), like = SceneOfCity(build) },
        Group("GameManagerSlotObject",
            Element(kitchen.Controller, new { name = "GameLogicManagerObj" })),
        Element("Node", new { name = KitchenDescription.SceneObject, scale = 0.01, layer = Common.SortLayerContainer },
            Element("Image", new { name = "Back", layer = Common.SortLayerBackground, Sprite = kitchen.PicturePath(kitchen.Back) }),
            Element("Image", new { name = "Front", layer = Common.SortLayerForeground, Sprite = kitchen.PicturePath(kitchen.Front) }),
            kitchen.Parts.Select(MakeRoomPart),
            MakeBin(),
            kitchen.Machines.Select(MakeMachine),
            kitchen.Rows.Select(MakeRow),
            kitchen.Stations.Select(MakeStation),
            kitchen.Tower is { } tower ? MakeTower(tower) : null));

    /// <summary>
    /// The flag is fixed to true here. Slots write their own TmDevice in MakeSlot instead, where it
    /// depends on whether a machine has the row's device.
    /// </summary>
    private static XElement MakeDevice(int number) => Element(nameof(TmDevice), new { DeviceGameID = number, IsJustCtrlSpr = true });

    /// <summary>
    /// An unnamed part for Idle at index 2 is called "Idle3". MakePart names the node this way and
    /// PartsAt lists it this way, so both must pass the part's index in the whole list, never in a
    /// filtered one.
    /// </summary>
    private static string NameOf(PartSpec part, int index) => part.Name ?? $"{part.When}{index + 1}";

    /// <summary>The names of a fixture's parts that are seen at one time, as a setting; null for none.</summary>
    private static string? PartsAt(FixtureSpec fixture, PartTime time, string? also = null) =>
        List(fixture.Parts.Select((part, index) => part.When == time ? NameOf(part, index) : null).Append(also).OfType<string>());

    /// <summary>
    /// The pictures come from the kitchen's own art folder or from the shared one, all three from
    /// the same. The image shown at first is the closed one, which is also given as CloseSpr.
    /// </summary>
    private XElement MakeBin()
    {
        string folder = kitchen.OwnBin ? kitchen.Art : "kitchen";
        return Element("Node", new { name = "Bin", at = KitchenDescription.ToScene(kitchen.Bin), scale = kitchen.BinScale },
            Element("Image", new { Sprite = $"{folder}/bin-closed" }),
            Element(nameof(TrashBinContrl),
                new { OpenSpr = $"{folder}/bin-open", FullSpr = $"{folder}/bin-full", CloseSpr = $"{folder}/bin-closed" }));
    }

    /// <summary>
    /// A room part stands directly in the room and so is placed with ToScene, whereas MakePart uses
    /// Upright for parts inside a fixture. Only a part with an Until offers its picture for
    /// comparison with the usual covers.
    /// </summary>
    private XElement MakeRoomPart(PartSpec part, int index) =>
        AsCover(MakePart(part, index), part.Until is null ? null : part.Picture).With(new { at = KitchenDescription.ToScene(part.At) });

    /// <summary>The usual covers have the kitchen's colour and, once they have grown, its emblem.</summary>
    private XElement AsCover(XElement look, string? picture)
    {
        // A cover is recognised by its picture alone, so one with a drawing of its own keeps its
        // look and gets neither colour nor emblem.
        if (picture != kitchen.Covers.Place && picture != kitchen.Covers.Machine)
            return look;
        // Starts inactive and bears the name that SpreadCovers holds for it, which is how the two
        // stay matched.
        XElement? emblem = kitchen.Covers.Emblem is { } drawing
            ? Element("Image", new { name = SpreadCovers.Emblem, active = false, Sprite = kitchen.PicturePath(drawing) })
            : null;
        return look.With(new { kitchen.Covers.Color }, emblem);
    }

    private XElement MakeStation(StationSpec station) => MakeFixture(station, station.At, 0,
        Element(nameof(TmDevice), new { My_Type = TmDevice.Type.Ingredient, IngredientGameID = station.Ingredient }));

    /// <summary>
    /// A machine gets a countdown only if it both makes something and has a clock. PlacesOf prefers
    /// the machine's own row, then the first row of the same device that no machine claims. One
    /// that pours must name its row, as the path of each slot is spelled out from it: a row "Cups"
    /// with two places gives "../Cups/Cups1" and "../Cups/Cups2", the names that MakeRow and
    /// MakeSlot hand out. If it also makes something, its pouring sound is 0.
    /// </summary>
    private XElement MakeMachine(MachineSpec machine) => MakeFixture(machine, machine.At, 0,
        Element(nameof(TmDevice), new { DeviceGameID = machine.Device, Row = PlacesOf(machine) is { } row ? $"../{row}" : null }),
        machine is { Makes: > 0, Clock: not null }
            ? Element(nameof(CountDownMachine), new
            {
                Sound = machine.WorkSound,
                Opens = machine.Working is not null || machine.Parts.Exists(part => part.When == PartTime.Shut),
            })
            : null,
        machine.Pours is null ? null : Element(nameof(DrinkInTurnAniCtrl), new
        {
            Drinkmachinetype = machine.Pours,
            SlotTarget = List(kitchen.Row(machine.Row!).At.Select((_, i) => $"../{machine.Row}/{machine.Row}{i + 1}")),
            AniGo = PartsAt(machine, PartTime.Pouring),
            Standing = PartsAt(machine, PartTime.Standing),
            Sound = machine.Makes > 0 ? 0 : machine.Sound,
        }));

    /// <summary>The row that the machine works for; on a hob stand the pans of its own device.</summary>
    private string? PlacesOf(MachineSpec machine) => machine.Row
        ?? kitchen.Rows.Find(row => row.Device == machine.Device && !kitchen.Machines.Exists(other => other.Row == row.Name))?.Name;

    /// <summary>Its tiers are children of its body, so that the plates bounce with the stand.</summary>
    private XElement MakeTower(TowerSpec tower)
    {
        var tiers = Enumerable.Range(0, tower.Stands.Count).ToList();
        var element = MakeFixture(tower, tower.At, 0);
        // Relies on MakeFixture naming this child "Body", and on its writing that node even
        // without a picture; otherwise First would throw. The places listed below repeat the path,
        // as in "Body/Tier1".
        element.Elements().First(child => child.Attribute("name")?.Value == "Body").Add(tiers.Select(tier =>
            Element(nameof(TmProductContainer), new { name = $"Tier{tier + 1}", at = tower.PlaceOf(tier), IsTower = true },
                Element("Node", new { name = "meatcenter", layer = Common.SortLayerProduct }))));
        return element.With(null, MakeDevice(0), Element(nameof(AfternoonTeaTower), new
        {
            Places = List(tiers.Select(tier => $"Body/Tier{tier + 1}")),
        }));
    }

    /// <summary>
    /// The row's node has no position of its own, so slots and covers are placed in the room's
    /// coordinates. A row covered early is active from the start, but without a TmDevice on the row
    /// itself. A cover with a given size keeps scale 1; one without takes the row's scale.
    /// </summary>
    private XElement MakeRow(RowSpec row) => Element("Node", new { name = row.Name, active = row.IsCoveredEarly },
        row.IsCoveredEarly ? null : MakeDevice(row.Device),
        row.Cover is null ? null : row.At.Select((place, i) => AsCover(MakePicture($"Cover{i + 1}", row.Cover, null), row.Cover).With(new
        {
            size = row.CoverSize,
            at = KitchenDescription.ToScene(place + row.CoverAt),
            scale = row.CoverSize is null ? row.Scale : 1,
        })),
        row.At.Select((place, i) => MakeSlot(row, place, i)));

    /// <summary>
    /// The index counts from zero and ends up in two places: the slot's name and its tap ID, both
    /// as index + 1.
    /// </summary>
    private XElement MakeSlot(RowSpec row, Vector2 place, int index)
    {
        Vector2 dishAt = KitchenDescription.Upright(row.DishAt);
        // Goes by the device, not by the machine's row, so a machine without a row counts as well.
        bool hasMachine = kitchen.Machines.Exists(machine => machine.Device == row.Device);
        // A row with an oven isn't marked as product even if it serves. The completion voice goes
        // to every stove, and to other cooking rows only if nothing refills them.
        var slot = MakeFixture(row, place, index,
            Element(nameof(TmDevice), new { DeviceGameID = row.Device, IsJustCtrlSpr = hasMachine }),
            Element(nameof(TmProductContainer), new
            {
                DeviceID = KitchenDescription.TimerOf(row),
                row.Cooks,
                row.KeepsRaw,
                row.IsStore,
                IsProduct = row is { Serves: true, Oven: null },
                Oven = row.Oven is { } way ? KitchenDescription.Upright(way) : (Vector2?)null,
                IsMulityCanBurn = row.BurnsEach,
                CtrProduct = !row.TimedByMachine,
                ShowCompleteVoice = row is { Cooks: true, Refills: [] } || row.IsStove,
                OwnSeconds = row.Seconds,
                WorkAudioIndex = kitchen.SoundOf(row),
                EmptyBowl = row.GivesWay ? "Body" : null,
            }),
            Element("Node", new { name = "meatcenter", at = dishAt, scale = row.DishScale, layer = Common.SortLayerProduct }),
            row.IsStove ? MakeCookingSigns(row, dishAt) : null);
        // MakeFixture has given each slot the plain name of the row. The number must be added
        // here, as it tells siblings apart and the paths written by MakeMachine end in it.
        return slot.With(new { name = $"{row.Name}{index + 1}" });
    }

    /// <summary>Its slots have the usual sign, unless a station turns their food or their machine asks for all.</summary>
    private bool AsksForTurn(RowSpec row) => !kitchen.IsTurnedByStation(row)
        && !kitchen.Machines.Exists(machine => machine.Row == row.Name && machine.Parts.Exists(part => part.When == PartTime.Halfway));

    /// <summary>The call for a turn comes in the place of the clock, which has just run out, and so beside the food.</summary>
    private IEnumerable<XElement?> MakeCookingSigns(RowSpec row, Vector2 at) =>
    [
        MakeOverlay("BurnedSmoke", "Effects/Smoke", SmokeOrder).With(new { at, scale = row.DishScale, active = false }),
        AsksForTurn(row)
            ? MakeOverlay("ChangeSide", "Kitchen/ChangeSide", ClockOrder)
                .With(new { at = row.Clock is { } clock ? KitchenDescription.Upright(clock) : at, active = false })
            : null,
    ];

    /// <summary>A city with customers of its own has a variant of the shared scene.</summary>
    private string SceneOfCity(ContentBuild build) =>
        File.Exists(build.PathOf($"templates/{SharedScene}{kitchen.City}.xml")) ? $"{SharedScene}{kitchen.City}" : SharedScene;

    private static XElement MakeOverlay(string name, string like, int order) =>
        Element("Node", new { name, like, layer = Common.SortLayerProduct, order });

    /// <summary>What stations, machines and slots share: a body, parts around it, a tap area, a clock and handles.</summary>
    private XElement MakeFixture(FixtureSpec fixture, Vector2 place, int index, params object?[] own)
    {
        // Numbered before the split below, so that each part keeps its index in the full list.
        // Were they numbered afterwards, the names of the nodes would no longer match those that
        // PartsAt lists.
        var parts = fixture.Parts.Index();
        IEnumerable<XElement> behind =
            parts.Where(part => part.Item.Depth == PartDepth.Behind).Select(part => MakePart(part.Item, part.Index));
        IEnumerable<XElement> inFront =
            parts.Where(part => part.Item.Depth != PartDepth.Behind).Select(part => MakePart(part.Item, part.Index));
        // Without a picture, a puppet or any chore looks, the Body node is still written, only
        // empty, so paths to it and the tower's tiers have something to hold on to.
        bool hasBody = (fixture.Picture ?? fixture.Puppet) is not null || fixture is SourceSpec { Chore.Looks: not [] };
        // Parts behind come before Body and the others after it. The TmDevice here carries just
        // the highlights; whose device or ingredient it is comes with the caller's own elements.
        return Element("Node", new { name = fixture.Name, at = KitchenDescription.ToScene(place), active = false },
            Element(nameof(TmDevice), new { HightLightList = PartsAt(fixture, PartTime.NoBurn) }),
            MakeHandles(fixture, hasBody),
            fixture.Tap is { } size ? MakeTapArea(fixture, size, index) : null,
            behind,
            Element("Node", new { name = "Body", scale = fixture.Scale }, hasBody ? MakeBody(fixture) : null),
            inFront,
            fixture.Clock is not { } clock ? null : MakeOverlay("CountDown", "Kitchen/CountDown", ClockOrder)
                .With(new { at = KitchenDescription.Upright(clock), scale = fixture.ClockScale }),
            own,
            handles.Of(fixture, kitchen));
    }

    /// <summary>The handles that follow from a fixture's parts. A puppet that a written handle names is that one's to play.</summary>
    private IEnumerable<XElement?> MakeHandles(FixtureSpec fixture, bool hasBody)
    {
        // Puppets for Called and Pouring are left out. The paths are gathered lazily and filtered
        // below, where any that a written handle names is dropped.
        IEnumerable<string> puppets = fixture.Parts.Index()
            .Where(part => part.Item is { Puppet: not null, When: not (PartTime.Called or PartTime.Pouring) })
            .Select(part => NameOf(part.Item, part.Index));
        // MakeBody calls the body's puppet "Picture", hence this path.
        if (fixture.Puppet is not null)
            puppets = puppets.Append("Body/Picture");
        // The running handle is always written, even if all its settings are empty; the idle and
        // shut handles appear only when there is a part for them to switch.
        return
        [
            Element(nameof(DeviceRunningAnimHandle), new
            {
                WorkingParts = PartsAt(fixture, PartTime.Working, fixture.Working is null ? null : "Body/Picture/Working"),
                AllLights = PartsAt(fixture, PartTime.Blinking),
                AnimParent = hasBody && fixture is MachineSpec ? "Body/Picture" : null,
                DBAnims = List(puppets.Where(path => !handles.Names(fixture, path))),
            }),
            PartsAt(fixture, PartTime.Idle, fixture.Working is null ? null : "Body/Picture/Idle") is { } idle
                ? Element(nameof(DeviceIdleAnimHandle), new { AnimRender = idle })
                : null,
            PartsAt(fixture, PartTime.Shut) is { } shut ? Element(nameof(DeviceOpenAndCloseAnimHandle), new { ShutParts = shut }) : null,
        ];
    }

    private XElement MakeBody(FixtureSpec fixture)
    {
        // Tested first, so looks win over a working picture. They are named by position, Left0,
        // Left1 and so on, and all begin hidden.
        if (fixture is SourceSpec { Chore.Looks: [_, ..] looks })
        {
            return Group("Picture",
                looks.Select((picture, left) => MakePicture($"Left{left}", picture, null).With(new { active = false })));
        }
        // Two pictures take turns here, under the names that MakeHandles lists as
        // "Body/Picture/Idle" and "Body/Picture/Working". Only the idle one begins visible.
        if (fixture.Working is not null)
        {
            return Group("Picture",
                MakePicture("Idle", fixture.Picture, null),
                MakePicture("Working", fixture.Working, null).With(new { active = false }));
        }
        // Only a body with a single look gets the level setting.
        return MakePicture("Picture", fixture.Picture, fixture.Puppet).With(null, MakeLevelSetting(fixture));
    }

    /// <summary>Says whose upgrades the picture follows, if not those of the fixture's own device.</summary>
    private static XElement? MakeLevelSetting(FixtureSpec fixture)
    {
        // An ingredient takes precedence if both are given; with neither, null is returned and no
        // setting is written.
        if (fixture.LevelOf > 0)
            return Element(nameof(TmEmpty), new { IngredientGameID = fixture.LevelOf });
        return fixture.LevelOfDevice > 0 ? Element(nameof(SpecialDeviceMask), new { DeviceGameID = fixture.LevelOfDevice }) : null;
    }

    /// <summary>
    /// The first arm that fits wins, so the stove has to come before the last arm, which takes the
    /// remaining rows, the tower and whatever else is neither station nor machine.
    /// </summary>
    private static (ETouchObjectType Type, ETouchItemType Role) KindOf(FixtureSpec fixture) => fixture switch
    {
        StationSpec => (ETouchObjectType.ETObjIngredientPlate, ETouchItemType.ETIT_Slot),
        MachineSpec => (ETouchObjectType.ETObjDrinkMachine, ETouchItemType.ETIT_Device),
        RowSpec { IsStove: true } => (ETouchObjectType.ETObjMeatPan, ETouchItemType.ETIT_DeviceContainer),
        _ => (ETouchObjectType.ETObjBreadPlate, ETouchItemType.ETIT_Container),
    };

    /// <summary>A tap is told from all others by its fixture's number in the kitchen and its slot's in the row.</summary>
    private IEnumerable<XElement> MakeTapArea(FixtureSpec fixture, Vector2 size, int index) =>
    [
        Element("HitArea", new { Size = size, Offset = KitchenDescription.Upright(fixture.TapAt), CatchesTaps = true }),
        Element(nameof(TouchResponser), new
        {
            TObjType = KindOf(fixture).Type,
            ID = index + 1,
            SrcType = KindOf(fixture).Role,
            IngredientGourp = kitchen.Fixtures.ToList().IndexOf(fixture) + 1,
        }),
    ];

    private XElement MakePart(PartSpec part, int index)
    {
        string name = NameOf(part, index);
        var element = part.Like is null ? MakePicture(name, part.Picture, part.Puppet) : Element("Node", new { name, like = part.Like });
        element.Add(
            part.Device > 0 ? MakeDevice(part.Device) : null,
            part.When == PartTime.NoBurn ? Element(nameof(DevicesGlowHandle), null) : null,
            handles.Of(part, kitchen));
        // Just these times get a PartLook, which carries the part's time and manner of moving.
        // Parts for other times are reached through the handles' path lists or shown from the
        // start.
        if (part.When is PartTime.Filled or PartTime.Halfway or PartTime.Raw or PartTime.Done or PartTime.Burnt
            or PartTime.Left or PartTime.Due)
            element.Add(Element(nameof(PartLook), new { part.When, part.Between, part.Drains, part.Lies, part.Swings }));
        // Only parts for Always, Idle and Standing begin visible. Depth sets a layer for Front and
        // BehindGuests alone, and the order goes with Front, where the part shares a layer with
        // the food.
        return element.With(new
        {
            size = part.Size,
            at = KitchenDescription.Upright(part.At),
            scale = part.Scale,
            active = part.When is PartTime.Always or PartTime.Idle or PartTime.Standing,
            layer = part.Depth switch
            {
                PartDepth.Front => Common.SortLayerProduct,
                PartDepth.BehindGuests => Common.SortLayerBackground,
                _ => null,
            },
            order = part.Depth == PartDepth.Front ? FrontOrder : (int?)null,
        });
    }

    /// <summary>
    /// A puppet, if given, wins and the picture is ignored. Either kind lists its paths for all
    /// levels in a LevelLook, so a new picture needs its variants by level too.
    /// </summary>
    private XElement MakePicture(string name, string? picture, string? puppet) => puppet is null
        ? Element("Image", new { name, Sprite = kitchen.PicturePath(picture ?? "") },
            Element(nameof(LevelLook), new { DeviceSprites = List(kitchen.PathsByLevel(picture ?? "")) }))
        : Element("Puppet", new { name, Rig = kitchen.PicturePath(puppet) },
            Element(nameof(LevelLook), new { Rigs = List(kitchen.PathsByLevel(puppet)) }),
            Element(nameof(TmProductDBAnimHandle), null));
}
