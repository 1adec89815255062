namespace Harborbite.Restaurants.Paris;

/// <summary>The bakery. All of its rules are in its description.</summary>
public sealed class ParisBreakfastGameLogicManager : KitchenController;
