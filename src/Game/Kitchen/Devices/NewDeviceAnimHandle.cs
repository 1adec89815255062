using Harborbite.Core.Sound;
using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>The rays behind a device that the player has not met before. They lift it over the rest of the kitchen for a moment.</summary>
public sealed class NewDeviceAnimHandle : Component
{
    private const int LiftedOrder = -90;

    private List<(Node Node, string? Layer, int? Order)> lifted = [];

    public void StartNewDeviceAnim(Node Root, float scale, float duration)
    {
        Log.Info("Start  NewDeviceAnim");
        Lift(Root);
        Node.MoveToBack();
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
        foreach (var (part, layer, order) in lifted)
            (part.Layer, part.Order) = (layer, order);
        Node.Destroy();
    }

    /// <summary>What sorts itself, as food, doors and clocks do, comes along and stays in front.</summary>
    private void Lift(Node device)
    {
        var sorted = device.Branch(includeHidden: true).Where(part => part == device || (part.Layer is not null && !part.IsWithin(Node)));
        lifted = [.. sorted.Select(part => (part, part.Layer, part.Order))];
        foreach (var (part, _, order) in lifted)
            (part.Layer, part.Order) = (Common.SortLayerUI, part == device ? LiftedOrder : LiftedOrder + 1 + (order ?? 0));
    }
}
