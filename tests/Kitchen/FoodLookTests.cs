/*
 * Tests how food is drawn: which clip or picture it shows, where its layers lie, and how it
 * flashes, hops and rises. Most cases put ingredients into a slot or create a menu entry and then
 * turn the food layers into a string with Seen and NameOf, from back to front, so an expected
 * string checks both the choice of pictures and their order. Raise sets an ingredient's level and
 * comes before the food is made.
 */
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Save;
using SkiaSharp;

namespace Harborbite.Tests.Kitchen;

public sealed class FoodLookTests : TestKitchen
{
    private const int SaucedMeat = 6010301, SaucedPepper = 6010302;

    [Fact]
    public void Food_plays_the_clip_of_each_step_and_shows_its_picture_where_there_is_none()
    {
        PlayerRuntimeData.PlayerUpgradeDevice(Restaurant, 1);
        List<string> seen = [];
        // Each step is a delegate, and Wait returns one too, so the time passes when the loop
        // reaches the step and not while the array is being built. The fourth look finds no clip
        // for food that is done and falls back on the picture.
        foreach (var step in new Action[] { () => Play("Meat"), Wait(2), () => Play("Grill1"), Wait(2), Wait(BurnSeconds) })
        {
            step();
            seen.Add(Seen(Slot("Grill")));
        }

        Assert.Equal(["prework", "predone", "work1_2", "meat", "burn"], seen);

        Action Wait(double seconds) => () => Game.Seconds(seconds);
    }

    [Fact]
    public void Pictures_follow_the_place_the_levels_and_the_company()
    {
        // The sauce picture carries two numbers, its own level 2 and the meat's level 3. With
        // pepper the same sauce looks different, and meat has one picture for the plate and
        // another for the menu.
        Raise(Meat, 3);
        Raise(Sauce, 2);
        Put("Plates", Sauce, Meat);
        Assert.Equal("sauce-2-3 meat-sliced", Seen(Slot("Plates")));
        Assert.Equal("plate meat-icon sauce-2-3", Seen(Shop.ProductManager.CreateMenu(SaucedMeat, null)));

        Put("Grill", Pepper, Sauce);
        Assert.Equal("pepper sauces", Seen(Slot("Grill")));
        Assert.Equal("pepper sauces", Seen(Shop.ProductManager.CreateMenu(SaucedPepper, null)));
    }

    /// <summary>
    /// The room is 160 by 100 and the wished scale 0.5. A picture of 50 by 40 becomes 25 by 20 and
    /// fits. At 50 by 400 it would be 25 by 200, so it is halved again to 12.5 by 100. At 400 by 50
    /// it would be 200 by 25, so it shrinks to 160 by 20.
    /// </summary>
    [Theory]
    [InlineData(50, 40, 25, 20)]
    [InlineData(50, 400, 12.5, 100)]
    [InlineData(400, 50, 160, 20)]
    public void A_dish_lies_in_the_middle_of_its_room_and_shrinks_to_stay_within(int width, int height, float shownWidth, float shownHeight)
    {
        Node entry = Shop.ProductManager.CreateMenu(SaucedPepper, null);
        var size = new Vector2(width, height);
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(SKRect.Create(width, height));
        var shape = new SpriteShape(size, default, new Vector2(0.5f)) { Ink = new Rect(Vector2.Zero, size) };
        var picture = new Sprite("test", recorder.EndRecording(), shape);
        // All layers get the same picture at the same place off the middle, so the dish has one
        // known outline, and the result can be centred on 0, 0 only if the offset of 7, 9 is
        // evened out.
        foreach (FoodLayer layer in entry.AllBelow<FoodLayer>())
        {
            layer.Sprite = picture;
            layer.Node.Size = size;
            layer.Node.LocalPosition = new Vector2(7, 9);
        }

        entry.GetBelow<IngredientGroup>()!.FitInto(new Vector2(160, 100), 0.5f);

        Rect shown = entry.GetBelow<FoodLayer>()!.Node.WorldRect;
        Assert.Equal((shownWidth, shownHeight, 0, 0), (shown.Width, shown.Height, shown.Center.X, shown.Center.Y));
    }

    /// <summary>
    /// Level 3 gets the offset 2 because the list ends before it and its last entry is used again.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(3, 2)]
    public void The_last_offset_serves_the_levels_beyond_it(int level, float x)
    {
        Raise(Pepper, level);
        Put("Plates", Pepper);

        Assert.Equal(x, Slot("Plates").Node.GetBelow<FoodLayer>()!.Node.LocalPosition.X);
    }

    /// <summary>
    /// Berry shows how much depends on the company: with two others it is berry-2 at 50, with three
    /// it is berry-1 at 60 and half size. The order in the string is the drawing order, which can
    /// differ from the order in which the food was put down.
    /// </summary>
    [Theory]
    [InlineData(new[] { Mint }, "mint@0")]
    [InlineData(new[] { Mint, Wafer }, "mint@0 wafer@0")]
    [InlineData(new[] { Mint, Vanilla }, "mint@50 vanilla@-50")]
    [InlineData(new[] { Mint, Wafer, Berry }, "mint@-50 wafer@20 berry-2@50")]
    [InlineData(new[] { Vanilla, Berry, Mint, Wafer }, "berry-1@60x0.5 mint@0 wafer@0 vanilla@-60")]
    [InlineData(new[] { Dough, Mint }, "pizza@0 mint@0")]
    public void Layouts_place_items_by_their_rank_in_the_dish(int[] ingredients, string backToFront)
    {
        Raise(Mint, 2);
        Put("Plates", ingredients);

        // A scale of 1 is cut from the text, so "mint@0x1" reads "mint@0". The invariant format
        // keeps the decimal point in 0.5 under any system language.
        Assert.Equal(backToFront, string.Join(' ', Slot("Plates").Node.AllBelow<FoodLayer>().Select(layer =>
            FormattableString.Invariant($"{NameOf(layer)}@{layer.Node.LocalPosition.X}x{layer.Node.Scale.X}").Replace("x1", ""))));
    }

    [Theory]
    [InlineData(Meat, true)]
    [InlineData(Pepper, false)]
    public void Food_flashes_before_it_burns_unless_told_not_to_and_the_booster_calms_it(int ingredient, bool flashes)
    {
        Put("Grill", ingredient);
        Game.Seconds(3);
        Slot("Grill").ChangeProductSide();
        // Flashing belongs to the last moments before burning, so the tints are gathered only when
        // less than 2 s are left. More than one tint in ten frames counts as flashing.
        Game.WaitUntil(() => Slot("Grill").SecondsUntilBurnt < 2);
        var layer = Slot("Grill").Node.GetBelow<FoodLayer>()!;
        HashSet<Color> tints = [];
        for (int frame = 0; frame < 10; frame++)
        {
            Game.Frames();
            tints.Add(layer.Color);
        }
        Assert.Equal(flashes, tints.Count > 1);

        PropManager.IsUseNoBurn = true;
        Game.Frames(2);
        Assert.Equal(Color.White, layer.Color);
    }

    [Fact]
    public void A_dish_that_is_lifted_in_the_middle_of_its_hop_stays_lifted_until_it_is_lowered()
    {
        Game.Tap("Kitchen/Dough");
        var dish = Slot("Board").IngredientGroup!;
        // Read from the slot's place and not from the dish, which is still hopping and may have
        // another order for the moment.
        int resting = Slot("Board").DishPlace.EffectiveOrder;

        dish.ReCheckSortOrder(2);
        Game.Seconds(1);
        // Two steps up add 20 to the order, and the end of the hop must not set it back. Two steps
        // down undo the lift exactly.
        Assert.Equal(resting + 20, dish.Node.GetBelow<FoodLayer>()!.Node.EffectiveOrder);
        dish.ReCheckSortOrder(-2);
        Assert.Equal(resting, dish.Node.EffectiveOrder);
    }

    [Fact]
    public void A_topping_comes_from_its_station_and_a_dish_that_comes_from_nowhere_rises()
    {
        Game.Tap("Kitchen/Dough");
        Game.Seconds(1);
        Game.Tap("Kitchen/Cheese");
        Node topping = Slot("Board").IngredientGroup!.Items[1].Layers[0].Node;
        // Taken right after the tap, when the topping has just left. It must be nearer to the
        // cheese station than the place where the topping lies a second later.
        Vector2 start = topping.Position;
        Game.Seconds(1);
        Assert.True(Vector2.Distance(start, Game.Find("Kitchen/Cheese").Position) < Vector2.Distance(start, topping.Position));

        KitchenEffects.RiseFromGround(Slot("Board").IngredientGroup!);
        Game.Frames(2);
        // A rising dish is uncovered bit by bit: after two frames some of it shows but at most
        // half, and after a second all of it.
        Assert.InRange(topping.Require<FoodLayer>().Fill, 0.01f, 0.5f);
        Game.Seconds(1);
        Assert.Equal(1, topping.Require<FoodLayer>().Fill);
    }

    private static string Seen(TmProductContainer slot) => Seen(slot.Node);

    /// <summary>The pictures and clips of a dish, from back to front.</summary>
    private static string Seen(Node dish) => string.Join(' ', dish.AllBelow<FoodLayer>().Select(NameOf));

    /// <summary>
    /// The clip of a puppet goes before the picture; without a puppet, or with one that has no
    /// current clip, the picture's name is used without its folder.
    /// </summary>
    private static string NameOf(FoodLayer layer) => layer.Node.GetBelow<Puppet>()?.Current?.Name ?? Path.GetFileName(layer.Sprite!.Name);
}
