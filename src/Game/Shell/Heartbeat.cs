using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Shell;

/// <summary>Lets the player's timers and the features count, in every scene, and has them catch up after a sleep or a flight.</summary>
public sealed class Heartbeat : Component
{
    protected override void FixedStep()
    {
        if (Global.GameInitialized)
            PlayerRuntimeData.FixedTick();
    }

    protected override void Update(float seconds)
    {
        bool hasSlept = Global.CatchUpWithCalendar();
        if (Global.GameInitialized && (hasSlept || TimeZoneChange.HasHappened))
        {
            PlayerRuntimeData.UpdateCrossDay();
            UIManager.CatchUpOpenPanels();
        }
        Presence.Update();
    }
}
