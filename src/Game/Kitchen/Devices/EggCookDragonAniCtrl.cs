using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>Cracks an egg over its pan.</summary>
public sealed class EggCookDragonAniCtrl : DeviceHandle
{
    private const float ShownSeconds = 1.5f;

    /// <summary>When, in the clip, the egg reaches the pan.</summary>
    private const float LandingSeconds = 0.32f;

    private const float SpreadSeconds = 0.08f;

    public int IngredientGameID { get; set; } = 1;
    public TmProductDBAnimHandle EggDB { get; set; } = null!;

    public void PlayCookEggAni()
    {
        EggDB.ShowAndPlay($"{KitchenState.IngredientLevel(IngredientGameID)}jidan", 1);
        Timer.Start(ShownSeconds);
    }

    public void DelayHide() => EggDB.Node.Active = false;

    /// <summary>The pan holds its egg from the tap on, but only shows it once it has left the shell.</summary>
    protected internal override void ShowWork(float seconds)
    {
        PlayCookEggAni();
        if (Node.Get<TmProductContainer>()?.DishPlace is not { } egg)
            return;
        egg.Opacity = 0;
        egg.FadeTo(1, SpreadSeconds).Delayed(LandingSeconds);
    }

    protected override void ShowRest() => DelayHide();
}
