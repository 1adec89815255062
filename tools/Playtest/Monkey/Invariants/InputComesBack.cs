using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using Harborbite.Tutorial.Overlay;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>The player is never left for long with locked input, or with nothing that can be tapped.</summary>
public sealed class InputComesBack : IInvariant
{
    private const double MaxLockSeconds = 30;

    private double? stuckSince;

    public static bool IsStuck => Input.IsLocked || (!IsGuided && Aim.FirstInReach(Aim.Targets()) is null);

    /// <summary>The tutorial's overlay covers the kitchen, and passes on a tap where its hand points.</summary>
    private static bool IsGuided => BeginnerGuidePanel.Existing?.Spotlight.Fingertip is not null;

    public string? Check(GameDriver game)
    {
        if (!IsStuck)
        {
            stuckSince = null;
            return null;
        }
        stuckSince ??= game.SecondsPlayed;
        if (game.SecondsPlayed - stuckSince < MaxLockSeconds)
            return null;
        return Input.IsLocked ? $"Input has been locked for {MaxLockSeconds} s." : $"Nothing could be tapped for {MaxLockSeconds} s.";
    }
}
