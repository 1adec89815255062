/*
 * Runs the same checks over the kitchens listed in the content, and some over hand-picked rows.
 * Tests open a kitchen and walk its description (Shop.Kitchen) beside the live rows and nodes, so
 * a kitchen added to the list is checked without new code. LayReady and the two SetToWork methods
 * put food straight into slots, which spares a test the taps that would cook it. What they lay
 * comes from the plates in Shop.Flow or from a machine's needs, so it suits the kitchen's own
 * rules.
 */
using Harborbite.Core;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Kitchen.Rules;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Seeing;

namespace Harborbite.Tests.Restaurants;

/// <summary>What holds for every kitchen that the content has, or for all of a kind.</summary>
public sealed class EveryKitchenTests : KitchenPlay
{
    /// <summary>The gap between two clicks of somebody who thinks that the first was not heard.</summary>
    private const double Impatience = 0.25;

    /// <summary>
    /// Bounds the loop that fills up the rows behind a slot; without it, a row that always finds
    /// room would hang the test.
    /// </summary>
    private const int MaxPortionsAhead = 20;

    public static TheoryData<int> Restaurants => [.. Places.ReadList(Places.Restaurants)];

    [Theory]
    [MemberData(nameof(Restaurants))]
    public void The_cook_serves_every_dish_at_the_lowest_and_highest_upgrades_also_after_random_taps(int restaurant)
    {
        foreach (var upgrades in new[] { Upgrades.AsSaved, Upgrades.Full })
        {
            Game?.Dispose();
            Game = GameDriver.InLevel(new LevelStart(1));
            AssertServesEveryDish(Places.LevelOf(restaurant) with { Upgrades = upgrades });
        }
        // The last round had full upgrades, so each row must have reached the last entry of its
        // slot counts.
        Assert.All(Shop.Rows, row => Assert.Equal(Shop.Kitchen.SlotsOf(row.Spec)[^1], row.Slots.Count));
    }

    [Theory]
    [MemberData(nameof(Restaurants))]
    public void Something_stands_where_a_device_will_come_and_gives_way_to_it(int restaurant)
    {
        Game = GameDriver.InLevel(new LevelStart(1));
        // 0 is the start of the levels and 1 the end, so the room is seen both before and after
        // devices have come.
        foreach (double progress in new[] { 0.0, 1 })
        {
            Game.EnterLevel(Places.LevelOf(restaurant, progress));
            Node room = Scenes.Find(KitchenDescription.SceneObject)!;
            foreach (var fixture in Shop.Kitchen.Stations.Concat<FixtureSpec>(Shop.Kitchen.Machines.Where(machine => machine.IsSeen)))
            {
                // A part whose Until names the fixture stands in for it. Exactly one of the two
                // may be there: an active part and no node, or a node and no active part.
                bool isCovered = Shop.Kitchen.Parts.Exists(part => part.Until == fixture.Name && room.Child(part.Name!).Active);
                Assert.True(Shop.NodeOf(fixture) is null == isCovered, $"{fixture.Name} at {progress:P0} of the levels");
            }
            List<Rect> cloths = [.. room.AllBelow<Image>().Where(SpreadCovers.IsCloth).Where(cloth => cloth.Enabled)
                .Select(cloth => cloth.Node.WorldRect)];
            // An enabled cloth may not lie over the centre of an area that takes touches.
            Assert.All(room.AllBelow<HitArea>(), area =>
                Assert.DoesNotContain(cloths, cloth => cloth.Contains(area.Node.LocalToWorld(area.Bounds.Center))));
        }
    }

    [Theory]
    [MemberData(nameof(Restaurants))]
    public void Two_impatient_clicks_leave_good_food_where_it_is(int restaurant)
    {
        Visit(restaurant);
        // Leaves out rows that serve, stack, have HandsOn set or lead nowhere; slots whose handle
        // takes no touch are skipped below.
        foreach (var row in Shop.Rows.Where(row => row.Spec is { Serves: false, Stacks: false, HandsOn: false, Onto: not [] }))
        {
            var slot = row.Slots[0];
            Node handle = row.HandleOf(slot);
            if (handle.Get<TouchResponser>() is null)
                continue;

            // The kitchens of the first cities, and a few pots elsewhere, give good food up, but only to clicks that are meant.
            bool isSafe = Shop.Kitchen.ThrowingFrom(row.Spec) is Throwing.Never or Throwing.Burnt or Throwing.Unfinished;
            int portions = 0;
            // Each pass lays a ready portion and clicks twice. While the next row has room, the
            // portion leaves and the slot is empty again; the loop ends with the first portion
            // that has to stay, which is the case under test.
            while (slot.IsEmpty())
            {
                Assert.True(portions < MaxPortionsAhead, $"{row.Spec.Name} always finds room");
                portions++;
                LayReady(row, slot);
                Game.Tap(handle);
                // Where good food can be given up, the clicks are 0.25 seconds apart, slow enough
                // not to count as a meant double tap.
                Game.Seconds(isSafe ? 0.1 : Impatience);
                Game.Tap(handle);
                Game.Seconds(0.5);
                Assert.True(PlayerLevelData.CurAbandonCount == 0, $"Food is thrown out of {row.Spec.Name}");
            }
        }
    }

    [Theory]
    [InlineData(3, "Shrimp", "Ports", "ShrimpPlates")]
    [InlineData(17, "Eggs", "EggBaskets", "EggBowls")]
    public void Food_that_gets_done_between_two_quick_clicks_is_not_thrown_away(int restaurant, string station, string row, string next)
    {
        Visit(restaurant);
        Play(station);
        var slot = Shop.Row(row).Slots[0];
        // Stops with under 0.1 seconds of work left, so the food is about to get done when the
        // clicks come.
        Game.WaitUntil(() => slot.GetRemainWorkTime() < 0.1);
        DoubleTap($"{row}1");
        Assert.Equal((0, 1), (PlayerLevelData.CurAbandonCount, Filled(next)));
    }

    [Theory]
    [InlineData(2, "Bowls")]
    [InlineData(4, "IceCups")]
    [InlineData(5, "PuddingSlots")]
    [InlineData(6, "Bowls")]
    public void A_click_on_a_bowl_in_a_machine_starts_that_while_any_is_empty(int restaurant, string row)
    {
        Visit(restaurant);
        Play($"{row}2 wait");
        Assert.Equal(3, Filled(row));

        // Now bowl 1 is empty and bowl 2 full, and the click on the full one must still start the
        // machine.
        Shop.Row(row).Slots[0].DestroyCurrentProduct(IsDouble: false);
        Play($"{row}2 wait");
        Assert.Equal(3, Filled(row));
    }

    [Theory]
    [MemberData(nameof(Restaurants))]
    public void The_booster_against_burning_glows_wherever_something_burns(int restaurant)
    {
        Visit(restaurant);
        foreach (var row in Shop.Rows.Where(row => Shop.Kitchen.Burns(row.Spec)))
        {
            // The glow may sit on a machine that holds the row or on the first slot. It is
            // searched among hidden nodes too, and a machine without a node is passed over.
            var machines = Shop.Kitchen.Machines.Where(machine => machine.Row == row.Spec.Name).Select(Shop.NodeOf);
            Assert.Contains(
                machines.Append(row.Slots[0].Node), device => device?.AllBelow<DevicesGlowHandle>(includeHidden: true) is [_, ..]);
        }
    }

    [Theory]
    [MemberData(nameof(Restaurants))]
    public void Every_device_is_heard_as_it_begins_to_work(int restaurant)
    {
        Visit(restaurant);
        // Gives devices that start by themselves time to get done, so that their start can be
        // heard afresh.
        Play("10");
        List<string> silent = [];
        foreach (var row in Shop.Rows.Where(row => row.Spec.Cooks || row.Spec.Finishes != Trigger.Never))
            Listen(row.Spec, () => SetToWork(row));
        foreach (var machine in Shop.Kitchen.Machines.Where(machine => machine is { Makes: > 0 } or { Gauge: not null }))
            Listen(machine, () => SetToWork(machine));
        Assert.Empty(silent);

        void Listen(SourceSpec device, Func<bool> setToWork)
        {
            VoiceManager.StopAllSound();
            Game.Seconds(0.1);
            // The order counts: setToWork must act before the sounds are looked at, and its false
            // means that no sound is expected from this row.
            if (setToWork() && !IsAnythingHeard())
                silent.Add(device.Name);
            Game.Seconds(3);
        }
    }

    [Theory]
    [MemberData(nameof(Restaurants))]
    public void Whatever_passes_by_is_out_of_view_before_it_comes_again(int restaurant)
    {
        const float Frame = 1 / 30f, Leap = 0.45f, Glimpse = 0.01f;
        Visit(restaurant);
        foreach (var passer in Scenes.Find(KitchenDescription.SceneObject)!.Children.Select(part => part.Get<Puppet>()).OfType<Puppet>())
        {
            // Without a looping clip the length is 0 and the loop below does nothing.
            float length = passer.Current is { Loop: true } clip ? clip.Length : 0;
            for (float time = 0; time < length; time += Frame)
            {
                // The remainder joins the end to the start: in a clip of 2 seconds, 1.98 is
                // compared with about 0.013.
                float next = (time + Frame) % length;
                Assert.False(
                    Vector2.Distance(PlaceAt(time), PlaceAt(next)) > Leap && IsSeenAt(time) && IsSeenAt(next),
                    $"{passer.Node.Name} leaps after {time:0.0} s");
            }

            bool IsSeenAt(float time)
            {
                // Moves the puppet first, since the measure looks at where it stands now.
                PlaceAt(time);
                return Sight.Measure([passer.Node]).Share > Glimpse;
            }

            Vector2 PlaceAt(float time)
            {
                passer.Position = time;
                passer.Advance(0);
                return passer.Bounds.Transform(passer.Node.ToWorld).Center;
            }
        }
    }

    [Theory]
    [InlineData(19, "Cups")]
    [InlineData(20, "Glasses")]
    [InlineData(21, "Glasses")]
    [InlineData(22, "Cups")]
    [InlineData(23, "Jars")]
    [InlineData(28, "Glasses")]
    [InlineData(29, "Glasses")]
    [InlineData(30, "Glasses")]
    public void A_drink_that_is_thrown_away_is_poured_again(int restaurant, string row)
    {
        Visit(restaurant);
        Play("wait");
        DoubleTap($"{row}2");
        var cups = Shop.Row(row).Slots;
        Assert.Equal(1, PlayerLevelData.CurAbandonCount);
        Assert.Same(cups[1], Assert.Single(cups, cup => cup.Working));

        Play("wait");
        Assert.All(cups, cup => Assert.True(cup.IsReady));
    }

    /// <summary>Puts food into a slot that could go on from there.</summary>
    private void LayReady(SlotRow row, TmProductContainer slot)
    {
        // Takes the first plate of this row that the rules let move on; First throws if there is
        // none.
        var plate = Shop.Flow.Plates.First(plate => plate.Row == row.Spec && Shop.Kitchen.Rules.CanMoveOn(plate));
        Lay(slot, plate.Held, isFresh: plate.Doneness == Doneness.Raw, isFinished: true);
    }

    private void Lay(TmProductContainer slot, IEnumerable<int> food, bool isFresh, bool isFinished)
    {
        foreach (int ingredient in food)
        {
            // Raw food is laid as fresh, and isFinished has no effect on it.
            if (isFresh)
                Shop.ProductManager.AddFreshTo(slot, ingredient);
            else
                Shop.ProductManager.AddTo(slot, ingredient, isFinished);
        }
    }

    /// <summary>Cups and pots that fill themselves need no more than to be emptied. False for a row whose machine does the work.</summary>
    private bool SetToWork(SlotRow row)
    {
        var slot = row.Slots[0];
        slot.DestroyCurrentProduct(IsDouble: false);
        var plate = Shop.Flow.Plates.First(plate => plate.Row == row.Spec && !Shop.Kitchen.Rules.IsUnfinished(plate));
        // A slot that fills itself gets nothing here; the others get unfinished food, so that
        // there is work left to do.
        if (!slot.FillsItself)
            Lay(slot, plate.Held, isFresh: row.Spec.KeepsRaw, isFinished: false);
        if (row.Spec.Finishes == Trigger.ByTap)
            Game.Tap(row.HandleOf(slot));
        Game.Seconds(0.05);
        // A row filled by a Make step answers false, as its sound is checked with the machine.
        return slot.Working && !Shop.Steps.Any(step => step.Kind == StepKind.Make && step.To == row.Spec);
    }

    private bool SetToWork(MachineSpec machine)
    {
        // A machine that makes nothing has no slots to prepare. For the others, the slots are
        // emptied and given the needed ingredients as finished, so that the work can start.
        foreach (var slot in machine.Makes > 0 ? Shop.Row(machine.Row!).Slots : [])
        {
            slot.DestroyCurrentProduct(IsDouble: false);
            machine.Needs.ForEach(ingredient => Shop.ProductManager.AddTo(slot, ingredient, finished: true));
        }
        if (!machine.Repeats)
            Game.Tap(Shop.NodeOf(machine)!);
        Game.Seconds(0.05);
        return true;
    }

    /// <summary>Anything but the answer to a tap that does nothing.</summary>
    private static bool IsAnythingHeard() => SoundIds.All.Any(sound => sound.Id is not (SoundIds.CupSound or SoundIds.NoRoom)
        && VoiceManager.GetAudioSourceByIndex(sound.Id) is { IsPlaying: true });
}
