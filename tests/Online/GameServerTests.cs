/*
 * Checks how calls to the game server are written, answered and authorised, and how campaign
 * messages are read. One test sends real requests through a loopback server and compares them as
 * text; the others use replies served inside the program or the local backend. AskTime is the
 * common probe: it makes one call and returns what its callbacks reported. Tickets come from the
 * login that the base class provides, so ending the sessions makes the next call fail and sets off
 * a new login.
 */
using System.Collections.Concurrent;
using System.Text;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Web;
using Harborbite.Online;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Online.Outside;
using Harborbite.Services.Accounts;
using Harborbite.Tests.Engine.Web;

namespace Harborbite.Tests.Online;

public sealed class GameServerTests : AccountTest
{
    [Fact]
    public void With_an_address_set_the_calls_go_over_a_socket()
    {
        // Requests are handled outside the test's own flow and may arrive in any order, hence the
        // concurrent queue here and the sorting on both sides at the end.
        ConcurrentQueue<string> heard = [];
        string ticket = Manager.GetPlayFabSessionTicket()!;
        using var server = new LoopbackServer(context =>
        {
            var request = context.Request;
            string body = new StreamReader(request.InputStream).ReadToEnd();
            // Starts with whether the ticket was right, which is why each expected line begins
            // with "True". Trim removes the blanks that a GET leaves for its missing content type
            // and body.
            heard.Enqueue(
                $"{request.Headers["authToken"] == ticket} {request.HttpMethod} {request.RawUrl} {request.ContentType} {body}".Trim());
            // One answer serves all six calls. It tests the reader: groupId is a number in quotes,
            // a reward's key is text that becomes an int, and "more" is a field that the result
            // does not know and must skip.
            string data = """{"groupId":"4","rewards":[{"100401":5}],"groupUsers":[{"userId":"B","currentScore":9}],"more":1}""";
            context.Response.Close(Encoding.UTF8.GetBytes($$"""{"code":200,"data":{{data}}}"""), willBlock: true);
        });
        StoredSettings.SetString(ServerApiSettings.AddressSetting, server.Address);

        GetEventUserDataResult? result = null;
        ServerApi.GetFruitRunUserData(new("A1B2", "fruitrun", 3, eventDetail: true), answer => result = answer);
        ServerApi.GetGoldenHatUserData(new("a/b?", null, 7), null);
        ServerApi.SearchTeam(new("x&y=z", 5), null);
        ServerApi.UpdateTournamentUserScore(new("A", "tournament", 2, 30), null);
        ServerApi.RejectInvitation(8, "A", null);
        ServerApi.CommitError(new("A", "7Get", 42, null));
        Game.WaitUntil(() => !Network.IsBusy);

        // Reserved characters have to be escaped in the path and in the query: "a/b?" becomes
        // a%2Fb%3F, and "x&y=z" becomes x%26y%3Dz. Unescaped, they would change the route or add a
        // parameter.
        string[] expected =
        [
            "True GET /event/GetEventUserData/fruitrun/3?userId=A1B2&autoJoin=True&eventDetail=True",
            "True GET /event/GetGoldenHatUserData/a%2Fb%3F/7?autoJoin=True&eventDetail=False",
            "True GET /team/SearchTeam?name=x%26y%3Dz&limit=5",
            """True PUT /event/UpdateEventUserScore application/json {"userId":"A","eventName":"tournament","eventId":2,"score":30}""",
            """True DELETE /team/ResolveInvitation application/json {"userId":"A","teamId":8,"join":false}""",
            """True POST /event/CommitError application/json {"userId":"A","ClientErrorId":"7Get","ServerErrorId":"42","Msg":null}""",
        ];
        Assert.Equal(expected.Order(), heard.Order());
        Assert.Equal(4, result!.groupId);
        Assert.Equal(5, result.rewards![0][100401]);
        Assert.Equal("B", result.groupUsers![0].userId);
        Assert.Equal(9, result.groupUsers[0].currentScore);

        // A plain http address on another host is not accepted, and the local address is used
        // instead. The ticket travels in a header, so it would otherwise leave this computer
        // unencrypted.
        StoredSettings.SetString(ServerApiSettings.AddressSetting, "http://example.org");
        Assert.Equal(ServerApiSettings.LocalAddress, ServerApiSettings.BaseAddress);
    }

    /// <summary>
    /// The code in the body decides if it reports an error, so HTTP 200 with code 404 fails as "404
    /// 7 gone". An HTTP failure whose body claims 200 is reported as 500. A body that can't be read
    /// keeps the HTTP status and gets the exception's text, so the outcomes are compared by their
    /// beginning only.
    /// </summary>
    [Fact]
    public void Every_kind_of_reply_ends_in_the_right_callback()
    {
        (int Status, string Body, string Outcome)[] cases =
        [
            (200, """{"code":200,"data":null}""", "result"),
            (200, """{"code":404,"errorMessage":"gone","errorCode":7}""", "404 7 gone"),
            (400, """{"code":1001,"errorMessage":"who"}""", "1001 0 who"),
            (500, """{"code":200}""", "500 0 HTTP 500"),
            (400, "", "400 0 Unhandled exception: "),
            (200, "<html>", "200 0 Unhandled exception: "),
            (200, """{"code":200,"data":[]}""", "200 0 Unhandled exception: "),
        ];
        foreach ((int status, string body, string outcome) in cases)
        {
            // Takes over the local address anew in each round, so AskTime gets this round's reply.
            Network.Serve(ServerApiSettings.LocalAddress, _ => new WebReply(status, Encoding.UTF8.GetBytes(body)));
            Assert.StartsWith(outcome, Assert.Single(AskTime()));
        }

        // Offline, neither callback is called within the frames that AskTime waits.
        CheckNetwork.IsOffline = true;
        Assert.Empty(AskTime());
    }

    [Fact]
    public void The_stand_in_answers_only_to_a_ticket_that_it_has_issued()
    {
        Assert.Equal(["result"], AskTime());
        HBRequestData.sessionTicket = "forged";
        Assert.StartsWith("401", Assert.Single(AskTime()));
    }

    [Fact]
    public void A_ticket_that_has_run_out_is_renewed_for_the_next_call()
    {
        var backend = (LocalBackend)Session.Find<IBackend>()!;
        backend.EndSessions();
        // The call that meets the expired ticket fails and is not repeated. It only sets off the
        // renewal, which the call half a second later benefits from.
        Assert.StartsWith("401", Assert.Single(AskTime()));
        Game.Seconds(0.5);
        Assert.Equal(["result"], AskTime());

        backend.EndSessions();
        TakeCalls();
        Sync();
        // The sync gives up at its first call and logs in again without uploading. The next sync
        // then goes all the way through.
        Assert.Equal("ListFiles LoginWithDevice", TakeCalls());
        Sync();
        Assert.Contains("FinalizeUpload", TakeCalls());

        // The record is emptied before each call, so a login at its end must have been caused by
        // that call.
        foreach (Action call in new[] { () => Manager.SendHeartToFriendArr(["A"], null, null), Manager.CheckIfSomeOneSendMeHeart })
        {
            backend.EndSessions();
            TakeCalls();
            call();
            Game.Seconds(0.5);
            Assert.EndsWith("LoginWithDevice", TakeCalls());
        }
    }

    /// <summary>
    /// The bounds tell comparing by number from comparing as text. As text "1.10.0" comes before
    /// "1.2.10", and a version below the maximum would then be below the minimum too, so an
    /// available update without a forced one could not come out.
    /// </summary>
    [Fact]
    public void Campaigns_bound_the_version_and_announce_and_a_broken_popup_spoils_neither()
    {
        Session.Set<IEngagement>(new Campaign("""
            {"heading":"News","message":"Id: {USERID}",
             "parameters":{"minClientVersion":"1.2.10","maxClientVersion":"1.10.0","popupConfiguration":"{"}}
            """));
        var version = new DDNAClientVersionFetcher();
        var news = new DDNAAnnoucementFetcher();
        version.Fetch();
        news.Fetch("TitleScreen");
        // The reply is posted, not given at once, so the fetch is still open here and closes in
        // the next frame.
        Assert.True(version.IsFetching);
        Game.Frames();
        Assert.False(version.IsFetching);
        Assert.False(version.ForceUpdate);
        Assert.True(version.UpdateAvailable);
        Assert.True(news.AnnouncementAvailable);
        // The placeholder gets the player's id from the login, not the "tester" that the campaign
        // gives as its user.
        Assert.Equal($"Id: {Manager.GetLocalPlayFabID()}", news.Message);
        // The popup's text "{" is broken JSON. It costs only the popup, while the message and the
        // version bounds still count.
        Assert.Null(news.PopupConfiguration);
    }

    /// <summary>
    /// Returns one entry per callback, so an empty list means that none came and two entries that
    /// the call was answered twice. Callers use Assert.Single to rule out both.
    /// </summary>
    private List<string> AskTime()
    {
        List<string> outcomes = [];
        ServerApi.GetServerTime(
            _ => outcomes.Add("result"), error => outcomes.Add($"{error.HttpCode} {error.ErrorCode} {error.ErrorMessage}"));
        Game.Frames(3);
        return outcomes;
    }

    /// <summary>
    /// Gives the same reply at any decision point, so both fetchers read one campaign, each taking
    /// its own part.
    /// </summary>
    private sealed class Campaign(string reply) : IEngagement
    {
        public string UserId => "tester";

        public string DeviceToken => "";

        public void Start(Action<IReadOnlyDictionary<string, object?>> gameParameters, Action<ImageMessage?> imageMessage)
        {
        }

        public void Record(string eventName, IReadOnlyDictionary<string, object?> parameters)
        {
        }

        /// <summary>
        /// Posting makes the reply arrive after the caller has returned, as one over a network
        /// would.
        /// </summary>
        public void RequestEngagement(
            string decisionPoint, IReadOnlyDictionary<string, object> parameters, Action<ServiceReply<string>> done) =>
            App.Current.Post(() => done(reply));
    }
}
