/*
 * Tests a breakfast kitchen in which one bake supplies three bread boards, and a single slicer
 * passes one loaf at a time to the plates. The constructor enters the level before each test. The
 * taps then run in order, and the rows are compared as text.
 */
namespace Harborbite.Tests.Restaurants;

public sealed class MunichBreakfastTests : KitchenPlay
{
    private const string Bake = "Stove1 3.2 Stove1";

    public MunichBreakfastTests() => Visit(27);

    [Theory]
    [InlineData($"{Bake} RyeBoard 1.2 Hams Slicer1 Gherkins Hams Gherkins", "BreadPlates", "1 4 5||")]
    [InlineData($"{Bake} TinBoard 1.2 Slicer1 Hams Cheeses PlaitBoard 1.2 Slicer1 Honeycombs Pears", "BreadPlates", "2 6|3 8 9|")]
    [InlineData("Sausages Sausages 3.2 Kettles1 Kettles2 Radishes Mustard Rolls Radishes Mustard", "Bowls", "10 11 12 13|10 11|")]
    [InlineData("EggPans2 3.2 EggPans2", "EggCups", "14||")]
    public void Taps_build_the_dishes(string taps, string row, string slots)
    {
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void One_bake_fills_what_is_missing_on_all_three_boards_each_with_its_own_bread()
    {
        Play($"{Bake} TinBoard");
        Assert.Equal(("1|1|1", "2|2|", "3|3|3"), (Contents("RyeLoaves"), Contents("TinLoaves"), Contents("PlaitLoaves")));

        // Only the tin board lacks a loaf, so the second bake adds one there and leaves nothing on
        // the stove.
        Play(Bake);
        Assert.Equal(("1|1|1", "2|2|2", "3|3|3", ""),
            (Contents("RyeLoaves"), Contents("TinLoaves"), Contents("PlaitLoaves"), Contents("Stove")));
    }

    [Fact]
    public void The_slicer_takes_no_second_loaf_and_keeps_its_slice_while_no_plate_is_free()
    {
        // Three slices fill the plates. The plait loaf then occupies the slicer, so the TinBoard
        // tap is refused and the last Slicer1 tap leaves the 3 in it.
        Play($"{Bake} RyeBoard 1.2 Slicer1 RyeBoard 1.2 Slicer1 TinBoard 1.2 Slicer1 PlaitBoard TinBoard 1.2 Slicer1");
        Assert.Equal(("1|1|2", "3"), (Contents("BreadPlates"), Contents("Slicer")));
    }
}
