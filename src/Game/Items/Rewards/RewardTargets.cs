using Harborbite.UI;

namespace Harborbite.Items.Rewards;

/// <summary>Something that takes flying items while it is shown, before the status bar does: a task dialog its points, for one.</summary>
public interface IRewardTarget
{
    /// <summary>Null for an item that it does not take.</summary>
    Node? TargetOf(int item);
}

/// <summary>The status bar, which takes what no <see cref="IRewardTarget"/> does.</summary>
public interface IRewardBar
{
    Node? TargetOf(int item);
}

/// <summary>The side menu of a map.</summary>
public interface IBagMenu
{
    /// <summary>The button behind which the backpack lies.</summary>
    Node FlexibleBtn { get; }
}

/// <summary>Finds the places that rewards fly to.</summary>
public static class RewardTargets
{
    /// <summary>The side menu's button behind which the bag lies.</summary>
    internal static Node? MenuButton =>
        UIManager.GetExistencePanelByName<WinBase>(Common.MenuPanel) is { IsOpened: true } and IBagMenu menu ? menu.FlexibleBtn : null;

    /// <summary>The layer in which icons fly.</summary>
    internal static Node Top =>
        UIManager.getCanvasPartByIndex(EUIRootType.EURT_Top) ?? throw new InvalidOperationException("No interface canvas.");

    /// <summary>Null in a scene that has no place for the item.</summary>
    public static Node? Of(int item)
    {
        foreach (IRewardTarget shown in Scenes.FindAll<IRewardTarget>())
        {
            if (shown.TargetOf(item) is { } target)
                return target;
        }
        var statusBar = UIManager.GetExistencePanelByName<WinBase>(UIManager.StatusBarPanel) as IRewardBar;
        return statusBar?.TargetOf(item);
    }
}
