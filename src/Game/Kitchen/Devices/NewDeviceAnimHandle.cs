using Harborbite.Core.Sound;
using Harborbite.Engine.Tweens;

namespace Harborbite.Kitchen.Devices;

/// <summary>The rays behind a device that the player has not met before. They lift it over the rest of the kitchen for a moment.</summary>
public sealed class NewDeviceAnimHandle : Component
{
    private const int LiftedOrder = -90;

    private readonly List<(Node Node, string? Layer, int? Order)> lifted = [];
    private Node? row;

    /// <param name="places">The row of the device's places, which comes along: a grill's bays with their doors.</param>
    public void StartNewDeviceAnim(Node Root, float scale, float duration, Node? places = null)
    {
        Log.Info("Start  NewDeviceAnim");

        // Of two machines that share their places, the first one takes them along.
        row = places?.Layer == Common.SortLayerUI ? null : places;
        Lift(Root);
        if (row is not null)
            Lift(row);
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
        row?.Scale = Vector2.One;
        row?.LocalPosition = Vector2.Zero;
        Node.Destroy();
    }

    /// <summary>The places bounce with their machine, around its middle.</summary>
    protected override void Update(float seconds)
    {
        if (Node.Parent is not { } device)
            return;
        row?.Scale = device.Scale;
        row?.LocalPosition = (Vector2.One - device.Scale) * device.LocalPosition;
    }

    /// <summary>What sorts itself, as food, doors and clocks do, comes along and stays in front.</summary>
    private void Lift(Node root)
    {
        List<Node> sorted =
            [.. root.Branch(includeHidden: true).Where(part => part == root || (part.Layer is not null && !part.IsWithin(Node)))];
        lifted.AddRange(sorted.Select(part => (part, part.Layer, part.Order)));
        foreach (var part in sorted)
            (part.Layer, part.Order) = (Common.SortLayerUI, part == root ? LiftedOrder : LiftedOrder + 1 + (part.Order ?? 0));
    }
}
