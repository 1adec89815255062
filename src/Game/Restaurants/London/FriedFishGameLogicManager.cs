namespace Harborbite.Restaurants.London;

/// <summary>The fried-fish shop. All of its rules are in its description.</summary>
public sealed class FriedFishGameLogicManager : KitchenController;
