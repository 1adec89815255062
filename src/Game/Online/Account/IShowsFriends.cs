namespace Harborbite.Online.Account;

/// <summary>A map, on whose level buttons the friends' pictures stand.</summary>
public interface IShowsFriends
{
    void ReFreshFriendPicWithLevelBtn();

    void HideAllFriendPicWithLevelBtn();
}
