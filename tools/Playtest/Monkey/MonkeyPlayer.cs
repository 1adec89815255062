using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Monkey.Invariants;
using Harborbite.Settings;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey;

/// <summary>Plays a game at random, mostly by tapping what can be tapped, and asks the invariants after every move.</summary>
public sealed class MonkeyPlayer
{
    private const int MaxBreakFrames = 45;
    private const int CookMoves = 6;
    private const int GlanceWidth = 320;

    private readonly GameDriver game;
    private readonly IReadOnlyList<IInvariant> invariants;
    private readonly Random random;
    private readonly RandomHand hand;

    public MonkeyPlayer(GameDriver game, IReadOnlyList<IInvariant> invariants)
    {
        this.game = game;
        this.invariants = invariants;
        random = new Random(game.Options.Seed);
        hand = new RandomHand(game, random);
    }

    public int Moves { get; private set; }

    public int Restarts { get; private set; }

    /// <summary>The paths of all that it has aimed at and reached, which says how far it got around.</summary>
    public IReadOnlyCollection<string> Tapped => hand.Tapped;

    public void Play(double seconds)
    {
        (int Weight, Action Make)[] moves =
        [
            (130, () => hand.TapTarget()), (14, () => hand.TapTarget(times: 2)), (16, hand.TapAnywhere), (10, hand.Drag),
            (8, hand.PressBack), (4, hand.TurnWheel), (4, hand.Type), (20, () => game.TryTutorialStep()), (40, CookOrTap), (6, WaitAWhile),
            (4, DrawSmallFrame), (3, hand.Minimise), (4, hand.DisturbService), (2, Restart),
        ];
        double end = game.SecondsPlayed + seconds;
        while (game.SecondsPlayed < end)
        {
            Action move = random.Pick(moves);
            move();
            game.Frames(random.Next(MaxBreakFrames));
            invariants.Check(game);
            if (game.App.WantsToQuit)
                CloseAndStart();
            Moves++;
        }
    }

    /// <summary>Random taps hardly ever finish a dish, and so would never see a coin fly or a level won.</summary>
    private void CookOrTap()
    {
        if (GameLogicManager.Current is not { } level || !GameInstance.IsRunning)
        {
            hand.TapTarget();
            return;
        }

        var cook = new Cook(game, CookSkill.Good);
        for (int move = 0; move < CookMoves; move++)
        {
            if (!level.IsAlive() || !GameInstance.IsRunning)
                return;
            cook.Act();
        }
    }

    private void WaitAWhile() => game.Seconds(random.Between(1, 4));

    /// <summary>Draws a small frame, since some faults only show in drawing.</summary>
    private void DrawSmallFrame() => Snapshot.Take(GlanceWidth).Dispose();

    private void Restart()
    {
        // A restart would free locked input before the lock has lasted long enough to be found out.
        if (!InputComesBack.IsStuck)
            CloseAndStart();
    }

    private void CloseAndStart()
    {
        game.CloseAndOpen(hand.HasDisturbedServices);
        game.Restart(hand.RandomAbsence());
        if (random.Next(2) == 0)
            TurnSwitches();
        hand.DisturbService();
        Restarts++;
    }

    /// <summary>Random taps seldom find them, and the next restart has to keep what is not as it was at first.</summary>
    private void TurnSwitches()
    {
        game.WaitForTitle();
        UIManager.OpenPanel(Common.SettingPanel);
        game.Seconds(1);
        foreach (Toggle toggle in Scenes.FindAll<Toggle>().Where(toggle => toggle.Node.GetAbove<ToggleGroup>() is null))
            game.Tap(toggle.Node);
        UIManager.OpenPanel(Common.LanguagePanel);
        game.Seconds(1);
        if (Scenes.FindAll<LanguageToggleItem>() is [_, ..] languages)
            game.Tap(random.Pick(languages).Node);
        game.Press(Key.Back);
        game.Press(Key.Back);
    }
}
