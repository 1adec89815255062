using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Shell;

/// <summary>Lets the player's timers and the features count, in every scene, and has them catch up after the computer has slept.</summary>
public sealed class Heartbeat : Component
{
    protected override void FixedStep()
    {
        if (Global.GameInitialized)
            PlayerRuntimeData.FixedTick();
    }

    protected override void Update(float seconds)
    {
        if (!Global.CatchUpWithCalendar() || !Global.GameInitialized)
            return;
        PlayerRuntimeData.UpdateCrossDay();
        UIManager.CatchUpOpenPanels();
    }
}
