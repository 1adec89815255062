using Harborbite.UI;

namespace Harborbite.Save;

/// <summary>Lets the player choose between the local save and the cloud copy.</summary>
[NotYet]
public sealed class ReplaceProgressDialog : WinBase
{
    /// <summary>Sets what the map does once the player has chosen.</summary>
    public void SetMainSceneStartAct(Action action) => action();
}
