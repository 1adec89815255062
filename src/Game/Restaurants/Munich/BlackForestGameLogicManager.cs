namespace Harborbite.Restaurants.Munich;

/// <summary>The forest lodge. All of its rules are in its description.</summary>
public sealed class BlackForestGameLogicManager : KitchenController;
