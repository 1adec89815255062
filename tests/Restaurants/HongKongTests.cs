/*
 * Taps through three kitchens, chosen by number, and compares their rows as text. Two longer tests
 * watch timing: one lets a single guest order two rolls and taps quickly, the other follows
 * bottles as they travel to a tea machine and back. Both use `WaitUntil` to reach a certain state,
 * because their next step makes sense only in that state.
 */
using Harborbite.ConfigureTable;
using Harborbite.Kitchen.Description;
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using Harborbite.Restaurants.HongKong;

namespace Harborbite.Tests.Restaurants;

public sealed class HongKongTests : KitchenPlay
{
    private const int NightSnack = 8, Desserts = 9, MorningTea = 10;

    /// <summary>
    /// In the mango case three taps on Mango give only two 5s, because the first comes too early.
    /// </summary>
    [Theory]
    [InlineData(NightSnack, "Noodles 4 Pots1 Spicy Curry Greens", "Bowls", "1 3 4||")]
    [InlineData(NightSnack, "Batter 5 Irons1 StrawberryIce MangoIce", "Rack", "6 7 8||")]
    [InlineData(Desserts, "Milk 5 MilkPot1 Yams", "Coconuts", "1 3|1|1")]
    [InlineData(Desserts, "PuddingPot Mango MangoCutter 4 Mango Mango Orange", "Coupes", "4 5|4 5|4")]
    [InlineData(Desserts, "Batter Batter 3 Pans1 Pans2 Chocolate Kiwis Berries Cream", "Plates", "9 10 13|9 10 12|")]
    [InlineData(Desserts, "Batter Batter 3 Pans1 Plates1 Cream Pans2 Cream Plates1 0.3 Kiwis Chocolate", "Plates", "9 10 11|9 13|")]
    [InlineData(MorningTea, "Wrappers Pork Sheets Filling Board1 4 Oven1 Crab Crab", "DumplingBaskets", "4 5|4 5|4 5 6")]
    [InlineData(MorningTea, "Sheets Pork Board1 1 Oven1", "RollBaskets", "1 2|1 2|1 2")]
    [InlineData(MorningTea, "Radish 9 Pans1 Pans1 3 Pans1 Chilli", "Plates", "9 10||")]
    public void Taps_build_the_dishes(int restaurant, string taps, string row, string slots)
    {
        Visit(restaurant);
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void Quick_taps_at_a_pile_serve_one_by_one_also_after_a_tap_when_nobody_was_hungry()
    {
        const int Rolls = 6031001;
        Game = GameDriver.InLevel(new LevelStart(1));
        Game.EnterLevel(Places.LevelOf(MorningTea) with { Upgrades = Upgrades.Full, Change = OrderTwoRolls });
        // The steamer tap comes before the guest, so all three baskets must stay full, and it must
        // not spoil the taps that follow.
        Play("Sheets Pork Board1 1 Oven1 2 RollSteamer");
        Assert.Equal(3, Filled("RollBaskets"));
        Game.WaitUntil(() => Shop.CusManager.CurOnSeatCustomer.Any(guest => guest.IsShowMenuOver));
        DoubleTap("RollSteamer");
        Assert.Equal((2, 0), (PlayerLevelData.CurProductCount, PlayerLevelData.CurAbandonCount));

        static void OrderTwoRolls(LevelInfo level)
        {
            level.orders.fixedOrders = [[Rolls, Rolls]];
            level.limits = new Limits { visitors = 1 };
            // Leaves time to steam the rolls and make the early tap before the only guest arrives.
            level.orders.startWait = 15;
            level.orders.minWait = 60;
            level.orders.maxWait = 60;
        }
    }

    [Fact]
    public void Bottles_take_turns_at_the_machine_and_one_emptied_on_its_way_back_still_finds_home()
    {
        Visit(NightSnack);
        var bottles = Shop.Row("Bottles");
        Vector2 machine = Game.Find<MilkyTeaInTurnCtrl>("TeaMachine").BottleWaitPos;
        foreach (var (index, bottle) in bottles.Slots.Index())
        {
            Game.WaitUntil(() => bottle.Node.LocalPosition == machine);
            // Bottles behind the current one must still be empty, which shows that the machine
            // fills them one at a time, in row order.
            Assert.All(bottles.Slots.Skip(index + 1), waiting => Assert.Equal(0, waiting.Poured));
        }

        var last = bottles.Slots[^1];
        Game.WaitUntil(() => last.IsReady);
        // Gives the full bottle a moment to leave the machine, so that it is emptied on its way
        // back.
        Game.Seconds(0.1);
        last.DestroyCurrentProduct(IsDouble: false);
        Game.WaitUntil(() => last.Node.LocalPosition == machine);
        Play("wait");
        Assert.Equal(bottles.Spec.At.Select(KitchenDescription.ToScene), bottles.Slots.Select(bottle => bottle.Node.LocalPosition));
        Assert.False(Game.IsShown("TeaMachine/Tea"));
    }
}
