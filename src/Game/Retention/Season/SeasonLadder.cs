using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;

namespace Harborbite.Retention.Season;

/// <summary>How far a score has come on the ladder.</summary>
/// <param name="nextLevel">The stage that is being worked towards.</param>
/// <param name="curExp">The points gained since the stage before it.</param>
/// <param name="curMaxExp">The points that lie between the two.</param>
/// <param name="isMax">The last ordinary stage is reached.</param>
public readonly record struct BattlePassPlayBaseInfo(int curScore, int curExp, int curMaxExp, int nextLevel, bool isMax)
{
    /// <summary>The highest stage that is reached.</summary>
    public int Reached => isMax ? nextLevel : Math.Max(0, nextLevel - 1);
}

/// <summary>The stages of one season: rows with a free and a gold reward, and a final chest on the gold track.</summary>
public sealed class SeasonLadder
{
    /// <summary>The kinds of items that mark a treasure: for the yacht, and for the heroine.</summary>
    private const int PetItem = 14, HeroineSkin = 20;

    /// <summary>Later times are no dates.</summary>
    private const long LastSecond = 253402300799;

    /// <summary>In place of something that a player can have only once, and has.</summary>
    private static readonly Reward consolation = new(Reward.Diamonds, 10);

    private readonly List<SeasonStage> stages;

    /// <exception cref="InvalidDataException">The server or the file has told nonsense.</exception>
    public SeasonLadder(GetSeasonDataResult season)
    {
        stages = season.stages ?? [];
        int score = 0;
        foreach ((int index, SeasonStage stage) in stages.Index())
        {
            if (stage?.stage != index || stage.score < score || !IsWhole(stage.freeReward) || !IsWhole(stage.ticketReward))
                throw new InvalidDataException($"Stage {index} of season {season.eventId} makes no sense.");
            score = stage.score;
        }
        if (stages.Count < 2 || season.startTime < 0 || season.endTime <= season.startTime || season.endTime > LastSecond)
            throw new InvalidDataException($"Season {season.eventId} has no ladder or no time.");
    }

    /// <summary>The last ordinary stage.</summary>
    public int Last => stages.Count - 2;

    public int Chest => stages.Count - 1;

    /// <summary>The ordinary stages whose gold reward is a treasure.</summary>
    public IEnumerable<int> Treasures => Enumerable.Range(0, Chest).Where(stage => TreasureOf(stage) is not null);

    public int? TreasureOf(int stage) =>
        stages[stage].ticketReward?.rewards?.Find(item => item.type is PetItem or HeroineSkin)?.id;

    /// <summary>The first treasure ahead, or else the last one; null for a season without any.</summary>
    public int? GetCurTreasureIndex(int reached)
    {
        int? latest = null;
        foreach (int stage in Treasures)
        {
            latest = stage;
            if (stage > reached)
                break;
        }
        return latest;
    }

    public BattlePassPlayBaseInfo ProgressAt(int score)
    {
        int next = stages.FindIndex(0, Last, stage => stage.score > score);
        if (next < 0)
            next = Last;
        int start = next == 0 ? 0 : stages[next - 1].score;
        int end = stages[next].score;
        return new(score, curExp: score - start, curMaxExp: end - start, next, isMax: next > 0 && score >= end);
    }

    /// <summary>What a stage gives. Empty where a track has nothing.</summary>
    public IReadOnlyList<Reward> RewardsOf(int stage, bool isTicket) =>
        [.. ItemsOf(stage, isTicket).Select(item => Offer(item, item.range![0], item.range[^1]))];

    /// <summary>Draws the amounts that are to be paid.</summary>
    public IReadOnlyList<Reward> Draw(int stage, bool isTicket) =>
        [.. ItemsOf(stage, isTicket).Select(item => Offer(item, DrawCount(item.range!)))];

    private static int DrawCount(IReadOnlyList<int> range) => Rng.Range(range[0], Math.Max(range[0] + 1, range[^1]));

    private static bool IsWhole(SeasonStageReward? reward) =>
        reward is null || reward.rewards?.TrueForAll(item => item is { range: [> 0, ..] }) == true;

    /// <summary>What can be had only once gives way to diamonds.</summary>
    private static Reward Offer(StageRewardItem item, int count, int upTo = 0)
    {
        bool isUnique = (item.type is PetItem or HeroineSkin) || item.id == Common.LargerHeartsItem;
        if (isUnique && PlayerRuntimeData.Owns(item.id))
            return consolation;
        return new Reward(item.id, count) { UpTo = upTo > count ? upTo : 0 };
    }

    /// <summary>The items on a track of a stage, as far as the game knows them.</summary>
    private IEnumerable<StageRewardItem> ItemsOf(int stage, bool isTicket)
    {
        SeasonStageReward? reward = isTicket ? stages[stage].ticketReward : stages[stage].freeReward;
        return (reward?.rewards ?? []).Where(item => CDManager.Table<BoosterInfoTable>().GetInfoItem(item.id) is not null);
    }
}
