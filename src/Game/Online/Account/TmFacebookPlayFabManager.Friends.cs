namespace Harborbite.Online.Account;

// Friends, hearts and boards.
public partial class TmFacebookPlayFabManager
{
    [NotYet]
    public IReadOnlyList<TmPlayerStatistics> GetPlayFabFriendStatistics() => [];

    [NotYet]
    public List<string> GetSendMeHeartFriendIdList() => [];

    [NotYet]
    public List<string> GetAskMeForHeartFriendList() => [];

    [NotYet]
    private static void FetchFriendsAndHearts(bool withPictures)
    {
    }

    [NotYet]
    private static void FetchLeaderboard(bool withPictures)
    {
    }

    /// <summary>Empties the lists of friends and hearts, and takes the friends' pictures off the map.</summary>
    [NotYet]
    private static void ClearPlayFabFriend() => Scenes.Find<IShowsFriends>()?.HideAllFriendPicWithLevelBtn();

    /// <summary>Sends the highest level and the stars for the boards.</summary>
    [NotYet]
    private static void UpPlayerStatistics()
    {
    }
}
