using Harborbite.Core;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Journey;

/// <summary>The way in which every traveller plays: he looks at the screen, does the one thing that leads on, and looks again.</summary>
internal static class StepByStep
{
    private const double LookSeconds = 0.5;

    /// <summary>A journey has hours of maps and panels, and a slow computer shows them like this.</summary>
    private const int FramesToLook = 10;

    private const double DeadEndSeconds = 180;

    /// <summary>Fails if no level can be begun, and nothing paid for on the yacht, for three minutes.</summary>
    /// <param name="game">The game that is played.</param>
    /// <param name="isThere">Whether the traveller has come as far as he wants.</param>
    /// <param name="cook">Plays a level.</param>
    /// <param name="act">Does anything else.</param>
    public static void PlayUntil(this GameDriver game, Func<bool> isThere, Action cook, Action act)
    {
        double gotOnAt = game.SecondsPlayed;
        int tickets = PlayerRuntimeData.PlayerTickets();
        while (!isThere())
        {
            if (PlayerRuntimeData.PlayerTickets() != tickets)
            {
                tickets = PlayerRuntimeData.PlayerTickets();
                gotOnAt = game.SecondsPlayed;
            }
            if (game.SecondsPlayed - gotOnAt > DeadEndSeconds)
                throw game.Failure(
                    $"A dead end: no level could be begun for {DeadEndSeconds} s, with {PlayerRuntimeData.PlayerAllKeys()} keys.");
            if (!Input.IsLocked && !Global.IsJumpingScene)
            {
                if (Cook.IsNeeded)
                {
                    cook();
                    gotOnAt = game.SecondsPlayed;
                }
                else
                {
                    act();
                }
            }
            for (int i = 0; i < FramesToLook; i++)
                game.Frame(LookSeconds / FramesToLook);
        }
    }
}
