using Harborbite.UI;

namespace Harborbite.Friends;

/// <summary>The player's friends, and the hearts that they send and ask for.</summary>
[NotYet]
public sealed class FacebookFriendDialog : WinBase
{
    public sealed record Args(string Tab) : PanelArgs(Common.FacebookFriendDialog);
}
