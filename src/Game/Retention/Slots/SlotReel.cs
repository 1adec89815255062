using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Save;

namespace Harborbite.Retention.Slots;

/// <summary>A reel of the slot machine: two equal strips of symbols that follow each other upwards through its window.</summary>
public sealed class SlotReel : Component
{
    private const float contIconHeight = 190;
    private const float contEdgeHeight = 40;
    private const float SymbolHeight = contIconHeight + contEdgeHeight;

    /// <summary>How many whole strips pass before the reel stops.</summary>
    private const int contCycle = 6;

    /// <summary>The reel moves in steps, 60 a second on any display. They are longest in the middle of the way.</summary>
    private const float StepsPerSecond = 60;
    private const float contInitSpeed = 20;
    private const float contIncSpeed = 800;

    [Child("turnparent")] private readonly Node window = null!;
    [Child("turnparent/turn1")] private readonly Node first = null!;
    [Child("turnparent/turn2")] private readonly Node second = null!;

    private float distance;
    private float travelled;
    private float stepsDue;

    /// <summary>Where it rests, counted from 1.</summary>
    public int Symbol { get; set; } = 1;

    public bool IsTurning { get; private set; }

    private static float StripHeight => SlotOdds.Items.Count * SymbolHeight;

    private float Step => contInitSpeed + contIncSpeed * Math.Min(travelled / distance, 1 - travelled / distance);

    /// <summary>Makes the reel run and come to rest on a symbol, counted from 1.</summary>
    public void Turn(int to, float delay)
    {
        int ahead = (to - Symbol + SlotOdds.Items.Count) % SlotOdds.Items.Count;
        distance = contCycle * StripHeight + ahead * SymbolHeight;
        Symbol = to;
        travelled = 0;
        stepsDue = -delay;
        IsTurning = true;
    }

    /// <summary>Rests on its symbol at once.</summary>
    public void Settle()
    {
        IsTurning = false;
        Tween.StopAll(window);
        window.LocalPosition = Vector2.Zero;
        window.Scale = Vector2.One;
        Show(0);
    }

    public void Cheer() => window.ScaleThrough([(0.92f, 0.08f), (1.3f, 0.14f), (1, 0.2f)]);

    protected override void Created()
    {
        foreach (Node strip in new[] { first, second })
        {
            foreach ((Image picture, int item) in strip.AllBelow<Image>().Zip(SlotOdds.Items))
                picture.Sprite = ItemIcons.Of(item, PlayerRuntimeData.CanSelectWorld());
        }
        Show(0);
    }

    protected override void Update(float seconds)
    {
        if (!IsTurning)
            return;
        stepsDue += seconds * StepsPerSecond;
        while (stepsDue >= 1 && travelled < distance)
        {
            travelled += Step;
            stepsDue--;
        }
        if (travelled < distance)
            Show(distance - Math.Min(distance, travelled + Math.Max(0, stepsDue) * Step));
        else
            Stop();
    }

    private void Stop()
    {
        Settle();
        var bounce = new Chain(window);
        foreach ((float height, float seconds) in new[] { (35f, 0.06f), (-17f, 0.1f), (30f, 0.1f), (-7f, 0.1f), (0f, 0.05f) })
            bounce.Then(window.MoveLocalTo(new Vector2(0, height), seconds));
    }

    /// <summary>Places the strips so that this much of the way to the symbol is left.</summary>
    private void Show(float left)
    {
        float top = (Symbol - 1) * SymbolHeight + contIconHeight / 2 - left;
        top -= MathF.Floor(top / StripHeight) * StripHeight;
        if (top < window.Size.Y / 2)
            top += StripHeight;
        first.LocalPosition = new Vector2(0, top);
        second.LocalPosition = new Vector2(0, top - StripHeight);
    }
}
