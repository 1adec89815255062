using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Resources;

/// <summary>Shows on the title which program and which tables the player has.</summary>
public sealed class VersionTextGetVersion : Component
{
    [Child] private readonly Label label = null!;

    public void UpdateVersionText(string version, string configureHash = "", string buildNumber = "") =>
        label.Text = $"v:{version}" + (configureHash == "" ? "" : $"\nc:{configureHash}") + (buildNumber == "" ? "" : $"\nb:{buildNumber}");

    protected override void Created() => UpdateVersionText(HarborbiteGame.Version);
}
