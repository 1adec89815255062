/*
 * Adds up rewards by kind and tells whether their sum exceeds the limits. Add sorts each reward
 * into one of four totals, which IsTooHigh and ToString read.
 */
using Harborbite.ConfigureTable;
using Harborbite.Items;

namespace Harborbite.Playtest.Calendar;

/// <summary>What the live game has paid in one week.</summary>
public sealed class Income
{
    private const int MaxDiamonds = 100;
    private const int MaxBoosters = 40;
    private const int MaxHeartMinutes = 180;

    private int gold;
    private int diamonds;
    private int boosters;
    private double heartMinutes;

    /// <summary>
    /// A total equal to its limit still passes, and gold has none.
    /// </summary>
    public bool IsTooHigh => diamonds > MaxDiamonds || boosters > MaxBoosters || heartMinutes > MaxHeartMinutes;

    public void Add(Reward reward)
    {
        BoosterInfoTable items = CDManager.Table<BoosterInfoTable>();
        if (reward.Item == Reward.Gold)
            gold += reward.Count;
        else if (reward.Item == Reward.Diamonds)
            diamonds += reward.Count;
        else if ((EItemType)items.GetPropEffectType(reward.Item) == EItemType.IT_SuperHeart)
            heartMinutes += (double)reward.Count * items.GetImmortality(reward.Item) / TimeSpan.SecondsPerMinute;
        else if (!Booster.IsCurrency(reward.Item))
            boosters += reward.Count;
    }

    public override string ToString() => $"{gold} gold, {diamonds} diamonds, {boosters} boosters, {heartMinutes:0} min of endless hearts";
}
