/*
 * Plays levels of real kitchens and checks what their devices show, at which moment and for how
 * long. Shows is the common base: it hands the city to KitchenPlay, tells which clip is moving at
 * a path, and holds the timing check that both cities use. A test opens a level first, then acts
 * through taps, short play scripts or direct calls on the shop, lets game time pass and looks at
 * nodes by path. Times are chosen just before and just after an expected change, so altering a
 * duration in a kitchen can fail a test here.
 */
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Seeing;
using Harborbite.Restaurants.LosAngeles;
using Harborbite.Tests.Restaurants;

namespace Harborbite.Tests.Kitchen;

/// <summary>What the devices of the real kitchens show while they work.</summary>
public static class DeviceShowTests
{
    public abstract class Shows(int city) : KitchenPlay(city)
    {
        /// <summary>The clip that is seen moving at a path below the kitchen; null for none.</summary>
        protected string? Moving(string path) =>
            Scenes.Find($"Kitchen/{path}")?.Get<Puppet>() is { IsPlaying: true } puppet ? puppet.Current!.Name : null;

        /// <summary>
        /// Checks that a clip runs for the given seconds of unpaused time. For 2 s: 0.1 s before
        /// the pause and 1.7 s after it make 1.8 s, when the clip must still move; 0.4 s later, at
        /// 2.2 s, it must be gone. The 20 s of pause are far longer than the clip, so a pause that
        /// failed to hold it would show.
        /// </summary>
        protected void AssertLastsThroughAPause(int level, string tap, string path, string clip, double seconds)
        {
            Open(level, Upgrades.Full);
            Game.Tap($"Kitchen/{tap}");
            Game.Seconds(0.1);
            Shop.GameLogicPauseClick(true);
            // The position is read a little after the pause began, so that the comparison is
            // between two moments that both lie inside it.
            Game.Seconds(0.1);
            float position = Game.Find<Puppet>($"Kitchen/{path}").Position;
            Game.Seconds(20);
            Assert.Equal(position, Game.Find<Puppet>($"Kitchen/{path}").Position);

            Shop.PausedContinueClick();
            Game.Seconds(seconds - 0.3);
            Assert.Equal(clip, Moving(path));
            Game.Seconds(0.4);
            // Passes when nothing moves any more and also when another clip has taken over.
            Assert.NotEqual(clip, Moving(path));
        }
    }

    public sealed class LosAngeles() : Shows(city: 1)
    {
        [Theory]
        [InlineData(10, "Batter", "Batter/Body/Picture", "jiaomianhu", 2)]
        [InlineData(40, "SaladMachine", "SaladMachine/Cut", "work", 2)]
        public void A_show_lasts_its_time_and_waits_through_a_pause(int level, string tap, string path, string clip, double seconds) =>
            AssertLastsThroughAPause(level, tap, path, clip, seconds);

        [Fact]
        public void An_oven_door_opens_for_dough_and_stays_open_as_long_as_a_cake_can_be_taken()
        {
            Open(10, Upgrades.Full);
            var doors = Game.Find<CupCakeOpenAndCloseAni>("Oven");
            Play("Batter");
            Game.Seconds(1);
            Assert.True(doors.IsShut(0));

            // The door opens for the dough within two frames and is shut again half a second
            // later, while the food is still cooking.
            Game.Tap("Kitchen/Batter");
            Game.Frames(2);
            Assert.False(doors.IsShut(0));
            Game.Seconds(0.5);
            Assert.True(doors.IsShut(0));

            // A finished cake holds the door open, with no time limit checked. After the cake is
            // taken the door stays open for a moment, then shuts within half a second.
            Game.WaitUntil(() => Shop.Row("Trays").Slots[0].IsReady);
            Game.Frames(2);
            Assert.False(doors.IsShut(0));
            Game.Tap("Kitchen/Trays/Trays1");
            Game.Frames(2);
            Assert.False(doors.IsShut(0));
            Game.Seconds(0.5);
            Assert.True(doors.IsShut(0));

            // No tray or station is touched here, so it is the booster flag that makes the shut
            // door open.
            PropManager.IsUseCutDownCookTime = true;
            Game.Frames(2);
            Assert.False(doors.IsShut(0));
        }

        [Fact]
        public void The_shaker_dances_for_each_new_cocktail_and_a_door_opens_when_its_shrimp_is_thrown_away()
        {
            Open(70);
            // The cups have to be full and the shaker at rest first, or the clip seen later could
            // belong to the filling at the start of the level. Emptying one cup then calls for
            // exactly one new cocktail.
            Play("wait");
            Assert.Null(Moving("CocktailBar/Shaker"));
            Shop.Row("Cups").Slots[0].DestroyCurrentProduct(IsDouble: false);
            Play("Shrimp");
            Assert.Equal("work", Moving("CocktailBar/Shaker"));

            var door = Game.Find<Image>("Ports1/Door");
            Assert.EndsWith("closed-1", door.Sprite!.Name);
            // A double tap throws the shrimp away, and the picture is compared at once, without
            // letting further time pass.
            DoubleTap("Ports1");
            Assert.EndsWith("open-1", door.Sprite!.Name);
        }

        [Fact]
        public void The_flame_on_a_clock_flickers_until_the_food_is_taken()
        {
            Open(10);
            Play("Batter wait");
            Node flame = Game.Find("Trays1/CountDown/Dial/Burn/Clock_Fire_Img");
            Assert.True(Moves());
            Play("Trays1");
            Assert.False(Moves());

            // Compares the scale over five frames, because a single look cannot tell a flickering
            // flame from a still one.
            bool Moves()
            {
                Vector2 before = flame.Scale;
                Game.Frames(5);
                return flame.Scale != before;
            }
        }

        [Fact]
        public void The_bin_is_empty_for_the_first_throw_only_and_shuts_again()
        {
            Open(10);
            List<string> seen = [];
            // Even rounds throw something in, odd rounds only wait. The bin is therefore seen 0.3
            // s after a throw, when it is open, and 0.6 s after it, when it has shut. The second
            // throw shows bin-full where the first showed bin-open.
            for (int i = 0; i < 4; i++)
            {
                if (i % 2 == 0)
                    TrashBinContrl.Instance!.ChangeTrashBinSkin();
                Game.Seconds(0.3);
                seen.Add(Game.Find<Image>("Kitchen/Bin").Sprite!.Name);
            }

            Assert.Equal(["bin-open", "bin-closed", "bin-full", "bin-closed"], seen);
        }

        /// <summary>
        /// Cherries present themselves at level 7, not at level 8, and a tap at level 7 ends the
        /// presentation. Beef at level 11 has none even though nobody touched it.
        /// </summary>
        [Theory]
        [InlineData(7, "Cherries", false, true)]
        [InlineData(7, "Cherries", true, false)]
        [InlineData(8, "Cherries", false, false)]
        [InlineData(11, "Beef", false, false)]
        public void A_station_presents_itself_in_the_level_that_brings_it_unless_it_was_touched(
            int level, string name, bool tap, bool shows)
        {
            Open(level);
            if (tap)
                Game.Tap($"Kitchen/{name}");
            Game.Seconds(1);

            Assert.Equal(shows, Game.Find($"Kitchen/{name}").GetBelow<NewDeviceAnimHandle>() is not null);
        }
    }

    /// <summary>
    /// Starts from city 2, but several tests replace the game or visit another kitchen to reach a
    /// device that city 2 does not serve.
    /// </summary>
    public sealed class London() : Shows(city: 2)
    {
        [Theory]
        [InlineData(60, "Eggs", "EggPans/EggPans1/CookEgg", "jidan", 0.8)]
        [InlineData(90, "Slicer", "Slicer/Loaf", "work", 1)]
        [InlineData(90, "Urn", "Cups/Cups3/Tea", "shui", 2)]
        public void A_show_lasts_its_time_and_waits_through_a_pause(int level, string tap, string path, string clip, double seconds) =>
            AssertLastsThroughAPause(level, tap, path, clip, seconds);

        [Fact]
        public void The_rays_of_several_new_devices_cover_none_of_them()
        {
            Game = GameDriver.InLevel(new LevelStart(32, City: 6) { Change = Quieten });
            Game.Seconds(1);
            // The list runs from back to front, so a lower index lies further behind. The last ray
            // must come before the first graphic of a device that is not itself part of a
            // presentation. The lower bound of 0 makes the test fail if no ray is found at all,
            // since the search then gives -1.
            List<Graphic> drawn = [.. Sight.BackToFront()];
            int lastRay = drawn.FindLastIndex(graphic => graphic.Node.GetAbove<NewDeviceAnimHandle>() is not null);
            int firstDevice = drawn.FindIndex(
                graphic => graphic.Node.GetAbove<NewDeviceAnimHandle>() is null && graphic.Node.GetAbove<TmDevice>() is not null);
            Assert.InRange(lastRay, 0, firstDevice);
        }

        [Theory]
        [InlineData(6, 2, "Grill", "Bays")]
        [InlineData(2, 33, "SausageStove", "SausagePans")]
        public void The_doors_of_a_new_grill_and_a_new_hobs_pans_bounce_with_it(int city, int level, string machine, string places)
        {
            Game = GameDriver.InLevel(new LevelStart(level, City: city) { Change = Quieten });
            Game.Seconds(0.8);
            // The doors or pans hang on a node of their own beside the machine, so they have to be
            // animated along with it. At 0.8 s both are off their normal scale; at 3.8 s the parts
            // must be back at scale one and at their zero position, or they would no longer fit
            // the machine.
            Node parts = Game.Find($"Kitchen/{places}");
            Assert.NotEqual(Vector2.One, Game.Find($"Kitchen/{machine}").Scale);
            Assert.NotEqual(Vector2.One, parts.Scale);

            Game.Seconds(3);
            Assert.Equal(Vector2.One, parts.Scale);
            Assert.Equal(Vector2.Zero, parts.LocalPosition);
        }

        [Fact]
        public void Fruit_falls_only_into_empty_bowls()
        {
            Open(60, Upgrades.Full);
            // Fills the middle bowl beforehand. Slots count from 0 and node names from 1, so slot
            // 1 is Bowls2, the null in the expected list. In the end three bowls are full: this
            // one and the two that the machine filled.
            Shop.MakeRestaurantProduct(Shop.Row("Bowls").Slots[1], 9, IsAchievement: false);
            Play("FruitMachine");
            Game.Seconds(3);
            Assert.Equal(["jishuiguo", null, "jishuiguo"], Enumerable.Range(1, 3).Select(bowl => Moving($"Bowls/Bowls{bowl}/SalaDB")));

            Game.Seconds(0.4);
            Assert.False(Game.IsShown("SalaDB"));
            Assert.Equal(3, Filled("Bowls"));
        }

        [Fact]
        public void A_fruit_machine_is_filled_anew_after_its_work_and_not_when_the_level_begins()
        {
            Open(60, Upgrades.Full);
            // Looked at before anything is tapped, since a refill at the start of the level would
            // be wrong.
            Assert.Null(Moving("FruitMachine/Body/Picture"));
            Play("FruitMachine 3");
            Assert.Equal("refill", Moving("FruitMachine/Body/Picture"));
        }

        [Fact]
        public void Food_that_is_drawn_with_its_press_leaves_that_as_large_as_it_will_lie_on_its_plate()
        {
            Visit(22);
            Play("Parcel 0.5 Parcel 0.5 Parcel 0.5 Parcel 5");
            Game.Tap("Press");
            Game.Frames();
            // One frame after the tap the food already belongs to the plate's slot though it is
            // still on its way, so its scale at departure can be read there and compared with the
            // scale at rest.
            Node haupia = Shop.Row("HaupiaPlates").Slots[0].GetIngredientGroup()!;
            float leaving = haupia.Scale.X;
            Game.Seconds(1);
            Assert.Equal(haupia.Scale.X, leaving);
        }

        [Fact]
        public void An_oven_shuts_behind_the_food_and_not_before_it()
        {
            Open(90, Upgrades.Full);
            Game.Tap("Dough");
            // The tray must still look open 0.1 s after the tap and be shut at 0.2 s. Shutting
            // earlier would close the oven in front of food that is still arriving.
            Game.Seconds(0.1);
            Assert.False(Game.IsShown("Trays1/Shut2"));
            Game.Seconds(0.1);
            Assert.True(Game.IsShown("Trays1/Shut2"));
        }

        [Fact]
        public void A_pot_is_there_while_its_food_is_on_the_way()
        {
            Visit(17);
            Game.Tap("Crabs");
            // Checks each of 20 frames, because a gap between the idle and the working picture
            // could last a single frame and would be missed by one later look.
            for (int i = 0; i < 20; i++)
            {
                Game.Frames();
                Assert.True(Game.IsShown("CrabPot1/Body/Picture/Idle") || Game.IsShown("CrabPot1/Body/Picture/Working"));
            }
        }

        [Fact]
        public void A_teapot_is_always_somewhere_and_never_in_two_places()
        {
            Visit(10);
            // Lets the first round of pouring end, so that the pot stands on its stove before a
            // cup is emptied to send it off again.
            Game.Seconds(6);
            Node standing = Game.Find<DrinkInTurnAniCtrl>("TeaStove").Standing!;
            Assert.True(standing.Active);
            Shop.Row("Cups").Slots[0].DestroyCurrentProduct(IsDouble: false);
            for (int i = 0; i < 400; i++)
            {
                Game.Frames();
                // The pot that moves and the pot that stands are two nodes. Exactly one may be
                // visible: both would be two pots, neither would be none. The 400 frames cover the
                // way out and the way back.
                Assert.NotEqual(Game.IsShown("TeaStove/Teapot"), standing.Active);
            }
            Assert.True(standing.Active);
        }

        [Fact]
        public void The_bottle_goes_round_the_glasses_and_later_straight_to_the_one_that_was_emptied()
        {
            Open(90, Upgrades.Full);
            var bar = Game.Find<DrinkInTurnAniCtrl>("Cooler");
            List<int> visited = [];
            for (int i = 0; i < 3; i++)
            {
                Game.Seconds(0.9);
                visited.Add(bar.Cup);
                // While the bottle is at glass i, the glasses after it must still be empty, which
                // shows that they are filled one by one and not together.
                Assert.All(bar.SlotTarget.Skip(i + 1), glass => Assert.Equal(0, glass.Poured));
            }
            Assert.Equal([0, 1, 2], visited);
            Game.Seconds(1);
            Assert.False(Game.IsShown("Cooler/Bottle"));

            // With all glasses full, emptying the middle one must bring the bottle directly to
            // index 1, without passing index 0 first.
            bar.SlotTarget[1].DestroyCurrentProduct(IsDouble: false);
            Game.Seconds(1);
            Assert.Equal(1, bar.Cup);
            Assert.Equal("daoshuixunhuan", Game.Find<Puppet>("Cooler/Bottle").Current?.Name);
        }

        [Fact]
        public void A_glass_that_is_emptied_while_the_jug_pours_into_another_gets_its_turn()
        {
            Visit(24);
            Play("Blender");
            var bar = Game.Find<DrinkInTurnAniCtrl>("Blender");
            Game.Seconds(8);
            bar.SlotTarget[0].DestroyCurrentProduct(IsDouble: false);
            // Waits until the jug has turned to glass 0, so that glass 1 is emptied in the middle
            // of that pouring. The request must be remembered: the next glass after 0 has to be 1.
            while (bar.Cup != 0)
                Game.Frames();
            bar.SlotTarget[1].DestroyCurrentProduct(IsDouble: false);
            while (bar.Cup == 0)
                Game.Frames();
            Assert.Equal(1, bar.Cup);
        }

        [Fact]
        public void The_booster_ends_all_pouring_and_lets_none_begin()
        {
            Open(90, Upgrades.Full);
            Play("Urn");
            PropManager.IsUseCutDownCookTime = true;
            Game.Frames(2);
            // Asks for a pour outright after the booster has ended the running ones. The request
            // must come to nothing, so both the bottle and the tea have to be hidden.
            Game.Find<DrinkInTurnAniCtrl>("Cooler").DrinkMachineDoSth(DrinkInTurnAniCtrl.NextFreeCup);

            Assert.False(Game.IsShown("Cooler/Bottle") || Game.IsShown("Cups1/Tea"));
        }
    }
}
