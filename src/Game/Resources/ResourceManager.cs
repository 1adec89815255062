namespace Harborbite.Resources;

/// <summary>Readies bundles, tables and the save at start-up, and runs the downloads.</summary>
[NotYet]
public sealed partial class ResourceManager : Component
{
    /// <summary>Stops and drops every running download.</summary>
    public static void ClearAllDownloader()
    {
    }
}
