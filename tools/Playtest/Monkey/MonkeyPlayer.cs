using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Online.Outside;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Monkey.Invariants;
using Harborbite.Settings;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey;

/// <summary>Plays a game at random, mostly by tapping what can be tapped, and asks the invariants after every move.</summary>
public sealed class MonkeyPlayer(GameDriver game, IReadOnlyList<IInvariant> invariants)
{
    private const int LongestBreakFrames = 45;
    private const int CookMoves = 6;
    private const int GlanceWidth = 320;

    private static readonly IReadOnlyList<string> phrases = ["Ruz", " ", "0", "-12", "小厨师", "Ёлка", "<b>{0}", "🙂", new string('W', 40)];

    private static readonly IReadOnlyList<TimeSpan> absences =
        [TimeSpan.FromSeconds(2), TimeSpan.FromMinutes(31), TimeSpan.FromHours(25), TimeSpan.FromDays(8)];

    private readonly Random random = new(game.Options.Seed);

    public int Moves { get; private set; }

    public int Restarts { get; private set; }

    /// <summary>The paths of all that it has aimed at and reached, which says how far it got around.</summary>
    public HashSet<string> Tapped { get; } = [];

    public void Play(double seconds)
    {
        (int Weight, Action Make)[] moves =
        [
            (130, TapTarget), (14, TapTwice), (16, TapAnywhere), (10, Drag), (8, PressBack), (4, TurnWheel), (4, Type),
            (20, () => game.TryTutorialStep()), (40, CookOrTap), (6, Linger), (4, Glance), (3, Minimise), (4, UpsetService), (2, Restart),
        ];
        Action[] lots = [.. moves.SelectMany(move => Enumerable.Repeat(move.Make, move.Weight))];
        for (double end = game.SecondsPlayed + seconds; game.SecondsPlayed < end; Moves++)
        {
            Pick(lots)();
            game.Frames(random.Next(LongestBreakFrames));
            if (invariants.Select(invariant => invariant.Breach(game)).FirstOrDefault(breach => breach is not null) is { } found)
                throw game.Failure(found);
            if (game.App.WantsToQuit)
                CloseAndStart();
        }
    }

    private void TapTarget() => TapTarget(times: 1);

    private void TapTwice() => TapTarget(times: 2);

    private void TapTarget(int times)
    {
        Node[] targets = [.. Aim.Targets()];
        random.Shuffle(targets);
        if (Aim.FirstInReach(targets) is not { } chosen)
        {
            TapAnywhere();
            return;
        }

        Tapped.Add(chosen.Path);
        Vector2 point = Aim.At(chosen);
        for (int i = 0; i < times; i++)
            game.TapAt(point);
    }

    /// <summary>Random taps hardly ever finish a dish, and so would never see a coin fly or a level won.</summary>
    private void CookOrTap()
    {
        if (GameLogicManager.Current is not { } level || !GameInstance.IsRunning)
        {
            TapTarget();
            return;
        }

        var cook = new Cook(game, CookSkill.Good);
        for (int move = 0; move < CookMoves && level.IsAlive() && GameInstance.IsRunning; move++)
            cook.Act();
    }

    private void TapAnywhere() => game.TapAt(AnyPoint());

    private void Drag() => game.Drag(AnyPoint(), AnyPoint(), random.Between(0.05f, 0.6f));

    private void PressBack() => game.Press(Key.Back);

    private void TurnWheel() => game.Wheel(random.Next(-5, 6));

    private void Type()
    {
        game.Type(Pick(phrases));
        game.Press(Pick([Key.Enter, Key.Backspace, Key.Left, Key.Home]));
    }

    private void Linger() => game.Seconds(random.Between(1, 4));

    /// <summary>Draws a small frame, since some faults only show in drawing.</summary>
    private void Glance() => Snapshot.Take(GlanceWidth).Dispose();

    private void Minimise() => game.Minimise(Pick(absences));

    /// <summary>Lets one outside service misbehave from now on or, half of the time, all recover.</summary>
    private void UpsetService()
    {
        if (random.Next(2) == 0)
            ServiceSwitches.SetAll(ServiceCondition.Normal);
        else
            ServiceSwitches.Set(Pick(Enum.GetValues<OutsideService>()), Pick(Enum.GetValues<ServiceCondition>()));
    }

    private void Restart()
    {
        // A restart would free locked input before the lock has lasted long enough to be found out.
        if (!InputComesBack.IsStuck)
            CloseAndStart();
    }

    private void CloseAndStart()
    {
        game.CloseAndOpen();
        game.Restart(Pick(absences));
        if (random.Next(2) == 0)
            TurnSwitches();
        UpsetService();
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
            game.Tap(Pick(languages).Node);
        game.Press(Key.Back);
        game.Press(Key.Back);
    }

    private Vector2 AnyPoint() => new Vector2(random.NextSingle(), random.NextSingle()) * View.ScreenSize;

    private T Pick<T>(IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];
}
