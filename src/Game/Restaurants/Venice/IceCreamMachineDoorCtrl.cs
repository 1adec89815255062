/*
 * Slides a door between the place it had at Start and that place plus Way, flipping the flag first
 * and taking the target from it.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.Venice;

/// <summary>A freezer's door, which every tap slides to its other side.</summary>
public sealed class IceCreamMachineDoorCtrl : DeviceHandle
{
    private const float MoveSeconds = 0.3f;

    /// <summary>How far it slides.</summary>
    public Vector2 Way { get; set; }

    public bool IsAtNormalPos { get; private set; } = true;

    private Vector2 normalPos;

    protected override void Start() => normalPos = Node.LocalPosition;

    public void ChangePos()
    {
        IsAtNormalPos = !IsAtNormalPos;
        // A tap in mid-slide drops the running move, so the door turns round where it is.
        Tween.StopAll(Node);
        Node.MoveLocalTo(IsAtNormalPos ? normalPos : normalPos + Way, MoveSeconds);
        VoiceManager.PlayIceCreamDoorSoundt(from: Node);
    }

    protected internal override bool TryTakeTap()
    {
        ChangePos();
        return true;
    }
}
