using Harborbite.Resources;
using Harborbite.UI;

namespace Harborbite.Events.Map;

/// <summary>A download that goes on behind the game, for as long as it lasts.</summary>
public sealed class DownloadEntry : EventEntry
{
    public override bool IsOffered => ResourceManager.IsUpdating();

    public override void Enter() => UIManager.OpenPanel(Common.BackstageUpdateDialog);
}
