namespace Harborbite.Restaurants.Japan;

/// <summary>The izakaya. All of its rules are in its description.</summary>
public sealed class IzakayaGameLogicManager : KitchenController;
