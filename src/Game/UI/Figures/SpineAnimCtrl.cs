using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Figures;

/// <summary>The skeleton player for a figure in the world, which can also fade.</summary>
public class SpineAnimCtrl : SpineAnimCtrlBase
{
    /// <summary>Fades the figure and keeps its tint.</summary>
    public Tween DoSkeletonAlpha(float endValue, float duration) =>
        Tween.Number(this, Skeleton?.Alpha ?? endValue, endValue, duration, alpha => Skeleton?.Alpha = alpha);

    /// <summary>Sets the figure's opacity and clears its tint.</summary>
    public void SetSkeletonAlpha(float a) => Skeleton?.Color = Color.White with { A = a };
}
