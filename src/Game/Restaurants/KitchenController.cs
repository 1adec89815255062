using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Kitchen.Rules;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Level.Control;

namespace Harborbite.Restaurants;

/// <summary>
/// The base of every restaurant. It opens as much of the described kitchen as the player's progress and upgrades allow, and carries out
/// the description's steps. A restaurant adds only looks and hints of its own.
/// </summary>
public abstract partial class KitchenController : GameLogicManager
{
    /// <summary>The share of a drawing's width and height that what it shows takes.</summary>
    private const float SeenShare = 0.8f;

    private readonly OrderedDictionary<string, SlotRow> rows = [];
    private readonly Dictionary<FixtureSpec, Node> openFixtures = [];
    private readonly List<Chore> chores = [];
    private readonly List<Gauge> gauges = [];
    private List<Step> steps = [];

    public KitchenDescription Kitchen => ProductManager.Kitchen;

    /// <summary>Every row; that of a device which the player has not reached has no slots.</summary>
    public IReadOnlyList<SlotRow> Rows => rows.Values;

    /// <summary>The steps for which the player has everything.</summary>
    public IReadOnlyList<Step> Steps => steps;

    /// <summary>What can be made with them.</summary>
    public KitchenFlow Flow => field ??= new KitchenFlow(Kitchen.Rules, steps);

    public IReadOnlyList<Chore> Chores => chores;

    public IReadOnlyList<Gauge> Gauges => gauges;

    public AfternoonTeaTower? Tower { get; private set; }

    private KitchenTaps Taps => field ??= new KitchenTaps(this);

    public SlotRow Row(string name) => rows[name];

    public SlotRow Row(RowSpec row) => rows[row.Name];

    /// <summary>The object of a station or a machine; null if the player has not reached it.</summary>
    public Node? NodeOf(FixtureSpec fixture) => openFixtures.GetValueOrDefault(fixture);

    public override void Initialize()
    {
        base.Initialize();
        InstanceShopType = (EShopType)Kitchen.Restaurant;
        Node room = Scenes.Find(KitchenDescription.SceneObject)!;
        steps = [.. Kitchen.Rules.Steps.Where(step => CanUseItem(step.From))];
        foreach (var row in Kitchen.Rows)
            rows[row.Name] = OpenRow(row, room.Child(row.Name));
        foreach (var row in Rows.Where(row => row.Spec.HandsOnAhead))
            ShowAhead(row);
        foreach (var station in Kitchen.Stations.Where(IsReached))
            OpenStation(station, room.Child(station.Name));
        foreach (var machine in Kitchen.Machines.Where(IsReached))
            OpenMachine(machine, room.Child(machine.Name));
        if (Kitchen.Tower is { } tower)
            OpenTower(room.Child<AfternoonTeaTower>(tower.Name));
        ShowParts(room);
        foreach (var step in steps.Where(step => step.Source is MachineSpec { Stocked: true }))
            Give(step, step.Gives.Numbers, Row(step.To).TargetsOf(step), from: null);
        HightLightDeviceList = [.. room.AllBelow<TmDevice>()];
    }

    public override void OnTouchHandle(TmTouchData TouchData) => Taps.HandleTap(TouchData);

    /// <summary>The gauge on which the food of a station depends.</summary>
    internal Gauge? GaugeOf(Node station)
    {
        foreach (var gauge in gauges)
        {
            if (gauge.Kept.Contains(station))
                return gauge;
        }
        return null;
    }

    /// <summary>Shows the parts of the room that depend on the player's progress, and covers the places of what is still to come.</summary>
    private void ShowParts(Node room)
    {
        foreach (var part in room.Children.Where(part => part.Get<TmDevice>() is { IsJustCtrlSpr: true }))
            part.Active = CanUseItem(part.Require<TmDevice>().UsableLevel);
        foreach (var cover in Kitchen.Parts.Where(part => part.Until is not null))
        {
            var hidden = Kitchen.Fixtures.First(fixture => fixture.Name == cover.Until);
            room.Child(cover.Name!).Active = !IsReached(hidden);
        }
        List<Image> covers = [.. CoversIn(room)];
        SpreadCovers.Join(covers, [.. TakenPlaces(room, covers)]);
    }

    /// <summary>What lies in the places of all that is still to come.</summary>
    private IEnumerable<Image> CoversIn(Node room)
    {
        List<Node?> covers = [.. Kitchen.Parts.Where(part => part.Until is not null).Select(part => room.Child(part.Name!))];
        foreach (var row in Kitchen.Rows)
        {
            for (int number = 1; number <= row.At.Count; number++)
                covers.Add(room.Child(row.Name).Find($"Cover{number}"));
        }
        foreach (Node? cover in covers)
        {
            if (cover is { Active: true } && cover.Get<Image>() is { } image)
                yield return image;
        }
    }

    /// <summary>Where no cloth may grow: over all that can be seen, without the air around it in its drawing, and between tables.</summary>
    private IEnumerable<Rect> TakenPlaces(Node room, List<Image> covers)
    {
        HashSet<Graphic> cloths = [.. covers.Where(SpreadCovers.IsCloth)];
        foreach (Node thing in room.Children.Where(thing => thing.Active && thing.Name is not ("Back" or "Front")))
        {
            foreach (Graphic graphic in thing.AllBelow<Graphic>())
            {
                if (graphic is not (Image or Puppet) || cloths.Contains(graphic))
                    continue;
                Rect place = graphic.Bounds.Transform(graphic.Node.ToWorld);
                yield return Rect.Around(place.Center / room.Scale, place.Size * SeenShare / room.Scale);
            }
        }
        foreach (Vector2 point in Kitchen.Covers.Between)
            yield return Rect.Around(KitchenDescription.ToScene(point), Vector2.Zero);
    }

    private bool IsReached(FixtureSpec fixture) => CanUseItem(Kitchen.FirstLevelOf(fixture));

    private SlotRow OpenRow(RowSpec spec, Node node)
    {
        int level = KitchenState.DeviceLevel(spec.Device);
        int count = IsReached(spec) ? Kitchen.SlotsOf(spec)[level - 1] : 0;
        var row = new SlotRow(
            spec, Kitchen.Rules, [.. Enumerable.Range(1, count).Select(number => node.Child<TmProductContainer>(spec.Name + number))]);
        row.Steps.AddRange(steps.Where(step => step.Source == spec && !step.ByItself));
        bool fillsItself = steps.Exists(step => step is { ByItself: true, Kind: StepKind.Make or StepKind.Fill } && step.To == spec);
        foreach (var (index, slot) in row.Slots.Index())
        {
            node.Find($"Cover{index + 1}")?.Active = false;
            slot.Node.LocalPosition = KitchenDescription.ToScene(spec.PlaceOf(index, level));
            slot.Node.Active = true;
            slot.FillsItself = fillsItself;
            Taps.Register(row, slot);
            if (AddChore(spec, slot.Node) is { } chore)
                slot.Emptied.Add(chore.Use);
            if (spec is { HandsOn: true, IfFull: not Surplus.Waits })
                slot.Done.Add(() => HandOn(row, slot));
        }
        return row;
    }

    private void OpenStation(StationSpec station, Node node)
    {
        Open(station, node);
        Taps.Register(station, node);
    }

    private void OpenMachine(MachineSpec machine, Node node)
    {
        Open(machine, node);
        SlotRow? row = machine.Row is null ? null : Row(machine.Row);
        foreach (var slot in row?.Slots ?? [])
            slot.WorkStarted.Add(node.Require<DeviceRunningAnimHandle>().PlayRunningAnim);

        // Slots that keep together keep the same time, so the machine shows that of one, which is not emptied before the others.
        if (row is { Spec.Together: true, Slots: [var first, ..] } && machine is { Makes: 0, Gauge: null, Clock: not null })
        {
            TmProductContainer timed = row.Spec.OneByOne ? row.Slots[^1] : first;
            timed.ShowOn(node);
        }

        if (machine.Gauge is not null)
            OpenGauge(machine, node);
        else if (machine.Tends is { } tended)
            Taps.RegisterChores(machine, node, Row(tended));
        else if (machine.IsHandle)
            OpenHandle(row!, node);
        else
            Taps.Register(machine, node);
    }

    private void OpenHandle(SlotRow row, Node node)
    {
        row.Handle = node;
        Taps.RegisterHandle(row, node);
        if (node.Get<Chore>() is not { } chore)
            return;
        if (steps.Exists(step => step is { Kind: StepKind.Make, ByItself: true } && step.To == row.Spec))
            chore.MustWait = () => row.IsEmpty;
        foreach (var slot in row.Slots)
            slot.Emptied.Add(chore.Use);
    }

    private void OpenGauge(MachineSpec machine, Node node)
    {
        var spec = machine.Gauge!;
        List<Node> kept = [.. Kitchen.Stations.Where(station => spec.Keeps.Contains(station.Name)).Select(NodeOf).OfType<Node>()];
        var gauge = node.Add<Gauge>();
        IReadOnlyList<TmProductContainer> driven = spec.Drives is null ? [] : Row(spec.Drives).Slots;
        int stockSeconds = spec.StockedBy > 0 ? CookSecondsOf(spec.StockedBy) : 0;
        gauge.Begin(driven, kept, CookSecondsOf(machine.Device), stockSeconds);
        if (spec.BeginsFull)
            gauge.TryRestore();
        gauges.Add(gauge);
        Taps.Register(machine, gauge);
    }

    private int CookSecondsOf(int device) => Kitchen.Device(device).CookSeconds[KitchenState.DeviceLevel(device) - 1];

    private void OpenTower(AfternoonTeaTower tower)
    {
        Tower = tower;
        Taps.Register(tower);
    }

    private void Open(SourceSpec fixture, Node node)
    {
        node.Active = true;
        openFixtures[fixture] = node;
        AddChore(fixture, node);
    }

    private Chore? AddChore(SourceSpec fixture, Node node)
    {
        if (fixture.Chore is not { } spec)
            return null;
        var chore = node.Add<Chore>();
        int level = spec.Device > 0 ? KitchenState.DeviceLevel(spec.Device) : node.Require<TmDevice>().GetItemLevel();
        chore.Begin(spec, level);
        chores.Add(chore);
        return chore;
    }
}
