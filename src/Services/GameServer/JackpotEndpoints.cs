/*
 * Names the last winner of the jackpot and records the player's own wins. A recorded win is shown
 * while it is less than six hours away; otherwise a cook from the player's cast is drawn. That
 * draw is not stored, but comes out the same for the same player and period.
 */
using Harborbite.Online.HarborbiteApi;
using Harborbite.Retention.Jackpot;
using Harborbite.Services.Accounts;
using Harborbite.Services.Players;
using ApiCalls = Harborbite.Online.HarborbiteApi.ServerApi.ApiCalls;

namespace Harborbite.Services.GameServer;

/// <summary>Tells who has won the jackpot last: one of the other cooks every few hours, or the player.</summary>
internal sealed class JackpotEndpoints : IServerEndpoints
{
    private static readonly TimeSpan timeOfWinner = TimeSpan.FromHours(6);

    private readonly ServiceFile<Dictionary<string, Jackpot>> won = new("jackpot");

    public Dictionary<string, Func<ServerCall, object?>> Routes => new()
    {
        [ApiCalls.GetJackpotData] = call => new GetJackpotDataResult(LastWinner(call.Player), lastJackpotTime: null),
        [ApiCalls.RecordJackpot] = Record,
    };

    private JackpotUser LastWinner(Account player)
    {
        // Duration drops the sign, so a win that lies ahead after the clock was set back counts in
        // the same way.
        if (won.State.GetValueOrDefault(player.Id) is { } latest && (Time.UtcNow - latest.Time).Duration() < timeOfWinner)
            return LocalGameServer.ProfileOf(player)!.As(new JackpotUser(latest.Stage));
        // The whole division numbers the six-hour periods, which change at 0, 6, 12 and 18 o'clock
        // UTC. The cook must be drawn before the stage, or the same seed gives another winner.
        Random chance = Cast.RandomFor(player.Id, $"{Time.UtcNow.Ticks / timeOfWinner.Ticks}");
        CastMember winner = Cast.Of(player.Id).Members[chance.Next(Cast.Size)];
        int stage = chance.Next(1, JackpotInfo.WheelCount + 1);
        return winner.Profile.As(new JackpotUser(stage));
    }

    private object? Record(ServerCall call)
    {
        // Only the latest win of each player is kept. A bad body throws before the old one is
        // replaced.
        won.State[call.Player.Id] = new Jackpot(call.Body<RecordJackpotRequest>().stage, Time.UtcNow);
        won.Save();
        return null;
    }

    private sealed record Jackpot(int Stage, DateTime Time);
}
