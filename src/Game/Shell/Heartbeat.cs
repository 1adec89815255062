using Harborbite.Save;

namespace Harborbite.Shell;

/// <summary>Lets the player's timers and the features count, in every scene.</summary>
public sealed class Heartbeat : Component
{
    protected override void FixedStep()
    {
        if (Global.GameInitialized)
            PlayerRuntimeData.FixedTick();
    }
}
