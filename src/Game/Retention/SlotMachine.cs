using Harborbite.Save;

namespace Harborbite.Retention;

/// <summary>Opens the slot machine once the player has come far enough, and gives it its free pulls each day.</summary>
public sealed class SlotMachine : Feature<SlotMachine>
{
    public override void NewDay() => PlayerRuntimeData.ResetSlotMachineFreeTimes();

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome is { IsWon: true, IsCityLevel: true } && PlayerRuntimeData.IsCanUsableMiniGameSlotMachine())
            PlayerRuntimeData.UnlockMiniGame(EMiniGameType.EMGT_SlotMachine);
    }
}
