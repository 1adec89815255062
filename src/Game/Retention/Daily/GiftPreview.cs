using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;

namespace Harborbite.Retention.Daily;

/// <summary>Says for a moment what is in a gift that cannot be opened yet.</summary>
public sealed class GiftPreview : Component
{
    private const float Seconds = 3;

    [Child("group")] private readonly Node items = null!;

    private Routine? hiding;

    /// <param name="rewards">What is in it.</param>
    /// <param name="gift">The preview comes above or below it, as its template has it, and stays within its parent.</param>
    public void Show(IEnumerable<Reward> rewards, Node gift)
    {
        hiding?.Stop();
        ItemList.Show(items, rewards);
        float room = (Node.Parent!.Size.X - Node.Size.X) / 2;
        Node.AnchoredPosition = Node.AnchoredPosition with { X = Math.Clamp(Node.Parent.WorldToLocal(gift.Position).X, -room, room) };
        Node.Active = true;
        Tween.StopAll(Node);
        Node.Scale = Vector2.Zero;
        Node.ScaleTo(1, 0.25f).Eased(Ease.OutBack);
        hiding = After(Seconds, () => Node.Active = false);
    }
}
