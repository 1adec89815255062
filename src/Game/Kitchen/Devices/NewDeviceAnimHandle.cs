using Harborbite.Core.Sound;
using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>The rays behind a device that the player has not met before, while the device bounces.</summary>
public sealed class NewDeviceAnimHandle : Component
{
    /// <summary>Above the picture of the counter, which has order 0 in the same layer.</summary>
    private const int OrderOnCounter = 1;

    private Node? row;

    /// <param name="places">The row of the device's places, which bounces with it: a grill's bays with their doors.</param>
    public void StartNewDeviceAnim(Node Root, float scale, float duration, Node? places = null)
    {
        Log.Info("Start  NewDeviceAnim");
        row = places;

        // The rays lie behind every device and all food, so that they cover no neighbour.
        Node.Layer = Common.SortLayerForeground;
        Node.Order = OrderOnCounter;
        Node.Scale = Vector2.Zero;
        Node.ScaleTo(scale, 0.4f).Eased(Ease.OutBack);
        Node.TurnTo(-120, duration).Eased(Ease.Linear);
        Node.FadeTo(0, 0.3f).Delayed(duration - 0.3f);
        new Chain(Root).Then(Root.ScaleTo(1.2f, 0.5f)).Then(Root.ScaleTo(0.9f, 0.1f)).Then(Root.ScaleTo(1.1f, 0.1f))
            .Then(Root.ScaleTo(1, 0.2f));
        VoiceManager.CommonPlaySound(SoundIds.DeviceUnlock, true);
        After(duration, StopAnim);
    }

    public void StopAnim()
    {
        row?.Scale = Vector2.One;
        row?.LocalPosition = Vector2.Zero;
        Node.Destroy();
    }

    /// <summary>The places bounce with their device, around its middle.</summary>
    protected override void Update(float seconds)
    {
        if (Node.Parent is not { } device)
            return;
        row?.Scale = device.Scale;
        row?.LocalPosition = (Vector2.One - device.Scale) * device.LocalPosition;
    }
}
