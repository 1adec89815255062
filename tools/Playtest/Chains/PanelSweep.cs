using System.Reflection;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Monkey;
using Harborbite.Playtest.Monkey.StartingPoints;
using Harborbite.UI;

namespace Harborbite.Playtest.Chains;

/// <summary>Opens a panel, and changes the scene under it, in one place after another. Then the game has to be playable.</summary>
public static class PanelSweep
{
    private const int Level = 22;

    /// <summary>Where each change of scene leads, and for how long the panel has been opening by then.</summary>
    private static readonly IReadOnlyList<(double Seconds, Func<bool> Leave)> ways =
    [
        (0, () => Global.JumpSceneToHome()),
        (0.15, () => Global.JumpSceneAsync(new LevelStart(Level).Prepare())),
        (1, () => Global.JumpToLastSelectCity()),
    ];

    /// <summary>The names of all panels, which the build makes known. Needs a running game.</summary>
    public static IEnumerable<string> Panels() => typeof(Common).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(field => field.IsLiteral && field.FieldType == typeof(string)).Select(field => (string)field.GetRawConstantValue()!)
        .Distinct().Where(name => UIManager.Exists(name) && name != Common.AsyncLoadPanel);

    /// <summary>Fails if it leaves the player stuck. Answers in how many places it opened.</summary>
    public static int Play(string panel)
    {
        using var game = new GameDriver(new DriverOptions());
        new AmongEvents().Reach(game);
        int openings = 0;
        foreach ((double seconds, Func<bool> leave) in ways)
        {
            // What a panel that opens without its arguments misses or logs is of no interest here.
            game.ExpectFaults(() =>
            {
                if (TryOpen(panel))
                    openings++;
                game.Seconds(seconds);
                game.WaitUntil(leave);
                game.WaitUntil(() => !Global.IsJumpingScene);
            });
            game.Seconds(1);
        }
        new WayBack(game, Discovery.All<IInvariant>()).PlayOn();
        return openings;
    }

    /// <summary>Opens a panel as the game does by itself.</summary>
    public static bool TryOpen(string panel)
    {
        try
        {
            return UIManager.OpenPanel(panel, NeedCtrl: false) is not null;
        }
        catch (Exception fault) when (fault is not PlayFailure)
        {
            // Some panels can only be opened by whoever has something to show in them.
            return false;
        }
    }
}
