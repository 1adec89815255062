/*
 * Wins the jackpot's wheel and counts the wheels that the save still owes; nothing is spun, so the
 * interface's empty Take is enough.
 */
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Jackpot;
using Harborbite.Save;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>The jackpot's wheel, won by a row of wins.</summary>
public sealed class UnspunWheel : IOwed
{
    public string Name => "an unspun wheel";

    public int Due => 1;

    public int Had => PlayerRuntimeData.SaveDataRef!.Owed.Wheels.Count;

    private static JackpotLuckyWheelManager Jackpot => JackpotLuckyWheelManager.Instance;

    public void Approach(GameDriver game)
    {
        game.EnterBareCity(new LevelStart(22));
        Announcing.Begin("jackpot");
        // Stops one win short, so that Earn brings the deciding one: if three were needed, this
        // would leave two.
        while (Jackpot.GetVezevSequenWinTimes() < Jackpot.GetNeedWinTotalCount() - 1)
            Jackpot.RestaurantGameDoneProcess(isWin: true);
    }

    public void Earn(GameDriver game)
    {
        Jackpot.RestaurantGameDoneProcess(isWin: true);
        PlayerRuntimeData.Save();
    }
}
