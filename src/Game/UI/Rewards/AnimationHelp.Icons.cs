using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Save;

namespace Harborbite.UI.Rewards;

// One icon: its kind, its target and where it starts.
public static partial class AnimationHelp
{
    private const string IconTemplate = Template.Folder + "UI/Rewards/RewardFlyItem";
    private const string MapBackground = "MapCanvas/MainCity/MainCityLongBg";
    private const float SmallIcon = 0.7f;
    private const float LargeIcon = 1.5f;
    private const int WaitingOrder = 99;
    private const int MapFlightOrder = 160;
    private const int EventTokenEffect = 19;
    private const int TokenTarget = 6;

    private static readonly PerStart<List<RewardFlyItem>> waiting = new(() => []);

    /// <summary>The icons that lie on the map and have not begun to fly.</summary>
    public static List<RewardFlyItem> WaitingFlyItems => waiting.Value;

    public static RewardType GetRewardType(int itemId) =>
        (CDManager.Table<BoosterInfoTable>().GetPropEffectType(itemId), (EProp)itemId) switch
        {
            (EventTokenEffect, _) => RewardType.Multifarious,
            ((int)EItemType.IT_SuperHeart, _) or (_, EProp.EP_PropHeart) => RewardType.Life,
            (_, EProp.EP_PropDiamonds) => RewardType.Diamond,
            (_, EProp.EP_PropGolds) => RewardType.Gold,
            (_, EProp.EP_PropDailyTask) => RewardType.Daily,
            (_, EProp.EP_PropFestivalTaskScore) => RewardType.FestivalTaskScore,
            (_, EProp.EP_PropYGolds) => RewardType.YGold,
            _ => RewardType.Prop,
        };

    /// <summary>Where an item flies, out of a status bar's list: gold, diamonds, tickets, bag, hearts, bag, event tokens.</summary>
    public static Node? GetTarget(int itemId, IReadOnlyList<Node?> targets)
    {
        RewardType type = GetRewardType(itemId);
        Node? first = targets.ElementAtOrDefault(0);
        Node? usual = first?.Name.Contains("PowerImg") == true ? first : targets.ElementAtOrDefault((int)type);
        return type switch
        {
            RewardType.YGold => first,
            RewardType.Daily => RewardTargets.OfDailyTasks ?? usual,
            RewardType.FestivalTaskScore => RewardTargets.OfFestivalTasks ?? usual,
            RewardType.Multifarious => targets.ElementAtOrDefault(TokenTarget) ?? usual,
            _ => usual,
        };
    }

    /// <summary>Makes a small icon at the place that the options name.</summary>
    public static RewardFlyItem GetTaskRewardFlyItem(Node parent, FlyItemData? data, int propIndex = -1)
    {
        data ??= new FlyItemData();
        RewardFlyItem icon = CreateIcon(parent, SmallIcon);
        icon.InitItemSortingOrder(data.startOrder, data.endOrder);
        if (StartOf(data, propIndex) is { } start)
            icon.Node.Position = start;
        else if (data is { isDaily: false, isAd: false, isBuildAward: false })
            icon.Node.LocalPosition = new(Rng.Looks.Next(-220, 220), Rng.Looks.Next(-150, 150));
        return icon;
    }

    /// <summary>Makes an icon at a place in the world.</summary>
    /// <param name="isNeedRandom">It is large, and lands somewhere near the place.</param>
    /// <param name="isStayPos">False lays it on the map, so that it moves with that until it flies.</param>
    /// <param name="isMapPos">In a city, the place is one on the map and not in the interface.</param>
    public static RewardFlyItem GetLevelRewardFlyItem(
        Node parent, Vector2 itemPos, bool isNeedRandom, bool isStayPos, bool isMapPos = false)
    {
        RewardFlyItem icon = CreateIcon(parent, isNeedRandom ? LargeIcon : 1);
        bool isOnMap = isMapPos && Scenes.Active.Name.StartsWith(Common.CityScenePreName);
        icon.Node.ScreenPosition = (isOnMap ? View.World : parent.View).ToScreen(itemPos);
        icon.Node.Order = WaitingOrder;
        icon.InitItemSortingOrder(MapFlightOrder, MapFlightOrder);
        if (isNeedRandom)
            icon.JumpOffset = RandomOffset();
        if (isStayPos)
            return icon;

        WaitingFlyItems.Add(icon);
        if (Scenes.Find(MapBackground) is { } map)
            icon.MoveBelow(map);
        return icon;
    }

    public static void BeginPlayFlyItem(RewardFlyItem item) => WaitingFlyItems.Remove(item);

    public static void ResetAllWatingFlyItems() => WaitingFlyItems.ForEach(icon => icon.ResetWaitTime());

    private static RewardFlyItem CreateIcon(Node parent, float scale)
    {
        Node icon = Assets.Load<Template>(IconTemplate)!.Instantiate(parent);
        (icon.LocalPosition, icon.Scale) = (Vector2.Zero, new(scale));
        return icon.Require<RewardFlyItem>();
    }

    private static Vector2? StartOf(FlyItemData data, int index) => data switch
    {
        { isDaily: true } => Scenes.Find($"Reward_{(PlayerRuntimeData.PlayerSeqLoginDays() + 6) % 7 + 1}")?.Position,
        { isAd: true } => null,
        { isShopBuy: true } => data.shopPropPos,
        { isBuildAward: true, propsPos: { } places } when index >= 0 && index < places.Count => places[index],
        _ => null,
    };

    /// <summary>Below the level's button; beside it for London's first, which lies at the edge of its map.</summary>
    private static Vector2 RandomOffset() => PlayerRuntimeData.sIsLondonFirstLevel
        ? new(Rng.Looks.Next(-50, 350), Rng.Looks.Next(-30, 100))
        : new(Rng.Looks.Next(-200, 200), Rng.Looks.Next(-250, -50));
}
