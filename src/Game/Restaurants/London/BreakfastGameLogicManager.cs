namespace Harborbite.Restaurants.London;

/// <summary>The breakfast café. All of its rules are in its description.</summary>
public sealed class BreakfastGameLogicManager : KitchenController;
