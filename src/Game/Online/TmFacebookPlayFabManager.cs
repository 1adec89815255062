namespace Harborbite.Online;

/// <summary>The player's account: login by device or through the social network, and the cloud copy of the save.</summary>
[NotYet]
public sealed class TmFacebookPlayFabManager
{
    /// <summary>The player's identifier at the backend; empty while none is known.</summary>
    public string GetLocalPlayFabID() => "";

    /// <param name="social">True asks for a login through the social network, false for any.</param>
    public bool IsPFLogined(bool social) => false;

    /// <summary>Whether to offer the social login.</summary>
    public bool IsNeedShowFaceBookBtn() => false;

    public void LoginPlayFabWithDeviceID()
    {
    }

    public void LoginPlayFabJustWithDeviceID()
    {
    }

    public void StartToLoginFacebook(Action? completed)
    {
    }

    public void LogOutPlayFab(Action? completed = null)
    {
    }

    public void StartToUpLoadFile()
    {
    }

    /// <summary>Refreshes friends, hearts, gifts and the leaderboard.</summary>
    public void AskPlayFabServerForSth(bool withPictures)
    {
    }

    public void CheckCompensationGiftList()
    {
    }

    public void SetNewGiftCallback(Action? callback)
    {
    }

    public void UpdatePlayerDisplayName(string displayName)
    {
    }

    public IReadOnlyList<TmPlayerStatistics> GetPlayFabFriendStatistics() => [];

    /// <summary>The social account has just been linked.</summary>
    public bool GetIsNewLinkFBAccount() => false;

    public List<string> GetSendMeHeartFriendIdList() => [];

    public List<string> GetAskMeForHeartFriendList() => [];

    public void FaceBookInvite()
    {
    }
}
