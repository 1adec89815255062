using Harborbite.UI;

namespace Harborbite.Retention;

/// <summary>The slot machine of the yacht.</summary>
[NotYet]
public sealed class SlotMachineDialog : WinBase
{
    public override bool TakeEscape()
    {
        AndriodBackBtnCheckSlotStatus();
        return true;
    }

    /// <summary>Answers the back key.</summary>
    public void AndriodBackBtnCheckSlotStatus()
    {
    }
}
