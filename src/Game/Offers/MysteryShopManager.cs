namespace Harborbite.Offers;

/// <summary>The mystery merchant on a city's map.</summary>
[NotYet]
public sealed class MysteryShopManager : Component;
