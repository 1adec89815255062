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

    /// <summary>On the way from one cup to the next, if that differs.</summary>
    private const string BottleNext = BottleBegin + "2";

    private const string BottleHoldON = "daoshuixunhuan";
    private const float MoveSeconds = 0.2f;

    private readonly WorkSound sound = new();
    private readonly WorkTimer way = new();
    private readonly PouringLine line = new();

    private TmProductDBAnimHandle? bottle;
    private Vector2 overFirstCup;

    /// <summary>The picture of the bottle that stands there while nobody pours, if it has one.</summary>
    private Node? standing;

    /// <summary>Where the upright bottle covers that picture.</summary>
    private Vector2 onStand;

    private readonly WorkTimer wayBack = new();
    private Vector2 wayBackFrom;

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
        standing = bottle is null ? null : Node.Get<DeviceIdleAnimHandle>()?.AnimRender.FirstOrDefault();
        overFirstCup = AniGo?.LocalPosition ?? default;
        foreach (var (index, cup) in SlotTarget.Index())
        {
            cup.WorkStarted.Add(_ => DrinkMachineDoSth(index));
            if (drinkmachinetype == DrinkMachineType.SingleSpr)
                PouringLine.FillsOnlyHere(cup);
        }
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        sound.Set(Sound, IsWorking && !KitchenState.IsHeld, Node);
        if (wayBack.IsRunning)
            BringBack(seconds);
        if (!IsWorking || KitchenState.IsHeld)
            return;

        way.Step(seconds);
        if (line.First is { } next && Array.IndexOf(SlotTarget, next) is var cup && cup != Cup)
            MoveBottleTo(cup, BottleNext);
        line.Pour(seconds, runs: !way.IsRunning);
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
            line.Add(SlotTarget[cup]);
        if (!IsWorking)
        {
            TakeBottle();
            MoveBottleTo(cup, itemLevel + BottleBegin);
        }
        Timer.Start(WorkTime);
    }

    /// <summary>Stops every pour and its sound, and puts the bottle away.</summary>
    public void ResetAll()
    {
        StopPouring();
        PutBottleAway();
    }

    /// <summary>Forgets every request, and leaves what is seen as it is.</summary>
    public void CleanAll()
    {
        Timer.Stop();
        way.Stop();
        line.Clear();
    }

    public void StopWaterSound() => sound.Set(Sound, false, Node);

    protected override void ShowRest()
    {
        StopPouring();
        if (standing is null || KitchenState.CooksAtOnce)
        {
            PutBottleAway();
            return;
        }
        Tween.StopAll(AniGo!);
        wayBackFrom = AniGo!.LocalPosition;
        bottle!.PlayDrangonAnimation(itemLevel + BottleBegin, 1);
        bottle.StopAnim();
        wayBack.Start(MoveSeconds);
        BringBack(0);
    }

    private void StopPouring()
    {
        CleanAll();
        StopWaterSound();
        foreach (var handle in SlotTarget.SelectMany(cup => cup.Node.AllBelow<DeviceHandle>()))
            handle.Interrupt();
    }

    /// <summary>Lifts the bottle from its stand, or wherever it is on its way back.</summary>
    private void TakeBottle()
    {
        AniGo?.Active = true;
        if (standing is not null && !wayBack.IsRunning)
        {
            bottle!.ShowAndPlay(itemLevel + BottleBegin, 1);
            onStand = standing.LocalPosition - bottle.DbAnimation.Bounds.Center * AniGo!.Scale;
            (AniGo.LocalPosition, standing.Opacity) = (onStand, 0);
        }
        wayBack.Stop();
    }

    /// <summary>Rights the bottle on its way back to its stand as it tipped on its way here.</summary>
    private void BringBack(float seconds)
    {
        if (wayBack.Step(seconds))
        {
            PutBottleAway();
            return;
        }
        var puppet = bottle!.DbAnimation;
        puppet.Position = (1 - wayBack.Share) * (puppet.Current?.Length ?? 0);
        AniGo!.LocalPosition = Vector2.Lerp(wayBackFrom, onStand, wayBack.Share);
    }

    private void PutBottleAway()
    {
        wayBack.Stop();
        standing?.Opacity = 1;
        if (AniGo is null)
            return;
        Tween.StopAll(AniGo);
        (AniGo.Active, AniGo.LocalPosition) = (false, overFirstCup);
    }

    private void MoveBottleTo(int cup, string clip)
    {
        Cup = cup;
        way.Start(MoveSeconds);
        bottle?.ShowAndPlay(clip, 1);
        AniGo?.MoveLocalTo(overFirstCup + SlotTarget[cup].Node.LocalPosition - SlotTarget[0].Node.LocalPosition, MoveSeconds);
    }
}
