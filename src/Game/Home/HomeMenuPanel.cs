using Harborbite.StatusBar;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The side bars of the yacht.</summary>
[NotYet]
public sealed class HomeMenuPanel : WinBase, IYachtMenu
{
    public void SpecialOpen()
    {
    }

    public void SpecialRevive()
    {
    }
}
