/*
 * Looks up the settings of an advertisement kind by scanning the rows, giving −1 or null for an
 * unknown kind.
 */
namespace Harborbite.ConfigureTable;

/// <summary>What each kind of rewarded advertisement pays, and how often.</summary>
public sealed class AdsRewardTypeInfoTable : ConfigTable<Adsrewardtypeinfo>
{
    public int GetRewardTypeByAdsType(int type) => Find(type)?.rewardType ?? -1;
    public int GetDisplayTimesByAdsType(int type) => Find(type)?.displayTimes ?? -1;
    public int GetProbabilityByAdsType(int type) => Find(type)?.probability ?? -1;
    public int GetDailyLimitByAdsType(int type) => Find(type)?.dailyLimit ?? -1;
    public List<Adsreward>? GetRewardListByAdsType(int type) => Find(type)?.rewards;

    /// <summary>
    /// Takes the first row of the kind that is long enough for the index, so an index past the end
    /// gives null. The index must not be negative.
    /// </summary>
    public Adsreward? GetRewardByAdsTypeAndIndex(int type, int index) =>
        Rows.Find(row => row.adsType == type && row.rewards.Count > index)?.rewards[index];

    private Adsrewardtypeinfo? Find(int type) => Rows.Find(row => row.adsType == type);
}
