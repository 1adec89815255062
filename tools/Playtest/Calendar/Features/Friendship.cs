/*
 * Sends hearts to friends once a day and checks that the game allows neither more nor less. Linger
 * signs in if need be, opens the send tab and compares what it offers with whether the day is new.
 * SendAll then works through the rows, and the day is remembered for the next call.
 */
using Harborbite.Core;
using Harborbite.Core.TmNetwork;
using Harborbite.Friends;
using Harborbite.Online;
using Harborbite.Save;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>Signs in on the first day, and sends the day's hearts; none can be sent to a friend twice a day.</summary>
public sealed class Friendship : ILiveFeature
{
    private const string Button = "FriendBtn";

    /// <summary>
    /// The last day on which hearts were due. It starts at the earliest date, so the first visit
    /// counts as a new day.
    /// </summary>
    private DateTime latest;

    public void Linger(LivePlayer player)
    {
        if (CheckNetwork.IsOffline)
            return;
        if (!Global.FBPFmanager.IsPFLogined(social: true))
            player.Game.SignIn();
        if (Global.FBPFmanager.GetTotalPFFriendInfoList().Count == 0)
            player.Fault("there are no friends");
        FriendsPage.Open(FriendsPage.SendTab);
        player.Game.Seconds(1.5);
        FriendRow? row = Scenes.FindAll<FriendRow>().Find(row => row.HeartAction == HeartAction.Send);
        bool canSend = row is not null;
        bool isNewDay = PlayerDay.Today > latest;
        // This works both ways: a new day without a row to send to is a fault, and so is such a
        // row on a day already dealt with.
        if (canSend != isNewDay)
            player.Fault($"hearts can {(canSend ? "" : "not ")}be sent");
        if (canSend && isNewDay)
            SendAll(player);
        if (isNewDay)
            latest = PlayerDay.Today;
        player.Settle();
        if (!player.Game.IsShown(Button))
            player.Fault("the friends have no button");
    }

    /// <summary>From the top, where those stand who ask for a heart.</summary>
    private static void SendAll(LivePlayer player)
    {
        // The rows are looked up again after each heart, because a tap changes them. A row on its
        // way out is passed over, or it would be tapped twice.
        while (Scenes.FindAll<FriendRow>().Find(CanSend) is { } row)
        {
            // The id is all that follows the first hyphen, so it may contain hyphens itself:
            // "Row-12-a" gives "12-a".
            string id = row.Node.Name[(row.Node.Name.IndexOf('-') + 1)..];
            player.Game.Tap(row.Node.Child("Body/GiveBtn"));
            player.Game.Seconds(1.5);
            if (PlayerRuntimeData.CanSentGift(id))
                player.Fault($"a heart to {id} is not noted");
        }
    }

    private static bool CanSend(FriendRow row) =>
        (row.HeartAction is HeartAction.Send or HeartAction.Answer) && !row.IsLeaving;
}
