/*
 * Checks the endless run of levels that TournamentLevelGenerator draws from the newest
 * restaurants. Run asks one generator for the places 0, 1, 2 and so on, and the tests compare
 * neighbouring places, whole runs of equal seeds, and the end of a long run. The source rows are
 * shared by all generators of a test, so they must come out unchanged.
 */
using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Tests.Level;

public sealed class TournamentTests
{
    private const int NewestRestaurant = 7;

    /// <summary>
    /// Restaurants 5 to 7 with 70 levels each. The failure rate climbs with the level, from 26 to
    /// 95, so a jump in difficulty can be read from it.
    /// </summary>
    private readonly Dictionary<int, List<LevelInfo>> restaurants = Enumerable.Range(5, 3).ToDictionary(
        region => region,
        region => Enumerable.Range(1, 70).Select(level => new LevelInfo
        {
            id = region * 100 + level,
            region = region,
            lvl = level,
            failureRate = 25 + level,
            goals = { gold = 100 },
            limits = { timer = 60 },
            orders = { minSpawn = 4, maxSpawn = 5 },
            rewards = { diamond = 2 },
        }).ToList());

    [Fact]
    public void The_run_opens_at_home_and_has_its_rhythm()
    {
        var run = Run(seed: 1, length: 60);

        Assert.Equal(NewestRestaurant, run[0].region);
        // Place 0 is left out, as it has no predecessor and 0 % 6 would make it a challenge.
        foreach (var (place, level) in run.Index().Skip(1))
        {
            var isChallenge = place % 6 == 0;
            // A challenge swaps the gold goal for a time goal that grows by 10: place 6 asks for
            // 100, place 12 for 110.
            Assert.Equal(isChallenge ? (0, 90 + place / 6 * 10, true, true) : (100, 0, false, false),
                (level.goals.gold, level.goals.time, level.limits.noBurn, level.orders.minSpawn > 4));
            Assert.True(isChallenge || level.region != run[place - 1].region, $"place {place} stays in the restaurant");
            if (place % 4 == 0 && !isChallenge)
                Assert.InRange(level.failureRate - run[place - 1].failureRate, 20, 100);
        }
        // The generator changes goals and rewards for the run, so it has to work on copies of the
        // rows.
        Assert.All(restaurants.Values.SelectMany(rows => rows), row => Assert.Equal((100, 2), (row.goals.gold, row.rewards.diamond)));
    }

    [Fact]
    public void A_seed_repeats_the_run_which_ends_in_a_round_of_the_hardest_levels()
    {
        var run = Run(seed: 5, length: 400);

        Assert.Equal(run.Select(level => level.id), Run(seed: 5, length: 400).Select(level => level.id));
        Assert.NotEqual(run.Select(level => level.id), Run(seed: 6, length: 400).Select(level => level.id));
        // Levels 61 to 70 of three restaurants make a round of 30, and from there on the same
        // round repeats in the same order.
        Assert.Equal(run[^60..^30].Select(level => level.id), run[^30..].Select(level => level.id));
        Assert.All(run[^30..], level => Assert.True(level is { lvl: > 60, rewards.diamond: 1 }));
        Assert.Equal(0, run[1].rewards.diamond);
    }

    /// <summary>
    /// The rows cover 5 to 7 only, so both 4 and 8 must be refused when the generator is built.
    /// </summary>
    [Theory]
    [InlineData(4)]
    [InlineData(NewestRestaurant + 1)]
    public void Without_enough_restaurants_there_is_no_tournament(int newest) =>
        Assert.ThrowsAny<ArgumentException>(() => new TournamentLevelGenerator(1, newest, restaurants));

    /// <summary>
    /// The generator is created once, before the first place is asked for, and then serves all
    /// places in order.
    /// </summary>
    private List<LevelInfo> Run(int seed, int length) =>
        [.. Enumerable.Range(0, length).Select(new TournamentLevelGenerator(seed, NewestRestaurant, restaurants).GenerateLevel)];
}
