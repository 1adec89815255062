namespace Harborbite.Core.Gating;

/// <summary>The reasons for which input or the map camera can be locked.</summary>
public enum TouchEventsType
{
    None,

    /// <summary>Overrides every other lock, in both directions.</summary>
    OpenTutorial,

    /// <summary>Always takes effect, so that a warning can be answered whatever else is locked.</summary>
    WarnningDialog,
    JumpScene,
    OpenPanel,
    Map,
    Home,
    World,
    CameraMove,
    TouchMove,
    CheckInternet,
    Slide,
}
