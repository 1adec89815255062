/*
 * Feeds OffersVerb.AreOffersRight with made-up continuations, counted by whether more time was
 * offered and whether the level was then won.
 */
using Harborbite.ConfigureTable;
using Harborbite.Playtest.Balance;

namespace Harborbite.Tests.Playtest;

/// <summary>Whether more time is offered where it helps.</summary>
public class OffersTests
{
    /// <summary>
    /// Eight wins in ten offers are enough and six are not, while a single win among the tries
    /// without an offer spoils even a good rate. With no offers at all there is nothing to blame.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, true)]
    [InlineData(0, 0, 0, 5, true)]
    [InlineData(8, 2, 0, 5, true)]
    [InlineData(6, 4, 0, 5, false)]
    [InlineData(8, 2, 1, 5, false)]
    public void Offers_have_to_lead_to_wins_and_to_miss_none(
        int offeredWins, int offeredLosses, int deniedWins, int deniedLosses, bool isRight)
    {
        List<OffersVerb.Continuation> all =
        [
            .. Continuations(offeredWins, isOffered: true, isWon: true),
            .. Continuations(offeredLosses, isOffered: true, isWon: false),
            .. Continuations(deniedWins, isOffered: false, isWon: true),
            .. Continuations(deniedLosses, isOffered: false, isWon: false),
        ];
        Assert.Equal(isRight, OffersVerb.AreOffersRight(all));
    }

    private static IEnumerable<OffersVerb.Continuation> Continuations(int count, bool isOffered, bool isWon) =>
        Enumerable.Repeat(new OffersVerb.Continuation(GoalType.ForGolds, isOffered, isWon), count);
}
