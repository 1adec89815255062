using Harborbite.Core.Sound;
using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>The rays behind a device that the player has not met before. They lift it over the rest of the kitchen for a moment.</summary>
public sealed class NewDeviceAnimHandle : Component
{
    private const int LiftedOrder = -90;
    private const int Jingle = 1028;

    private Node? device;
    private (string? Layer, int? Order) former;

    public void StartNewDeviceAnim(Node Root, float scale, float duration)
    {
        device = Root;
        former = (Root.Layer, Root.Order);
        (Root.Layer, Root.Order) = (Common.SortLayerUI, LiftedOrder);
        Node.MoveToBack();
        Node.Scale = Vector2.Zero;
        Node.ScaleTo(scale, 0.4f).Eased(Ease.OutBack);
        Node.TurnTo(-120, duration).Eased(Ease.Linear);
        Node.FadeTo(0, 0.3f).Delayed(duration - 0.3f);
        new Chain(Root).Then(Root.ScaleTo(1.2f, 0.5f)).Then(Root.ScaleTo(0.9f, 0.1f)).Then(Root.ScaleTo(1.1f, 0.1f)).Then(Root.ScaleTo(1, 0.2f));
        VoiceManager.CommonPlaySound(Jingle, true);
        After(duration, StopAnim);
    }

    public void StopAnim()
    {
        if (device is not null)
            (device.Layer, device.Order) = former;
        Node.Destroy();
    }
}
