using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Retention.Jackpot;
using Harborbite.Save;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>The diamond on a won wheel whose other prizes never come. Until he has it, the player has the wheel.</summary>
public sealed class SpunWheel : IOwed
{
    public string Name => "a spun wheel";

    public int Due => 1;

    public int Had => PlayerRuntimeData.PlayerDiamons();

    public void Approach(GameDriver game)
    {
        PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
        var others = Enumerable.Range(1, JackpotInfo.SlotCount - 1).Select(item => new RewardsInfo(item, num: 1, wt: 0));
        PlayerRuntimeData.AddWonWheel(new StageInfo(id: 1, levelNeeded: 1, [new RewardsInfo(Reward.Diamonds, num: 1, wt: 1), .. others]));
        PlayerRuntimeData.Save();
    }

    public void Earn(GameDriver game) => Take(game);

    public void Take(GameDriver game)
    {
        if (JackpotLuckyWheelManager.Instance.WonWheel is { } wheel)
            JackpotLuckyWheelManager.Instance.Spin(wheel);
    }
}
