using Harborbite.Core.Sound;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Kitchen.Mechanisms;

/// <summary>
/// A fire or a freezer's cold: it sinks, and a tap restores it. It sets the speed of some slots, or keeps stations fresh.
/// </summary>
public sealed class Gauge : Component
{
    /// <summary>From here down it is low: it warns, and its slots cook at half speed.</summary>
    public const float Low = 0.5f;

    /// <summary>From 1, just restored, to 0.</summary>
    public float Left { get; private set; }

    /// <summary>The slots whose speed it sets.</summary>
    public IReadOnlyList<TmProductContainer> Slots { get; private set; } = [];

    /// <summary>The stations that it keeps fresh.</summary>
    public IReadOnlyList<Node> Kept { get; private set; } = [];

    /// <summary>It has run out, and what it kept must be thrown away.</summary>
    public bool IsSpoilt { get; private set; }

    /// <summary>Raised when it has become low, when it has sunk to nothing, and when a tap has restored it.</summary>
    public Signal RanLow { get; } = new();

    public Signal RanOut { get; } = new();

    public Signal Tended { get; } = new();

    /// <summary>What it keeps can be used.</summary>
    public bool IsFresh => !IsSpoilt && !restocking.IsRunning;

    private readonly WorkTimer restocking = new();
    private List<PartLook> parts = [];
    private List<PartLook> keptParts = [];
    private List<CountDownItem> clocks = [];
    private float lasts;
    private float restockSeconds;
    private float fireVolume;

    private bool IsFire => Slots.Count > 0;

    protected override void Update(float seconds)
    {
        if (restocking.Step(seconds))
            TryRestore();
        else if (restocking.IsRunning)
            ShowStocking();
        else if (IsFire && KitchenState.CooksAtOnce)
            Set(1);
        else if (!KitchenState.IsHeld && Left > 0)
            Sink(seconds);
        if (IsFire)
            SetFireVolume(KitchenState.IsHeld ? 0 : SpeedAt(Left));
    }

    protected override void Deactivated() => SetFireVolume(0);

    /// <summary>A fire begins cold. A freezer begins by stocking up.</summary>
    public void Begin(IReadOnlyList<TmProductContainer> slots, IReadOnlyList<Node> kept, float seconds, float stockSeconds)
    {
        Slots = slots;
        Kept = kept;
        lasts = seconds;
        restockSeconds = stockSeconds;
        parts = PartLook.Of(Node);
        keptParts = [.. kept.SelectMany(PartLook.Of)];
        clocks = [.. kept.Prepend(Node).Select(node => node.Find<CountDownItem>("CountDown")).OfType<CountDownItem>()];
        if (kept.Count > 0)
            Restock();
        else
            Set(0);
    }

    /// <summary>False while it is spoilt or stocks up.</summary>
    public bool TryRestore()
    {
        if (!IsFresh)
            return false;
        clocks.ForEach(clock => clock.Hide());
        Set(1);
        return true;
    }

    /// <summary>Empties what it keeps, which is there again after a while.</summary>
    public void Restock()
    {
        restocking.Start(restockSeconds);
        Set(0);
    }

    private static float SpeedAt(float left) => left switch
    {
        > Low => 1,
        > 0 => 0.5f,
        _ => 0,
    };

    private void Sink(float seconds)
    {
        bool wasLow = Left <= Low;
        Set(Math.Max(0, Left - seconds / lasts));
        if (Left <= 0)
        {
            clocks.ForEach(clock => clock.Hide());
            RanOut.Raise();
        }
        else if (Left <= Low)
        {
            ShowLow();
            if (!wasLow)
                RanLow.Raise();
        }
    }

    private void ShowStocking()
    {
        foreach (CountDownItem clock in clocks)
            clock.ShowCooking(restocking.Share);
    }

    private void ShowLow()
    {
        foreach (CountDownItem clock in clocks)
            clock.ShowBurning(1 - Left / Low);
    }

    /// <summary>A fire is heard as long as it burns, and less once it is low.</summary>
    private void SetFireVolume(float volume)
    {
        if (volume == fireVolume)
            return;
        fireVolume = volume;
        VoiceManager.PlayFireWood(false, 0);
        if (volume > 0)
            VoiceManager.PlayFireWood(true, volume);
    }

    private void Set(float left)
    {
        Left = left;
        IsSpoilt = left <= 0 && Kept.Count > 0 && !restocking.IsRunning;
        for (int i = 0; i < Slots.Count; i++)
            Slots[i].Speed = SpeedAt(left);
        PartLook.Show(parts, PartTime.Left, true, left);
        PartLook.Show(parts, PartTime.Due, left <= Low && IsFresh);
        PartLook.Show(parts, PartTime.Burnt, IsSpoilt);
        PartLook.Show(keptParts, PartTime.Filled, IsFresh);
        PartLook.Show(keptParts, PartTime.Burnt, IsSpoilt);
    }
}
