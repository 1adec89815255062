using System.Text.Json;
using Harborbite.Engagement;
using Harborbite.Items;

namespace Harborbite.Retention.Jackpot;

/// <summary>The jackpot's wheels as a campaign announces them.</summary>
public sealed record JackpotInfo(string endDate, IReadOnlyList<StageInfo> stages, string? startDate = null)
{
    public const int WheelCount = 3;
    public const int SlotCount = 8;

    /// <exception cref="JsonException">It is no such announcement, or no wheel could be finished with it.</exception>
    public static JackpotInfo Parse(string json)
    {
        JackpotInfo? info = JsonSerializer.Deserialize<JackpotInfo>(json);
        return info?.stages?.Select(stage => stage.id).Order().SequenceEqual(Enumerable.Range(1, WheelCount)) == true
            && info.stages.All(stage => stage.IsWhole)
            ? info
            : throw new JsonException("The jackpot needs three wheels with eight different prizes each.");
    }

    public DateTime End() => CampaignJson.ToDate(endDate);

    public DateTime? Start() => startDate is null ? null : CampaignJson.ToDate(startDate);
}

/// <summary>One wheel.</summary>
/// <param name="levelNeeded">The wins in a row that open it.</param>
/// <param name="rewards">Clockwise.</param>
public readonly record struct StageInfo(int id, int levelNeeded, IReadOnlyList<RewardsInfo> rewards)
{
    /// <summary>The diamonds among the prizes.</summary>
    public int BigReward => rewards.FirstOrDefault(prize => prize.itemId == Reward.Diamonds).num;

    internal bool IsWhole => levelNeeded > 0 && rewards is { Count: JackpotInfo.SlotCount }
        && rewards.DistinctBy(prize => prize.itemId).Count() == JackpotInfo.SlotCount
        && rewards.All(prize => prize is { num: > 0, wt: >= 0 });

    /// <summary>The slot that a number below the sum of all weights falls to. 0 is the first slot's, whatever its weight.</summary>
    public int SlotOf(int draw)
    {
        int total = 0;
        for (int slot = 0; slot < rewards.Count; slot++)
        {
            total += rewards[slot].wt;
            if (total >= draw)
                return slot;
        }
        return 0;
    }
}

/// <summary>A prize and its share of the draws.</summary>
public readonly record struct RewardsInfo(int itemId, int num, int wt);
