using System.Text;
using Harborbite.Engine.Web;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Engine.Web;

public sealed class WebRequestTests : IDisposable
{
    private const string Local = "https://server.invalid/";

    private readonly GameDriver game = new(new DriverOptions { Begin = () => { } });

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_real_server_gets_method_headers_and_body_and_its_status_comes_back()
    {
        using var server = new LoopbackServer(http =>
        {
            string body = new StreamReader(http.Request.InputStream).ReadToEnd();
            string echo = $"{http.Request.HttpMethod} {http.Request.Headers["authToken"]} {http.Request.ContentType} {body}";
            http.Response.StatusCode = http.Request.HttpMethod == "GET" ? 404 : 200;
            http.Response.Close(Encoding.UTF8.GetBytes(echo), willBlock: true);
        });
        var request = WebRequest.Json(HttpMethod.Delete, server.Address, "{\"ü\":1}");
        request.Headers["authToken"] = "t1";

        Assert.Equal("DELETE t1 application/json {\"ü\":1}", Ask(request).Text);
        Assert.EndsWith("urlencoded a=1%262", Ask(WebRequest.Form(server.Address, [new("a", "1&2")])).Text);
        Assert.True(Ask(WebRequest.Get(server.Address)) is { Status: 404, IsHttpError: true, IsNetworkError: false });
    }

    [Theory]
    [InlineData("/next", "GET t1")]
    [InlineData("http://localhost:{port}/next", "GET ")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("gopher://example.invalid/", null)]
    [InlineData("/", null)]
    public void A_redirect_takes_no_ticket_to_another_host_and_leads_only_to_the_web(string location, string? answer)
    {
        using var server = new LoopbackServer(http =>
        {
            if (http.Request.Url!.AbsolutePath == "/next")
            {
                http.Response.Close(
                    Encoding.UTF8.GetBytes($"{http.Request.HttpMethod} {http.Request.Headers["authToken"]}"), willBlock: true);
                return;
            }
            http.Response.StatusCode = 302;
            http.Response.Headers["Location"] = location.Replace("{port}", $"{http.Request.Url.Port}");
            http.Response.Close();
        }, "http://localhost:{0}/");
        var request = WebRequest.Form(server.Address, [new("a", "1")]);
        request.Headers["authToken"] = "t1";

        WebReply reply = Ask(request);

        Assert.Equal(answer ?? "", reply.Text);
        Assert.Equal(answer is null, reply.IsNetworkError);
    }

    [Fact]
    public void A_download_shows_its_progress_and_fails_if_it_is_broken_off()
    {
        using var breakOff = new ManualResetEventSlim();
        using var server = new LoopbackServer(http =>
        {
            http.Response.ContentLength64 = 1000;
            http.Response.OutputStream.Write(new byte[250]);
            breakOff.Wait();
            http.Response.Abort();
        });

        WebCall call = WebRequest.Get(server.Address).Send();
        game.WaitUntil(() => call.BytesReceived == 250);
        Assert.Equal(0.25f, call.Progress);
        breakOff.Set();
        game.WaitUntil(() => call.IsDone);

        Assert.Equal(WebFailure.Network, call.Reply!.Failure);
    }

    [Fact]
    public void Every_way_of_failing_ends_in_one_callback_with_status_0()
    {
        using var silent = new LoopbackServer(_ => { });
        using var lengthUntold = new LoopbackServer(http => http.Response.OutputStream.Write(new byte[2000]));
        Network.Serve(Local, _ => WebReply.Ok("late") with { DelaySeconds = 5 });
        (WebRequest Request, WebFailure Failure)[] cases =
        [
            (WebRequest.Get("12"), WebFailure.BadAddress),
            (WebRequest.Get("file:///etc/passwd"), WebFailure.BadAddress),
            (WebRequest.Get(LoopbackServer.UnusedAddress()), WebFailure.Network),
            (WebRequest.Get(silent.Address) with { TimeoutSeconds = 0.2 }, WebFailure.TimedOut),
            (WebRequest.Get(Local) with { TimeoutSeconds = 4 }, WebFailure.TimedOut),
            (WebRequest.Get(lengthUntold.Address) with { MaxReplyBytes = 1000 }, WebFailure.TooLarge),
        ];

        Assert.All(cases, one =>
        {
            WebReply reply = Ask(one.Request);
            Assert.Equal(0, reply.Status);
            Assert.Equal(one.Failure, reply.Failure);
        });
    }

    [Fact]
    public void A_real_server_that_gets_little_processor_time_does_not_run_into_a_driven_games_time_out()
    {
        using var server = new LoopbackServer(http =>
        {
            Thread.Sleep(1200);
            http.Response.Close();
        });
        Assert.Equal(200, Ask(WebRequest.Get(server.Address) with { TimeoutSeconds = 0.8 }).Status);
    }

    [Fact]
    public void A_local_server_answers_in_a_later_frame_even_a_request_made_by_a_callback()
    {
        Network.Serve(Local, request => WebReply.Ok(request.BodyText));
        List<(long Frame, string Text)> replies = [];
        void Note(WebReply reply) => replies.Add((Time.Frame, reply.Error ?? reply.Text));

        WebRequest.Put(Local, "one"u8.ToArray()).Send(reply =>
        {
            Note(reply);
            WebRequest.Put(Local, "two"u8.ToArray()).Send(Note);
        });
        WebRequest.Get(Local).Send(Note).Abort();
        game.Frames(5);

        Assert.Equal([(1, "one"), (1, "Aborted"), (2, "two")], replies);
    }

    private WebReply Ask(WebRequest request)
    {
        List<(WebReply Reply, int Thread)> endings = [];
        WebCall call = request.Send(reply => endings.Add((reply, Environment.CurrentManagedThreadId)));
        Assert.Empty(endings);
        game.WaitUntil(() => call.IsDone, timeout: 60);
        game.Seconds(2);
        Assert.Equal(Environment.CurrentManagedThreadId, Assert.Single(endings).Thread);
        return endings[0].Reply;
    }
}
