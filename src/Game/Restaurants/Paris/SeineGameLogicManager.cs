namespace Harborbite.Restaurants.Paris;

/// <summary>The river boat. All of its rules are in its description.</summary>
public sealed class SeineGameLogicManager : KitchenController;
