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

    private readonly PouringLine line = new();
    private readonly WorkSound sound = new();
    private Dictionary<TmProductContainer, Vector2> homes = [];
    private TmProductContainer? atMachine;
    private float stay;

    protected override void Created()
    {
        base.Created();
        homes = BottleSlots.ToDictionary(bottle => bottle, bottle => bottle.Node.LocalPosition);
        foreach (var bottle in BottleSlots)
        {
            PouringLine.FillsOnlyHere(bottle);
            bottle.WorkStarted.Add(_ => line.Add(bottle));
        }
    }

    protected override void Update(float seconds)
    {
        sound.Set(SoundIds.PouringWater, atMachine is not null && !KitchenState.IsHeld, Node);
        if (KitchenState.IsHeld)
            return;
        stay += seconds;
        if (line.First != atMachine)
            BottleBackToBase();
        if (atMachine is null && line.First is { } next)
            MoveBottle(atMachine = next, BottleWaitPos);
        line.Pour(seconds, runs: stay >= MoveSeconds);
        if (atMachine is not null && stay >= MoveSeconds && !WaterGO.Node.Active)
            WaterGO.ShowAndPlay("work", Puppet.Endless);
    }

    protected override void Deactivated() => sound.Set(SoundIds.PouringWater, false, Node);

    public void ResetAll()
    {
        line.Clear();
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
