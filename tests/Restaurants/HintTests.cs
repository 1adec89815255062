/*
 * Checks when a tap that cannot work starts a lesson, and when a lesson counts as already known.
 * The first test starts a game with tutorials on, cuts the lessons down to one, enters the
 * kitchen, plays some steps and then makes the tap in question. The second sets no tutorial option
 * and reads the player's record instead.
 */
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Tutorial;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Tests.Restaurants;

public sealed class HintTests : KitchenPlay
{
    private const int Ramen = 15, FishingQuay = 23, Lodge = 28, SausageBooth = 29;
    private const int CupFirst = 2261, BrushFirst = 2330, SauceFirst = 2681, RollFirst = 2389;

    /// <summary>
    /// The missing thing must be within reach: with a baked roll in the oven a tap on BratTray
    /// teaches, but without rolls, or without a sausage, it does not. A player who has already
    /// scrubbed a pot is not taught that again.
    /// </summary>
    [Theory]
    [InlineData(Ramen, CupFirst, "0.5", "Teapot", true)]
    [InlineData(Ramen, CupFirst, "Cups Teapot 5", "Teapot", false)]
    [InlineData(FishingQuay, BrushFirst, "0.5 Crabs 3.2 Pots1", "Crabs", true)]
    [InlineData(FishingQuay, BrushFirst, "0.5 Crabs 3.2 Pots1 Pots1 1.2 Crabs 3.2 Pots1", "Crabs", false)]
    [InlineData(Lodge, SauceFirst, "0.5 Potatoes", "Bowls1", true)]
    [InlineData(Lodge, SauceFirst, "0.5", "Bowls1", false)]
    [InlineData(SausageBooth, RollFirst, "0.5 Brats Rolls 3.2 Grate1", "BratTray", true)]
    [InlineData(SausageBooth, RollFirst, "0.5 Brats 3.2 Grate1", "BratTray", false)]
    [InlineData(SausageBooth, RollFirst, "0.5 Rolls 3.2", "BratTray", false)]
    public void A_tap_that_lacks_something_leads_to_a_lesson_if_the_player_could_mend_it(
        int restaurant, int lesson, string before, string tap, bool isTaught)
    {
        Game = GameDriver.InLevel(new LevelStart(1), new DriverOptions { Tutorial = true });
        Lessons.LeaveOnly(Lessons.FirstStepOf(lesson));
        Game.EnterLevel(Places.LevelOf(restaurant) with { Upgrades = Upgrades.Full, Change = Quieten });
        Play(before);
        Game.Tap(tap);
        Assert.Equal(isTaught ? lesson : 0, BeginnerGuideManager.CurrentID);
    }

    [Theory]
    [InlineData("Rice LotusRoots", true)]
    [InlineData("Prawns 3.2 TempuraPot1 LotusRoots", false)]
    public void Whoever_uses_lotus_roots_before_there_are_prawns_needs_no_lesson_in_them(string taps, bool isKnown)
    {
        const int LotusLesson = 2263;
        Visit(Ramen);
        Play(taps);
        Assert.Equal(isKnown, PlayerRuntimeData.IsOptionalBegginerGuideFinished(LotusLesson));
    }
}
