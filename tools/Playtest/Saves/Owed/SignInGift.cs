using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>The diamonds for signing in.</summary>
public sealed class SignInGift : IOwed
{
    public string Name => "the gift for signing in";

    public int Due => TmFacebookPlayFabManager.SocialLoginGift.Sum(item => item.Count);

    public int Had => PlayerRuntimeData.PlayerDiamons();

    public void Approach(GameDriver game)
    {
        game.WaitForLogin();
        game.EnterBareCity(new LevelStart(22));
        PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
        game.Seconds(1);
    }

    public void Earn(GameDriver game) => game.SignIn();

    public void Take(GameDriver game)
    {
        game.WaitForLogin();
        game.EnterBareCity(new LevelStart(22));
        if (!Global.FBPFmanager.IsPFLogined(social: true))
            game.SignIn();
        UIManager.OpenPanel(Common.ConnectToFaceBookPanel);
        game.TapAndSettle($"{Common.ConnectToFaceBookPanel}/BG/ContinueBtn");
    }
}
