using Harborbite.ConfigureTable;
using Harborbite.Events.Festival;
using Harborbite.Save;

namespace Harborbite.Events;

/// <summary>The wins in a row. Each level puts them at stake as it begins, so that closing the game does not keep them.</summary>
public sealed class WinningStreak : Feature<WinningStreak>
{
    private int staked;

    public override void LevelBegan(LevelInfo level)
    {
        staked = PlayerRuntimeData.GetDailyWinningStreaking();
        Set(0);
    }

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome.IsWon)
            Set(staked + 1);
    }

    private static void Set(int wins)
    {
        PlayerRuntimeData.SetDailyWinningStreaking(wins);
        TaskEvents.Report(EActivityTaskType.WinningStreak, wins);
        PlayerRuntimeData.Save();
    }
}
