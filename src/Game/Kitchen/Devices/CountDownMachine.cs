using Harborbite.Engine.Templates;

namespace Harborbite.Kitchen.Devices;

/// <summary>A machine that a tap sets to work, and that delivers a batch when its clock has run out.</summary>
public sealed class CountDownMachine : Component
{
    /// <summary>So long before its food leaves it, its clock makes room, and a machine with a door has ended its work and opened.</summary>
    private const float OpeningSeconds = 0.15f;

    /// <summary>It has a door or a lid. Any other shows its food until that leaves it.</summary>
    public bool Opens { get; set; }

    /// <summary>The sound that loops while it works.</summary>
    [RefersToSound]
    public int Sound { get; set; }

    public bool IsWorking => timer.IsRunning;

    [Child("CountDown", Optional = true)] private readonly CountDownItem? clock = null;
    private readonly WorkTimer timer = new();
    private readonly WorkSound sound = new();
    private Action? deliver;
    private Action<float>? pour;
    private float pourSeconds;

    protected override void Update(float seconds)
    {
        if (timer.Step(seconds))
        {
            clock?.Hide();
            deliver?.Invoke();
        }
        else if (timer.IsRunning)
            ShowWork();
        sound.Set(Sound, timer.IsRunning && !KitchenState.IsHeld, Node);
    }

    protected override void Deactivated() => sound.Set(Sound, false, Node);

    /// <summary>Begins a batch; false while one is under way. Without a work time it is reported, and done in the next frame.</summary>
    public bool TryBegin(float seconds, Action done)
    {
        if (timer.IsRunning)
            return false;
        deliver = done;
        pour = null;
        timer.Start(seconds);
        if (seconds <= 0)
            Log.Error($"[SimpleProductManager] {Node.Name} machine worktime error");
        else if (!KitchenState.CooksAtOnce)
        {
            float shownSeconds = Opens ? Math.Max(OpeningSeconds, seconds - OpeningSeconds) : seconds;
            Node.Get<DeviceRunningAnimHandle>()?.PlayRunningAnim(shownSeconds);
        }
        return true;
    }

    /// <summary>It pours in the last seconds of the batch that it has begun.</summary>
    /// <param name="go">Called in each frame meanwhile, with the seconds that are left: a cup may come free late.</param>
    public void PourAtEnd(float seconds, Action<float> go)
    {
        pourSeconds = seconds;
        pour = go;
    }

    private void ShowWork()
    {
        if (timer.Left > OpeningSeconds)
            clock?.ShowCooking(timer.Share);
        else
            clock?.Hide();
        if (timer.Left <= pourSeconds)
            pour?.Invoke(timer.Left);
    }
}
