namespace Harborbite.Restaurants.LosAngeles;

/// <summary>The steak house. All of its rules are in its description.</summary>
public sealed class BeefSteakGameLogicManager : KitchenController;
