using Harborbite.Core.CommonDefine;
using Harborbite.Events.PiggyBank;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>The diamonds of a piggy bank that the player has ordered to be broken.</summary>
public sealed class OrderedPiggyBank : IOwed
{
    public string Name => "an ordered piggy bank";

    public int Due => 130;

    public int Had => PlayerRuntimeData.PlayerDiamons();

    public bool IsSent => true;

    public void Approach(GameDriver game)
    {
        game.EnterBareCity(new LevelStart(22));
        Announcing.Begin("piggybank");
        ActivityForPiggyBankManager.Instance.CreatPiggyBankAddition(Due);
        PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
        game.Seconds(1);
        UIManager.OpenPanel(Common.ActivityForPiggyBankPanel);
        game.TapAndSettle($"{Common.ActivityForPiggyBankPanel}/BG/BuyBtn");
    }

    public void Earn(GameDriver game) => game.Tap(GameDriver.PayButton);
}
