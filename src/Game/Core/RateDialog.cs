using Harborbite.UI;

namespace Harborbite.Core;

/// <summary>Asks the player to rate the game.</summary>
[NotYet]
public sealed class RateDialog : WinBase
{
    /// <summary>Sets the mark that a refusal leaves.</summary>
    public void SetRateFlag(int flag)
    {
    }
}
