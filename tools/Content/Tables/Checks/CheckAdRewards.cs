using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>What advertisements pay is a range, and their chances are percentages.</summary>
public sealed class CheckAdRewards : TableCheck
{
    protected override void Check()
    {
        foreach (var kind in Rows<Adsrewardtypeinfo>())
        {
            Require(kind.probability is >= 0 and <= 100, kind, "probability is from 0 to 100");
            Require(kind.rewards.TrueForAll(reward => reward.range is [var min, var max] && min <= max), kind, "a range is least and most");
        }
    }
}
