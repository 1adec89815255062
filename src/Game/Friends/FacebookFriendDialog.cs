/*
 * Runs a panel of three tabbed pages: hearts to send, hearts to receive, and a ranking. Fill
 * rebuilds them, picks the first tab and calls ShowPage; later tab changes reach ShowPage through
 * the handlers that Init adds. Each heart row is a FriendRow that holds this dialog, handles its
 * own click, and calls RefreshPages once it has slid out. Dots and empty texts are worked out from
 * the rows themselves, so there is no separate tally to keep in step.
 */
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Friends.Ranking;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Friends;

/// <summary>The player's friends: the hearts that they exchange, and how they stand. It opens on a <see cref="FriendsPage"/>.</summary>
public sealed class FacebookFriendDialog : StandardPanel
{
    private const string RowTemplate = Template.Folder + "Friends/Row";

    [Child("BG/SendToggle")] private readonly Toggle sendTab = null!;
    [Child("BG/GetToggle")] private readonly Toggle receiveTab = null!;
    [Child("BG/RankToggle")] private readonly Toggle rankTab = null!;
    [Child("BG/SendPanel")] private readonly Node sendPage = null!;
    [Child("BG/ReceivePanel")] private readonly Node receivePage = null!;
    [Child("BG/RankPanel")] private readonly RankingList ranking = null!;
    [Child("BG/NoFriendsTxt")] private readonly Node noFriends = null!;
    [Child("FullHeartHint")] private readonly Node fullHeartHint = null!;

    private static TmFacebookPlayFabManager Players => Global.FBPFmanager;

    public void OnInviteFaceBookClick()
    {
        if (!Common.OpenCommNetErrorDialog())
            Players.FaceBookInvite(this);
    }

    /// <summary>
    /// A FriendRow calls this when a heart is to be collected and there is no room for it. Opacity
    /// starts from 0 each time, as an earlier opening has left it at 1.
    /// </summary>
    public void OpenFullHeartHint()
    {
        fullHeartHint.Active = true;
        fullHeartHint.Opacity = 0;
        fullHeartHint.FadeTo(1, 0.3f);
    }

    public void CloseFullHeartHint() => fullHeartHint.Active = false;

    /// <summary>Brings the dots of the tabs and the texts of empty pages up to date, after a row has gone.</summary>
    public void RefreshPages()
    {
        ShowState(sendPage, sendTab, HeartAction.Answer);
        ShowState(receivePage, receiveTab, HeartAction.Collect);
        // Kept off the receive page, since the heroine can have a row there even when the player
        // has no friends.
        noFriends.Active = Players.GetTotalPFFriendInfoList().Count == 0 && !receiveTab.IsOn;
    }

    protected override void Init()
    {
        base.Init();
        foreach (Toggle tab in new[] { sendTab, receiveTab, rankTab })
            tab.Changed.Add(_ => TurnPage());
    }

    protected override void Fill()
    {
        fullHeartHint.Active = false;
        FillSendPage();
        FillReceivePage();
        // The player is added last and ByStars sorts stably, so with equal stars and level he
        // stands below his friends.
        List<TmPlayerStatistics> ranked = [.. Players.GetPlayFabFriendStatistics(), Players.GetSelfStatistics()];
        ranking.Show(RankedPlayer.ByStars(ranked), Players.GetLocalPlayFabID());
        Toggle first = Given<FriendsPage>()?.Tab switch
        {
            FriendsPage.ReceiveTab => receiveTab,
            FriendsPage.RankTab => rankTab,
            _ => sendTab,
        };
        // Just one tab ends up on. ShowPage is then called directly, which skips the page-turn
        // sound of TurnPage.
        foreach (Toggle tab in new[] { sendTab, receiveTab, rankTab })
            tab.SetQuietly(tab == first);
        ShowPage();
    }

    protected override void Closing() => Players.CheckHUDHeartImgLetter();

    private static void ShowState(Node page, Toggle tab, HeartAction waiting)
    {
        // Hidden rows count, because the page of a tab that is off is inactive but still needs its
        // dot. Leaving rows do not: they are done with, though still there while they slide.
        List<FriendRow> rows = page.AllBelow<FriendRow>(includeHidden: true).Where(row => !row.IsLeaving).ToList();
        // Only a friend's move lights the dot: an Answer row on the send page, a Collect row on
        // the receive page. Rows that merely offer Send or Ask do not.
        tab.Node.Child("Notice").Active = rows.Exists(row => row.HeartAction == waiting);
        page.Child("EmptyTxt").Active = rows.Count == 0;
    }

    private void TurnPage()
    {
        VoiceManager.PlayTurnOver();
        ShowPage();
    }

    private void ShowPage()
    {
        sendPage.Active = sendTab.IsOn;
        receivePage.Active = receiveTab.IsOn;
        ranking.Node.Active = rankTab.IsOn;
        RefreshPages();
    }

    /// <summary>Those who have asked come first, also if they have had a heart today.</summary>
    private void FillSendPage()
    {
        IReadOnlyList<Friend> asking = Players.GetAskMeForHeartFriendList();
        Node rows = ClearRows(sendPage);
        AddRows(rows, asking, HeartAction.Answer);
        IEnumerable<Friend> withoutHeartToday =
            Players.GetTotalPFFriendInfoList().Where(friend => PlayerRuntimeData.CanSentGift(friend.userId!));
        // Except drops entries equal to one that already has an Answer row. With A asking, and A
        // and B without a heart today, the rows are Answer-A and Send-B.
        AddRows(rows, withoutHeartToday.Except(asking), HeartAction.Send);
    }

    private void FillReceivePage()
    {
        Node rows = ClearRows(receivePage);
        Friend ruz = new(0, 0) { userId = GiftSave.contRuzID, displayName = LanguageManager.Instance.GetText(TextIds.RuzName) };
        // She gets at most one row. If it is the question, FriendRow later turns that same row
        // into the heart to collect.
        if (PlayerRuntimeData.IsCanRequestFromRuz())
            AddRows(rows, [ruz], HeartAction.Ask);
        else if (PlayerRuntimeData.IsCanGetGiftFromRuz())
            AddRows(rows, [ruz], HeartAction.Collect);
        AddRows(rows, Players.GetSendMeHeartFriendIdList(), HeartAction.Collect);
        IReadOnlyList<Friend> friends = Players.GetTotalPFFriendInfoList();
        AddRows(rows, friends.Where(friend => PlayerRuntimeData.CanRequestFromFriend(friend.userId!)), HeartAction.Ask);
    }

    private static Node ClearRows(Node page)
    {
        Node rows = page.Child("Viewport/Content");
        rows.DestroyChildren();
        rows.AnchoredPosition = Vector2.Zero;
        return rows;
    }

    private void AddRows(Node rows, IEnumerable<Friend> friends, HeartAction action)
    {
        Template template = Assets.Load<Template>(RowTemplate)!;
        foreach (Friend friend in friends)
        {
            Node row = template.Instantiate(rows);
            row.Name = $"{action}-{friend.userId}";
            // Has to follow the instantiation, since the row's click handler uses the friend and
            // the dialog that are set here.
            row.Require<FriendRow>().Setup(this, friend, action);
        }
    }
}
