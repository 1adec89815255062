namespace Harborbite.Restaurants.Japan;

/// <summary>The sushi bar. All of its rules are in its description.</summary>
public sealed class ShouSiRestGameLogicManager : KitchenController;
