/*
 * Two routes lead to DownloadPicture: a queue for the friends, which starts the next download when
 * the last has ended, and single requests that call back once the picture is stored. The reply's
 * bytes go to PlayerPictures.Store, which reports later whether they were kept. Running calls are
 * held in one set so that they can be aborted together.
 */
using Harborbite.Engine.Web;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;

namespace Harborbite.Online.Account;

// Downloads that fill the cache of players' pictures. Nothing is called back for one that fails.
public partial class TmFacebookPlayFabManager
{
    private readonly HashSet<WebCall> pictureDownloads = [];

    /// <summary>Fetches the friends' pictures anew, one after another.</summary>
    public void DownFriendPic(IEnumerable<Friend> friends)
    {
        // Unusable entries must be left out here, because DownloadPicture returns for them without
        // calling ended and the queue would stop there.
        var waiting = new Queue<Friend>(friends.Where(friend => IsDownloadable(friend.avatarUrl, friend.userId)));
        Next();

        void Next()
        {
            // The result is ignored, so of three friends the third is still fetched when the
            // second fails.
            if (waiting.TryDequeue(out Friend? friend))
                DownloadPicture(friend.avatarUrl, friend.userId, _ => Next());
        }
    }

    /// <summary>Fetches a row's picture, once in a run.</summary>
    public void DownLoadSinglePlayerPic(TmPlayerStatistics row, Action<TmPlayerStatistics>? callback)
    {
        if (Account.DownLoadAvatarList.Contains(row.PlayFabID))
            return;
        // The player's own row takes its address from the saved social id, not from the row.
        bool isOwnSocialRow = row.PlayFabID == GetLocalPlayFabID() && Common.HasSocialIdentity;
        string? address = isOwnSocialRow ? Common.SplicePlayerFBPhotoUrl(PlayerRuntimeData.GetFacebookID()) : row.PicUrl;
        DownLoadSinglePlayerPic(address, row.PlayFabID, id =>
        {
            // The id is noted only after storing, so a failed picture can be asked for again.
            Account.DownLoadAvatarList.Add(id);
            callback?.Invoke(row);
        });
    }

    public void DownLoadSinglePlayerPic(string? avatarUrl, string? playFabId, Action<string>? callback) =>
        DownloadPicture(avatarUrl, playFabId, isStored =>
        {
            if (isStored)
                callback?.Invoke(playFabId!);
        });

    private static bool IsDownloadable(string? address, string? playerId) =>
        PlayerPictures.IsWebPicture(address) && Common.DownloadedPhotoPath(playerId) is not null;

    private void DownloadPicture(string? address, string? playerId, Action<bool> ended)
    {
        if (!IsDownloadable(address, playerId))
            return;
        WebRequest request = WebRequest.Get(address!) with { MaxReplyBytes = PlayerPictures.MaxBytes };
        WebCall call = request.Send(TakeReply);
        pictureDownloads.Add(call);

        void TakeReply(WebReply reply)
        {
            pictureDownloads.RemoveWhere(download => download.IsDone);
            // An aborted call ends here without calling ended, so the friends still waiting in its
            // queue are not fetched.
            if (reply.Failure == WebFailure.Aborted)
                return;
            if (reply.Succeeded)
                PlayerPictures.Store(playerId, reply.Bytes, isStored => Finish(isStored, "it is no picture, or the disk is full"));
            else
                Finish(isStored: false, reply.Error);
        }

        void Finish(bool isStored, string? failure)
        {
            if (!isStored)
                Log.Warning($"The picture of {playerId} is not kept: {failure}");
            ended(isStored);
        }
    }

    private void StopPictureDownloads()
    {
        foreach (WebCall call in pictureDownloads)
            call.Abort();
    }
}
