using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.LosAngeles;

/// <summary>The snack bar.</summary>
public sealed class SnackGameLogicManager : KitchenController
{
    /// <summary>A patty sizzles on until it burns.</summary>
    public override void Initialize()
    {
        base.Initialize();
        foreach (var pan in Row("PattyPans").Slots)
            pan.WorkStarted.Add(_ => pan.Node.Require<DeviceRunningAnimHandle>().PlayRunningAnim(isAddOverCookTime: true));
    }
}
