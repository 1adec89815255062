/*
 * Answers the game's calls about contests, keeping each player's entry in the ContestBook and
 * working out the rivals anew for every reply. A read finds the run, enters the player if the call
 * asks for it in time, and adds the run's details on request. A change finds the run and alters
 * the entry only if the player has one. Both end in UpdateAndDescribe, which moves the entry's
 * time on, checks a claim, saves the book and builds the reply, so an entry must be joined or
 * changed before that.
 */
using System.Text.Json;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.Services.Accounts;
using Harborbite.Services.Calendar;
using Harborbite.Services.Players;
using ApiCalls = Harborbite.Online.HarborbiteApi.ServerApi.ApiCalls;

namespace Harborbite.Services.GameServer;

/// <summary>
/// Runs the contests: it puts the player into a group of other cooks, keeps the best score, and has the result after the end.
/// </summary>
internal sealed class ContestEndpoints : IServerEndpoints
{
    private const int FirstGroup = 1;

    /// <summary>The racer that no rival has by himself.</summary>
    private const int SpareRacer = 7;

    private static ContestBook Book => Session.Get<ContestBook>();

    public Dictionary<string, Func<ServerCall, object?>> Routes => new()
    {
        [ApiCalls.GetTournamentUserData] = call => JoinAndDescribe(call, "tournament"),
        [ApiCalls.GetGoldenHatUserData] = call => JoinAndDescribe(call, "goldenhat"),
        [ApiCalls.GetEventUserData] = call => JoinAndDescribe(call, call.Path[0]),
        [ApiCalls.UpdateEventUserScore] = call =>
        {
            var request = call.Body<UpdateEventUserScoreRequest>();
            Run run = RunOf(request.eventName, request.eventId);
            // The best score stands: with 120 kept, a late or repeated 90 leaves it at 120.
            return Change(call.Player, run, entry => entry.Score = Math.Max(entry.Score, request.score));
        },
        [ApiCalls.UpdateEventUserCharacterId] = call =>
        {
            var request = call.Body<UpdateEventUserCharacterIdRequest>();
            Run run = RunOf(request.eventName, request.eventId);
            return Change(call.Player, run, entry => entry.Racer = request.characterId);
        },
        [ApiCalls.GrantEventUserRewards] = call =>
        {
            var request = call.Body<GrantEventUserRewardsRequest>();
            Run run = RunOf(request.eventName, request.eventId);
            Change(call.Player, run, entry => entry.IsClaimed = true);
            return null;
        },
    };

    /// <summary>
    /// The exception has to be a JsonException, since that is what LocalGameServer turns into a
    /// refusal with code 400.
    /// </summary>
    private static Run RunOf(string? kind, int id) =>
        LocalCalendar.Find(kind ?? "", id) ?? throw new JsonException("There is no such run.");

    /// <summary>The number of the run ends the path.</summary>
    private static GetEventUserDataResult JoinAndDescribe(ServerCall call, string kind)
    {
        Run run = RunOf(kind, int.TryParse(call.Path[^1], out int id) ? id : 0);
        ContestRecord? entry = Book.Find(call.Player.Id, run);
        // Joining is open only until the end of the run. Without an entry the reply has no group,
        // score or rewards.
        if (entry is null && call.Has("autoJoin") && Global.GetServerTimeUtc() < run.End)
            entry = Book.Join(call.Player.Id, run);
        EventDetail? detail = call.Has("eventDetail") ? EventEndpoints.Describe<GetEventDataResult>(run) : null;
        return UpdateAndDescribe(call.Player, run, entry, detail);
    }

    private static GetEventUserDataResult Change(Account player, Run run, Action<ContestRecord> change)
    {
        ContestRecord? entry = Book.Find(player.Id, run);
        if (entry is not null)
            change(entry);
        return UpdateAndDescribe(player, run, entry);
    }

    private static GetEventUserDataResult UpdateAndDescribe(Account player, Run run, ContestRecord? entry, EventDetail? detail = null)
    {
        var standing = new GetEventUserDataResult(detail) { userId = player.Id, eventId = run.Id };
        if (entry is null)
            return standing;
        DateTime now = Global.GetServerTimeUtc();
        // The rivals' scores are worked out at Latest and not at the present moment, so it must be
        // set before RivalsIn is called.
        entry.Latest = new[] { now, SaveDates.NotFarAhead(entry.Latest, now) }.Max();
        // A claim holds only from the end of the run on. One that comes earlier, or is met by a
        // clock set back before the end, is undone here, and Owed can find the run again later.
        entry.IsClaimed &= now >= run.End;
        Book.Save();
        return standing with
        {
            groupId = FirstGroup,
            currentScore = entry.Score,
            characterId = entry.Racer ?? 0,
            rewards = now < run.Results ? null : EventEndpoints.RewardsOf(run),
            groupUsers =
            [
                LocalGameServer.ProfileOf(player)!.As(new GroupUser(entry.Score, entry.Racer ?? 0)),
                .. RivalsIn(run, player, entry),
            ],
        };
    }

    /// <summary>In a race none has the player's racer.</summary>
    private static IEnumerable<GroupUser> RivalsIn(Run run, Account player, ContestRecord entry)
    {
        LiveRunInfo row = run.Event;
        var scores = new RivalScores(row.leastScore, row.mostScore, row.scoreStep);
        // The player fills one of the places himself, so a group of 8 has 7 rivals.
        IReadOnlyList<CastMember> rivals = Cast.Of(player.Id).RivalsIn(run, row.groupSize - 1);
        for (int i = 0; i < rivals.Count; i++)
        {
            int score = scores.Of(rivals[i], run, entry.Joined, entry.Latest);
            // Rivals take the racers 0, 1, 2 and so on by their index. If the player has chosen 2,
            // the rival at 2 gets 7 instead; if he has chosen none, Racer is null, equals no
            // index, and each rival keeps his own.
            int racer = i == entry.Racer ? SpareRacer : i;
            yield return rivals[i].Profile.As(new GroupUser(score, racer));
        }
    }
}
