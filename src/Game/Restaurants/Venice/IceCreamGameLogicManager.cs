using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.Venice;

/// <summary>The ice-cream parlour, where two kinds of fruit share one knife. It lies on the table while none is cut.</summary>
public sealed class IceCreamGameLogicManager : KitchenController
{
    private const int KnifeDevice = 9;

    private readonly List<CountDownMachine> cutters = [];
    private Node? knife;

    public override void Initialize()
    {
        base.Initialize();
        foreach (var machine in Kitchen.Machines.Where(machine => machine.Device == KnifeDevice))
        {
            if (NodeOf(machine) is { } cutter)
                cutters.Add(cutter.Require<CountDownMachine>());
        }
        knife = cutters is [] ? null : Scenes.Find(KitchenDescription.SceneObject)!.Child("Knife");
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        knife?.Active = !cutters.Exists(cutter => cutter.IsWorking);
    }
}
