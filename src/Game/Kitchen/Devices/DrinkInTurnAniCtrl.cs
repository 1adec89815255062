namespace Harborbite.Kitchen.Devices;

/// <summary>A bottle that goes from cup to cup, or spouts that pour in place.</summary>
public enum DrinkMachineType { SingleSpr, Machine, Coffee }

/// <summary>
/// Shows and sounds the pouring of a drink machine, until one cook time after the last request. Cups that refill themselves ask for it when
/// they begin. It makes nothing, but in them the drink is seen to rise only while the bottle is there.
/// </summary>
public sealed class DrinkInTurnAniCtrl : DeviceHandle
{
    /// <summary>In place of a cup's index: the first that is not being filled.</summary>
    public const int NextFreeCup = -1;

    private const int NoCup = -1;

    private readonly WorkSound sound = new();
    private readonly PouringLine line = new();
    private PouringBottle? bottle;

    public DrinkMachineType drinkmachinetype { get; set; }

    public TmProductContainer[] SlotTarget { get; set; } = [];

    /// <summary>The bottle, placed as it is while it pours into the first cup. Spouts are parts of the cups.</summary>
    public TmProductDBAnimHandle? AniGo { get; set; }

    /// <summary>The picture of the bottle that stands there while nobody pours.</summary>
    public Node? Standing { get; set; }

    /// <summary>The sound that loops while it pours.</summary>
    [RefersToSound]
    public int Sound { get; set; }

    /// <summary>The cup to which the bottle was taken last; -1 when it has gone home.</summary>
    public int Cup { get; private set; } = NoCup;

    protected override void Created()
    {
        base.Created();
        if (AniGo is not null && Standing is not null)
            bottle = new PouringBottle(AniGo, Standing);
        foreach (var (index, cup) in SlotTarget.Index())
        {
            cup.WorkStarted.Add(_ => DrinkMachineDoSth(index));
            if (bottle is not null)
                PouringLine.FillOnlyByPouring(cup);
        }
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        sound.Set(Sound, IsWorking && !KitchenState.IsHeld, Node);
        if (bottle is null || KitchenState.IsHeld)
            return;
        if (IsWorking)
            MoveBottle();
        bottle.Step(seconds);
        line.Pour(seconds, runs: bottle.IsPouring);
        if (Cup != NoCup && SlotTarget[Cup].Poured is { } filled)
            bottle.ShowStream(filled);
    }

    protected override void Deactivated() => StopWaterSound();

    /// <summary>Pours into a cup, counted from 0, as soon as those before it are full.</summary>
    public void DrinkMachineDoSth(int count)
    {
        if (KitchenState.CooksAtOnce)
            return;
        int index = count == NextFreeCup ? Math.Max(0, Array.FindIndex(SlotTarget, slot => !slot.IsWorking())) : count;
        var cup = SlotTarget[index];
        float seconds = cup.SecondsToFill;
        if (seconds <= 0)
            seconds = WorkTime;
        cup.Node.GetBelow<BlackTeaAniCtrl>(includeHidden: true)?.PlayBlackTeaAni(itemLevel, seconds);
        if (bottle is not null)
            line.Add(cup);
        Timer.Start(seconds);
    }

    /// <summary>Stops every pour and its sound, and puts the bottle away.</summary>
    public void ResetAll()
    {
        StopPouring();
        Cup = NoCup;
        bottle?.PutAway();
    }

    /// <summary>Forgets every request, and leaves what is seen as it is.</summary>
    public void CleanAll()
    {
        Timer.Stop();
        line.Clear();
    }

    public void StopWaterSound() => sound.Set(Sound, false, Node);

    protected override void ShowRest()
    {
        if (KitchenState.CooksAtOnce)
        {
            ResetAll();
            return;
        }
        StopPouring();
        MoveBottle();
    }

    private void StopPouring()
    {
        CleanAll();
        StopWaterSound();
        foreach (var handle in SlotTarget.SelectMany(cup => cup.Node.AllBelow<DeviceHandle>()))
            handle.Interrupt();
    }

    /// <summary>Takes the bottle to the cup whose turn it is, or home when all are full.</summary>
    private void MoveBottle()
    {
        line.RemoveFull();
        int next = line.First is { } cup ? Array.IndexOf(SlotTarget, cup) : NoCup;
        if (bottle is null || next == Cup)
            return;
        Cup = next;
        if (next == NoCup)
            bottle.TakeHome();
        else
            bottle.TakeTo(SlotTarget[next].Node.LocalPosition - SlotTarget[0].Node.LocalPosition, line.IsLast);
    }
}
