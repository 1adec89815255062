namespace Harborbite.Restaurants.HongKong;

/// <summary>The morning-tea house. All of its rules are in its description.</summary>
public sealed class MorningTeaGameLogicManager : KitchenController;
