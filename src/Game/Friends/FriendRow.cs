/*
 * Carries one heart action with one friend from the click to the row's exit. Setup has to come
 * first; OnClick then checks, disables the button and branches. Sending, answering and asking a
 * friend wait for a callback from the manager, while collecting and all dealings with the heroine
 * finish at once. Either way Finish records the deed and starts SlideOut, after which the row is
 * destroyed, or reused for the heroine's heart, and the dialog refreshes its pages.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;

namespace Harborbite.Friends;

/// <summary>What can be done with a friend's row. The player does each once a day with a friend, but for collecting.</summary>
public enum HeartAction { Send, Answer, Collect, Ask }

/// <summary>
/// A friend, and a heart that is sent, collected or asked for. Once that is done, the row slides away. The heroine is a friend whom no
/// server needs to ask, and who answers at once.
/// </summary>
public sealed class FriendRow : Component
{
    private const float SlideSeconds = 0.7f;
    /// <summary>
    /// Measured in row widths: the body of a row 500 wide slides to -600.
    /// </summary>
    private const float Away = 1.2f;

    [Child("Body")] private readonly Node body = null!;
    [Child("Body/Photo")] private readonly Node photo = null!;
    [Child("Body/Name")] private readonly Label nameText = null!;
    [Child("Body/Note")] private readonly Label note = null!;
    [Child("Body/GiveBtn")] private readonly Button give = null!;
    [Child("Body/GiveBtn/Text")] private readonly Label giveText = null!;
    [Child("Body/AskBtn")] private readonly Button ask = null!;

    private FacebookFriendDialog dialog = null!;
    private Friend friend = null!;

    public HeartAction HeartAction { get; private set; }

    /// <summary>The row is done with, and only slides away.</summary>
    public bool IsLeaving { get; private set; }

    private static TmFacebookPlayFabManager Players => Global.FBPFmanager;

    private static string Today => PlayerRuntimeData.NowText;

    private bool IsRuz => friend.userId == GiftSave.contRuzID;

    private Button Button => HeartAction == HeartAction.Ask ? ask : give;

    public void Setup(FacebookFriendDialog dialog, Friend friend, HeartAction action)
    {
        this.dialog = dialog;
        this.friend = friend;
        nameText.Text = friend.NameToShow();
        // The heroine's row leaves the photo node as the template has it.
        if (!IsRuz)
            Common.CheckAndSetPlayerLocalPhoto(photo, friend.avatarUrl, friend.userId!, avatarFrame: 0);
        ShowAction(action);
    }

    public void OnClick()
    {
        if (!IsRuz && Common.OpenCommNetErrorDialog())
            return;
        // Tested before the button is disabled and anything is recorded, so the heart stays in its
        // row and can be collected once there is room.
        if (HeartAction == HeartAction.Collect && !PlayerRuntimeData.HasRoomForHearts)
        {
            dialog.OpenFullHeartHint();
            return;
        }
        // Blocks a second click while an answer is awaited. If the manager calls EnableButton
        // instead of the noting callback, the row stays and can be tried again.
        Button.Interactable = false;
        if (IsRuz)
            ActWithRuz();
        else
            ActWithFriend();
    }

    private void ShowAction(HeartAction action)
    {
        HeartAction = action;
        IsLeaving = false;
        note.Text = LanguageManager.Instance.GetText(action switch
        {
            HeartAction.Send => TextIds.SendFriendHeart,
            HeartAction.Answer => TextIds.FriendAsksForHeart,
            HeartAction.Collect => TextIds.FriendSentHeart,
            _ => TextIds.AskFriendForHeart,
        });
        giveText.Text = LanguageManager.Instance.GetText(action == HeartAction.Collect ? TextIds.CollectGift : TextIds.SendHeart);
        give.Node.Active = action != HeartAction.Ask;
        ask.Node.Active = action == HeartAction.Ask;
        // Button chooses between ask and give by HeartAction, which therefore has to be set before
        // this.
        Button.Interactable = true;
    }

    private void ActWithFriend()
    {
        IReadOnlyList<string> ids = [friend.userId!];
        switch (HeartAction)
        {
            case HeartAction.Send:
                Players.SendHeartToFriendArr(ids, NoteSending, EnableButton);
                break;
            case HeartAction.Answer:
                Players.AcceptFriendRequestForHeartArr(ids, NoteSending, EnableButton);
                break;
            case HeartAction.Collect:
                // Finish runs the payment at once, so the save below holds both the mark that the
                // heart is taken and the heart itself. Saving earlier would miss the payment.
                PlayerRuntimeData.SetHeartTaken(ids[0]);
                Collect();
                Global.SaveNetData();
                break;
            default:
                Players.RequestHeartFromFriendArr(ids, NoteRequest, EnableButton);
                break;
        }

        void NoteRequest() => Finish(() => PlayerRuntimeData.SetRequestFriendGift(ids[0], Today));

        // Today is read when the callback runs and not at the click, so the date noted is that of
        // the answer.
        void NoteSending() => Finish(() => PlayerRuntimeData.SetGiftSentDate(ids[0], Today));
    }

    private void ActWithRuz()
    {
        if (HeartAction == HeartAction.Ask)
        {
            Finish(PlayerRuntimeData.RequestGiftFromRuz);
            return;
        }
        PlayerRuntimeData.GetGiftFromRuz();
        Collect();
    }

    /// <summary>
    /// Here the payment is the record that Finish runs. It comes before the slide, so the heart
    /// takes off from a button that is still in its place.
    /// </summary>
    private void Collect() =>
        Finish(() => Wallet.Pay([new(Reward.Hearts, 1)], Flight.From(give.Node) with { Order = Flight.AbovePanel }));

    /// <summary>The answer may come after the dialog has gone. What was done counts all the same.</summary>
    private void Finish(Action record)
    {
        record();
        if (!IsDestroyed)
            SlideOut();
    }

    private void EnableButton()
    {
        if (!IsDestroyed)
            Button.Interactable = true;
    }

    private void SlideOut()
    {
        // Set at the start, as the row stays for another 1.2 seconds (0.5 of delay and 0.7 of
        // sliding). A tab change in that time already leaves it out of dots and empty texts.
        IsLeaving = true;
        body.MoveLocalXTo(-Away * Node.Size.X, SlideSeconds).Delayed(0.5f).Eased(Ease.InQuad).OnComplete(() =>
        {
            // HeartAction still tells what was just done. BringRuzHeart changes it to Collect and
            // clears IsLeaving, so RefreshPages has to come afterwards to count the row again and
            // light the dot of the receive tab.
            if (IsRuz && HeartAction == HeartAction.Ask)
                BringRuzHeart();
            else
                Node.Destroy();
            dialog.RefreshPages();
        });
    }

    /// <summary>The heroine's answer takes the place of the question.</summary>
    private void BringRuzHeart()
    {
        ShowAction(HeartAction.Collect);
        // The body has just left by 1.2 row widths to the left. It jumps as far to the right, so
        // that the heart comes in from the other side.
        body.LocalPosition = new Vector2(Away * Node.Size.X, 0);
        body.MoveLocalXTo(0, SlideSeconds).Eased(Ease.OutQuad);
    }
}
