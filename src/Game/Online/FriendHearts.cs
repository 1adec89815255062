using Harborbite.ConfigureTable;
using Harborbite.Online.Account;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Online.Outside;
using Harborbite.Save;

namespace Harborbite.Online;

/// <summary>The friends, and the hearts that they send and ask for.</summary>
public static class FriendHearts
{
    public const string SendGroupId_Suf = "_Incoming_Hearts";
    public const string RequestGroupID_Suf = "_Incoming_Requests";

    private static FriendState State => Session.Get<FriendState>();

    extension(TmFacebookPlayFabManager account)
    {
        public IReadOnlyList<Friend> GetTotalPFFriendInfoList() => State.Friends;

        /// <summary>The friends whose heart can be collected.</summary>
        public IReadOnlyList<Friend> GetSendMeHeartFriendIdList() =>
            State.FriendsIn(State.SendMeHeart.FindAll(friend => !PlayerRuntimeData.IsHeartTaken(friend)));

        /// <summary>The friends who ask for a heart.</summary>
        public IReadOnlyList<Friend> GetAskMeForHeartFriendList() => State.FriendsIn(State.AskMeForHeart);

        public void GetFriendListFromPlayFab(bool needDownPic) => ServerApi.GetUserFriends(
            new GetFriendsRequest(account.GetLocalPlayFabID()),
            result =>
            {
                State.Friends = [.. result?.friends?.Where(friend => !string.IsNullOrEmpty(friend?.userId)) ?? []];
                if (needDownPic)
                    account.DownFriendPic(State.Friends);
                Scenes.Find<IShowsFriends>()?.ReFreshFriendPicWithLevelBtn();
                ShowLetter();
            },
            error => Log.Warning($"The friends are not known: {error.ErrorMessage}"));

        public void CheckIfSomeOneSendMeHeart() => ReadMailbox(account, SendGroupId_Suf, senders =>
        {
            State.SendMeHeart = senders;
            PlayerRuntimeData.KeepHeartsTaken(senders);
            account.FinishHearts();
        });

        public void CheckIfSomeOneAskMeHeart() => ReadMailbox(account, RequestGroupID_Suf, askers => State.AskMeForHeart = askers);

        /// <summary>Has the status bar look again whether a friend's letter waits.</summary>
        public void CheckHUDHeartImgLetter() => ShowLetter();

        public void SendHeartToFriendArr(IReadOnlyList<string> ids, Action? onSuccess, Action? onError) =>
            account.RunScript("SendHeart", new HeartScript { recipientIds = ids }, onError, () =>
            {
                onSuccess?.Invoke();
                TaskEvents.Report(EDailyTaskType.EDTT_SendHeartToFriend);
            });

        public void RequestHeartFromFriendArr(IReadOnlyList<string> ids, Action? onSuccess, Action? onError) =>
            account.RunScript("SendRequest", new HeartScript { recipientIds = ids }, onError, () => onSuccess?.Invoke());

        public void AcceptHeartFromFriendArr(IReadOnlyList<string> ids, Action? onSuccess, Action? onError) =>
            account.RunScript("AcceptHeart", new HeartScript { senderIds = ids }, onError, () =>
            {
                onSuccess?.Invoke();
                Forget(State.SendMeHeart, ids);
            });

        /// <summary>
        /// Has the backend forget the letters whose heart the player has for good. Until that has worked, every look at the mailbox tries
        /// again.
        /// </summary>
        public void FinishHearts()
        {
            List<string> taken = State.SendMeHeart.FindAll(PlayerRuntimeData.IsHeartKept);
            if (taken.Count > 0)
                account.AcceptHeartFromFriendArr(taken, KeepRemaining, onError: null);

            void KeepRemaining() => PlayerRuntimeData.KeepHeartsTaken([.. State.SendMeHeart.Except(taken)]);
        }

        /// <summary>Sends a heart to each friend who has asked for one.</summary>
        public void AcceptFriendRequestForHeartArr(IReadOnlyList<string> ids, Action? onSuccess, Action? onError) =>
            account.RunScript("AcceptRequest", new HeartScript { senderIds = ids }, onError, () =>
            {
                onSuccess?.Invoke();
                Forget(State.AskMeForHeart, ids);
            });

        internal void FetchFriendsAndHearts(bool withPictures)
        {
            account.GetFriendListFromPlayFab(withPictures);
            account.CheckIfSomeOneSendMeHeart();
            account.CheckIfSomeOneAskMeHeart();
        }

        /// <summary>Forgets the friends and takes their pictures off the map.</summary>
        internal void ClearPlayFabFriend()
        {
            State.Friends = [];
            Scenes.Find<IShowsFriends>()?.HideAllFriendPicWithLevelBtn();
            ShowLetter();
        }
    }

    private static void Forget(List<string> mailbox, IReadOnlyList<string> ids)
    {
        mailbox.RemoveAll(ids.Contains);
        ShowLetter();
    }

    private static void ShowLetter() => Scenes.Find<IHeartLetter>()?.CheckShowTheHeartLetter();

    private static void ReadMailbox(TmFacebookPlayFabManager account, string suffix, Action<List<string>> received) =>
        account.ReadSharedGroup(suffix, reply =>
        {
            if (reply.Succeeded)
            {
                received(reply.Value);
                ShowLetter();
            }
            else if (reply.Error.Message == BackendError.InvalidSharedGroupId)
            {
                Log.Info($"Nobody has written to {suffix} yet.");
            }
            else
            {
                account.ShowFailMessage(reply.Error.Message, stop: false);
            }
        });

    /// <summary>What the backend has told last; each answer replaces its own part.</summary>
    private sealed class FriendState
    {
        public IReadOnlyList<Friend> Friends = [];
        public List<string> SendMeHeart = [];
        public List<string> AskMeForHeart = [];

        public FriendState() => PlayerRuntimeData.CloudCopyKnown.Add(() => Global.FBPFmanager.FinishHearts());

        /// <summary>A letter of somebody who is not known as a friend is kept, but not shown.</summary>
        public IReadOnlyList<Friend> FriendsIn(List<string> ids) => [.. Friends.Where(friend => ids.Contains(friend.userId!))];
    }
}
