/*
 * Sends a Traveller through the game from a new player's start, or from progress set by hand, and
 * checks how far it comes. PlayUntil plays on until its condition holds or throws a PlayFailure,
 * and the Diary, which writes to nowhere here, keeps the finished stages for the checks.
 */
using Harborbite.City;
using Harborbite.Core.CommonDefine;
using Harborbite.Home;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Journey;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Tests.Playtest;

public sealed class JourneyTests : IDisposable
{
    private readonly GameDriver game = new(new DriverOptions { Tutorial = true });
    private readonly Diary diary = new(TextWriter.Null);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_player_earns_the_way_into_the_second_restaurant()
    {
        var traveller = new Traveller(game, CookSkill.Average, diary);
        game.TapWhenReady(GameDriver.PlayButton);
        traveller.PlayUntil(() => diary.Stages.Count == 1);
        Assert.True(game.IsShown("StarX/Star1/Won"));
        Assert.False(game.IsShown("StarX/Star2/Won"));

        traveller.PlayUntil(() => PlayerRuntimeData.PlayerKeys() == 11);
        // The last stage played for the eleventh key already belongs to the second restaurant.
        Assert.Equal(2, diary.Stages[^1].Level.region);
    }

    [Fact]
    public void A_heart_is_waited_for_and_the_tenth_loss_ends_the_journey()
    {
        game.TapWhenReady(GameDriver.PlayButton);
        new Traveller(game, CookSkill.Average, diary).PlayUntil(() => PlayerRuntimeData.PlayerKeys() == 3);
        // A negative amount takes hearts away; with none left, the traveller has to wait for one
        // before it can try again.
        PlayerRuntimeData.PlayerEnergy(-Common.PlayerMaxEnergy);

        // So slow a cook loses every try, which leads to the limit of 10.
        var dreamer = new Traveller(game, new CookSkill("dreamy", Slowness: 40), diary);
        var failure = Assert.Throws<PlayFailure>(() => dreamer.PlayUntil(() => PlayerRuntimeData.PlayerKeys() == 4));
        Assert.Equal("The key of level 4-1 was not won in 10 tries.", failure.Reason);
    }

    [Fact]
    public void Who_begins_in_a_later_city_knows_the_lessons_before_it_and_no_others()
    {
        const int Steaks = 2171, WelcomeToLondon = 3032, FriedFish = 2450, Satay = 2394;
        game.FinishCities(1);
        // 1 marks a known lesson. Finishing city 1 teaches only the first of the four, and
        // finishing city 2 adds the next two.
        Assert.Equal([1, 0, 0, 0], new[] { Steaks, WelcomeToLondon, FriedFish, Satay }.Select(PlayerRuntimeData.GetTutorialStatusByID));
        game.FinishCities(2);
        Assert.Equal([1, 1, 1, 0], new[] { Steaks, WelcomeToLondon, FriedFish, Satay }.Select(PlayerRuntimeData.GetTutorialStatusByID));
    }

    [Fact]
    public void Tickets_are_spent_on_the_yacht_on_the_way()
    {
        game.SkipForcedTutorial();
        game.EnterCity(keys: 12);
        // The call adds to what is there, so the difference brings the player to exactly 40: with
        // 10 in hand it adds 30.
        PlayerRuntimeData.PlayerTickets(40 - PlayerRuntimeData.PlayerTickets());
        new Traveller(game, CookSkill.Average, diary).PlayUntil(() =>
            !YachtTaskManager.Instance.CanPay && MainSceneManager.instance is not null);
        // The 40 tickets pay for 13 tasks and none is left over.
        Assert.Equal((13, 0), (YachtTaskManager.Instance.CompletedCount, PlayerRuntimeData.PlayerTickets()));
    }
}
