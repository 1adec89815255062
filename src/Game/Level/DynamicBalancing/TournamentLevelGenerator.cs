using Harborbite.ConfigureTable;
using Harborbite.Level.OrderGeneration;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>The tournament's endless run of levels, from easy to hard. The same seed gives the same run, so none of it is saved.</summary>
public sealed class TournamentLevelGenerator
{
    public const int MinRegion = 5;
    public const int MaxRegion = 30;
    public const int MinLevelFailureRate = 45;
    public const int HardLevelInterval = 4;
    public const int ChallengeLevelInterval = 6;
    public const int HardLevelFailureRateIncrease = 20;
    public const int MinRegionLevel = 20;
    public const int HardLevelPerRegion = 10;
    public const int ChallengeLevelTimeMax = 300;
    public const int ChallengeLevelTimeMin = 90;
    public const int ChallengeLevelTimeIncrease = 10;

    private const int OtherLevelFactor = 30;

    // How much further apart the guests of the shortest and of the longest challenge come.
    private const double MinRelief = 1.2;
    private const double MaxRelief = 1.7;

    // A round of the run gives this many points in this many levels.
    private const int ScorePerRound = 8;
    private const int LevelsPerRound = 6;

    private readonly Random _random;
    private readonly int _maxRegion;
    private readonly IReadOnlyDictionary<int, List<LevelInfo>> _regionLevelDict;
    private List<LevelInfo> _levelPool = [];
    private List<LevelInfo> _hardLevelPool = [];

    /// <exception cref="ArgumentException">
    /// The restaurants up to <paramref name="maxRegion"/> have too few levels that are hard enough.
    /// </exception>
    public TournamentLevelGenerator(int randomSeed, int maxRegion, IReadOnlyDictionary<int, List<LevelInfo>> regionLevelDict)
    {
        _random = new Random(randomSeed);
        _maxRegion = maxRegion;
        _regionLevelDict = regionLevelDict;
        CreateLevelPool();
    }

    /// <summary>Where in the run a player with this score stands.</summary>
    public static int ComputePoolIdxFromScore(int score) => score % ScorePerRound + score / ScorePerRound * LevelsPerRound;

    /// <summary>A copy of the level at a place of the run; after its end the hardest levels go round. Only those pay a diamond.</summary>
    public LevelInfo GenerateLevel(int level)
    {
        if (level < _levelPool.Count)
            return FixLevelInfo(_levelPool[level]);
        int beyondEnd = level - _levelPool.Count;
        return FixLevelInfo(_hardLevelPool[beyondEnd % _hardLevelPool.Count]);
    }

    private static bool IsHardEnough(LevelInfo level) => level.failureRate > MinLevelFailureRate;

    // Both sorts are stable, or a seed would not repeat its run.
    private static List<LevelInfo> SortLevelPoolByFailureRate(IEnumerable<LevelInfo> levels) =>
        [.. levels.Where(IsHardEnough).OrderBy(level => level.failureRate)];

    private static List<LevelInfo> SortLevelPoolByFailureRateDesc(IEnumerable<LevelInfo> levels) =>
        [.. levels.Where(IsHardEnough).OrderByDescending(level => level.failureRate)];

    private static int CalculateChallengeLevelTime(int number) =>
        Math.Min(ChallengeLevelTimeMin + ChallengeLevelTimeIncrease * number, ChallengeLevelTimeMax);

    private bool IsHardLevel(LevelInfo row) => _hardLevelPool.Contains(row);

    private LevelInfo FixLevelInfo(LevelInfo row)
    {
        var copy = LevelInfo.DeepClone(row);
        copy.rewards.diamond = IsHardLevel(row) ? 1 : 0;
        return copy;
    }

    private void CreateLevelPool()
    {
        CreateTournamentLevelPool();
        Shuffle(_levelPool);
        Shuffle(_hardLevelPool);
        _levelPool = SortLevelPoolByFailureRate(_levelPool);
        FixFirstLevel();
        FixLevelPool();
    }

    /// <summary>Takes all of the hardest levels, and a draw from the others.</summary>
    private void CreateTournamentLevelPool()
    {
        var regionCount = _maxRegion - MinRegion + 1;
        var hardCount = HardLevelPerRegion * regionCount;
        var candidates = SelectLevels(regionCount);
        if (regionCount < 1 || candidates.Count < hardCount)
            throw new ArgumentException($"The restaurants from {MinRegion} to {_maxRegion} have too few hard levels for a tournament.");

        _hardLevelPool = candidates[..hardCount];
        _levelPool = [.. _hardLevelPool, .. Draw(candidates[hardCount..], OtherLevelFactor * regionCount * regionCount)];
    }

    private List<LevelInfo> SelectLevels(int regionCount) =>
        SortLevelPoolByFailureRateDesc(Enumerable.Range(MinRegion, regionCount).SelectMany(LateLevels));

    private void Shuffle(List<LevelInfo> levels) => OrderGeneratorUtility.SingleShuffle(levels, _random.Next);

    private List<LevelInfo> LateLevels(int region) =>
        _regionLevelDict.GetValueOrDefault(region)?.FindAll(level => level.lvl > MinRegionLevel)
        ?? throw new ArgumentException($"Restaurant {region} has no levels.");

    private List<LevelInfo> Draw(List<LevelInfo> candidates, int maxCount)
    {
        List<LevelInfo> drawn = [];
        while (drawn.Count < maxCount && candidates.Count > 0)
        {
            var index = _random.Next(0, candidates.Count);
            drawn.Add(candidates[index]);
            candidates.RemoveAt(index);
        }
        return drawn;
    }

    /// <summary>The run opens in the player's newest restaurant.</summary>
    private void FixFirstLevel()
    {
        var openers = _regionLevelDict[_maxRegion].Where(level => level.rewards.diamond > 0 && IsHardEnough(level));
        if (_levelPool[0].region != _maxRegion && openers.MinBy(level => level.failureRate) is { } opener)
            _levelPool.Insert(0, opener);
    }

    /// <summary>Gives the run its rhythm: changing restaurants, a much harder level now and then, and challenges.</summary>
    private void FixLevelPool()
    {
        for (var index = 1; index < _levelPool.Count; index++)
        {
            var previous = _levelPool[index - 1];
            if (index % ChallengeLevelInterval == 0)
                _levelPool.Insert(index, CreateChallengeLevel(index / ChallengeLevelInterval));
            else if (index % HardLevelInterval == 0)
                BringForward(index, previous.region, previous.failureRate + HardLevelFailureRateIncrease);
            else if (_levelPool[index].region == previous.region)
                BringForward(index, previous.region, minFailureRate: 0);
        }
    }

    /// <summary>Moves up the next level of another restaurant that is hard enough. The very last always is: there is none harder.</summary>
    private void BringForward(int index, int avoidedRegion, int minFailureRate)
    {
        for (var later = index + 1; later < _levelPool.Count; later++)
        {
            var level = _levelPool[later];
            var isHardEnough = level.failureRate >= minFailureRate || later == _levelPool.Count - 1;
            if (level.region == avoidedRegion || !isHardEnough)
                continue;
            _levelPool.RemoveAt(later);
            _levelPool.Insert(index, level);
            return;
        }
    }

    /// <summary>
    /// The hardest level of some restaurant, to be survived for a time: nobody leaves, and nothing burns. What is left over may be thrown
    /// away, or a kitchen that cooks in batches could not be survived.
    /// </summary>
    private LevelInfo CreateChallengeLevel(int number)
    {
        var region = _random.Next(MinRegion, _maxRegion);
        var hardest = LateLevels(region).MaxBy(row => row.failureRate)
            ?? throw new ArgumentException($"Restaurant {region} has no level above {MinRegionLevel}.");
        var level = LevelInfo.DeepClone(hardest);
        level.goals = level.goals with { combo = 0, dishes = 0, likes = 0, gold = 0, time = CalculateChallengeLevelTime(number) };
        level.limits = level.limits with { noAwayVistors = true, noBurn = true, noTrash = false, timer = 0 };
        MakeEasier(level.orders, level.goals.time);
        return level;
    }

    /// <summary>
    /// The pace of a hard level is made for little more than a minute. Whoever has to keep it up for longer gets fewer guests, who also
    /// wait a little longer. Their orders stay as mixed for a player who keeps losing: if all wanted the simplest dish, its pan would be
    /// a bottleneck.
    /// </summary>
    private static void MakeEasier(Orders orders, int seconds)
    {
        double share = (seconds - ChallengeLevelTimeMin) / (double)(ChallengeLevelTimeMax - ChallengeLevelTimeMin);
        double relief = double.Lerp(MinRelief, MaxRelief, share);
        orders.minSpawn *= relief;
        orders.maxSpawn *= relief;
        orders.minWait *= Math.Sqrt(relief);
        orders.maxWait *= Math.Sqrt(relief);
        orders.minCmplx = orders.maxCmplx;
    }
}
