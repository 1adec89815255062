using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>Asks whether to quit. Quitting saves, as closing the window does.</summary>
public sealed class QuitGamePanel : StandardPanel
{
    public void QuitGame() => CloseAfter(App.Current.RequestQuit);
}
