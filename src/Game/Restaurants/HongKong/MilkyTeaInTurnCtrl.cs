/*
 * Moves one bottle at a time between its home and the tea. A bottle whose work starts joins the
 * line; Update drops the full ones, sends the bottle at the machine home once it is no longer
 * first, and then fetches the new first. MoveBottle restarts secondsThere in both directions, and
 * that clock holds back both the tea and the next bottle.
 */
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.HongKong;

/// <summary>
/// Shows the bottles that refill themselves queueing at the tea machine: each goes there, stands under the tea, and goes home. The next one
/// waits until it is there, and all pass before those that stand.
/// </summary>
public sealed class MilkyTeaInTurnCtrl : DeviceHandle
{
    /// <summary>
    /// Length of a move and also the pause after it, so a change of bottles takes about 0.4 seconds
    /// without tea: 0.2 home and 0.2 out.
    /// </summary>
    private const float MoveSeconds = 0.2f;

    /// <summary>How far before the others a bottle passes, and how much larger it looks there.</summary>
    private static readonly Vector2 forward = new(0, -22);

    private const float Nearer = 0.08f;

    /// <summary>
    /// Has to be set before Created, which notes the homes and listens to these bottles only.
    /// </summary>
    public TmProductContainer[] BottleSlots { get; set; } = [];

    /// <summary>Where a bottle stands while it is filled.</summary>
    public Vector2 BottleWaitPos { get; set; }

    public TmProductDBAnimHandle WaterGO { get; set; } = null!;

    private readonly PouringLine line = new();
    private readonly WorkSound sound = new();
    private Dictionary<TmProductContainer, Vector2> homes = [];
    /// <summary>
    /// Set as soon as a bottle sets out, not when it arrives.
    /// </summary>
    private TmProductContainer? atMachine;
    private float secondsThere;

    protected override void Created()
    {
        base.Created();
        homes = BottleSlots.ToDictionary(bottle => bottle, bottle => bottle.Node.LocalPosition);
        foreach (var bottle in BottleSlots)
        {
            bottle.Node.Layer = Common.SortLayerProduct;
            bottle.Node.Order = 0;
            PouringLine.FillOnlyByPouring(bottle);
            bottle.WorkStarted.Add(_ => line.Add(bottle));
        }
    }

    protected override void Update(float seconds)
    {
        // Comes before the return below, so that a held kitchen falls silent.
        sound.Set(SoundIds.PouringWater, atMachine is not null && !KitchenState.IsHeld, Node);
        if (KitchenState.IsHeld)
            return;
        secondsThere += seconds;
        line.RemoveFull();
        if (line.First != atMachine)
            BottleBackToBase();
        // After a move home the clock stands at 0 and the next bottle waits; at an idle machine
        // the time is long over and it leaves at once.
        if (atMachine is null && secondsThere >= MoveSeconds && line.First is { } next)
        {
            atMachine = next;
            MoveBottle(next, BottleWaitPos);
        }
        bool isThere = atMachine is not null && secondsThere >= MoveSeconds;
        line.Pour(seconds, runs: isThere);
        if (isThere)
            ShowTea(atMachine!.Poured ?? 0);
    }

    protected override void Deactivated() => sound.Set(SoundIds.PouringWater, false, Node);

    public void ResetAll()
    {
        // Without this, Update would send the first bottle out again.
        line.Clear();
        BottleBackToBase();
    }

    protected override void ShowRest() => ResetAll();

    private void ShowTea(float filled)
    {
        // Starts the animation once per bottle, as BottleBackToBase hides the water in between.
        if (!WaterGO.Node.Active)
        {
            WaterGO.Node.Active = true;
            WaterGO.PlayByShare("work");
        }
        WaterGO.ShowShare(filled);
    }

    private void BottleBackToBase()
    {
        if (atMachine is not null)
            MoveBottle(atMachine, homes[atMachine]);
        atMachine = null;
        WaterGO.Node.Active = false;
    }

    private void MoveBottle(TmProductContainer slot, Vector2 to)
    {
        secondsThere = 0;
        Node bottle = slot.Node;
        Tween.StopAll(bottle);
        // Read where the stopped move left the bottle, so one that turns back midway does not
        // jump.
        Vector2 from = bottle.LocalPosition;
        bottle.Order = 1;
        Tween.Over(bottle, MoveSeconds, t =>
        {
            // Is 0 at both ends and 1 halfway, where the bottle is 22 off its path and 1.08 times
            // as large. This needs an even t, hence the linear tween with the easing applied
            // inside.
            float near = float.SinPi(t);
            bottle.LocalPosition = Vector2.Lerp(from, to, Ease.InOutSine.At(t)) + near * forward;
            bottle.Scale = new Vector2(1 + Nearer * near);
        }).Eased(Ease.Linear).OnComplete(() => bottle.Order = 0);
    }
}
