using Harborbite.City;
using Harborbite.Online;
using Harborbite.Profile;
using Harborbite.UI;

namespace Harborbite.Friends;

/// <summary>Brings up the gift for the first social sign-in, if it could not be shown at the time.</summary>
public sealed class SocialGift : Feature<SocialGift>
{
    public override void MapNewsDue() => MainSceneManager.instance!.WhenPlayerIsFree(() =>
    {
        if (Global.FBPFmanager.GetIsNewLinkFBAccount())
            UIManager.Open(new ConnectToFaceBookPanel.Args(WithGift: true));
    });
}
