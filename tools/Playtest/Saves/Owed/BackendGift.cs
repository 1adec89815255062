using Harborbite.Core;
using Harborbite.Gifts;
using Harborbite.Online;
using Harborbite.Online.Gifts;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Services.Accounts;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>The diamonds with which the backend welcomes a new player.</summary>
public sealed class BackendGift : IOwed
{
    public string Name => "a gift from the backend";

    public int Due => LocalBackend.WelcomeDiamonds;

    public int Had => PlayerRuntimeData.PlayerDiamons();

    public void Approach(GameDriver game)
    {
        Fetch(game);
        PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
        CompensationGiftPanel.OpenNext(null);
        game.Seconds(1);
    }

    public void Earn(GameDriver game) => game.Tap("CompensationGiftPanel/BG/EnterBtn");

    public void Take(GameDriver game)
    {
        Fetch(game);
        if (!PushGiftManager.Instance.IsHaveEffectiveGift())
            return;
        CompensationGiftPanel.OpenNext(null);
        game.Seconds(1);
        Earn(game);
    }

    private static void Fetch(GameDriver game)
    {
        game.WaitForLogin();
        game.EnterBareCity(new LevelStart(22));
        Global.FBPFmanager.CheckCompensationGiftList();
        game.Seconds(1);
    }
}
