/*
 * Checks where MapFraming.Aim points the view for a level at the origin and one building moved
 * about it: a near building leaves the aim on the level, and one 40 away draws it no further than
 * 2.6.
 */
using Harborbite.City;

namespace Harborbite.Tests.City;

public sealed class MapFramingTests
{
    private static readonly Rect level = Rect.Around(Vector2.Zero, new Vector2(2));

    /// <summary>A view 10.8 high, so that a world unit is a hundred pixels of the screen.</summary>
    [Theory]
    [InlineData(0, 2, 0, 0)]
    [InlineData(0, 5, 0, 2.8f)]
    [InlineData(9, 0, 3.4f, 0)]
    [InlineData(0, 40, 0, 2.6f)]
    [InlineData(9, 5, 3.4f, 2.6f)]
    public void The_view_shows_a_level_with_its_building_clear_of_bar_and_menu(float x, float y, float aimX, float aimY)
    {
        Rect building = Rect.Around(new Vector2(x, y), new Vector2(4, 4));

        Vector2 aim = MapFraming.Aim(level, [building], 5.4f);

        Assert.Equal(new Vector2(aimX, aimY), aim, (one, other) => Vector2.Distance(one, other) < 0.01f);
    }
}
