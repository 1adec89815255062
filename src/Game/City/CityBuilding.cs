namespace Harborbite.City;

/// <summary>A restaurant or landmark on the map.</summary>
[NotYet]
public sealed partial class CityBuilding : Component
{
    private static readonly PerStart<bool> wonKey = new();

    /// <summary>The last level gave a key, which may open a building.</summary>
    public static ref bool isFristUnlock => ref wonKey.Value;
}
