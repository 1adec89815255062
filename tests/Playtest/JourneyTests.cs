using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Journey;
using Harborbite.Save;

namespace Harborbite.Tests.Playtest;

public sealed class JourneyTests : IDisposable
{
    private readonly GameDriver game = new();
    private readonly Diary diary = new(TextWriter.Null);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_player_earns_the_way_into_the_second_restaurant()
    {
        var traveller = new Traveller(game, CookSkill.Average, diary);
        Assert.Equal(10, traveller.PlayToNextGate());
        Assert.Empty(diary.Misses());

        traveller.PlayUntil(() => PlayerRuntimeData.PlayerKeys() == 11);
        Assert.Equal(2, diary.Stages[^1].Level.region);
    }

    [Fact]
    public void A_player_without_hearts_waits_for_one_and_a_level_that_stays_lost_ends_the_journey()
    {
        game.TapWhenReady(GameDriver.PlayButton);
        new Traveller(game, CookSkill.Average, diary).PlayUntil(() => PlayerRuntimeData.PlayerKeys() == 3);
        PlayerRuntimeData.PlayerEnergy(-Common.PlayerMaxEnergy);

        var dreamer = new Traveller(game, new CookSkill("dreamy", SecondsPerTap: 20), diary);
        var failure = Assert.Throws<PlayFailure>(() => dreamer.PlayUntil(() => PlayerRuntimeData.PlayerKeys() == 4));
        Assert.Equal("Level 4-1 was lost 5 times.", failure.Reason);
    }
}
