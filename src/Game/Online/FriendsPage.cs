using Harborbite.UI;

namespace Harborbite.Online;

/// <summary>The page on which the dialog of the player's friends opens.</summary>
public sealed record FriendsPage(string Tab) : PanelArgs(Common.FacebookFriendDialog)
{
    public const string ReceiveTab = "receive";
    public const string SendTab = "send";
    public const string RankTab = "rank";

    public static void Open(string tab) => UIManager.Open(new FriendsPage(tab));
}
