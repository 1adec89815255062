using Harborbite.UI;

namespace Harborbite.Shell.Loading;

/// <summary>Opens the loading panel, which does the rest.</summary>
public sealed class AsyncLoadScene : Component
{
    protected override void Start() => UIManager.OpenPanel(Common.AsyncLoadPanel, parent: Node.Child("Bottom"), NeedCtrl: false);
}
