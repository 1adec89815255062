/*
 * Chooses places and rewards for the map's video bubbles and creates them there. InstantiateAdPop
 * gathers the visible places, tops up the shared AdPopsList with initPop until it covers the free
 * slots, and pairs its rewards with shuffled places near the camera. The list is static and
 * outlives the map, so a reward still in it is shown again instead of being drawn anew.
 */
using Harborbite.City.Menu;
using Harborbite.ConfigureTable;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Save;

namespace Harborbite.City.Bubbles;

/// <summary>
/// Scatters up to two bubbles near the camera that pay a reward for a video. One that is left alone comes again on the next map.
/// </summary>
public sealed class AdBubbles(Node mainCity, int city)
{
    public const int Purse = 0, Diamonds = 1, Booster = 2;

    /// <summary>What a bubble takes up, in world units.</summary>
    public const float Size = 1.5f;

    private const string BubblePath = "Assets/Prefabs/MapAdPops/AdPop.prefab";
    private const string BalloonPlace = "MainCityLongBg/GroundAnim/HotBallon/AdPopPoint";
    private const int Feature = 11;
    private const int Slots = 2;
    private const float SearchStep = 5;
    /// <summary>
    /// Boosters get what these two leave of 1, a tenth, so their sum must stay below 1.
    /// </summary>
    private const float PurseShare = 0.45f, DiamondShare = 0.45f;
    private const int DiamondCount = 2;

    private static readonly IReadOnlyList<EProp> boosters =
        [EProp.EP_PropSnack, EProp.EP_PropCandy, EProp.EP_PropGreenFood, EProp.EP_PropSpeed, EProp.EP_PropNoBurn];

    public void InstantiateAdPop()
    {
        Rect clear = MapFraming.ClearPartOf(mainCity.Child("MainCityLongBg"), MapGuide.ViewsOf(city).Widest);
        List<Node> places = [.. mainCity.Child("AdPops").Branch().Skip(1).Where(place => clear.Contains(place.Position))];
        // At least two places must remain before the balloon is added, since Nearest looks up the
        // second closest and would throw on fewer.
        if (!IsUnlocked(city) || places.Count < Slots || PlayerRuntimeData.PlayerSelectedLevel <= 0 || !CheckNetwork.Check())
            return;
        if (Assets.TryLoad<Template>(BubblePath) is not { } template)
            return;
        if (mainCity.Find(BalloonPlace) is { } balloon)
            places.Add(balloon);

        // Only the missing rewards are drawn. With two free slots and one reward left over, one is
        // added.
        while (AdPopsList.m_AdPopsList.Count < FreeSlots())
            AdPopsList.m_AdPopsList.Add(initPop());
        List<Node> wellSeen = places.FindAll(place => !MapFraming.IsHalfHidden(Rect.Around(place.Position, new Vector2(Size))));
        // Places that are half hidden are used only if fewer than two others exist, which also
        // keeps enough for Nearest.
        List<Node> near = Nearest(wellSeen.Count >= Slots ? wellSeen : places);
        Rng.Shuffle(near);
        // Zip ends with the shorter list, so surplus places stay empty. The reward is built with
        // its amount before its prop, while init takes the prop first.
        foreach ((AdPopStruct reward, Node place) in AdPopsList.m_AdPopsList.Zip(near))
            template.Instantiate(place).Require<ThePop>().init(reward.type, reward.propId, reward.num);
    }

    /// <summary>Whether the player has come far enough in this city for bubbles of any kind.</summary>
    public static bool IsUnlocked(int city) => UnOpenFuncManager.Instance.IsUnlock(
        Feature, PlayerRuntimeData.CanSelectWorld(), PlayerRuntimeData.PlayerPassedMaxLevel(city)) == EUnOpenState.Normal;

    /// <summary>
    /// A negative wait means that the slot is free; one of zero still counts as waiting.
    /// </summary>
    private static int FreeSlots() => PlayerRuntimeData.GetMapVideoWaits().Count(seconds => seconds < 0);

    /// <summary>The places in the smallest circle around the camera that holds enough of them.</summary>
    private static List<Node> Nearest(List<Node> places)
    {
        float needed = places.Select(Distance).Order().ElementAt(Slots - 1);
        // Rounds up to full steps to leave the shuffle some choice. Distances of 3, 7, 9 and 12
        // need 7, which becomes a radius of 10 and admits three places.
        float radius = MathF.Ceiling(needed / SearchStep) * SearchStep;
        return places.FindAll(place => Distance(place) <= radius);

        static float Distance(Node place) => Vector2.Distance(place.Position, View.World.Center);
    }

    /// <summary>
    /// The cases are tried in order: 0.3 gives gold, 0.5 diamonds and 0.95 a booster.
    /// </summary>
    private static AdPopStruct initPop() => Rng.Value switch
    {
        < PurseShare => new AdPopStruct(Purse, DrawGold(), (int)EProp.EP_PropGolds),
        < PurseShare + DiamondShare => new AdPopStruct(Diamonds, DiamondCount, (int)EProp.EP_PropDiamonds),
        _ => new AdPopStruct(Booster, 1, (int)Rng.Pick(boosters)),
    };

    private static int DrawGold()
    {
        int restaurant = Math.Max(PlayerRuntimeData.PlayerCanSelectShopType(), PlayerRuntimeData.CanSelectMaxShopType());
        // A range with fewer than two numbers, or none at all, gives 0 gold instead of an error.
        return CDManager.Table<CityInfoTable>().GetAdRewardGoldRange(restaurant) is [var min, var max, ..] ? Rng.Range(min, max) : 0;
    }
}
