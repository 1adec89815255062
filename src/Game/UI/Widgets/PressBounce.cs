using Harborbite.Core.Gating;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Widgets;

/// <summary>Shrinks a button while it is held and lets it bounce back, about the scale that its template gave it.</summary>
public abstract class PressBounce : Component, IPressHandler
{
    private const float HeldScale = 0.9f;
    private const float OvershootScale = 1.1f;
    private const float SettleSeconds = 0.1f;

    private Vector2 restScale;
    private Tween? tween;
    private bool isHeld;
    private bool holdsCamera;

    /// <summary>What is scaled; the button itself unless set.</summary>
    public Node? Root { get; set; }

    public bool Interactable => Node.Get<Control>() is not ({ Enabled: false } or { Interactable: false });

    protected static bool IsOnMap => Scenes.Kind.IsHome || Scenes.Kind == SceneKind.City;

    protected virtual float Seconds => 0.3f;

    /// <summary>Whether the map's camera is to stand still during a press that begins now.</summary>
    protected virtual bool StopsCamera => false;

    private Node Scaled => Root ?? Node;

    void IPressHandler.PointerDown(PointerEvent pointer)
    {
        if (!Interactable)
            return;
        isHeld = true;
        ShowHeld(true);
        Play(Scaled.ScaleTo(restScale * HeldScale, Seconds));
        HoldCamera(StopsCamera);
    }

    void IPressHandler.PointerUp(PointerEvent pointer)
    {
        HoldCamera(false);
        if (!isHeld)
            return;
        isHeld = false;
        ShowHeld(false);
        Play(new Chain(Scaled).Then(Scaled.ScaleTo(restScale * OvershootScale, Seconds)).Then(Scaled.ScaleTo(restScale, SettleSeconds)));
    }

    protected override void Created() => restScale = Scaled.Scale == Vector2.Zero ? Vector2.One : Scaled.Scale;

    protected virtual void ShowHeld(bool held)
    {
    }

    private void Play(Tween next)
    {
        tween?.Stop();
        tween = next;
    }

    private void HoldCamera(bool hold)
    {
        if (hold != holdsCamera)
            TouchEventsManager.SetMoveable(TouchEventsType.OpenPanel, this, enable: !hold);
        holdsCamera = hold;
    }
}

/// <summary>The usual press feedback.</summary>
public sealed class BtnAni : PressBounce
{
    protected override bool StopsCamera => IsOnMap;
}

/// <summary>Press feedback that also lights the button's picture.</summary>
public sealed class BtnHighLightHandle : PressBounce
{
    private const float Strength = 0.2f;

    /// <summary>False only scales.</summary>
    public bool CtrlMaterial { get; set; } = true;

    protected override bool StopsCamera => IsOnMap && (MultiPanelCtrl.Instance?.PanelShowListCount() is null or 0);

    protected override void ShowHeld(bool held)
    {
        if (CtrlMaterial)
            Node.Get<Image>()?.Highlight = held ? Strength : 0;
    }
}

/// <summary>The quicker press feedback of close buttons.</summary>
public sealed class CloseBtnHandle : PressBounce
{
    protected override float Seconds => 0.1f;
}
