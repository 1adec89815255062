namespace Harborbite.Restaurants.Venice;

/// <summary>The squid and pasta terrace. All of its rules are in its description.</summary>
public sealed class ItalyRelishGameLogiManager : KitchenController;
