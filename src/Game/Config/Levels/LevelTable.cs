/*
 * Answers questions about levels from rows that MakeDirectory enters into several lookups, through
 * two parallel sets of accessors. Those that take an identifier go through LevelInfos and fall
 * back to null, -1, 0 or false when the level is not held. Those that take a city, main level and
 * sub-level go through the abstract GetLevelInfo, which a derived table supplies, and have no
 * fallback. The groups by city and by region hold the same row objects as LevelInfos, so a change
 * to a row shows in each. MakeDirectory has to run before the first question; CDManager calls it
 * when it stores a table.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The lookups that the city and the festival level tables share: by identifier and by position.</summary>
public abstract class LevelTable : ConfigTable<LevelInfo>
{
    public const int SubLevelCount = 3;

    public Dictionary<int, LevelInfo> LevelInfos { get; } = [];

    /// <summary>City, then main level, then its sub-levels in order.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, List<LevelInfo>>> CityLevelInfos { get; } = [];

    /// <summary>
    /// Restaurant, then its levels in the order in which they were indexed, whatever their main
    /// level.
    /// </summary>
    public OrderedDictionary<int, List<LevelInfo>> RegionLevelInfos { get; } = [];

    /// <summary>The smallest level identifier of each restaurant.</summary>
    public Dictionary<int, int> firstRestaurantLevelDic { get; } = [];

    public override void MakeDirectory()
    {
        // Index refuses an identifier that LevelInfos already holds, so without this clearing a
        // second run would keep the old rows and drop their replacements.
        LevelInfos.Clear();
        CityLevelInfos.Clear();
        RegionLevelInfos.Clear();
        Rows.ForEach(Index);
    }

    public LevelInfo? GetLevelInfo(int id) => LevelInfos.GetValueOrDefault(id);
    public Goals? GetLevelGoal(int id) => GetLevelInfo(id)?.goals;
    public Limits? GetLevelLimit(int id) => GetLevelInfo(id)?.limits;
    public Rewards? GetLevelReward(int id) => GetLevelInfo(id)?.rewards;
    public Orders? GetLevelOrder(int id) => GetLevelInfo(id)?.orders;
    public int GetCityFromTable(int id) => GetLevelInfo(id)?.cityId ?? -1;
    public int GetMainLevelFromTable(int id) => GetLevelInfo(id)?.lvl ?? -1;
    public int GetRestaurantFromTable(int id) => GetLevelInfo(id)?.region ?? -1;
    public int NeedGoldCard(int id) => GetLevelInfo(id)?.goldCardsNeeded ?? -1;
    public int IsRecommendedUpgrade(int id) => GetLevelInfo(id)?.upgradeRecom ?? -1;
    public bool IsNoBooster(int id) => GetLevelInfo(id)?.noBooster ?? false;
    public bool IsNoAwayVistor(int id) => GetLevelLimit(id)?.noAwayVistors ?? false;
    public bool IsNoTrash(int id) => GetLevelLimit(id)?.noTrash ?? false;
    public bool IsNoBurn(int id) => GetLevelLimit(id)?.noBurn ?? false;
    public int GetLevelTime(int id) => GetLevelLimit(id)?.timer ?? -1;
    public int GetLevelVisitors(int id) => GetLevelLimit(id)?.visitors ?? -1;
    /// <summary>
    /// Taken from the goals, whereas GetLevelVisitors reads the limits; an unknown level gives 0
    /// here and -1 there.
    /// </summary>
    public int GetLevelVisitor(int id) => GetLevelGoal(id)?.visitors ?? 0;
    public int GetRewardDiamond(int id) => GetLevelReward(id)?.diamond ?? -1;
    /// <summary>
    /// A stored 25 gives 0.25. The division passes a null on, so an unknown level yields -1 itself
    /// and not -0.01.
    /// </summary>
    public float GetRewardDiamondDrop(int id) => GetLevelReward(id)?.diamondDrop / 100f ?? -1;
    public int GetRewardGoldenCard(int id) => GetLevelReward(id)?.goldCard ?? -1;
    public int GetRewardStar(int id) => GetLevelReward(id)?.star ?? -1;
    public float GetMaxWaitTime(int id) => (float)(GetLevelOrder(id)?.maxWait ?? -1);
    public float GetStartWaitTime(int id) => (float)(GetLevelOrder(id)?.startWait ?? -1);
    /// <summary>
    /// The interval is the lower end of the spawn range; maxSpawn plays no part.
    /// </summary>
    public float GetIntervalTime(int id) => (float)(GetLevelOrder(id)?.minSpawn ?? -1);
    public int GetPosiCorrection(int id) => GetLevelOrder(id)?.posiCorrection ?? -1;
    public int GetNegCorrection(int id) => GetLevelOrder(id)?.negCorrection ?? -1;

    /// <summary>The level at a position that the table holds; it is marked with the kind of map that it belongs to.</summary>
    public abstract LevelInfo GetLevelInfo(int city, int level, int subLevel);

    /// <summary>
    /// The row is used without a null check here and in the accessors below, so an override has to
    /// return one for each position it is asked for.
    /// </summary>
    public int GetLevelID(int city, int level, int subLevel) => GetLevelInfo(city, level, subLevel).id;
    public Goals GetLevelGoal(int city, int level, int subLevel) => GetLevelInfo(city, level, subLevel).goals;
    public Limits GetLevelLimit(int city, int level, int subLevel) => GetLevelInfo(city, level, subLevel).limits;
    public Rewards GetLevelReward(int city, int level, int subLevel) => GetLevelInfo(city, level, subLevel).rewards;
    public Orders GetLevelOrder(int city, int level, int subLevel) => GetLevelInfo(city, level, subLevel).orders;
    public int GetRestaurant(int city, int level, int subLevel) => GetLevelInfo(city, level, subLevel).region;
    public int NeedGoldCard(int city, int level, int subLevel) => GetLevelInfo(city, level, subLevel).goldCardsNeeded;
    public bool IsNoBooster(int city, int level, int subLevel) => GetLevelInfo(city, level, subLevel).noBooster;
    public bool IsNoAwayVistor(int city, int level, int subLevel) => GetLevelLimit(city, level, subLevel).noAwayVistors;
    public bool IsNoTrash(int city, int level, int subLevel) => GetLevelLimit(city, level, subLevel).noTrash;
    public bool IsNoBurn(int city, int level, int subLevel) => GetLevelLimit(city, level, subLevel).noBurn;
    public int GetLevelTime(int city, int level, int subLevel) => GetLevelLimit(city, level, subLevel).timer;
    public int GetLevelVisitors(int city, int level, int subLevel) => GetLevelLimit(city, level, subLevel).visitors;
    public int GetLevelVisitor(int city, int level, int subLevel) => GetLevelGoal(city, level, subLevel).visitors;
    public int GetRewardDiamond(int city, int level, int subLevel) => GetLevelReward(city, level, subLevel).diamond;
    public int GetRewardGoldenCard(int city, int level, int subLevel) => GetLevelReward(city, level, subLevel).goldCard;
    public int GetRewardStar(int city, int level, int subLevel) => GetLevelReward(city, level, subLevel).star;
    public float GetMaxWaitTime(int city, int level, int subLevel) => (float)GetLevelOrder(city, level, subLevel).maxWait;
    public float GetStartWaitTime(int city, int level, int subLevel) => (float)GetLevelOrder(city, level, subLevel).startWait;
    public float GetIntervalTime(int city, int level, int subLevel) => (float)GetLevelOrder(city, level, subLevel).minSpawn;
    public int GetPosiCorrection(int city, int level, int subLevel) => GetLevelOrder(city, level, subLevel).posiCorrection;
    public int GetNegCorrection(int city, int level, int subLevel) => GetLevelOrder(city, level, subLevel).negCorrection;

    /// <summary>The number of main levels of a city; 0 for a city without any.</summary>
    public int GetMaxLevelInCity(int city) => CityLevelInfos.GetValueOrDefault(city)?.Count ?? 0;

    /// <summary>The sub-level that pays a main level's key; 0 when none does.</summary>
    public int GetRewardGoldenCardSubLevel(int city, int level) =>
        (SubLevels(city, level)?.FindIndex(row => row.rewards.goldCard == 1) ?? -1) + 1;

    /// <summary>Whether the key of the level's main level is still ahead or won in this very sub-level.</summary>
    public virtual bool IsKeyLevel(int levelId)
    {
        // An unknown level counts as sub-level 0, which makes both comparisons below come out
        // true.
        var askedSubLevel = GetLevelInfo(levelId)?.subLvl ?? 0;
        // Without its sub-level part the identifier is a base, to which 1, 2 and 3 are added to
        // reach the sibling levels.
        var mainLevelId = levelId - LevelInfoTable.GetLevelSubID(levelId);
        for (var subLevel = 1; subLevel <= SubLevelCount; subLevel++)
        {
            // The first sub-level with a key decides: a key in sub-level 2 gives true for 1 and 2
            // and false for 3. A sibling that the table lacks yields -1 and is passed over.
            if (GetRewardGoldenCard(mainLevelId + subLevel) > 0)
                return subLevel >= askedSubLevel;
        }
        return askedSubLevel <= 1;
    }

    /// <summary>
    /// Null when the city or the main level is not held. The list is the table's own, not a copy.
    /// </summary>
    protected List<LevelInfo>? SubLevels(int city, int level) => CityLevelInfos.GetValueOrDefault(city)?.GetValueOrDefault(level);

    /// <summary>
    /// Does not add the row to Rows, so one passed in from elsewhere drops out of the level lookups
    /// at the next MakeDirectory.
    /// </summary>
    protected void Index(LevelInfo row)
    {
        // The row's own identifier is the default, since a default of 0 would win every minimum.
        // Identifiers 12 and then 11 of one restaurant store 12, then 11.
        firstRestaurantLevelDic[row.region] = Math.Min(row.id, firstRestaurantLevelDic.GetValueOrDefault(row.region, row.id));
        // Of two rows with one identifier the first stays; the second is left out of the groups
        // too, without a log entry.
        if (!LevelInfos.TryAdd(row.id, row))
            return;
        // Nothing sorts the sub-levels, yet GetRewardGoldenCardSubLevel takes list index 0 for
        // sub-level 1, so rows must arrive in sub-level order without gaps.
        CityLevelInfos.Group(row.cityId).Group(row.lvl).Add(row);
        RegionLevelInfos.Group(row.region).Add(row);
    }
}
