using Harborbite.UI.Figures;

namespace Harborbite.Kitchen.Devices;

/// <summary>A device that never rests: it loops the work clip of its level, or of an ingredient's.</summary>
public sealed class DeviceSpineAniCtr : SpineAnimCtrl
{
    public int deviceID { get; set; }
    public int IngredientID { get; set; }
    public bool ctrByDevice { get; set; } = true;

    protected override void Created()
    {
        base.Created();
        int level = ctrByDevice ? KitchenState.DeviceLevel(deviceID) : KitchenState.IngredientLevel(IngredientID);
        PlaySpineAnim($"work{level}", isLoop: true);
    }
}
