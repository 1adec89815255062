using Harborbite.Engine.Tweens;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.Munich;

/// <summary>Turns a barrel's mugs, so that the next one to be filled stands in front, under the tap.</summary>
public sealed class BeerCupController : DeviceHandle
{
    private const float TurnSeconds = 0.2f;

    public TmProductContainer[] CupArray { get; set; } = [];

    /// <summary>While it pours, nothing turns.</summary>
    public CountDownMachine Barrel { get; set; } = null!;

    private List<TmProductContainer> cups = [];
    private List<Vector2> places = [];
    private int front = -1;

    protected override void Created()
    {
        base.Created();
        cups = [.. CupArray.Where(cup => cup.Node.Active)];
        places = cups.ConvertAll(cup => cup.Node.LocalPosition);
        cups.ForEach(cup => cup.Node.Layer = Common.SortLayerProduct);
        TurnTo(0);
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        foreach (var cup in cups)
            cup.Node.Order = CountBehind(cup.Node.LocalPosition.Y);
        int next = cups.FindIndex(cup => cup.IsEmpty());
        if (next >= 0 && next != front && !Barrel.IsWorking)
            TurnTo(next);
    }

    /// <summary>A mug hides those behind it, also while all are on their way round.</summary>
    private int CountBehind(float y)
    {
        int count = 0;
        foreach (var cup in cups)
            count += cup.Node.LocalPosition.Y > y ? 1 : 0;
        return count;
    }

    private void TurnTo(int cup)
    {
        front = cup;
        for (int place = 0; place < cups.Count; place++)
        {
            Node mug = cups[(cup + place) % cups.Count].Node;
            Tween.StopAll(mug);
            mug.MoveLocalTo(places[place], TurnSeconds);
        }
    }
}
