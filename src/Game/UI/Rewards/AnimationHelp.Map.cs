namespace Harborbite.UI.Rewards;

// The flights that start at a given place: on the win screen, on the map, in a calendar.
public static partial class AnimationHelp
{
    private const float LevelDelay = 0.3f;
    private const int TargetsOfLevel = 4;

    /// <summary>
    /// A level's rewards. They fly at once with <paramref name="stayPos"/>; without it they burst out on the map and wait.
    /// </summary>
    /// <param name="itemPosList">
    /// Where gold, diamonds, ticket, key and tokens start; the last place serves for those that have none.
    /// </param>
    public static void ShowLevelRewardsAnim(
        Node rewardParent, IReadOnlyList<Node?> targets, IReadOnlyList<Vector2> itemPosList, int golds, int diamonds, int star, int key,
        bool stayPos, int tokensId = 0, int tokensCount = 0)
    {
        WaitingFlyItems.Clear();
        if (targets.Count < TargetsOfLevel)
            return;
        rewardParent.Active = true;

        for (int i = 0, coins = golds > 0 ? Handful() : 0; i < coins; i++)
            Send(RewardType.Gold, slot: 0, targets[0], LevelDelay + 0.06f * i);
        if (diamonds > 0)
            Send(RewardType.Diamond, slot: 1, targets[1]);
        if (star > 0)
            Send(RewardType.Ticket, slot: 2, targets[2]);
        if (key > 0)
            Send(RewardType.Key, slot: 3, targets[3]);
        if (tokensCount > 0)
            Send(RewardType.Multifarious, slot: 4, targets.ElementAtOrDefault(TokenTarget))?.SetFlyEndCallBack(CountTokens);

        RewardFlyItem? Send(RewardType type, int slot, Node? target, float delay = LevelDelay)
        {
            if (!target.IsAlive())
                return null;
            Vector2 start = itemPosList.ElementAtOrDefault(Math.Min(itemPosList.Count - 1, slot));
            RewardFlyItem icon = GetLevelRewardFlyItem(rewardParent, start, isNeedRandom: !stayPos, stayPos, isMapPos: true);
            icon.FillInfo(type, tokensId, target, FlightSeconds, delay, needJump: !stayPos, stayPos);
            return icon;
        }
    }

    /// <summary>A level's rewards burst out of the chosen level's button on the map.</summary>
    public static void ShowLevelRewardsAnim(Node rewardParent, IReadOnlyList<Node?> targets, int golds, int diamonds, int star, int key) =>
        ShowLevelRewardsAnim(rewardParent, targets, [RewardTargets.SelectedLevelPosition], golds, diamonds, star, key, stayPos: false);

    /// <summary>Boosters of one kind, from a level's button to the bag. The callback does not wait for them.</summary>
    public static void ShowItemFromSelBtn(Vector2 itemPos, IReadOnlyList<int> propIds, int propCount, Action? callback = null)
    {
        Node? target = GetTarget(propIds[0], RewardTargets.OfCity);
        for (int i = 0; i < propCount && target.IsAlive(); i++)
        {
            GetLevelRewardFlyItem(RewardTargets.Top, itemPos, isNeedRandom: false, isStayPos: false, isMapPos: true)
                .FillInfo(RewardType.Prop, propIds[0], target, FlightSeconds, LevelDelay + 0.16f * i, FromLevBtn: true);
        }
        callback?.Invoke();
    }

    /// <summary>The login calendar's rewards, from their slot. The callback does not wait for them.</summary>
    public static void ShowItemFronDailySignIN(
        Node parent, Vector2 itemPos, IReadOnlyList<int> propIds, IReadOnlyList<int> propCount, Action? callback = null)
    {
        FlyAFewOfEach(parent, itemPos, propIds, propCount, id => GetTarget(id, RewardTargets.OfScene), scale: 1);
        callback?.Invoke();
    }

    /// <summary>A yacht task's rewards, all to the counter of city gold. The callback does not wait for them.</summary>
    public static void ShowRewardFlyItemTask(
        Node parent, Vector2 itemPos, IReadOnlyList<int> propIds, IReadOnlyList<int> propCount, Action? callback = null)
    {
        FlyAFewOfEach(parent, itemPos, propIds, propCount, _ => RewardTargets.InHome(RewardType.Gold), SmallIcon);
        callback?.Invoke();
    }

    /// <summary>Trails without icons.</summary>
    public static void ShowGrowthPackageAnim(Node target, Vector2 origin, float duration, float delay, int count)
    {
        for (int i = 0; i < count; i++)
            GetLevelRewardFlyItem(target, origin, isNeedRandom: false, isStayPos: true)
                .FillInfo(RewardType.None, target, duration, delay + 0.1f * i);
    }

    private static void FlyAFewOfEach(
        Node parent, Vector2 start, IReadOnlyList<int> ids, IReadOnlyList<int> amounts, Func<int, Node?> targetOf, float scale)
    {
        foreach ((int id, int amount) in ids.Zip(amounts))
            FlyIcons(id, Math.Clamp(IconsOfCurrency(id, amount), 1, 5), targetOf(id), Create);

        RewardFlyItem Create()
        {
            RewardFlyItem icon = GetLevelRewardFlyItem(parent, start, isNeedRandom: false, isStayPos: true);
            icon.Node.Scale = new(scale);
            return icon;
        }
    }
}
