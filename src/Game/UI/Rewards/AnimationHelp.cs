using Harborbite.ConfigureTable;

namespace Harborbite.UI.Rewards;

/// <summary>
/// Shows rewards and flies their icons to the counters. It changes no count: the caller grants first, and the counters catch up as the
/// icons land. A callback that waits for a landing comes at once if nothing flies.
/// </summary>
public static partial class AnimationHelp
{
    private const float FlightSeconds = 0.7f;
    private const int FlightOrder = 150;
    private const int SingleItemOrder = 158;
    private const int GoldPerIcon = 50;
    private const int DiamondsPerIcon = 10;

    /// <summary>From this amount on, a handful of icons stands for all.</summary>
    private const int ManyItems = 9;

    /// <summary>Opens the reward panel with a gift box.</summary>
    /// <param name="giftAnimIdx">The box's colour, a <see cref="CommonRewardPanelBoxColor"/>.</param>
    public static void ShowGiftRewardsAnimNew(
        IReadOnlyList<int> propIds, IReadOnlyList<int> propCount, int giftAnimIdx,
        Action? callback = null, Action? flyEndCallBack = null, Action? ShowGiftCallback = null) =>
        UIManager.OpenPanel(Common.RewardsPanel, new UIParam
        {
            ["ids"] = propIds,
            ["counts"] = propCount,
            ["showBox"] = true,
            ["giftIdx"] = giftAnimIdx,
            ["callback"] = callback,
            ["flyEndCallBack"] = flyEndCallBack,
            ["ShowGiftCallback"] = ShowGiftCallback,
        });

    /// <summary>Shows the items of a reward package in a gift box; nothing for an unknown package.</summary>
    public static void ShowGiftRewardsAnimNew(
        int treasureID, int giftAnimIdx, Action? callback = null, Action? flyEndCallBack = null, Action? ShowGiftCallback = null)
    {
        if (CDManager.Table<DailyBonusInfoTable>().GetBonusItemsByTreasureID(treasureID) is not { } items)
            return;
        (List<int> ids, List<int> counts) = (items.ConvertAll(item => item.itemId), items.ConvertAll(item => item.param));
        ShowGiftRewardsAnimNew(ids, counts, giftAnimIdx, callback, flyEndCallBack, ShowGiftCallback);
    }

    /// <param name="endCallBack">Comes once for every item that flies, when its last icon lands.</param>
    public static void ShowTaskRewardsAnim(
        Node rewardParent, IReadOnlyList<Node?> targets, IReadOnlyList<int> itemIds, IReadOnlyList<int> itemCounts, FlyItemData? data,
        Action? endCallBack)
    {
        List<(int Id, RewardFlyItem Icon)> lastIcons =
            FlyItems(rewardParent, itemIds, itemCounts, data, id => GetTarget(id, targets), IconsFor);
        foreach ((int id, RewardFlyItem icon) in lastIcons)
            icon.SetFlyEndCallBack(Common.ActivityCurrencyArray.Contains(id) ? CountTokens + endCallBack : endCallBack);
        if (lastIcons.Count == 0)
            endCallBack?.Invoke();

        static int IconsFor(int id, int amount) =>
            GetRewardType(id) is RewardType.Gold or RewardType.YGold ? Handful() : amount < ManyItems ? amount : Rng.Looks.Next(5, 8);
    }

    public static void ShowTaskRewardsAnim(
        Node rewardParent, IReadOnlyList<Node?> targets, IReadOnlyList<int> itemIds, IReadOnlyList<int> itemCounts, FlyItemData? data) =>
        FlyItems(rewardParent, itemIds, itemCounts, data, id => GetTarget(id, targets), AmountOrHandful);

    public static void ShowTaskRewardsAnimToGeneralHud(
        Node rewardParent, IReadOnlyList<int> itemIds, IReadOnlyList<int> itemCounts, FlyItemData? data) =>
        FlyItems(rewardParent, itemIds, itemCounts, data, UIManager.GetGeneralHudCurrencyTargetByItemID, AmountOrHandful);

    public static void ShowShopBuyItemAnim(IReadOnlyList<int> itemIds, IReadOnlyList<int> itemCounts, Node? itemTrans = null)
    {
        var data =
            new FlyItemData { startOrder = FlightOrder, isShopBuy = itemTrans is not null, shopPropPos = itemTrans?.Position ?? default };
        if (RewardTargets.IsEventHome)
            ShowTaskRewardsAnimToGeneralHud(RewardTargets.Top, itemIds, itemCounts, data);
        else
            ShowTaskRewardsAnim(RewardTargets.Top, RewardTargets.OfShop, itemIds, itemCounts, data);
    }

    /// <summary>A few icons of one item, from an object to the city's status bar.</summary>
    public static void ShowSingleItemFlyAnim(int propId, int num, Node item, Action? callback = null)
    {
        var data = new FlyItemData { startOrder = SingleItemOrder, endOrder = SingleItemOrder, isAd = true };
        ShowTaskRewardsAnim(item, RewardTargets.OfCity, [propId], [Math.Clamp(num, 1, 5)], data, callback);
    }

    /// <summary>One icon for each heart that was bought or received.</summary>
    public static void ShowBoughtHeartFlyToHud(Node Prante, int itemId, int Count, Action? callback = null) =>
        CallOnLanding(Scatter(Prante, itemId, Count), callback);

    /// <summary>The gold and the diamonds of a reward package; its other items do not fly.</summary>
    public static void ShowBonusItemFromTrans(Node parentTrans, IReadOnlyList<BonusItem> BonusItems, Action? callback = null)
    {
        RewardFlyItem? last = null;
        foreach (BonusItem item in BonusItems)
            last = Scatter(parentTrans, item.itemId, IconsOfCurrency(item.itemId, item.param)) ?? last;
        CallOnLanding(last, callback);
    }

    /// <summary>The slot machine's winnings, to the yacht's status bar. Returns the seconds that this takes.</summary>
    public static float ShowSlotRewardsPanelAnim(RewardType type, int itemid, Vector2 itemPos, bool isAward)
    {
        int icons = type == RewardType.Prop ? 1 : Rng.Looks.Next(3, 6);
        var data = new FlyItemData { startOrder = FlightOrder, isShopBuy = isAward, shopPropPos = itemPos };
        for (int i = 0; i < icons; i++)
            GetTaskRewardFlyItem(RewardTargets.Top, data).fillItemInfo(type, itemid, durationTime: 0.9f, DelayOf(i));
        return DelayOf(icons) + 2;
    }

    private static Action CountTokens => static () => Global.BeginJumpNum(RewardType.Multifarious);

    private static float DelayOf(int icon) => (icon + 2) / 10f;

    private static int Handful() => Rng.Looks.Next(3, 8);

    private static int AmountOrHandful(int id, int amount) => amount < ManyItems ? amount : Handful();

    private static int IconsOfCurrency(int id, int amount) => GetRewardType(id) switch
    {
        RewardType.Gold => amount / GoldPerIcon,
        RewardType.Diamond => amount / DiamondsPerIcon,
        _ => 0,
    };

    private static void CallOnLanding(RewardFlyItem? icon, Action? callback)
    {
        if (icon is null)
            callback?.Invoke();
        else
            icon.SetFlyEndCallBack(callback);
    }

    /// <summary>Returns the last icon of every item that flies.</summary>
    private static List<(int Id, RewardFlyItem Icon)> FlyItems(
        Node parent, IReadOnlyList<int> ids, IReadOnlyList<int> amounts, FlyItemData? data, Func<int, Node?> targetOf,
        Func<int, int, int> iconsFor)
    {
        WaitingFlyItems.Clear();
        parent.Active = true;
        List<(int, RewardFlyItem)> lastIcons = [];
        foreach ((int index, (int id, int amount)) in ids.Zip(amounts).Index())
        {
            if (FlyIcons(id, iconsFor(id, amount), targetOf(id), () => GetTaskRewardFlyItem(parent, data, index)) is { } last)
                lastIcons.Add((id, last));
        }
        return lastIcons;
    }

    private static RewardFlyItem? Scatter(Node parent, int id, int icons) =>
        FlyIcons(id, icons, GetTarget(id, RewardTargets.OfScene), () => GetTaskRewardFlyItem(parent, new() { startOrder = FlightOrder }));

    /// <summary>Sends the icons of one item off, one after another. Returns the last, if any flies.</summary>
    private static RewardFlyItem? FlyIcons(int id, int icons, Node? target, Func<RewardFlyItem> create)
    {
        RewardFlyItem? last = null;
        for (int i = 0; i < icons && target.IsAlive(); i++)
        {
            last = create();
            last.FillInfo(GetRewardType(id), id, target, FlightSeconds, DelayOf(i));
        }
        return last;
    }
}
