using System.Collections.Concurrent;
using System.Net;
using Harborbite.Engine.Storage;
using Harborbite.Playtest.Driving;
using Harborbite.Resources;
using Harborbite.Tests.Engine.Web;

namespace Harborbite.Tests.Resources;

/// <summary>Base of the tests that start the game beside a real download server, or on a package that lacks bundles.</summary>
public abstract class DownloadTest : IDisposable
{
    protected const string OfflineDialog = "NetOffLineDialog";

    private readonly LoopbackServer server;
    private readonly string package = Directory.CreateTempSubdirectory("harborbite-package-").FullName;

    protected DownloadTest() => server = new LoopbackServer(Answer);

    protected ContentMirror Mirror { get; } = new();

    /// <summary>The paths that the server was asked for.</summary>
    protected ConcurrentQueue<string> Requests { get; } = [];

    /// <summary>Answers for single files, in place of the proper one. Each is given the file's bytes.</summary>
    protected ConcurrentDictionary<string, Action<HttpListenerResponse, byte[]>> Mishaps { get; } = [];

    public void Dispose()
    {
        server.Dispose();
        TempFolder.Delete(package);
        GC.SuppressFinalize(this);
    }

    protected static void NotFound(HttpListenerResponse response, byte[] file)
    {
        response.StatusCode = 404;
        response.Close();
    }

    protected GameDriver Start(bool hasServer = true, string? without = null)
    {
        var options =
            new DriverOptions { Prepare = () => StoredSettings.SetString(DownloadServer.AddressSetting, hasServer ? server.Address : "") };
        if (without is null)
            return new GameDriver(options);
        foreach (string file in Directory.GetFiles(options.ContentFolder).Where(file => Path.GetFileName(file) != without))
            File.Copy(file, Path.Combine(package, Path.GetFileName(file)));
        return new GameDriver(options with { ContentFolder = package });
    }

    private void Answer(HttpListenerContext context)
    {
        string path = context.Request.Url!.AbsolutePath;
        Requests.Enqueue(path);
        byte[] file = Mirror.FileNamed(Path.GetFileName(path));
        if (Mishaps.TryGetValue(Path.GetFileName(path), out Action<HttpListenerResponse, byte[]>? mishap))
            mishap(context.Response, file);
        else
            context.Response.Close(file, willBlock: true);
    }
}
