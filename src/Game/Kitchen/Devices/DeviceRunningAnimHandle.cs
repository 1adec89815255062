using Harborbite.ConfigureTable;
using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>Shows that a device works: it hums, its lights blink, its puppets move, and the other handles on its object join in.</summary>
public sealed class DeviceRunningAnimHandle : DeviceHandle
{
    private const float Hum = 0.008f;
    private const float BlinkSeconds = 0.35f;
    private const float EndSeconds = 2.5f;

    public Node[] WorkingParts { get; set; } = [];
    public Node[] AllLights { get; set; } = [];

    /// <summary>
    /// One object for each level, of which the work shows the device's own or, with <see cref="ShowAllUnlockGos"/>, all up to it.
    /// </summary>
    public Node[] UnlockGos { get; set; } = [];

    public bool ShowAllUnlockGos { get; set; }

    /// <summary>Whether it coughs when its food burns.</summary>
    public bool ShowEndAnim { get; set; } = true;

    /// <summary>The picture that hums.</summary>
    public Node? AnimParent { get; set; }

    /// <summary>They play "idle", "work" and "burn", each followed by the level, and after their work "refill" if they have it.</summary>
    public TmProductDBAnimHandle[] DBAnims { get; set; } = [];

    /// <summary>The way of the food with which its next work begins.</summary>
    private readonly WorkTimer way = new();

    private float foodSeconds;
    private float workSeconds;

    protected internal override bool AwaitsFood => true;

    private IEnumerable<DeviceHandle> Handles => Node.Components.OfType<DeviceHandle>();

    protected override void Start()
    {
        if (!IsWorking)
            ShowParts(working: false);
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        if (way.Step(seconds))
        {
            foreach (var handle in Handles.Where(handle => handle.AwaitsFood))
                handle.ShowWork(workSeconds);
        }
        if (!IsWorking)
            return;

        float swing = float.SinPi(Timer.Passed / BlinkSeconds);
        foreach (var light in AllLights)
            light.Opacity = 0.7f + 0.3f * swing;
        AnimParent?.Scale = Vector2.One + new Vector2(-Hum, Hum) * float.SinPi(Timer.Passed * 7);
    }

    /// <summary>Works for the device's cook time, and if asked on until the food would burn.</summary>
    public void PlayRunningAnim(bool isAddOverCookTime)
    {
        int burnSeconds = isAddOverCookTime ? CDManager.Table<MachineInfoTable>().GetDeviceOvercookTime(tableId, itemLevel) : 0;
        PlayRunningAnim(WorkTime + burnSeconds);
    }

    /// <summary>Works for this long from now, whatever it was doing.</summary>
    public void PlayRunningAnim(float seconds)
    {
        if (!CheckWorkTime(seconds))
            return;
        float wait = foodSeconds < seconds ? foodSeconds : 0;
        foodSeconds = 0;
        Device?.PlayDeviceDBAni(seconds);
        foreach (var handle in Handles.Where(handle => wait <= 0 || !handle.AwaitsFood))
            handle.ShowWork(seconds);
        if (wait <= 0)
            return;
        workSeconds = seconds - wait;
        way.Start(wait);
    }

    /// <summary>
    /// Food is on its way for these seconds. When it makes the device work, no door shuts and no flame rises before it is there.
    /// </summary>
    public void AwaitFood(float seconds) => foodSeconds = seconds;

    /// <summary>Coughs: its food has burnt.</summary>
    public void PlayEndAnim()
    {
        if (!ShowEndAnim)
            return;
        Tween.StopAll(Node, complete: true);
        Node.ShakeTurn(5, 0.5f, rate: 16);
        PlayPuppets("burn");
        After(EndSeconds, StopAnim);
    }

    /// <summary>Goes back to rest, unless it is at work.</summary>
    public void StopAnim()
    {
        if (!IsWorking)
            ShowRest();
    }

    public void StopAllDeviceAnim()
    {
        way.Stop();
        foreach (var handle in Handles)
            handle.Interrupt();
    }

    protected internal override void ShowWork(float seconds)
    {
        if (!IsWorking)
            ShowParts(working: true);
        Timer.Start(seconds);
    }

    protected override void ShowRest()
    {
        ShowParts(working: false);
        foreach (var puppet in DBAnims)
            puppet.DbAnimation.Play("refill", playTimes: 1);
    }

    private void ShowParts(bool working)
    {
        Show(WorkingParts, working);
        Show(AllLights, working);
        if (working)
            Unlock(UnlockGos, ShowAllUnlockGos);
        else
            Show(UnlockGos, false);
        PlayPuppets(working ? "work" : "idle");
        AnimParent?.Scale = Vector2.One;
    }

    private void PlayPuppets(string stem)
    {
        foreach (var puppet in DBAnims)
            puppet.PlayDrangonAnimation(stem + itemLevel, playtimes: 0);
    }
}
