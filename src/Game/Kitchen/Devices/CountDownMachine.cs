using Harborbite.Engine.Templates;

namespace Harborbite.Kitchen.Devices;

/// <summary>A machine that a tap sets to work, and that delivers a batch when its clock has run out.</summary>
public sealed class CountDownMachine : Component
{
    /// <summary>The sound that loops while it works.</summary>
    [RefersToSound]
    public int Sound { get; set; }

    public bool IsWorking => timer.IsRunning;

    [Child("CountDown", Optional = true)] private readonly CountDownItem? clock = null;
    private readonly WorkTimer timer = new();
    private Action? deliver;
    private readonly WorkSound sound = new();

    protected override void Update(float seconds)
    {
        if (timer.Step(seconds))
        {
            clock?.Hide();
            deliver?.Invoke();
        }
        else if (timer.IsRunning)
            clock?.ShowCooking(timer.Share);
        sound.Set(Sound, timer.IsRunning && !KitchenState.IsHeld, Node);
    }

    protected override void Deactivated() => sound.Set(Sound, false, Node);

    /// <summary>Begins a batch; false while one is under way. Without a work time it is reported, and done in the next frame.</summary>
    public bool Begin(float seconds, Action done)
    {
        if (timer.IsRunning)
            return false;
        deliver = done;
        timer.Start(seconds);
        if (seconds <= 0)
            Log.Error($"[SimpleProductManager] {Node.Name} machine worktime error");
        else if (!KitchenState.CooksAtOnce)
            Node.Get<DeviceRunningAnimHandle>()?.PlayRunningAnim(seconds);
        return true;
    }
}
