namespace Harborbite.Core.TmNetwork;

/// <summary>
/// Whether the outside services can be reached. They are local, so they can, unless a test or a developer says otherwise.
/// </summary>
public static class CheckNetwork
{
    private static readonly PerStart<bool> isOffline = new();
    private static readonly PerStart<bool> isMetered = new();

    public static ref bool IsOffline => ref isOffline.Value;

    public static ref bool IsMetered => ref isMetered.Value;

    public static bool Check() => !IsOffline;

    /// <summary>Whether large downloads may begin without asking. A desktop's connection counts as a local one.</summary>
    public static bool IsWifi() => Check() && !IsMetered;
}
