using Harborbite.Core;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Retention.Daily;
using Harborbite.Save;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>The diamond that one of the player's days has brought. Until he has it, it waits for him.</summary>
public sealed class UncollectedDay : IOwed
{
    public string Name => "an uncollected day";

    public int Due => 1;

    public int Had => PlayerRuntimeData.PlayerDiamons();

    private static DayGifts Gifts => LoginCalendar.Instance.Gifts;

    public void Approach(GameDriver game)
    {
        PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
        Gifts.Add(PlayerDay.Today, number: 1, [new(Reward.Diamonds, 1)]);
    }

    public void Earn(GameDriver game) => Take(game);

    public void Take(GameDriver game) => Gifts.Pay();
}
