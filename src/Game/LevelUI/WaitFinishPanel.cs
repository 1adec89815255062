using Harborbite.Level;
using Harborbite.UI;

namespace Harborbite.LevelUI;

/// <summary>The offer to continue a lost level.</summary>
[NotYet]
public sealed class WaitFinishPanel : WinBase
{
    public void FillInfo(bool IsLimit, ECheckResult Result)
    {
    }
}
