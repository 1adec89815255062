namespace Harborbite.Restaurants.Hawaii;

/// <summary>The garden hut. All of its rules are in its description.</summary>
public sealed class BoliviaGameLogicManager : KitchenController;
