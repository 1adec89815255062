/*
 * Reads the player's friends from the game server and two mailboxes of player ids, hearts received
 * and hearts asked for, from the backend's shared groups. The answers are kept in the session's
 * Circle, and the public lists are worked out from it on each call by matching mailbox ids to
 * friends. Sending, asking and accepting go through RunScript, which runs a named cloud script. An
 * accepted id is then dropped from the local mailbox without reading it again. Changes to the
 * friends or mailboxes end with a check of the heart letter.
 */
using Harborbite.ConfigureTable;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Online.Outside;

namespace Harborbite.Online.Account;

// The friends, and the hearts that they send and ask for.
public partial class TmFacebookPlayFabManager
{
    public const string SendGroupId_Suf = "_Incoming_Hearts";
    public const string RequestGroupID_Suf = "_Incoming_Requests";

    private static Circle Known => Session.Get<Circle>();

    public IReadOnlyList<Friend> GetTotalPFFriendInfoList() => Known.Friends;

    /// <summary>The friends whose heart can be collected.</summary>
    public IReadOnlyList<Friend> GetSendMeHeartFriendIdList() => Known.AmongFriends(Known.SendMeHeart);

    /// <summary>The friends who ask for a heart.</summary>
    public IReadOnlyList<Friend> GetAskMeForHeartFriendList() => Known.AmongFriends(Known.AskMeForHeart);

    public void GetFriendListFromPlayFab(bool needDownPic) => ServerApi.GetUserFriends(
        new GetFriendsRequest(Account.LocalPlayFabID),
        result =>
        {
            // A missing result or list gives an empty list, not an error. Entries without a user
            // id are dropped here because AmongFriends takes the id to be present.
            Known.Friends = [.. result?.friends?.Where(friend => !string.IsNullOrEmpty(friend?.userId)) ?? []];
            if (needDownPic)
                DownFriendPic(Known.Friends);
            Scenes.Find<IShowsFriends>()?.ReFreshFriendPicWithLevelBtn();
            // The friend list decides which mailbox entries AmongFriends lets through, so the
            // letter is looked at again although no mailbox has changed.
            CheckHUDHeartImgLetter();
        },
        error => Log.Warning($"The friends are not known: {error.ErrorMessage}"));

    public void CheckIfSomeOneSendMeHeart() => ReadMailbox(SendGroupId_Suf, senders => Known.SendMeHeart = senders);

    public void CheckIfSomeOneAskMeHeart() => ReadMailbox(RequestGroupID_Suf, askers => Known.AskMeForHeart = askers);

    /// <summary>Has the status bar look again whether a friend's letter waits.</summary>
    public void CheckHUDHeartImgLetter() => Scenes.Find<IHeartLetter>()?.CheckShowTheHeartLetter();

    public void SendHeartToFriendArr(IReadOnlyList<string> ids, Action? onSuccess, Action? onError) =>
        RunScript("SendHeart", new HeartScript { recipientIds = ids }, onError, () =>
        {
            onSuccess?.Invoke();
            Deeds.Report(EDailyTaskType.EDTT_SendHeartToFriend);
        });

    public void RequestHeartFromFriendArr(IReadOnlyList<string> ids, Action? onSuccess, Action? onError) =>
        RunScript("SendRequest", new HeartScript { recipientIds = ids }, onError, () => onSuccess?.Invoke());

    public void AcceptHeartFromFriendArr(IReadOnlyList<string> ids, Action? onSuccess, Action? onError) =>
        RunScript("AcceptHeart", new HeartScript { senderIds = ids }, onError, () =>
        {
            // The callback runs before the ids are forgotten, so during it
            // GetSendMeHeartFriendIdList can still return the friends just accepted.
            onSuccess?.Invoke();
            Forget(Known.SendMeHeart, ids);
        });

    /// <summary>Sends a heart to each friend who has asked for one.</summary>
    public void AcceptFriendRequestForHeartArr(IReadOnlyList<string> ids, Action? onSuccess, Action? onError) =>
        RunScript("AcceptRequest", new HeartScript { senderIds = ids }, onError, () =>
        {
            onSuccess?.Invoke();
            Forget(Known.AskMeForHeart, ids);
        });

    private void FetchFriendsAndHearts(bool withPictures)
    {
        // The three requests do not wait for each other. Their answers may come in any order,
        // since each fills its own list and the lists are joined only when read.
        GetFriendListFromPlayFab(withPictures);
        CheckIfSomeOneSendMeHeart();
        CheckIfSomeOneAskMeHeart();
    }

    /// <summary>Forgets the friends and takes their pictures off the map.</summary>
    private void ClearPlayFabFriend()
    {
        // The mailbox lists stay, but with no friends to match them both heart lists come out
        // empty.
        Known.Friends = [];
        Scenes.Find<IShowsFriends>()?.HideAllFriendPicWithLevelBtn();
        CheckHUDHeartImgLetter();
    }

    private void Forget(List<string> mailbox, IReadOnlyList<string> ids)
    {
        // This changes the stored list in place. Lists handed out earlier are unaffected, as
        // AmongFriends builds a new one each time.
        mailbox.RemoveAll(ids.Contains);
        CheckHUDHeartImgLetter();
    }

    /// <summary>
    /// The group's name is the player's id plus the suffix, so player "A1" reads hearts from
    /// "A1_Incoming_Hearts". Only a successful answer replaces the stored list; after any error the
    /// old one stays.
    /// </summary>
    private void ReadMailbox(string suffix, Action<List<string>> take) =>
        Backend?.GetSharedGroupData(Ticket, Account.LocalPlayFabID + suffix, reply =>
        {
            if (reply.Succeeded)
            {
                take(reply.Value);
                CheckHUDHeartImgLetter();
            }
            else if (reply.Error.Message == BackendError.InvalidSharedGroupId)
            {
                // This error is the ordinary state of an unused mailbox, so it is logged and not
                // shown to the player.
                Log.Info($"Nobody has written to {suffix} yet.");
            }
            else
            {
                ShowFailMessage(reply.Error.Message, stop: false);
            }
        });

    /// <summary>
    /// Without a backend onError runs at once, before this method returns. Otherwise one of the two
    /// callbacks runs when the answer comes, and a failure is only logged, so telling the player is
    /// left to onError.
    /// </summary>
    private static void RunScript(string function, object argument, Action? onError, Action onSuccess)
    {
        if (Backend is not { } backend)
        {
            onError?.Invoke();
            return;
        }
        backend.ExecuteCloudScript(Ticket, function, argument, reply =>
        {
            if (reply.Succeeded)
            {
                onSuccess();
                return;
            }
            Log.Warning($"[Backend] {function}: {reply.Error.Message}");
            onError?.Invoke();
        });
    }

    /// <summary>What the services have told of other players; each answer replaces its own part.</summary>
    private sealed class Circle
    {
        public IReadOnlyList<Friend> Friends = [];
        public List<string> SendMeHeart = [];
        public List<string> AskMeForHeart = [];
        public IReadOnlyList<LeaderboardUser> Board = [];

        /// <summary>A letter of somebody who is not known as a friend is kept, but not shown.</summary>
        public IReadOnlyList<Friend> AmongFriends(List<string> ids) => [.. Friends.Where(friend => ids.Contains(friend.userId!))];
    }
}
