/*
 * Shows one of two star rankings, and keeps asking for the global one while it is empty. Show and
 * the tab handlers meet in InitRankItem, which gathers the rows and sets the login, invite and
 * empty parts. They share CurWindowType: a page that is current is not built again, and None mutes
 * the tab handlers. Reload and RestScrollList go back to None, so that the next Show builds its
 * page afresh.
 */
using Harborbite.City.LevelSelect;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Friends.Ranking;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Save;
using Harborbite.UI.Widgets;

namespace Harborbite.Friends;

public enum ELeaderBoardWindowType { ELBWT_None, ELBWT_Friends, ELBWT_Global }

/// <summary>
/// The ranking by stars, among the friends or all over the world. Without a social login the friends' page asks for one. It stands in a
/// dialog of its own and beside each level.
/// </summary>
public sealed class LeaderBoard : Component, ILevelRanking
{
    private const float SecondsToNextTry = 10;

    [Child("FriendsToggle")] private readonly Toggle friends = null!;
    [Child("GlobalToggle")] private readonly Toggle global = null!;
    [Child("List")] private readonly RankingList list = null!;
    [Child("LinktoFacebook")] private readonly Node link = null!;
    [Child("LinktoFacebook/FacebookLoginReward")] private readonly Node loginReward = null!;
    [Child("InviteBtn")] private readonly Node invite = null!;
    [Child("EmptyTxt")] private readonly UIText empty = null!;
    private Routine? nextTry;

    public ELeaderBoardWindowType CurWindowType { get; private set; }

    private static TmFacebookPlayFabManager Players => Global.FBPFmanager;

    public void ShowBesideLevel() => Show(ELeaderBoardWindowType.ELBWT_Global);

    public void Show(ELeaderBoardWindowType type)
    {
        Toggle tab = type == ELeaderBoardWindowType.ELBWT_Friends ? friends : global;
        // If this raises Changed while a page is open, TurnTo already loads the new one, and the
        // call below finds it current and returns. From None, TurnTo does nothing and the call
        // below loads the page without a sound.
        tab.IsOn = true;
        InitRankItem(type);
    }

    public void RefreshBgImg() =>
        ChangePanelBg.Instance.ChangeBg($"{PlayerRuntimeData.LevelInfo?.diff ?? 0}", EChangeBg.ECB_LeaderBoard, Node);

    public void RestScrollList()
    {
        CurWindowType = ELeaderBoardWindowType.ELBWT_None;
        list.Clear();
    }

    /// <summary>Signs in, and then shows the friends.</summary>
    public void OnLinkFacebook()
    {
        // The link stands on the friends' page, which is then current, so a plain Show would
        // return early; Reload gets past that. The sign-in may also end after the board has gone,
        // hence Alive.
        if (!Common.OpenCommNetErrorDialog())
            Players.StartToLoginFacebook(() => this.Alive()?.Reload(ELeaderBoardWindowType.ELBWT_Friends));
    }

    public void OnInvite()
    {
        if (!Common.OpenCommNetErrorDialog())
            Players.FaceBookInvite(this);
    }

    protected override void Created()
    {
        friends.Changed.Add(isOn => TurnTo(isOn, ELeaderBoardWindowType.ELBWT_Friends));
        global.Changed.Add(isOn => TurnTo(isOn, ELeaderBoardWindowType.ELBWT_Global));
    }

    private void TurnTo(bool isOn, ELeaderBoardWindowType type)
    {
        // The tab that goes off reports a change too; only the one that comes on may load a page.
        if (!isOn || CurWindowType is ELeaderBoardWindowType.ELBWT_None)
            return;
        VoiceManager.PlayTurnOver();
        InitRankItem(type);
    }

    private void Reload(ELeaderBoardWindowType type)
    {
        CurWindowType = ELeaderBoardWindowType.ELBWT_None;
        Show(type);
    }

    private void InitRankItem(ELeaderBoardWindowType type)
    {
        if (CurWindowType == type)
            return;
        CurWindowType = type;
        bool isFriends = type == ELeaderBoardWindowType.ELBWT_Friends;
        bool isSocial = Players.IsPFLogined(social: true);
        List<TmPlayerStatistics> rows = isFriends ? Players.GetPlayFabFriendStatistics() : Players.GetGlobalLeaderboardList();
        string self = Players.GetLocalPlayFabID();
        // The player's row is replaced by his own current statistics. In the global ranking he
        // appears only if he was in it; among friends he is added regardless.
        bool wasSelfRanked = rows.RemoveAll(row => row.PlayFabID == self) > 0;
        if (wasSelfRanked || isFriends)
            rows.Add(Players.GetSelfStatistics());

        bool needsLogin = isFriends && !isSocial;
        link.Active = needsLogin;
        loginReward.Active = PlayerRuntimeData.GetFacebookIsRewarded() < 1;
        // The player himself is one of the rows here, so fewer than 2 means that no friend is
        // ranked.
        invite.Active = isFriends && isSocial && rows.Count < 2;
        list.Node.Active = !needsLogin;
        if (!needsLogin)
            list.Show(RankedPlayer.ByStars(rows), self);

        // Ends a wait left from the page shown before, also when this one has rows. The friends'
        // page holds at least the player, so only the global one can get as far as Fetch.
        nextTry?.Stop();
        bool isEmpty = rows.Count == 0;
        empty.Node.Active = isEmpty;
        if (!isEmpty)
            return;
        empty.ChangeKey(TextIds.NoRankingYet);
        Fetch(type);
    }

    /// <summary>The board is not known yet, as after a start without a connection.</summary>
    private void Fetch(ELeaderBoardWindowType type) => Players.GetGlobalLeaderboardListFromPlayFab(isKnown =>
    {
        // The answer may come after the board has gone, been cleared, or turned to the other page;
        // it must not change what is shown then.
        if (!this.IsAlive() || CurWindowType != type)
            return;
        if (isKnown)
        {
            Reload(type);
            return;
        }
        empty.ChangeKey(TextIds.NoRankingNow);
        // Turning away and back during a request starts a second one, and both answers can get
        // here. Stopping the earlier wait leaves a single timer.
        nextTry?.Stop();
        nextTry = After(SecondsToNextTry, () => Fetch(type));
    });
}
