using Harborbite.Items;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Level;
using Harborbite.Restaurants.Venice;

namespace Harborbite.Tests.Restaurants;

public sealed class VeniceTests : KitchenPlay
{
    private const int SquidAndPasta = 11, Pizzeria = 12, IceCream = 13;
    private const string Bake = "Firewood Pans1 Salami Pans1";

    [Theory]
    [InlineData(SquidAndPasta, "Lemons Squid Squid 3.2 SquidPots1 SquidPots2 Lemons Lemons Olives", "SquidPlates", "1 2 3|1 2|")]
    [InlineData(SquidAndPasta, "Spaghetti 3.2 PastaPots1 Mussels Basil Basil", "PastaPlates", "6 8 9||")]
    [InlineData(SquidAndPasta, "DessertCabinet DessertCabinet 2.2", "Desserts", "5|5|5")]
    [InlineData(Pizzeria, "Salami Dough Pans2 Salami Salami Pineapples Mushrooms Salami", "Pans", "1 2 6|1 2 3|")]
    [InlineData(Pizzeria, "Melons HamStand 2.2 Melons Figs Figs", "HamBoards", "7 8 9|7 9|7")]
    [InlineData(IceCream, "Mango Mango Watermelon ChocolateIce KiwiCutter 2.2 KiwiTray KiwiTray KiwiTray", "Boats", "3 4 5 6|4 6|")]
    [InlineData(IceCream, "Mango KiwiCutter 2.2 KiwiTray", "KiwiPieces", "6|6|")]
    [InlineData(IceCream, "Raspberry Batter 3.2 WaffleIron1 Sticks Raspberry Sticks Umbrellas Matcha", "Holders", "8 9 11 14|14|14")]
    [InlineData(IceCream, "CakeOven1 3.2 CakeOven1 Sauce", "CakePlates", "1 2|1|1")]
    public void Taps_build_the_dishes(int restaurant, string taps, string row, string slots)
    {
        Visit(restaurant);
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void Nothing_is_poured_while_the_game_is_paused()
    {
        Visit(SquidAndPasta);
        var glass = Shop.Row("Glasses").Slots[0];
        Game.WaitUntil(() => glass.Working);
        float left = glass.GetRemainWorkTime();

        Shop.GameLogicPauseClick(true);
        Game.Seconds(30);

        Assert.Equal(left, glass.GetRemainWorkTime());
    }

    [Fact]
    public void A_pizza_bakes_only_by_fire_and_leaves_the_oven_by_a_tap()
    {
        Visit(Pizzeria);
        var peel = Shop.Row("Peels").Slots[0];
        Vector2 outside = peel.Node.LocalPosition;
        Play("Pans1 Pans1 20");
        Assert.True(peel.Working);
        Assert.True(Game.IsShown("Firewood/ColdSign"));

        Play("Firewood 3.2");
        Assert.True(peel.IsReady);
        Assert.False(Shop.Row("Peels").CanServe(peel));

        Play("Peels1 60");
        Assert.True(Shop.Row("Peels").CanServe(peel));
        Assert.Equal(outside, peel.Node.LocalPosition);
    }

    [Fact]
    public void A_burnt_pizza_is_taken_out_and_then_thrown_away_but_a_bare_base_stays()
    {
        Visit(Pizzeria);
        Play($"{Bake} 16");
        DoubleTap("Peels1");
        Assert.Equal((1, 1), (Filled("Peels"), PlayerLevelData.CurBurnedCount));

        Play("1");
        DoubleTap("Peels1");
        Assert.Equal((0, 1), (Filled("Peels"), PlayerLevelData.CurAbandonCount));

        Play("Pans1 Pans1 Pans1 Pans1 Pans1 Pans1 Pans1 1");
        DoubleTap("Pans1");
        Assert.Equal("1||", Contents("Pans"));
        Play("Olives 1");
        DoubleTap("Pans1");
        Assert.Equal("||", Contents("Pans"));
        Assert.Equal(2, PlayerLevelData.CurAbandonCount);
    }

    [Fact]
    public void A_tub_is_dug_empty_and_freezes_full_again_or_at_once_with_the_instant_cook_booster()
    {
        Visit(IceCream);
        var tub = Game.Find<Chore>("Kitchen/Mango");
        Play("Mango Mango Mango");
        Assert.Equal("Left1", Look());

        PropManager.IsUseCutDownCookTime = true;
        Play("0.1");
        Assert.Equal("Left4", Look());

        PropManager.IsUseCutDownCookTime = false;
        Array.ForEach(["Boats1", "Boats2", "Boats3"], DoubleTap);
        Play("Mango Mango Mango");
        DoubleTap("Boats1");
        Play("Mango");
        Assert.True(tub.IsDue);
        Assert.Equal("Left0", Look());
        Play("3.2");
        Assert.False(tub.IsDue);
        Assert.Equal("Left4", Look());

        string Look() => tub.Node.Find("Body/Picture")!.Children.Single(look => look.Active).Name;
    }

    [Fact]
    public void The_fruits_share_one_knife_and_a_freezer_door_slides_to_and_fro()
    {
        Visit(IceCream);
        Play("DragonCutter LeftDoor");
        Assert.False(Game.IsShown("Kitchen/Knife"));
        Assert.False(Game.Find<IceCreamMachineDoorCtrl>("LeftDoor").IsAtNormalPos);

        Play("2.2 LeftDoor");
        Assert.True(Game.IsShown("Kitchen/Knife"));
        Assert.True(Game.Find<IceCreamMachineDoorCtrl>("LeftDoor").IsAtNormalPos);
    }
}
