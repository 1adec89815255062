using Harborbite.Core.Gating;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.UI;

namespace Harborbite.City.Scrolling;

/// <summary>
/// Scrolls a map by moving the map in place of the camera, and zooms by the wheel. It stands still while a tutorial explains.
/// </summary>
public sealed class TmScrollRect : ScrollView, IWheelHandler
{
    private const float MaxMagn = 1.7f, MinMagn = 0.5f;
    private const float orthoZoomSpeed = 0.5f;

    /// <summary>The view's size as a multiple of the usual one.</summary>
    public float Value { get; private set; } = 1;

    /// <summary>Half the way that the content can be moved, along each axis.</summary>
    public Vector2 FreeRange => Content is null ? default : Vector2.Max(Content.Size - Viewport.Size, Vector2.Zero) / 2;

    private static bool IsHeld => PlayerStatus.PlayerGS == EPlayerGameStatus.EPGS_Study;

    protected override bool TakesDrags => !IsHeld;

    protected override void Start() => CalculateBounds();

    protected override void AfterUpdate()
    {
        if (IsHeld)
            StopMovement();
        else
            base.AfterUpdate();
    }

    void IWheelHandler.WheelTurned(float notches)
    {
        if (IsHeld || Camera.Main is not { } camera)
            return;
        Value = Math.Clamp((camera.HalfHeight - notches * orthoZoomSpeed) / MainSceneManager.DefaultCameraSize, MinMagn, MaxMagn);
        camera.HalfHeight = Value * MainSceneManager.DefaultCameraSize;
        CalculateBounds();
    }

    public void DisplayFinshed() => UIManager.ShowPanelsInCity();

    public void SetContentActive(bool shown) => Content?.Scale = new Vector2(shown ? 1 : 0);

    private void CalculateBounds() => Viewport.Size = View.World.Area.Size / Viewport.WorldScale;
}
