namespace Harborbite.Kitchen.Devices;

/// <summary>The parts that a device shows while it rests.</summary>
public sealed class DeviceIdleAnimHandle : DeviceHandle
{
    public Node[] AnimRender { get; set; } = [];

    /// <summary>One object for each level, of which the device's own is shown.</summary>
    public Node[] UnlockGos { get; set; } = [];

    protected internal override bool AwaitsFood => true;

    protected override void Start()
    {
        if (!IsWorking)
            PlayIdleAnim();
    }

    public void PlayIdleAnim()
    {
        Show(AnimRender, true);
        Unlock(UnlockGos);
    }

    public void StopIdleAnim() => Show(AnimRender, false);

    protected internal override void ShowWork(float seconds)
    {
        StopIdleAnim();
        Timer.Start(seconds);
    }

    protected override void ShowRest() => PlayIdleAnim();
}
