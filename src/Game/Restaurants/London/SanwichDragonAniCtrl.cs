using Harborbite.Engine.Animation;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.London;

/// <summary>The loaf on the sandwich slicer, which is pushed against the blade slice by slice.</summary>
public sealed class SanwichDragonAniCtrl : DeviceHandle
{
    /// <summary>The bread, whose level picks the clips.</summary>
    public int IngredientGameID { get; set; } = 9;

    public TmProductDBAnimHandle cutSanwishArmature { get; set; } = null!;

    private int SandwichLV => KitchenState.IngredientLevel(IngredientGameID);

    protected override void Start() => AnimComplete();

    public void PlaySandwichCutAni(float workTime)
    {
        cutSanwishArmature.PlayDrangonAnimation($"work{SandwichLV}", Puppet.AsStored);
        Timer.Start(workTime);
    }

    public void AnimComplete()
    {
        Timer.Stop();
        cutSanwishArmature.PlayDrangonAnimation($"idle{SandwichLV}", 1);
    }

    protected internal override void ShowWork(float seconds) => PlaySandwichCutAni(seconds);

    protected override void ShowRest() => AnimComplete();
}
