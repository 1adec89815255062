using Harborbite.Engine.Drawing;

namespace Harborbite.UI;

/// <summary>A status bar, as the stack of panels sees it.</summary>
public interface IStatusBar
{
    void SetInfoBtnsActive(bool isenable);
}

/// <summary>The component of a status bar that chooses its counters.</summary>
public interface ICounterChoice
{
    /// <summary>Shows the counters that a panel wants.</summary>
    void PanelNameToHidde2(string PanelName);

    /// <summary>Shows the counters of a scene in which no panel is open.</summary>
    void ShowFor(SceneKind scene);
}

/// <summary>A component of the main camera that lets the player drag the scene, which an open panel forbids.</summary>
public interface ISceneDrag : IDestroyable
{
    static ISceneDrag? OfMainCamera => Camera.Main?.Node.Get<ISceneDrag>();

    void SetIsCanDrag(bool canDrag);

    /// <summary>A panel has come onto the stack, or left it.</summary>
    void PanelsChanged(bool isAnyOpen);
}
