using Harborbite.ConfigureTable;

namespace Harborbite.Items;

/// <summary>An item and its amount: what is offered, paid and shown. <see cref="Wallet"/> pays it.</summary>
public readonly record struct Reward(int Item, int Count)
{
    /// <summary>Above 0 on an offer whose amount is drawn when it is paid: from <see cref="Count"/> up to this.</summary>
    public int UpTo { get; init; }

    /// <summary>The currencies. Star tickets have no row in the item table, and so a number that no row can have.</summary>
    public const int Gold = (int)EProp.EP_PropGolds, Diamonds = (int)EProp.EP_PropDiamonds, Hearts = (int)EProp.EP_PropHeart,
        YachtGold = (int)EProp.EP_PropYGolds, Tickets = -1;

    /// <summary>What a reward package holds; nothing for an unknown one.</summary>
    public static IReadOnlyList<Reward> Package(int id) =>
        [.. CDManager.Table<DailyBonusInfoTable>().GetBonusItemsByTreasureID(id)?.Select(row => new Reward(row.itemId, row.param)) ?? []];

    /// <summary>What others have told, as far as it gives something, and something that there is.</summary>
    public static IReadOnlyList<Reward> FromOutside(IEnumerable<Reward> rewards) =>
        [.. rewards.Where(reward => reward.Count > 0 && CDManager.Table<BoosterInfoTable>().GetInfoItem(reward.Item) is not null)];

    /// <summary>The same rewards, each item once.</summary>
    public static IEnumerable<Reward> Sum(IEnumerable<Reward> rewards) =>
        rewards.GroupBy(reward => reward.Item, (item, same) => new Reward(item, same.Sum(reward => reward.Count)));
}
