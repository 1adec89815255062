/*
 * Carries the offer from the campaign's JSON, whose keys must match these property names, to the
 * save and back.
 */
namespace Harborbite.Offers;

/// <summary>The growth package as it is announced.</summary>
public sealed class GrowthPackageBasicData
{
    public string? title { get; set; }
    public int missionUID { get; set; }
    public string? startDate { get; set; }
    public string? endDateForPurchase { get; set; }
    public string? productId { get; set; }
    public int basicRewardId { get; set; }
    public int basicRewardCount { get; set; }
    public int discount { get; set; }
    /// <summary>
    /// Index 0 is day 1, and the length gives the number of days.
    /// </summary>
    public List<int> dailyRewardAmountList { get; set; } = [];
    public List<int> finalRewardIdsList { get; set; } = [];
    public List<int> finalRewardAmountList { get; set; } = [];
}
