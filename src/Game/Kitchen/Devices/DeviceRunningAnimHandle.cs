using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>Shows that a device works: it hums, its lights blink, its puppet moves and its parts for rest give way to those for work.</summary>
public sealed class DeviceRunningAnimHandle : Component
{
    private const float Hum = 0.008f;
    private const float BlinkSeconds = 0.35f;

    public Node[] WorkingParts { get; set; } = [];
    public Node[] IdleParts { get; set; } = [];
    public Node[] AllLights { get; set; } = [];

    /// <summary>The picture that hums.</summary>
    public Node? AnimParent { get; set; }

    public TmProductDBAnimHandle[] DBAnims { get; set; } = [];

    public bool IsWorking => timer.IsRunning;

    private readonly WorkTimer timer = new();

    protected override void Start() => PlayPuppets(IsWorking ? "work" : "idle");

    protected override void Update(float seconds)
    {
        if (timer.Step(seconds))
            Show(working: false);
        if (!timer.IsRunning)
            return;

        float swing = float.SinPi(timer.Passed / BlinkSeconds);
        foreach (var light in AllLights)
            light.Opacity = 0.7f + 0.3f * swing;
        AnimParent?.Scale = Vector2.One + new Vector2(-Hum, Hum) * float.SinPi(timer.Passed * 7);
    }

    /// <summary>Works for this long from now, whatever it was doing.</summary>
    public void PlayRunningAnim(float WorkTime)
    {
        if (!timer.IsRunning)
            Show(working: true);
        timer.Start(WorkTime);
    }

    /// <summary>Coughs: its food has burnt.</summary>
    public void PlayEndAnim()
    {
        Tween.StopAll(Node, complete: true);
        Node.ShakeTurn(5, 0.5f, rate: 16);
        PlayPuppets("burn");
    }

    public void StopAllDeviceAnim()
    {
        timer.Stop();
        Show(working: false);
    }

    private void PlayPuppets(string stem)
    {
        foreach (var puppet in DBAnims)
            puppet.PlayDrangonAnimation(stem + Node.GetAbove<TmDevice>()?.GetItemLevel(), playtimes: 0);
    }

    private void Show(bool working)
    {
        foreach (var part in WorkingParts.Concat(AllLights))
            part.Active = working;
        foreach (var part in IdleParts)
            part.Active = !working;
        PlayPuppets(working ? "work" : "idle");
        AnimParent?.Scale = Vector2.One;
        Node.Get<DeviceOpenAndCloseAnimHandle>()?.SetDoor(shut: working);
    }
}
