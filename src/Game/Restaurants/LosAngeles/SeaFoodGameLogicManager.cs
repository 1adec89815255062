namespace Harborbite.Restaurants.LosAngeles;

/// <summary>The seafood restaurant. All of its rules are in its description.</summary>
public sealed class SeaFoodGameLogicManager : KitchenController;
