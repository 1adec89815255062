/*
 * Earns diamonds by signing in, and on a later start collects them through the connect panel,
 * wherever the kill left the sign-in.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Playtest.Driving;
using Harborbite.UI;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>The diamonds for signing in.</summary>
public sealed class SignInGift : OwedDiamonds
{
    public override string Name => "the gift for signing in";

    public override int Due => TmFacebookPlayFabManager.SocialLoginGift.Sum(item => item.Count);

    /// <summary>
    /// Keeps OwedTrial from going on with the cloud's progress for this gift.
    /// </summary>
    public override bool IsSent => false;

    public override void Earn(GameDriver game) => game.SignIn();

    public override void Take(GameDriver game)
    {
        GoToMap(game);
        // The kill can come before or after the login was kept, so only a player who is not signed
        // in does it again.
        if (!Global.FBPFmanager.IsPFLogined(social: true))
            game.SignIn();
        UIManager.OpenPanel(Common.ConnectToFaceBookPanel);
        game.TapAndSettle($"{Common.ConnectToFaceBookPanel}/BG/ContinueBtn");
    }

    protected override void GoToMap(GameDriver game)
    {
        game.WaitForLogin();
        base.GoToMap(game);
    }

    protected override void Prepare(GameDriver game) => game.Seconds(1);
}
