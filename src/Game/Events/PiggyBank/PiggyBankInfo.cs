using System.Text.Json;
using Harborbite.Engagement;

namespace Harborbite.Events.PiggyBank;

/// <summary>The piggy bank as a campaign announces it.</summary>
/// <param name="rate">The diamonds that one won diamond puts into the bank.</param>
/// <param name="products">In rising order. The first stands for a bank that cannot be opened yet, the last for a full one.</param>
public sealed record PiggyBankInfo(string startDate, string endDate, int rate, int max, IReadOnlyList<PiggyBankProduct> products)
{
    private const int FewestTiers = 2;

    /// <exception cref="JsonException">It is no such announcement, or makes no sense.</exception>
    public static PiggyBankInfo Parse(string json)
    {
        PiggyBankInfo? info = JsonSerializer.Deserialize<PiggyBankInfo>(json);
        return info is { rate: > 0, max: > 0, products.Count: >= FewestTiers } && info.products.All(tier => tier is { name: not null })
            ? info
            : throw new JsonException("The piggy bank has no rate, no room or too few tiers.");
    }

    public DateTime Start() => CampaignJson.ToDate(startDate);

    public DateTime End() => CampaignJson.ToDate(endDate);
}

/// <summary>What the content costs from a certain stock on.</summary>
public sealed record PiggyBankProduct(string name, int min, int textId);
