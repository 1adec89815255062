using Harborbite.Engine.Animation;
using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>A bottle that goes from cup to cup, or spouts that pour in place.</summary>
public enum DrinkMachineType { SingleSpr, Machine, Coffee }

/// <summary>
/// Shows and sounds the pouring of a drink machine, until one cook time after the last request. It fills nothing: cups that refill
/// themselves ask for it when they begin.
/// </summary>
public sealed class DrinkInTurnAniCtrl : DeviceHandle
{
    /// <summary>In place of a cup's index: the first that is not being filled.</summary>
    public const int NextFreeCup = -1;

    private const string BottleBegin = "daoshuiguocheng";
    private const string BottleHoldON = "daoshuixunhuan";
    private const float MoveSeconds = 0.2f;

    public DrinkMachineType drinkmachinetype { get; set; }

    public TmProductContainer[] SlotTarget { get; set; } = [];

    /// <summary>
    /// The bottle, a picture or a puppet, placed as it is while it pours into the first cup. Spouts are parts of the cups.
    /// </summary>
    public Node? AniGo { get; set; }

    /// <summary>The sound that loops while it pours.</summary>
    [RefersToSound]
    public int Sound { get; set; }

    /// <summary>The cup over which the bottle is.</summary>
    public int Cup { get; private set; }

    /// <summary>The bottle's shortest stay at a cup, with which it gets round all of them in one cook time.</summary>
    private float minAniTime => (float)WorkTime / itemLevel;

    private readonly WorkSound sound = new();
    private readonly WorkTimer stay = new();
    private readonly Queue<int> waitingCups = [];
    private TmProductDBAnimHandle? bottle;
    private Vector2 overFirstCup;

    protected override void Created()
    {
        base.Created();
        bottle = AniGo?.Get<TmProductDBAnimHandle>();
        overFirstCup = AniGo?.LocalPosition ?? default;
        foreach (var (index, cup) in SlotTarget.Index())
            cup.WorkStarted.Add(_ => DrinkMachineDoSth(index));
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        sound.Set(Sound, IsWorking && !KitchenState.IsHeld, Node);
        if (!IsWorking || KitchenState.IsHeld)
            return;

        stay.Step(seconds);
        if (!stay.IsRunning && waitingCups.TryDequeue(out int next))
            MoveBottleTo(next);
        if (bottle?.DbAnimation is { Current: not null, IsPlaying: false })
            bottle.PlayDrangonAnimation(itemLevel + BottleHoldON, Puppet.Endless);
    }

    protected override void Deactivated() => StopWaterSound();

    /// <summary>Pours into a cup, counted from 0, as soon as those before it have had their share.</summary>
    public void DrinkMachineDoSth(int count)
    {
        if (KitchenState.CooksAtOnce)
            return;
        int cup = count == NextFreeCup ? Math.Max(0, Array.FindIndex(SlotTarget, slot => !slot.IsWorking())) : count;
        SlotTarget[cup].Node.GetBelow<BlackTeaAniCtrl>(includeHidden: true)?.PlayBlackTeaAni(itemLevel);
        if (drinkmachinetype == DrinkMachineType.SingleSpr && !waitingCups.Contains(cup))
            waitingCups.Enqueue(cup);
        if (!IsWorking)
        {
            AniGo?.Active = true;
            bottle?.ShowAndPlay(itemLevel + BottleBegin, 1);
        }
        Timer.Start(WorkTime);
    }

    /// <summary>Stops every pour and its sound, and puts the bottle away.</summary>
    public void ResetAll()
    {
        CleanAll();
        StopWaterSound();
        foreach (var handle in SlotTarget.SelectMany(cup => cup.Node.AllBelow<DeviceHandle>()))
            handle.Interrupt();
        if (AniGo is null)
            return;
        Tween.StopAll(AniGo);
        (AniGo.Active, AniGo.LocalPosition) = (false, overFirstCup);
    }

    /// <summary>Forgets every request, and leaves what is seen as it is.</summary>
    public void CleanAll()
    {
        Timer.Stop();
        stay.Stop();
        waitingCups.Clear();
    }

    public void StopWaterSound() => sound.Set(Sound, false, Node);

    protected override void ShowRest() => ResetAll();

    private void MoveBottleTo(int cup)
    {
        Cup = cup;
        stay.Start(minAniTime);
        AniGo?.MoveLocalTo(overFirstCup + SlotTarget[cup].Node.LocalPosition - SlotTarget[0].Node.LocalPosition, MoveSeconds);
    }
}
