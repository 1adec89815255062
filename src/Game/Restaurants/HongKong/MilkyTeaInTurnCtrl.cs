using Harborbite.Engine.Animation;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.HongKong;

/// <summary>
/// Shows the bottles that refill themselves queueing at the tea machine: each goes there, stands under the tea, and goes home.
/// </summary>
public sealed class MilkyTeaInTurnCtrl : DeviceHandle
{
    private const float MoveSeconds = 0.2f;

    public TmProductContainer[] BottleSlots { get; set; } = [];

    /// <summary>Where a bottle stands while it is filled.</summary>
    public Vector2 BottleWaitPos { get; set; }

    public TmProductDBAnimHandle WaterGO { get; set; } = null!;

    /// <summary>A bottle's shortest stay while others wait, with which all get their turn in one cook time.</summary>
    private float minAniTime => (float)WorkTime / itemLevel;

    private readonly Queue<TmProductContainer> queue = [];
    private readonly WorkSound sound = new();
    private Dictionary<TmProductContainer, Vector2> homes = [];
    private TmProductContainer? atMachine;
    private float stay;

    protected override void Created()
    {
        base.Created();
        homes = BottleSlots.ToDictionary(bottle => bottle, bottle => bottle.Node.LocalPosition);
        foreach (var bottle in BottleSlots)
            bottle.WorkStarted.Add(_ => DrinkMachineDoSth(bottle));
    }

    protected override void Update(float seconds)
    {
        sound.Set(SoundIds.PouringWater, atMachine is not null && !KitchenState.IsHeld, Node);
        if (KitchenState.IsHeld)
            return;
        stay += seconds;
        if (atMachine is not null && (!atMachine.Working || (stay >= minAniTime && queue.Count > 0)))
            BottleBackToBase();
        if (atMachine is null && queue.TryDequeue(out var next) && next.Working)
            MoveBottle(atMachine = next, BottleWaitPos);
        if (atMachine is not null && stay >= MoveSeconds && !WaterGO.Node.Active)
            WaterGO.ShowAndPlay("work", Puppet.Endless);
    }

    protected override void Deactivated() => sound.Set(SoundIds.PouringWater, false, Node);

    /// <summary>Queues a bottle that has begun to fill.</summary>
    public void DrinkMachineDoSth(TmProductContainer bottle)
    {
        if (bottle != atMachine && !queue.Contains(bottle))
            queue.Enqueue(bottle);
    }

    public void ResetAll()
    {
        queue.Clear();
        BottleBackToBase();
    }

    protected override void ShowRest() => ResetAll();

    private void BottleBackToBase()
    {
        if (atMachine is not null)
            MoveBottle(atMachine, homes[atMachine]);
        (atMachine, WaterGO.Node.Active) = (null, false);
    }

    private void MoveBottle(TmProductContainer bottle, Vector2 to)
    {
        stay = 0;
        Tween.StopAll(bottle.Node);
        bottle.Node.MoveLocalTo(to, MoveSeconds);
    }
}
