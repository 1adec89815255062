using System.Net;
using System.Net.Sockets;

namespace Harborbite.Tests.Engine.Web;

/// <summary>A real web server on this machine, for the length of a test.</summary>
public sealed class LoopbackServer : IDisposable
{
    private readonly List<HttpListener> listeners = [];
    private readonly Action<HttpListenerContext> answer;

    /// <param name="answer">Runs on a thread of its own for each request, and closes the response when it is whole.</param>
    /// <param name="otherName">A second address of the same server, with {0} for its port.</param>
    public LoopbackServer(Action<HttpListenerContext> answer, string? otherName = null)
    {
        this.answer = answer;
        Listen(Address);
        if (otherName is not null)
            Listen(string.Format(otherName, new Uri(Address).Port));
    }

    public string Address { get; } = UnusedAddress();

    public static string UnusedAddress()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return $"http://{probe.LocalEndpoint}/";
    }

    public void Dispose() => listeners.ForEach(listener => listener.Abort());

    /// <summary>Each address has a listener of its own, as Wine gives none a second.</summary>
    private void Listen(string address)
    {
        var listener = new HttpListener { Prefixes = { address } };
        listeners.Add(listener);
        listener.Start();
        _ = Task.Run(async () =>
        {
            while (true)
            {
                HttpListenerContext context = await listener.GetContextAsync();
                _ = Task.Run(() => answer(context));
            }
        });
    }
}
