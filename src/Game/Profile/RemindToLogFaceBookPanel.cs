using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Profile;

/// <summary>Invites the player to sign in.</summary>
public sealed class RemindToLogFaceBookPanel : StandardPanel
{
    [Child("BG/Info/Reward")] private readonly Node reward = null!;
    [Child("BG/Info/Reward/Amount/Text")] private readonly Label amount = null!;
    [Child("BG/Info/Remind")] private readonly Node remind = null!;

    public void OnConfirmClick() => CloseAfter(() => Global.FBPFmanager.StartToLoginFacebook(Given<Args>()?.SignedIn));

    protected override void Fill()
    {
        bool isGiftDue = PlayerRuntimeData.GetFacebookIsRewarded() < 1;
        reward.Active = isGiftDue;
        remind.Active = !isGiftDue;
        amount.Text = $"+{TmFacebookPlayFabManager.SocialLoginGift.Sum(item => item.Count)}";
    }

    public sealed record Args(Action SignedIn) : PanelArgs(Common.RemindToLogFaceBookPanel);
}
