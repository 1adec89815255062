/*
 * Checks that the monkey's invariants notice a player who is stuck on a quiet map. Each fault
 * blocks the player in one way, and Wait then lets time pass and runs every discovered invariant
 * until one throws.
 */
using Harborbite.City;
using Harborbite.Core.Gating;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Monkey;
using Harborbite.UI;

namespace Harborbite.Tests.Playtest;

public sealed class InvariantTests
{
    /// <summary>
    /// At half a second each, 80 looks give an invariant 40 seconds to lose patience.
    /// </summary>
    private const int Looks = 80;

    /// <summary>
    /// The key is both the name of the case and the words that the failure must contain, so it has
    /// to match the invariant's message.
    /// </summary>
    private static readonly IReadOnlyDictionary<string, Action<Component>> faults = new Dictionary<string, Action<Component>>
    {
        ["a lesson is open"] = holder => UIManager.PanelLessons.Hold(holder),
        ["the player is busy"] = holder => PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Busyness, holder),
        ["the map's camera is locked"] = holder => TouchEventsManager.SetMoveable(TouchEventsType.Map, holder, enable: false),
        ["No click"] = holder => TouchEventsManager.SetEventsEnable(TouchEventsType.Map, holder, enable: false, autoReset: false),
    };

    public static TheoryData<string> Faults => [.. faults.Keys];

    [Theory]
    [MemberData(nameof(Faults))]
    public void What_stops_the_player_on_a_map_at_rest_is_found(string told)
    {
        using var game = new GameDriver();
        game.EnterCity(keys: 3);
        game.WaitForQuietMap();
        game.DismissOffers();
        // Put in only after the map is quiet and the offers are gone, so that nothing else holds
        // the player up.
        faults[told](MainSceneManager.instance!);

        PlayFailure failure = Assert.Throws<PlayFailure>(() => Wait(game));

        Assert.Contains(told, failure.Reason);
    }

    private static void Wait(GameDriver game)
    {
        IReadOnlyList<IInvariant> invariants = Discovery.All<IInvariant>();
        for (int look = 0; look < Looks; look++)
        {
            if (Input.IsLocked)
                game.Tap("StarBGImg");
            game.Seconds(0.5);
            invariants.Check(game);
        }
    }
}
