/*
 * Walks through the social panels in two halves, with SignIn between them. Before it come the
 * ranking, its friends' side that asks for the login, and the hearts dialog. After it come the map
 * with pictures, the three tabs of the friends dialog, a heart asked for and given, an invitation,
 * and a level's panel. Dialogs are closed again on the way, because they would cover what is
 * tapped next.
 */
using Harborbite.City.LevelSelect;
using Harborbite.Core.CommonDefine;
using Harborbite.Friends;
using Harborbite.Online;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The rankings, before and after the social login, the friends with their hearts, and their pictures on the map.</summary>
public sealed class FriendsStop : IGalleryStop
{
    public string Name => "friends";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForLogin();
        game.EnterCity(keys: 8);
        game.WaitForQuietMap();
        game.TapAndSettle("LeaderboardBtn");
        album.Take("ranking");
        game.Tap("FriendsToggle");
        album.TakeAfter(1, "ranking-sign-in");
        game.Tap($"{Common.LeaderBoardDialog}/BG/CloseBtn");
        game.WaitUntilGone(Common.LeaderBoardDialog);
        game.Seconds(0.5);
        UIManager.OpenPanel(Common.MaxEnergyDialog);
        album.TakeAfter(1, "hearts");
        game.Tap($"{Common.MaxEnergyDialog}/BG/CloseBtn");

        game.SignIn();
        album.TakeAfter(1, "map");
        // Each tab is opened from a closed dialog, so none shows what another left behind. The
        // tab's name also names its picture.
        foreach (string tab in new[] { FriendsPage.SendTab, FriendsPage.ReceiveTab, FriendsPage.RankTab })
        {
            FriendsPage.Open(tab);
            album.TakeAfter(1.5, tab);
            game.Tap($"{Common.FacebookFriendDialog}/BG/CloseBtn");
            game.WaitUntilGone(Common.FacebookFriendDialog);
            game.Seconds(0.5);
        }

        FriendsPage.Open(FriendsPage.ReceiveTab);
        game.Seconds(1.5);
        // Both taps go to the same friend's row, which is found by its action and the player's id.
        // The pause lets the asking finish before the giving.
        game.Tap($"{HeartAction.Ask}-{GiftSave.contRuzID}/Body/AskBtn");
        game.Seconds(3);
        game.Tap($"{HeartAction.Ask}-{GiftSave.contRuzID}/Body/GiveBtn");
        album.TakeAfter(0.6, "hearts-full");
        // The hint is tapped away so that the invite button can be reached.
        game.Tap("FullHeartHint");
        game.Tap($"{Common.FacebookFriendDialog}/BG/InviteBtn");
        game.WaitFor(Common.CSDialog);
        album.TakeAfter(1, "invited");
        // The dialog of the invitation came up over the friends, so the two are closed from the
        // top down.
        game.Tap($"{Common.CSDialog}/BG/CloseBtn");
        game.WaitUntilGone(Common.CSDialog);
        game.Tap($"{Common.FacebookFriendDialog}/BG/CloseBtn");
        game.WaitUntilGone(Common.FacebookFriendDialog);
        UIManager.CheckOpenLevelPanel(5);
        album.TakeAfter(2.5, "beside-level");
    }
}
