using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.Venice;

/// <summary>The ice-cream parlour, where two kinds of fruit share one knife.</summary>
public sealed class IceCreamGameLogicManager : KitchenController
{
    private List<CountDownMachine> cutters = [];
    private Node? knife;

    public override void Initialize()
    {
        base.Initialize();
        cutters = [.. Kitchen.Machines.Where(machine => machine.Name.EndsWith("Cutter")).Select(NodeOf).OfType<Node>()
            .Select(cutter => cutter.Require<CountDownMachine>())];
        knife = cutters is [] ? null : cutters[0].Node.Parent!.Child("Knife");
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        knife?.Active = !cutters.Exists(cutter => cutter.IsWorking);
    }
}
