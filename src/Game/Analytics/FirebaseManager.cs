using Harborbite.Resources;

namespace Harborbite.Analytics;

/// <summary>The remote configuration.</summary>
[NotYet]
public static partial class FirebaseManager
{
    /// <summary>The download channel of this platform; an empty one while the configuration names none.</summary>
    public static Channel Channel => new();

    public static string MessagingToken => "";
}
