using Harborbite.Engine.Animation;
using Harborbite.Engine.Tweens;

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

    private const string BottleBegin = "daoshuiguocheng";
    private const string BottleHoldON = "daoshuixunhuan";
    private const float MoveSeconds = 0.2f;

    private readonly WorkSound sound = new();
    private readonly WorkTimer way = new();

    /// <summary>In the order in which they will be done.</summary>
    private readonly List<int> waitingCups = [];

    /// <summary>The seconds in which the first of them will be full.</summary>
    private float left;

    private TmProductDBAnimHandle? bottle;
    private Vector2 overFirstCup;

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

    protected override void Created()
    {
        base.Created();
        bottle = AniGo?.Get<TmProductDBAnimHandle>();
        overFirstCup = AniGo?.LocalPosition ?? default;
        foreach (var (index, cup) in SlotTarget.Index())
        {
            cup.WorkStarted.Add(_ => DrinkMachineDoSth(index));
            if (drinkmachinetype != DrinkMachineType.SingleSpr)
                continue;
            cup.Poured = 0;
            cup.Emptied.Add(() => cup.Poured = 0);
        }
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        sound.Set(Sound, IsWorking && !KitchenState.IsHeld, Node);
        if (!IsWorking || KitchenState.IsHeld)
            return;

        way.Step(seconds);
        while (waitingCups is [var first, ..] && SlotTarget[first] is { Working: false } or { Poured: >= 1 })
            waitingCups.RemoveAt(0);
        if (waitingCups is [var next, ..])
            PourInto(next, seconds);
        if (bottle?.DbAnimation is { Current: not null, IsPlaying: false })
            bottle.PlayDrangonAnimation(itemLevel + BottleHoldON, Puppet.Endless);
    }

    protected override void Deactivated() => StopWaterSound();

    /// <summary>Pours into a cup, counted from 0, as soon as those before it are full.</summary>
    public void DrinkMachineDoSth(int count)
    {
        if (KitchenState.CooksAtOnce)
            return;
        int cup = count == NextFreeCup ? Math.Max(0, Array.FindIndex(SlotTarget, slot => !slot.IsWorking())) : count;
        SlotTarget[cup].Node.GetBelow<BlackTeaAniCtrl>(includeHidden: true)?.PlayBlackTeaAni(itemLevel, WorkTime);
        if (drinkmachinetype == DrinkMachineType.SingleSpr)
        {
            waitingCups.Remove(cup);
            waitingCups.Add(cup);
            ShareTime();
        }
        if (!IsWorking)
        {
            AniGo?.Active = true;
            MoveBottleTo(cup);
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
        way.Stop();
        waitingCups.Clear();
    }

    public void StopWaterSound() => sound.Set(Sound, false, Node);

    protected override void ShowRest() => ResetAll();

    private void PourInto(int cup, float seconds)
    {
        if (cup != Cup)
        {
            MoveBottleTo(cup);
            ShareTime();
        }
        var slot = SlotTarget[cup];
        if (!way.IsRunning)
            slot.Poured = left > seconds ? slot.Poured + (1 - slot.Poured) * seconds / left : 1;
        left -= seconds;
    }

    /// <summary>Gives the first in line so much time that each of the others is full, too, when it is done.</summary>
    private void ShareTime()
    {
        left = float.MaxValue;
        for (int i = 0; i < waitingCups.Count; i++)
            left = Math.Min(left, SlotTarget[waitingCups[i]].GetRemainWorkTime() / (i + 1));
    }

    private void MoveBottleTo(int cup)
    {
        Cup = cup;
        way.Start(MoveSeconds);
        bottle?.ShowAndPlay(itemLevel + BottleBegin, 1);
        AniGo?.MoveLocalTo(overFirstCup + SlotTarget[cup].Node.LocalPosition - SlotTarget[0].Node.LocalPosition, MoveSeconds);
    }
}
