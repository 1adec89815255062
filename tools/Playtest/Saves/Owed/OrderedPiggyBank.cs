/*
 * Brings a piggy bank to the last step before payment, so that the trial's kills fall between
 * tapping the pay button and having the diamonds.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Events.PiggyBank;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.UI;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>The diamonds of a piggy bank that the player has ordered to be broken.</summary>
public sealed class OrderedPiggyBank : OwedDiamonds
{
    public override string Name => "an ordered piggy bank";

    public override int Due => 130;

    public override void Earn(GameDriver game) => game.Tap(GameDriver.PayButton);

    protected override void Prepare(GameDriver game)
    {
        Announcing.Begin("piggybank");
        // The bank is filled with Due itself, so what is paid out and what the trial expects stay
        // equal.
        ActivityForPiggyBankManager.Instance.CreatPiggyBankAddition(Due);
        game.Seconds(1);
        UIManager.OpenPanel(Common.ActivityForPiggyBankPanel);
        game.TapAndSettle($"{Common.ActivityForPiggyBankPanel}/BG/BuyBtn");
    }
}
