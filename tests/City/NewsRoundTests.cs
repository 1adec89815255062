/*
 * Checks in which order NewsRound lets features have their turn. Pack, Race and Survey return news
 * of different kinds, and showing it adds the type's name to one shared list. The event comes
 * first although the offer was registered before it, and nine calls must repeat the round of
 * three.
 */
using Harborbite.City;
using Harborbite.Core.Features;

namespace Harborbite.Tests.City;

public sealed class NewsRoundTests : EngineTest
{
    [Fact]
    public void All_that_want_something_of_the_player_take_turns_and_go_on_doing_so()
    {
        List<string> shown = [];
        FeatureList.Add(new Pack(shown), new Race(shown), new Survey(shown));
        for (int entry = 0; entry < 9; entry++)
            NewsRound.TryShowRequest();
        Assert.Equal("Race Pack Survey Race Pack Survey Race Pack Survey", string.Join(' ', shown));
    }

    private abstract class Caller(List<string> shown, NewsKind kind) : Feature
    {
        public override MapNews GetNews() => new(kind, () => shown.Add(GetType().Name));
    }

    private sealed class Pack(List<string> shown) : Caller(shown, NewsKind.Offer);

    private sealed class Race(List<string> shown) : Caller(shown, NewsKind.Event);

    private sealed class Survey(List<string> shown) : Caller(shown, NewsKind.Request);
}
