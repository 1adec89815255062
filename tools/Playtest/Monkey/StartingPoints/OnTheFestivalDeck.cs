using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Monkey.StartingPoints;

/// <summary>On the yacht's festival deck, with tokens for some of its decorations.</summary>
public sealed class OnTheFestivalDeck : IStartingPoint
{
    private const int MaxTokens = 400;

    public string Name => "festival-deck";

    public void Reach(GameDriver game)
    {
        game.EnterFestival();
        PropManager.AddProp(FestivalWays.Tokens, new Random(game.Options.Seed).Next(MaxTokens));
        game.ComeToDeck();
    }
}
