using Harborbite.Core;
using Harborbite.Core.Gating;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>What keeps the player from something is to be seen, or soon over. Otherwise nobody is left who could end it.</summary>
public sealed class NothingHoldsUnseen : Watch
{
    private const double MaxSeconds = 30;

    /// <summary>Between two moves so much time passes at most, unless the player was away.</summary>
    private const double MaxMoveSeconds = 5;

    private static readonly IReadOnlyList<(string What, Func<bool> Holds)> states =
    [
        ("a lesson is open", () => BeginnerGuideManager.IsTutorialOpening),
        ("the player is busy", () => PlayerStatus.PlayerGS == EPlayerGameStatus.EPGS_Busyness),
        ("two saves are compared", () => Global.IsReplaceDialogOpne),
        ("the scene changes", () => Global.IsJumpingScene),
        ("the map's camera moves", () => Global.IsCityCameraMoving),
        ("the map's camera is locked", IsCameraLocked),
        ("input is locked", () => Input.IsLocked),
    ];

    private static readonly IReadOnlyList<TouchEventsType> reasons =
        [.. Enum.GetValues<TouchEventsType>().Where(reason => reason != TouchEventsType.OpenPanel)];

    /// <summary>For how many seconds each state has held while the screen was at rest.</summary>
    private readonly double[] unseen = new double[states.Count];

    private double lastLook;

    public override string? Check(GameDriver game)
    {
        base.Check(game);
        double passed = ScreenAtRest.IsAtRest ? Math.Min(MaxMoveSeconds, game.SecondsPlayed - lastLook) : 0;
        lastLook = game.SecondsPlayed;
        for (int i = 0; i < states.Count; i++)
        {
            unseen[i] += passed;
            if (states[i].Holds() && unseen[i] >= MaxSeconds)
                return $"On a screen at rest, the game has believed for {MaxSeconds} s that {states[i].What}. "
                    + $"Locks: {TouchEventsManager.TouchEventsDict}; {TouchEventsManager.MoveableDict}";
        }
        return null;
    }

    /// <summary>What begins anew again and again was over in between.</summary>
    protected override void WatchOutcome()
    {
        for (int i = 0; i < states.Count; i++)
        {
            if (!states[i].Holds())
                unseen[i] = 0;
        }
    }

    /// <summary>By anything but a panel that is to be seen.</summary>
    private static bool IsCameraLocked() => MultiPanelCtrl.IsClear
        ? !TouchEventsManager.MoveableDict.IsEmpty
        : reasons.Any(TouchEventsManager.MoveableDict.Holds);
}
