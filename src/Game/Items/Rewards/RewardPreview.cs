using Harborbite.Engine.Templates;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Items.Rewards;

/// <summary>Tells beside a gift what is in it. A second click on the gift closes it, and after a while it goes by itself.</summary>
public sealed class RewardPreview : Component
{
    [Child("Bubble")] private readonly LimitBoardAni board = null!;
    [Child("Bubble/Items")] private readonly Node items = null!;

    /// <summary>Lies under a preview that any click closes.</summary>
    [Child("Catcher", Optional = true)] private readonly Node? catcher = null;

    private Node? shownFor;

    /// <summary>That of the panel in which something stands.</summary>
    public static RewardPreview? In(Node part) => part.GetAbove<WinBase>()?.Node.GetBelow<RewardPreview>(includeHidden: true);

    public void Show(IReadOnlyList<Reward> rewards, Node gift)
    {
        bool isShown = board.IsOpened && shownFor == gift;
        board.CloseBoard(doCloseCallback: true);
        if (isShown || rewards.Count == 0)
            return;
        shownFor = gift;
        ItemList.Show(items, rewards);
        board.Node.Position = gift.WorldRect.Center;
        board.Node.Scale = Vector2.Zero;
        Node.Active = true;
        catcher?.Active = true;
        board.SetCloseCallback(() => catcher?.Active = false);
        board.DisplayBoard();
    }

    public void Hide() => board.CloseBoard(doCloseCallback: true);
}
