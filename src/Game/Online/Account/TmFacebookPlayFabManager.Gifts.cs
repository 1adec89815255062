using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Online.Gifts;
using Harborbite.Save;
using Harborbite.UI.Dialogs;

namespace Harborbite.Online.Account;

// The operators' gifts, invitations, and the gift for signing in.
public partial class TmFacebookPlayFabManager
{
    private const int SocialLoginPackage = 8100245;
    private const string StorePage = "https://harborbite.invalid/";

    public Action? NewGiftCallback { get; private set; }

    /// <summary>What signing in gives, once for a save.</summary>
    public static IReadOnlyList<Reward> SocialLoginGift => Reward.Package(SocialLoginPackage);

    /// <summary>The player is signed in and has not had the gift for that, however long ago he was promised it.</summary>
    public bool IsSocialLoginGiftOwed => IsPFLogined(social: true) && PlayerRuntimeData.GetFacebookIsRewarded() < 1;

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
        Backend?.GetInventory(Ticket, reply => HandleReply(reply, stop: false, items =>
        {
            if (items.Count > 0)
                PushGiftManager.Instance.ReFreshPlayfabGiftList(items);
        }));
    }

    /// <summary>Uses up a gift at the backend, which the player has for good. Until that has worked, every fetch tries again.</summary>
    public void GetCompensationGiftList(string? itemInstanceId) =>
        Backend?.ConsumeItem(Ticket, itemInstanceId, count: 1, reply => HandleReply(reply, stop: false));

    /// <summary>
    /// Shares a link to the game, and says so while the panel that asked for it is still there. The daily task counts the press, whatever
    /// comes of it.
    /// </summary>
    public void FaceBookInvite(Component panel)
    {
        TaskEvents.Report(EDailyTaskType.EDTT_InviteFriend);
        Social?.ShareLink(StorePage, "Join me in Harborbite!", "Let's play together!", reply =>
        {
            if (!reply.Succeeded)
                Log.Warning($"ShareLink Error: {reply.Error.Message}");
            else if (panel.Node.IsAlive() && panel.Node.IsActiveInTree)
                Common.ShowMessage(TextIds.Invite, TextIds.InvitationSent);
        });
    }

    /// <summary>Pays the gift for signing in; null if it is not owed.</summary>
    public Payment? PlayerGetRewardAfterLoginFb()
    {
        IReadOnlyList<Reward> gift = SocialLoginGift;
        if (!IsSocialLoginGiftOwed || gift.Count == 0)
            return null;
        PlayerRuntimeData.SetFacebookIsRewarded(gift[0].Item);
        return Wallet.Pay(gift);
    }
}
