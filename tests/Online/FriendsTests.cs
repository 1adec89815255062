/*
 * Checks the social side of the game: hearts sent, asked for and collected between friends, and
 * the ranking list. The heart tests sign in, pick a friend from Manager's lists and tap the button
 * in the row named after the action and the friend's id, then compare Manager and
 * PlayerRuntimeData with what the page did. ServiceSwitches breaks the services midway to show
 * what survives a failure. One test works on an Account's letters directly and moves the game's
 * clock to get through the days.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Engine.Text;
using Harborbite.Friends;
using Harborbite.Friends.Ranking;
using Harborbite.Online;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.Services.Accounts;
using Harborbite.Services.Players;
using Harborbite.UI;

namespace Harborbite.Tests.Online;

public sealed class FriendsTests : AccountTest
{
    [Fact]
    public void A_heart_is_sent_once_a_day_and_one_that_fails_can_be_sent_again()
    {
        GoToMap();
        Game.SignIn();
        ListeningFeature deeds = new();
        FeatureList.Add(deeds);
        // Friends who have asked for a heart are left out, so the row sought below is a plain Send
        // row.
        Friend friend = Manager.GetTotalPFFriendInfoList().Except(Manager.GetAskMeForHeartFriendList()).First();
        string button = $"{HeartAction.Send}-{friend.userId}/Body/GiveBtn";
        Assert.Equal(8, Manager.GetTotalPFFriendInfoList().Count);

        FriendsPage.Open(FriendsPage.SendTab);
        ServiceSwitches.SetAll(ServiceCondition.Failing);
        Game.TapWhenReady(button);
        Game.Seconds(1);
        // A failed sending must not use up the day's gift, and the button has to stay for the
        // second tap.
        Assert.True(PlayerRuntimeData.CanSentGift(friend.userId!));
        ServiceSwitches.SetAll(ServiceCondition.Normal);
        Game.Tap(button);
        Game.WaitUntilGone(button);
        Assert.False(PlayerRuntimeData.CanSentGift(friend.userId!));
        // Two taps, one deed: only the sending that succeeded counts towards the daily task.
        Assert.Equal(1, deeds.Deeds.Count(deed => deed.Task is EDailyTaskType.EDTT_SendHeartToFriend));
    }

    [Fact]
    public void A_heart_is_collected_only_while_there_is_room_and_Ruz_gives_one_a_day()
    {
        GoToMap();
        Game.SignIn();
        // Makes room for exactly one heart. Ruz's heart fills it, so the friend's heart further
        // down meets a full store.
        PlayerRuntimeData.PlayerEnergy(-1);
        string row = $"{HeartAction.Ask}-{GiftSave.contRuzID}/Body";
        FriendsPage.Open(FriendsPage.ReceiveTab);
        Game.TapWhenReady($"{row}/AskBtn");
        Game.Seconds(2.5);
        Game.Tap($"{row}/GiveBtn");
        Game.WaitUntilGone(row);
        Assert.Equal(Common.GetPlayerMaxEnergy(), PlayerRuntimeData.PlayerEnergy());
        // Both the asking and the gift are used up for the day.
        Assert.False(PlayerRuntimeData.IsCanRequestFromRuz() || PlayerRuntimeData.IsCanGetGiftFromRuz());

        Friend friend = Manager.GetSendMeHeartFriendIdList()[0];
        Game.Tap($"{HeartAction.Collect}-{friend.userId}/Body/GiveBtn");
        Game.WaitFor("FullHeartHint");
        // A heart refused for lack of room stays in the list and can be collected later.
        Assert.Contains(friend, Manager.GetSendMeHeartFriendIdList());
    }

    [Fact]
    public void A_collected_heart_is_there_at_once_and_its_letter_goes_as_soon_as_the_backend_hears_of_it()
    {
        GoToMap();
        Game.SignIn();
        PlayerRuntimeData.PlayerEnergy(-2);
        int hearts = PlayerRuntimeData.PlayerEnergy();
        Friend friend = Manager.GetSendMeHeartFriendIdList()[0];
        FriendsPage.Open(FriendsPage.ReceiveTab);
        // With the backend failing, the heart can come only from the game itself, which adds it
        // within two frames.
        ServiceSwitches.Set(OutsideService.Backend, ServiceCondition.Failing);
        Game.TapWhenReady($"{HeartAction.Collect}-{friend.userId}/Body/GiveBtn");
        Game.Frames(2);
        Assert.Equal(hearts + 1, PlayerRuntimeData.PlayerEnergy());

        Game.Restart();
        Game.WaitForLogin();
        Game.Seconds(1);
        // After the restart the report gets through and the letter disappears. The local note that
        // the heart was taken is then cleared, as it would otherwise stand for the friend's next
        // heart too.
        Assert.DoesNotContain(friend.userId, Manager.GetSendMeHeartFriendIdList().Select(sender => sender.userId));
        Assert.False(PlayerRuntimeData.IsHeartTaken(friend.userId!));
    }

    [Fact]
    public void Each_day_brings_letters_and_an_asked_heart_takes_its_time()
    {
        var account = new Account { Id = "A" };
        // CatchUp returns true when a new day has brought letters and false when it is called
        // again on the same day.
        Assert.True(account.Letters.CatchUp(account));
        Assert.InRange(account.Letters.Hearts.Count, 1, 3);
        Assert.Empty(account.Letters.Hearts.Intersect(account.Letters.Requests));
        // A friend who has not sent a heart yet, so that finding him among the hearts later can
        // only come from the asking.
        string friend = Cast.Of("A").Friends.Select(cook => cook.Id).Except(account.Letters.Hearts).First();
        account.Letters.Ask([friend]);
        Assert.False(account.Letters.CatchUp(account));
        Game.Restart(TimeSpan.FromMinutes(11));
        account.Letters.CatchUp(account);
        Assert.Contains(friend, account.Letters.Hearts);

        Game.WaitForTitle();
        // Nobody answers the requests for five days, yet there are never more than two: they do
        // not pile up.
        for (int day = 0; day < 5; day++)
        {
            Game.Minimise(TimeSpan.FromDays(1));
            Assert.True(account.Letters.CatchUp(account));
            Assert.InRange(account.Letters.Requests.Count, 0, 2);
        }
    }

    [Fact]
    public void The_own_row_is_pinned_at_the_edge_beyond_which_it_lies()
    {
        GoToMap();
        UIManager.OpenPanel(Common.LeaderBoardDialog);
        Game.Seconds(1);
        RankingList list = Scenes.FindAll<RankingList>().Single(list => list.Node.IsActiveInTree);
        Node pinned = list.Node.Child("Own");
        // Markup, a line break and 80 wide letters in one name. NameToShow cuts it to 25
        // characters, and a name of nothing but white space becomes "Harbor Chef".
        string strange = new Friend(level: 0, stars: 0) { displayName = "<size=90>\n" + new string('W', 80) }.NameToShow();
        Assert.Equal(25, strange.Length);
        Assert.Equal("Harbor Chef", new Friend(level: 0, stars: 0) { displayName = "\n " }.NameToShow());
        // Scores run from 20 down to 1, so "p12" is the thirteenth row and starts below the
        // visible part. It is pinned at the bottom, where the pivot's Y is 0.
        list.Show([.. Enumerable.Range(0, 20).Select(i => new RankedPlayer($"p{i}", i == 3 ? strange : "", "", 9, 20 - i, ""))], "p12");
        Assert.True(pinned.Active);
        Assert.Equal(0, pinned.Pivot.Y);
        Assert.DoesNotContain(Scenes.FindAll<Label>(), label => label is { IsRunning: true, Overflows: true });
        // Eight rows on, the own row is in view and needs no pinned double. At fourteen it has
        // left at the top, so the double returns there with a pivot Y of 1.
        Scroll(8);
        Assert.False(pinned.Active);
        Scroll(14);
        Assert.True(pinned.Active);
        Assert.Equal(1, pinned.Pivot.Y);
        // An id that is not in the list has no row, so nothing may be pinned.
        list.Show([new RankedPlayer("p0", "", "", 0, 1, "")], "somebody else");
        Assert.False(pinned.Active);

        void Scroll(int rows)
        {
            Node content = list.Node.Child("Viewport/Content");
            // A row takes 116 units of the content's height. The frames afterwards let the list
            // react to the new position.
            content.AnchoredPosition = content.AnchoredPosition with { Y = rows * 116 };
            Game.Frames(3);
        }
    }

    [Fact]
    public void The_board_has_the_player_and_comes_late_after_a_start_without_a_connection()
    {
        ServiceSwitches.SetAll(ServiceCondition.Nonsense);
        GoToMap();
        UIManager.OpenPanel(Common.LeaderBoardDialog);
        Game.Seconds(1);
        Assert.Empty(Manager.GetGlobalLeaderboardList());
        Assert.Equal("The ranking can't be loaded right now.", Game.Text("EmptyTxt"));
        ServiceSwitches.SetAll(ServiceCondition.Normal);
        // Nothing is tapped or reopened here: the open board must fetch the ranking again by
        // itself.
        Game.Seconds(12);
        // The whole cast and the player himself.
        Assert.Equal(Cast.Size + 1, Manager.GetGlobalLeaderboardList().Count);
        Assert.Contains(Scenes.FindAll<RankingRow>(), row => row.Player?.Id == Manager.GetLocalPlayFabID());
    }
}
