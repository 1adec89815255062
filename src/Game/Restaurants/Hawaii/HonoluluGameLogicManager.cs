namespace Harborbite.Restaurants.Hawaii;

/// <summary>The roof terrace. All of its rules are in its description.</summary>
public sealed class HonoluluGameLogicManager : KitchenController;
