/*
 * Keeps each account's files as JSON on disk and plays the web server that hands them out and
 * takes them in. Reading goes through List, which gives out an address for each file, and then
 * Answer, which looks that address up. Writing takes Initiate, a PUT to the address it returns,
 * and then Commit or Abort. Between these steps the body waits in memory, so the file on disk
 * stays untouched until Commit.
 */
using Harborbite.Engine.Storage;
using Harborbite.Engine.Web;
using Harborbite.Online.Outside;

namespace Harborbite.Services.Accounts;

/// <summary>The accounts' files, behind web addresses. An upload replaces a file only when it is finalized.</summary>
public sealed class CloudFiles
{
    public const string Address = "https://files.harborbite.invalid/";

    private const string Extension = ".json";

    /// <summary>A frame waits for the answer.</summary>
    private static readonly TimeSpan readTimeout = TimeSpan.FromSeconds(0.2);

    private readonly Dictionary<string, Upload> pending = [];
    /// <summary>
    /// Filled by List. Answer finds a file only under an address noted here, so a listing must come
    /// first.
    /// </summary>
    private readonly Dictionary<string, string> pathsByAddress = [];
    private int uploads;

    /// <summary>Where an account's file lies on this computer.</summary>
    public static string PathOf(string accountId, string fileName) =>
        Path.Combine(FolderOf(accountId), Uri.EscapeDataString(fileName) + Extension);

    public ServiceReply<Dictionary<string, string>> List(Account owner)
    {
        try
        {
            string folder = FolderOf(owner.Id);
            Dictionary<string, string> addresses = [];
            foreach (string path in SafeFile.FilesLike(folder, "*" + Extension))
            {
                // The name stays escaped on disk and in the address, and is unescaped only for the
                // caller: "my save" lies in my%20save.json, is fetched under my%20save and is
                // listed as "my save".
                string name = Path.GetFileNameWithoutExtension(path);
                string address = $"{Address}{owner.Id}/{name}";
                addresses[Uri.UnescapeDataString(name)] = address;
                pathsByAddress[address] = path;
            }
            return addresses;
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            return new ServiceError(500, error.Message);
        }
    }

    public ServiceReply<string> Initiate(Account owner, string fileName)
    {
        // Refused attempts count too, so no two uploads share an address.
        uploads++;
        var upload = new Upload($"{Address}upload/{uploads}");
        return pending.TryAdd(PathOf(owner.Id, fileName), upload)
            ? upload.Address
            : new ServiceError(BackendError.FileOperationPending, "An upload of this file is pending");
    }

    /// <summary>Puts the upload in the file's place.</summary>
    public ServiceReply<FileWrite> Commit(Account owner, string fileName)
    {
        string path = PathOf(owner.Id, fileName);
        if (pending.GetValueOrDefault(path)?.Body is not { } body)
            return new ServiceError(400, "Nothing has been uploaded");
        // Removed before the write, so a new upload of this file may begin at once. If the write
        // then fails, the body has to be uploaded again.
        pending.Remove(path);
        return FileWriter.For(path, isAwaited: true).Replace(body);
    }

    public Done Abort(Account owner, string fileName)
    {
        pending.Remove(PathOf(owner.Id, fileName));
        return new Done();
    }

    public WebReply Answer(WebRequest request)
    {
        Upload? upload = pending.Values.FirstOrDefault(upload => upload.Address == request.Address);
        if (request.Method == HttpMethod.Put && upload is not null)
        {
            upload.Body = request.Body;
            return WebReply.Ok("");
        }

        try
        {
            // Stays null for an address that was not listed, which ends as a 404.
            byte[]? content = null;
            if (pathsByAddress.TryGetValue(request.Address, out string? path))
                content = Session.Get<Disk>().Read(path, readTimeout);
            return content is null ? new WebReply(404, []) : WebReply.Ok(content);
        }
        catch (Exception error) when (SafeFile.IsRefusal(error))
        {
            return new WebReply(500, []);
        }
    }

    private static string FolderOf(string accountId) => ServiceFolder.PathOf($"cloud-{Uri.EscapeDataString(accountId)}");

    private sealed record Upload(string Address)
    {
        public byte[]? Body { get; set; }
    }
}
