namespace Harborbite.UI.Figures;

/// <summary>The skeleton player for a figure in the interface, which can also take taps and be mirrored.</summary>
public class UISpineAnimCtrl : SpineAnimCtrlBase
{
    public void SetRaycastTarget(bool isRaycastTarget) => Skeleton?.CatchesTaps = isRaycastTarget;

    public void SetInitalFlipX(bool isFlip) => Skeleton?.FlipX = isFlip;

    public void SetInitalFlipY(bool isFlip) => Skeleton?.FlipY = isFlip;
}
