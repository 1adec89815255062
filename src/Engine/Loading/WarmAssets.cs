namespace Harborbite.Engine.Loading;

/// <summary>Hands the opened bundles and the decoded assets of one start to the next, on the same content and thread.</summary>
public sealed class WarmAssets : IDisposable
{
    private BundleFolder? bundles;

    /// <summary>The assets by the names of their entries.</summary>
    internal Dictionary<string, object> Decoded { get; } = [];

    internal BundleFolder Bundles => bundles ??= new BundleFolder();

    public void Dispose() => bundles?.Dispose();
}
