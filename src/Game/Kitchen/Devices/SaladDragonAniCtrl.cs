using Harborbite.Engine.Animation;

namespace Harborbite.Kitchen.Devices;

public enum SalaType { Fruit, Vegetable }

/// <summary>A salad machine: pieces fly while it cuts, and then tumble into each empty bowl.</summary>
public sealed class SaladDragonAniCtrl : DeviceHandle
{
    /// <summary>The name of the puppet that each bowl has for its falling salad.</summary>
    private const string FallingSalad = "SalaDB";

    private const float FallSeconds = 0.5f;

    public SalaType salatype { get; set; }

    /// <summary>The salad, whose level picks the clip of the fall.</summary>
    public int IngredientGameID { get; set; } = 9;

    /// <summary>Only seen while it cuts.</summary>
    public TmProductDBAnimHandle SalaCutDragon { get; set; } = null!;

    public void PlaySalaCutAni(float worktime)
    {
        SalaCutDragon.ShowAndPlay($"work{itemLevel}", Puppet.AsStored);
        Timer.Start(worktime);
    }

    public void PlaySalaDownAni(Node salaSlot)
    {
        if (salaSlot.Find<TmProductDBAnimHandle>(FallingSalad) is not { } salad)
        {
            Log.Error("[出错了@] 没有沙拉的蔬菜落下的龙骨动画");
            return;
        }
        string clip = salatype == SalaType.Vegetable ? "jishucai" : "jishuiguo";
        salad.ShowAndPlay(KitchenState.IngredientLevel(IngredientGameID) + clip, 1);
        After(FallSeconds, () => salad.Node.Active = false);
    }

    protected internal override void ShowWork(float seconds) => PlaySalaCutAni(seconds);

    protected override void ShowRest() => SalaCutDragon.Node.Active = false;
}
