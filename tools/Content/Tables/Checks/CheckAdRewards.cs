using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>What advertisements pay is a range, and their chances are percentages.</summary>
public sealed class CheckAdRewards : TableCheck
{
    /// <summary>The game draws from the rewards after a failed level, and from those of the lucky box, by position.</summary>
    private static int RewardsNeeded(int adsType) => adsType switch
    {
        2 => 2,
        3 => 4,
        _ => 0,
    };

    protected override void Check()
    {
        foreach (var kind in Rows<Adsrewardtypeinfo>())
        {
            Require(kind.rewards.Count >= RewardsNeeded(kind.adsType), kind, $"this kind needs {RewardsNeeded(kind.adsType)} rewards");
            Require(kind.probability is >= 0 and <= 100, kind, "probability is from 0 to 100");
            Require(kind.rewards.TrueForAll(reward => reward.range is [var min, var max] && min <= max), kind, "a range is least and most");
        }
    }
}
