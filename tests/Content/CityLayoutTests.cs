/*
 * Lays out a small drawn town and checks where level buttons, ships and scattered houses end up.
 * The constructor writes the drawings to a temporary project and builds a MapGround on them; each
 * test then changes the shared city description and asks LevelPath, ShipRoute or MapProps for the
 * result. The expected numbers follow from the shapes in the drawing, so the two have to be
 * changed together. Dispose lets go of the ground before the folder is deleted.
 */
using Harborbite.Content;
using Harborbite.Content.Cities;
using Harborbite.Engine.Templates;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Content;

/// <summary>A town of 4000 by 1500 with the sea below it, one street, one park, and a path with a gap.</summary>
public sealed class CityLayoutTests : IDisposable
{
    private readonly string project = Directory.CreateTempSubdirectory("harborbite-test-").FullName;
    private readonly ContentBuild build;
    private readonly MapGround ground;

    private readonly CityDescription city = new()
    {
        Id = 2,
        Ground = "map-2/ground",
        Building = [new() { At = new(500, 900), LevelsFrom = new(0, 1000) }, new() { At = new(2500, 900), LevelsFrom = new(2000, 1000) }],
    };

    public CityLayoutTests()
    {
        // The drawings have to be in the folder of this build before the ground is made from them.
        build = new ContentBuild(project, Path.Combine(project, "cache"));
        Directory.CreateDirectory(build.PathOf("art/map-2"));
        File.WriteAllText(build.PathOf("art/map-2/house.svg"), "<svg viewBox='0 0 160 200'/>");
        File.WriteAllText(build.PathOf("art/map-2/ground.svg"), """
            <svg>
              <path id="ground-land" d="M0 0H4000V1500H0Z"/>
              <path id="ground-parks" d="M3000 0H4000V600H3000Z"/>
              <g id="ground-streets" fill="none"><path d="M1500 0V900" stroke-width="100"/></g>
              <g id="ground-promenade" fill="none"><path d="M0 1000H1390M2000 1000H3840" stroke-width="100"/></g>
            </svg>
            """);
        ground = new MapGround(build, city, new SourcePlace("city.xml"));
    }

    public void Dispose()
    {
        ground.Dispose();
        TempFolder.Delete(project);
    }

    [Fact]
    public void Each_building_s_levels_begin_where_it_says_and_none_lies_in_the_gap()
    {
        List<Vector2> places = LevelPath.Places(city, ground);

        // Ten levels are spread evenly over each stretch of path, 20 from its ends: (1390 - 40) /
        // 9 = 150 and (3840 - 2000 - 40) / 9 = 200.
        int[] expected = [.. Enumerable.Range(0, 10).Select(i => 20 + 150 * i), .. Enumerable.Range(0, 10).Select(i => 2020 + 200 * i)];
        Assert.Equal(expected, places.Select(place => (int)MathF.Round(place.X)));
        Assert.Empty(LevelPath.Mistakes(city, places));
    }

    /// <summary>
    /// Beginning at 700 puts the second building's buttons among those of the first. A building at
    /// 1150 has its plot across the path, which runs at 1000.
    /// </summary>
    [Theory]
    [InlineData(700, 900, "are too close")]
    [InlineData(2000, 1150, "lies on the plot")]
    public void Buttons_that_crowd_each_other_or_a_building_are_mistakes(float levelsFromX, float buildingY, string expected)
    {
        city.Building[1].LevelsFrom = new Vector2(levelsFromX, 1000);
        city.Building[1].At = new Vector2(2500, buildingY);

        Assert.Contains(LevelPath.Mistakes(city, LevelPath.Places(city, ground)), mistake => mistake.Contains(expected));
    }

    [Fact]
    public void A_boat_or_a_rock_in_the_ship_s_way_is_named_and_one_beside_it_or_ashore_is_not()
    {
        // The second leg names only its end and goes on from where the first stopped, so the
        // crossing at x = 3000 is met.
        city.Leg = [new() { Through = [new(0, 2000), new(2000, 2000)] }, new() { Through = [new(4000, 2000)] }];
        city.Traveller =
        [
            new() { Picture = "crossing", Route = [new(3000, 1700), new(3000, 2300)] },
            new() { Picture = "beside", Route = [new(0, 2200), new(4000, 2200)] },
            new() { Picture = "barge", Route = [new(4250, 1950), new(4250, 2000)] },
            new() { Picture = "gull", Route = [new(0, 2000), new(4000, 2000)], Flies = true },
        ];
        // The rock at 1800 is 200 away from the ship's line and the one at 2050 only 50, so the
        // name is listed once. The hut at 1400 stands on land.
        city.Prop = [new() { Name = "rock", At = [new(500, 1800), new(1000, 2050)] }, new() { Name = "hut", At = [new(500, 1400)] }];

        // The barge keeps 250 beyond the end of the way, but at 300 wide it reaches back to 4100.
        var collisions = ShipRoute.Collisions(city, ground, picture => new Vector2(picture == "barge" ? 300 : 100, 60));

        Assert.Equal(["crossing", "barge", "rock"], collisions.Select(thing => thing.Picture));
    }

    [Fact]
    public void Scattered_houses_keep_off_water_street_park_and_plots_hide_no_path_and_are_the_same_every_time()
    {
        // Only the parks have to be named here; water, street, path and plots are avoided without
        // it.
        city.Scatter = [new() { Props = ["house"], Off = ["parks"], Room = 80 }];

        Vector2[] houses = Scattered();

        Assert.InRange(houses.Length, 100, 900);
        // The house is 160 wide, so its middle stays 80 from the edge of the land at 4000.
        Assert.DoesNotContain(houses, at => at.Y > 1510 || at.X > 3920);
        Assert.DoesNotContain(houses, at => at is { X: > 1380 and < 1620, Y: < 900 } or { X: > 3000, Y: < 650 });
        // The forbidden strip reaches much further below the path than above it, because a house
        // 200 high stands up from its place and would cover what lies behind.
        Assert.DoesNotContain(houses, at => at is { X: < 1390 or (> 2000 and < 3840), Y: > 960 and < 1230 });
        Assert.DoesNotContain(houses, at => at is { X: > 350 and < 650, Y: > 520 and < 900 });
        Assert.Equal(houses, Scattered());
        Assert.Empty(build.Faults);
    }

    [Fact]
    public void A_rule_can_line_a_street_or_float_and_a_zone_that_is_not_drawn_is_a_fault()
    {
        city.Scatter = [new() { Props = ["house"], Beside = "streets", Room = 80 }];
        // Half the street (50) and half a house (80) make 130, the nearest that a house can stand.
        Assert.InRange(Scattered().Max(at => Math.Abs(at.X - 1500)), 130, 160);

        city.Scatter = [new() { Props = ["house"], In = "water", Apart = 500 }];
        Assert.All(Scattered(), at => Assert.True(at.Y > 1500 || at.X > 4000));

        city.Scatter = [new() { Props = ["house"], In = "meadow" }];
        Assert.Empty(Scattered());
        // Assert.Single also proves that the two rules before left no fault.
        Assert.Contains("meadow", Assert.Single(build.Faults).Message);
    }

    /// <summary>
    /// Gathers anew at each call and so follows whatever rule the test has just set.
    /// </summary>
    private Vector2[] Scattered() => [.. MapProps.Gather(build, city, ground, "city.xml").Select(prop => prop.Place)];
}
