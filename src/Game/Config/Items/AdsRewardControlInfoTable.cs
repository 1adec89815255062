/*
 * Answers what advertisements pay in a restaurant by scanning the rows for its id, with −1 when
 * the restaurant has no row.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The gold for advertisements, by restaurant.</summary>
public sealed class AdsRewardControlInfoTable : ConfigTable<Adsrewardcontrolinfo>
{
    private readonly List<int> tempList = [];

    public int GetSingleGoldCoinByRestaurantID(int id) => Find(id)?.singleGoldCoin ?? -1;
    public int GetTotalPrizePoolByRestaurantID(int id) => Find(id)?.totalPrizePool ?? -1;
    public int GetDailyLimitByRestaurantID(int id) => Find(id)?.dailyLimit ?? -1;

    /// <summary>The list is reused by the next call.</summary>
    public List<int> GetRestaurantIDList()
    {
        // Cleared first because the one list serves each call; a caller that keeps the ids must
        // copy them.
        tempList.Clear();
        tempList.AddRange(Rows.Select(row => row.id));
        tempList.ForEach(id => Log.Info($"AdsRewardControlInfo[i] id is: {id}"));
        return tempList;
    }

    private Adsrewardcontrolinfo? Find(int id) => Rows.Find(row => row.id == id);
}
