using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.Munich;

/// <summary>Turns a knuckle on its spit, as fast as the fire roasts it. A sign shows that the fire is out.</summary>
public sealed class SinglePigKnuckleMaker : DeviceHandle
{
    private const float TurnsPerSecond = 0.8f;

    /// <summary>How much flatter it is seen from its narrow side.</summary>
    private const float Flattening = 0.16f;

    public Node CoolNode { get; set; } = null!;

    private TmProductContainer spit = null!;
    private Vector2 size;
    private float turns;

    protected override void Created()
    {
        base.Created();
        spit = Node.Require<TmProductContainer>();
        size = spit.DishPlace.Scale;
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        CoolNode.Active = spit is { Working: true, Speed: 0 };
        if (!spit.Working)
            turns = 0;
        else if (!KitchenState.IsHeld)
            turns += seconds * spit.Speed * TurnsPerSecond;
        float narrow = (1 - float.CosPi(2 * turns)) / 2;
        spit.DishPlace.Scale = size * new Vector2(1, 1 - Flattening * narrow);
    }
}
