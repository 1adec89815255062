using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Online.Gifts;
using Harborbite.Online.Outside;
using Harborbite.Save;

namespace Harborbite.Online.Account;

// The operators' gifts, invitations, and the gift for signing in.
public partial class TmFacebookPlayFabManager
{
    private const int SocialLoginPackage = 8100245;
    private const string StorePage = "https://harborbite.invalid/";

    public Action? NewGiftCallback { get; private set; }

    /// <summary>What signing in for the first time gives.</summary>
    public static IReadOnlyList<Reward> SocialLoginGift => Reward.Package(SocialLoginPackage);

    public void SetNewGiftCallback(Action? callback) => NewGiftCallback = callback;

    /// <summary>Fetches the inventory into the queue of gifts.</summary>
    public void CheckCompensationGiftList()
    {
        if (!Account.IsLoginPF)
        {
            Log.Info("[TmFacebookPlayFabManager] PlayFab is not login");
            return;
        }

        PushGiftManager.Instance.ClearPlayfabGiftList();
        Backend?.GetInventory(Ticket, Then<List<ItemInstance>>(stop: false, items =>
        {
            if (items.Count > 0)
                PushGiftManager.Instance.ReFreshPlayfabGiftList(items);
        }));
    }

    /// <summary>Uses up the queue's first gift at the backend. Only if that has worked may the caller grant it.</summary>
    public void GetCompensationGiftList(Action<bool> callback) =>
        Backend?.ConsumeItem(Ticket, PushGiftManager.Instance.GetPlayFabGiftItemInstanceId(), count: 1, reply =>
        {
            Then<Done>(stop: false)(reply);
            callback(reply.Succeeded);
        });

    /// <summary>Shares a link to the game. The daily task counts the press, whatever comes of it.</summary>
    public void FaceBookInvite()
    {
        Deeds.Report(EDailyTaskType.EDTT_InviteFriend);
        Social?.ShareLink(StorePage, "Join me in Harborbite!", "Let's play together!", reply =>
        {
            if (!reply.Succeeded)
                Log.Warning($"ShareLink Error: {reply.Error.Message}");
        });
    }

    /// <summary>Pays the gift for signing in, once for a save; null after that.</summary>
    public Payment? PlayerGetRewardAfterLoginFb()
    {
        IReadOnlyList<Reward> gift = SocialLoginGift;
        if (PlayerRuntimeData.GetFacebookIsRewarded() > 0 || gift.Count == 0)
            return null;
        PlayerRuntimeData.SetFacebookIsRewarded(gift[0].Item);
        return Wallet.Pay(gift);
    }
}
