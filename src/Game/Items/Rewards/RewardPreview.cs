using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.UI;

namespace Harborbite.Items.Rewards;

/// <summary>A bubble beside a gift that tells what is in it. Any click closes it, and after a while it goes by itself.</summary>
public sealed class RewardPreview : Component
{
    private const float ShownSeconds = 3;

    [Child("Bubble")] private readonly Node bubble = null!;
    [Child("Bubble/Items")] private readonly Node items = null!;

    private Routine? leaving;

    /// <summary>That of the panel in which something stands.</summary>
    public static RewardPreview? In(Node part) => part.GetAbove<WinBase>()?.Node.GetBelow<RewardPreview>(includeHidden: true);

    public void Show(IReadOnlyList<Reward> rewards, Node gift)
    {
        if (rewards.Count == 0)
            return;
        Node.Active = true;
        ItemList.Show(items, rewards);
        bubble.Position = gift.WorldRect.Center;
        Tween.StopAll(bubble);
        bubble.Scale = Vector2.Zero;
        bubble.ScaleTo(1, 0.2f).Eased(Ease.OutBack);
        leaving?.Stop();
        leaving = After(ShownSeconds, Hide);
    }

    public void Hide()
    {
        leaving?.Stop();
        bubble.ScaleTo(0, 0.2f).OnComplete(() => Node.Active = false);
    }
}
