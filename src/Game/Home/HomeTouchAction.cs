using Harborbite.Engine.Drawing;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>Lets the player drag the camera of the yacht.</summary>
[NotYet]
public sealed class HomeTouchAction : Component, ISceneDrag
{
    public static HomeTouchAction? OfMainCamera => Camera.Main?.Node.Get<HomeTouchAction>();

    /// <summary>How far a press moves before it drags the camera.</summary>
    public float MinDistance { get; set; }

    public void SetIsCanDrag(bool canDrag)
    {
    }

    public void PanelsChanged(bool isAnyOpen)
    {
        if (!BeginnerGuideManager.IsTutorialOpening)
            SetIsCanDrag(!isAnyOpen);
    }

    /// <summary>Shows or hides the arrow that fills while a piece of furniture is held.</summary>
    public void ShowPressArrowAnim(bool isShown)
    {
    }
}
