using Harborbite.Online;
using Harborbite.UI;

namespace Harborbite.Friends;

/// <summary>Leads from the heart counter to the friends, after a social login if there was none yet.</summary>
public sealed class MaxEnergyDialog : StandardDialog
{
    public void OnAskBtnClick() => GoToFriends(FriendsPage.ReceiveTab);

    public void OnSendBtnClick() => GoToFriends(FriendsPage.SendTab);

    private void GoToFriends(string tab)
    {
        if (Common.OpenCommNetErrorDialog())
            return;
        if (Global.FBPFmanager.IsPFLogined(social: true))
            Enter();
        else
            Global.FBPFmanager.StartToLoginFacebook(Enter);

        void Enter()
        {
            FriendsPage.Open(tab);
            this.Alive()?.Close();
        }
    }
}
