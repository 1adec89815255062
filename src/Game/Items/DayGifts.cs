using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Items;

/// <summary>
/// What the player's days bring him in one series. A gift is his as soon as he is there on its day, in whatever scene, and stands in the
/// save until a panel has paid it: the oldest first, and whatever day it is by then.
/// </summary>
public sealed class DayGifts(string series)
{
    public static bool AreWaiting => All.Count > 0;

    public IEnumerable<TmSaveData.DayGift> Waiting => All.Where(gift => gift.Series == series);

    public TmSaveData.DayGift? Oldest => Waiting.FirstOrDefault();

    private static List<TmSaveData.DayGift> All => PlayerRuntimeData.SaveDataRef?.Owed.DayGifts ?? [];

    public static IReadOnlyList<Reward> RewardsOf(TmSaveData.DayGift? gift) =>
        [.. gift?.Items.Select(item => new Reward(item.Key, item.Value)) ?? []];

    /// <param name="number">Which day it is in its week or package.</param>
    /// <param name="earlier">What the days before it have brought, if its panel shows that.</param>
    public void Add(DateTime day, int number, IEnumerable<Reward> rewards, IEnumerable<int>? earlier = null)
    {
        All.Add(new()
        {
            Series = series,
            Day = SaveDates.ToText(day),
            Number = number,
            Items = Reward.Sum(rewards).ToDictionary(reward => reward.Item, reward => reward.Count),
            Earlier = [.. earlier ?? []],
        });
        PlayerRuntimeData.Save();
    }

    /// <summary>Pays the oldest gift; null if there is none. Only in a city the gold is that of the city.</summary>
    public Payment? Pay(IRewardShow? show = null)
    {
        if (Oldest is not { } gift)
            return null;
        All.Remove(gift);
        return Wallet.Pay(RewardsOf(gift), show, Scenes.Kind == SceneKind.City ? default : PayTerms.ToHighestCity);
    }
}
