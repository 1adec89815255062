using Harborbite.Online;
using Harborbite.UI;

namespace Harborbite.Friends;

/// <summary>The player's friends, and the hearts that they send and ask for. It opens on a <see cref="FriendsPage"/>.</summary>
[NotYet]
public sealed class FacebookFriendDialog : WinBase;
