/*
 * Plays short scenes in a running restaurant and checks which sounds can be heard at a given
 * moment. IsHeard asks about one sound right now, while HeardUntil samples the signals as the game
 * runs and keeps the order in which they began. Opening a restaurant and tapping come from the
 * base class, so a test calls Open or Visit before it touches Shop or Game.
 */
using Harborbite.Core.Sound;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;
using Harborbite.Tests.Restaurants;

namespace Harborbite.Tests.Kitchen;

public sealed class KitchenSoundTests : KitchenPlay
{
    private const int PutDown = 1059, Bell = 1032, Alarm = 1061, Burnt = 1053, Bin = 1074, Door = 1089, Refusal = 1024,
        Pouring = 1057;

    private static readonly IReadOnlyList<int> signals = [PutDown, Bell, Alarm, Burnt, Bin];

    [Fact]
    public void A_cake_is_heard_at_each_step_from_the_batter_to_the_bin()
    {
        Open(9);
        Game.Seconds(8);
        var tray = Shop.Row("Trays").Slots[0];

        Game.Tap("Batter");
        Assert.Equal([PutDown, Bell, Alarm, Burnt], HeardUntil(tray.ProductIsBurned));
        DoubleTap("Trays1");
        Assert.True(IsHeard(Bin));
    }

    [Fact]
    public void Juice_pours_only_while_the_level_runs_and_rings_no_bell()
    {
        Open(9);
        Game.Seconds(8);
        int pouring = Scenes.Find<DrinkInTurnAniCtrl>()!.Sound;
        TmProductContainer cup = Shop.Row("Cups").Slots[0];

        // Emptying the cup makes it fill again, so the test hears a pour whatever state the cup
        // was in.
        cup.DestroyCurrentProduct(IsDouble: false);
        Game.Seconds(0.2);
        Assert.True(IsHeard(pouring));
        Game.TapAndSettle("PauseBtn");
        Assert.False(IsHeard(pouring));
        Game.Tap("PauseReturnGameBtn");
        Game.WaitUntil(() => IsHeard(pouring));

        // Bell is among the signals, so an empty list up to the full, silent cup shows that none
        // rang.
        Assert.Empty(HeardUntil(() => cup.IsReady && !IsHeard(pouring)));
    }

    [Fact]
    public void Barrels_that_pour_side_by_side_are_heard_until_the_last_is_done()
    {
        Visit(26);
        var first = Game.Find("GingerBarrel").Require<CountDownMachine>();
        var last = Game.Find("GrapeBarrel").Require<CountDownMachine>();
        Play("GingerBarrel 1 GrapeBarrel");

        Game.WaitUntil(() => !first.IsWorking);
        Play("0.2");
        Assert.True(last.IsWorking && IsHeard(Pouring));
        Game.WaitUntil(() => !last.IsWorking);
        Play("0.2");
        Assert.False(IsHeard(Pouring));
    }

    [Fact]
    public void The_milk_cooler_is_heard_as_it_shuts_and_as_it_opens()
    {
        Visit(17);
        Game.Tap("Fridge");
        Game.WaitUntil(() => IsHeard(Door));
        // Without this wait for silence the next wait would end at once, on the sound of the door
        // still shutting.
        Game.WaitUntil(() => !IsHeard(Door));
        Assert.Equal(0, Filled("Bottles"));
        Game.WaitUntil(() => IsHeard(Door));
        Play("0.2");
        Assert.Equal(3, Filled("Bottles"));
    }

    [Fact]
    public void A_knuckle_that_finds_no_spit_makes_no_sound()
    {
        Visit(26);
        Play("Knuckles Knuckles Knuckles 2");
        foreach (string station in new[] { "Sauerkraut", "Knuckles" })
        {
            Game.Tap(station);
            Assert.Equal(station == "Sauerkraut", IsHeard(Refusal));
            // Two seconds let the refusal at Sauerkraut die away, or it would still be heard when
            // Knuckles is tapped.
            Game.Seconds(2);
        }
    }

    /// <summary>
    /// A sound without an audio source counts as not heard, because the pattern does not match
    /// null.
    /// </summary>
    private static bool IsHeard(int sound) => VoiceManager.GetAudioSourceByIndex(sound) is { IsPlaying: true };

    /// <summary>The signals in the order in which they were first heard.</summary>
    private List<int> HeardUntil(Func<bool> isOver)
    {
        List<int> heard = [];
        Game.WaitUntil(() =>
        {
            // Union keeps earlier sounds in place and appends only new ones, so a repeated sound
            // counts once. Signals first heard in the same check follow the order of the signals
            // list.
            heard = [.. heard.Union(signals.Where(IsHeard))];
            return isOver();
        });
        return heard;
    }
}
