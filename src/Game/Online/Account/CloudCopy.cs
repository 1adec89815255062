using System.Security.Cryptography;
using System.Text.Json;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Web;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Online.Account;

/// <summary>The save as a file at the backend: the record as plain JSON, told from other copies by its stamp.</summary>
public static class CloudCopy
{
    public const string FileName = "SaveData";

    private const string OldStampSetting = "UTCTimeStamp";

    /// <summary>The stamp of the copy that this device has last sent or taken over.</summary>
    public static string LocalStamp =>
        PlayerRuntimeData.GetLocalSaveTimeStamp() is { Length: > 0 } stamp ? stamp : StoredSettings.GetString(OldStampSetting);

    /// <summary>
    /// Whether this is the copy that this device has last sent or taken over. One that was sent right before a crash has only its own stamp
    /// in the save.
    /// </summary>
    public static bool IsOurs(TmSaveData.TableItem? copy) =>
        copy?.SaveTimeStamp is { Length: > 0 } stamp && (stamp == LocalStamp || stamp == PlayerRuntimeData.GetSaveTimeStamp());

    /// <summary>
    /// Keeps a copy that cannot be read in a file beside the save; the same one is kept once. Only then may an upload replace it.
    /// </summary>
    public static void SetAside(byte[] damaged, Action<bool> ended)
    {
        string path = $"{TmFileManager.SaveFilePath}.cloud-{Convert.ToHexStringLower(SHA256.HashData(damaged))[..8]}";
        var file = FileWriter.For(path, isAwaited: true);
        if (!File.Exists(path))
            file.Replace(damaged);
        file.WhenDone(() =>
        {
            bool isKept = file.Failure is null;
            Log.Warning(isKept
                ? $"The cloud copy cannot be read and is kept as {Path.GetFileName(path)}."
                : "The damaged cloud copy could not be set aside.");
            ended(isKept);
        });
    }

    /// <summary>The record in a download; a body that is no save of a begun game counts as a failed download.</summary>
    public static ServiceReply<TmSaveData.TableItem> Read(WebReply download)
    {
        if (download.Error is { } error)
            return new ServiceError(download.Status, error);
        try
        {
            TmSaveData.TableItem record = SaveJson.Read(download.Text);
            return record.PlayerWorldInfos.Count > 0 ? record : ServiceError.Unreadable;
        }
        catch (JsonException)
        {
            return ServiceError.Unreadable;
        }
    }
}
