using Harborbite.Core.Sound;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Level.Control;

namespace Harborbite.Restaurants;

/// <summary>The open slots of one row.</summary>
public sealed record SlotRow(RowSpec Spec, IReadOnlyList<TmProductContainer> Slots)
{
    public TmProductContainer? FirstReady => Slots.FirstOrDefault(slot => slot.IsReady);
}

/// <summary>
/// The base of every restaurant. It opens as much of the described kitchen as the player's progress and upgrades allow, and answers taps
/// by the description's rules. A restaurant overrides only the answers that are its own.
/// </summary>
public abstract partial class KitchenController : GameLogicManager
{
    private readonly OrderedDictionary<string, SlotRow> rows = [];
    private readonly Dictionary<FixtureSpec, Node> openFixtures = [];
    private readonly Dictionary<TmTouchData, (Action Single, Action? Double)> answers = [];

    public KitchenDescription Kitchen => ProductManager.Kitchen;

    /// <summary>Every row; that of a device which the player has not reached has no slots.</summary>
    public IReadOnlyList<SlotRow> Rows => rows.Values;

    public SlotRow Row(string name) => rows[name];

    /// <summary>The object of a station or a machine; null if the player has not reached it.</summary>
    public Node? NodeOf(FixtureSpec fixture) => openFixtures.GetValueOrDefault(fixture);

    public override void Initialize()
    {
        base.Initialize();
        Node room = Scenes.Find(KitchenDescription.SceneObject)!;
        foreach (var row in Kitchen.Rows)
            rows[row.Name] = OpenRow(row, room.Child(row.Name));
        foreach (var machine in Kitchen.Machines.Where(machine => CheckDeviceIngredientItemCanUse(isDevice: true, machine.Device)))
            OpenMachine(machine, room.Child(machine.Name));
        foreach (var station in Kitchen.Stations.Where(station => CheckDeviceIngredientItemCanUse(isDevice: false, station.Ingredient)))
            Open(station, room.Child(station.Name), () => TapStation(station));
        foreach (var part in room.Children.Where(part => part.Get<TmDevice>() is { IsJustCtrlSpr: true }))
            part.Active = CanUseItem(part.Require<TmDevice>().UsableLevel);
        HightLightDeviceList = [.. room.AllBelow<TmDevice>()];
    }

    public override void OnTouchHandle(TmTouchData TouchData)
    {
        if (CanTouch() && answers.TryGetValue(TouchData with { TType = ETouchCType.ETCSingle }, out var answer))
            (TouchData.TType == ETouchCType.ETCSingle ? answer.Single : answer.Double)?.Invoke();
    }

    public override void AutoServer()
    {
        foreach (var row in rows.Values)
        {
            for (int i = 0; row.Spec.Serves && i < row.Slots.Count; i++)
            {
                if (row.Slots[i].IsReady)
                    Serve(row, row.Slots[i], isAuto: true);
            }
        }
    }

    /// <summary>Answers a tap that can do nothing.</summary>
    protected static void Refuse(Node fixture)
    {
        KitchenEffects.Refuse(fixture.Get<TmProductContainer>()?.GetIngredientGroup() ?? fixture.Require<TmDevice>().Body);
        VoiceManager.CommonPlaySound(SoundIds.CupSound, true);
    }

    /// <summary>
    /// Lets an object's taps come to these answers, in place of earlier ones. A restaurant does this for objects of its own.
    /// </summary>
    protected void Answer(Node target, Action single, Action? twice = null)
    {
        if (target.Get<TouchResponser>() is not { } touch)
            return;
        if (!answers.ContainsKey(touch.Data))
            touch.GameTouchHandle.Add(OnTouchHandle);
        answers[touch.Data] = (single, twice);
        touch.SetIsCanDoubleClick(twice is not null);
    }

    private SlotRow OpenRow(RowSpec spec, Node node)
    {
        int count = CheckDeviceIngredientItemCanUse(isDevice: true, spec.Device, out int level)
            ? Kitchen.Device(spec.Device).Portions[level - 1]
            : 0;
        var row = new SlotRow(spec, [.. Enumerable.Range(1, count).Select(number => node.Child<TmProductContainer>(spec.Name + number))]);
        foreach (var (index, slot) in row.Slots.Index())
        {
            node.Find($"Cover{index + 1}")?.Active = false;
            slot.Node.LocalPosition = KitchenDescription.ToScene(spec.PlaceOf(index, level));
            slot.Node.Active = true;
            Answer(slot.Node, () => TapSlot(row, spec.InTurn ? row.FirstReady ?? slot : slot), spec.Throws ? () => Throw(slot) : null);
        }
        return row;
    }

    private void OpenMachine(MachineSpec machine, Node node)
    {
        Open(machine, node, () => TapMachine(machine));
        foreach (var slot in machine.Row is null ? [] : Row(machine.Row).Slots)
            slot.WorkStarted.Add(node.Require<DeviceRunningAnimHandle>().PlayRunningAnim);
    }

    private void Open(FixtureSpec fixture, Node node, Action tapped)
    {
        node.Active = true;
        openFixtures[fixture] = node;
        Answer(node, tapped);
    }
}
