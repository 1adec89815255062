using Harborbite.Engine.Inputs;

namespace Harborbite.Developer;

/// <summary>F12 opens the developers' panel, if the game was started for them.</summary>
public sealed class DeveloperKey : Component
{
    protected override void Update(float seconds)
    {
        if (Input.WasPressed(Key.F12))
            DebugDlalog.OpenForDeveloper();
    }
}
