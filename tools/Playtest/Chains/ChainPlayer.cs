using Harborbite.Core;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Monkey;
using Harborbite.Services.Engagement;
using Harborbite.UI;

namespace Harborbite.Playtest.Chains;

/// <summary>
/// Does a few things in quick succession, as a player in a hurry does. What one begins, the next may cut off, so afterwards the game has
/// to come to rest, and has to be playable.
/// </summary>
public sealed class ChainPlayer
{
    private const int MinActions = 2;
    private const int MaxActions = 5;
    private const double MinBreakSeconds = 0.05;
    private const double MaxBreakSeconds = 3;
    private const double RestSeconds = 4;

    private readonly GameDriver game;
    private readonly IReadOnlyList<IInvariant> invariants;
    private readonly Random random;
    private readonly RandomHand hand;
    private readonly (int Weight, Action Make)[] actions;

    public ChainPlayer(GameDriver game, IReadOnlyList<IInvariant> invariants)
    {
        this.game = game;
        this.invariants = invariants;
        random = new Random(game.Options.Seed);
        hand = new RandomHand(game, random);
        actions = [(60, hand.TapKind), (10, hand.PressBack), (4, LookAway), (2, hand.Minimise), (3, hand.Drag), (5, BeginEvent)];
    }

    /// <summary>The panels that were open in between, which says how far the actions reach.</summary>
    public HashSet<string> Met { get; } = [];

    /// <summary>What was done, without the way back.</summary>
    public string Chain { get; private set; } = "";

    public void Play()
    {
        hand.DisturbService();

        // Those that watch every frame begin with their first check, and have to see the first click.
        invariants.Check(game);
        int count = random.Next(MinActions, MaxActions + 1);
        for (int i = 0; i < count; i++)
        {
            Action action = random.Pick(actions);
            action();
            Met.UnionWith(Scenes.FindAll<WinBase>().Where(panel => panel.IsOpened).Select(panel => panel.Node.Name));
            Chain = game.LastInputs;
            game.Seconds(RandomBreak());
            invariants.Check(game);
        }
        game.Seconds(RestSeconds);
        new WayBack(game, invariants).PlayOn();
    }

    /// <summary>Short breaks are as likely as long ones.</summary>
    private double RandomBreak() => MinBreakSeconds * Math.Pow(MaxBreakSeconds / MinBreakSeconds, random.NextDouble());

    private void LookAway() => game.LookAway(RandomBreak());

    private void BeginEvent()
    {
        if (Global.GameInitialized && Session.Find<LocalEngagement>() is { } engagement)
            Announcing.Begin(random.Pick(engagement.Campaigns).Kind);
    }
}
