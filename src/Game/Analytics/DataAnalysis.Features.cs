/*
 * Reports events from the yacht, the mini games, the daily tasks and the festival, one method for
 * each. They take one of three ways: Send for the engagement service, with Facebook added for
 * yacht decoration; SendWithTwin for the activity events that the kit shares; and KeepLocally for
 * joining an activity and taking its reward. No state is kept between calls.
 */
using System.Text.Json;
using Harborbite.Online.Outside;

namespace Harborbite.Analytics;

// The events of what goes on beside the levels: the yacht, mini games, tasks and the festival.
public static partial class DataAnalysis
{
    public static void RecordDecoChanged(int yachtItemID, int targetSkin, int diamondSpent)
    {
        Log.Info($"Yacht item {yachtItemID} has changed to skin {targetSkin}.");
        DAEventData data = Event("decoChanged").Add("decoID", yachtItemID).Add("decoSkinID", targetSkin).Add("diamondSpent", diamondSpent);
        // The balances are read now, so whether they include the price in diamondSpent depends on
        // when the caller reports.
        Send(data.AddDiamonds().AddTickets(), AnalyticsSink.Facebook);
    }

    /// <summary>
    /// The item's id is sent as a text but its amount as a number; readers of the event rely on
    /// these types.
    /// </summary>
    public static void RecordJackpotRewarded(int stage, int itemId, int itemAmount) =>
        Send(Event("jackpotRewarded").Add("jackpotStage", stage).AddDiamonds().Add("itemID", $"{itemId}").Add("itemAmount", itemAmount));

    public static void RecordSlotPlayed(string slotCost, int slotCostAmount, string rewardName, int rewardAmount) =>
        Send(Event("slotPlayed")
        .Add("slotCost", slotCost).Add("slotCostAmount", slotCostAmount).Add("rewardName", rewardName).Add("rewardAmount", rewardAmount));

    public static void RecordPiggyBankPurchased(int diamonds) => Send(Event("piggyBankPurchased").Add("piggyBankDiamonds", diamonds));

    public static void RecordPiggyBankReached(int diamonds) => Send(Event("piggyBankReached").Add("piggyBankDiamonds", diamonds));

    public static void RecordDailyTaskEntered() => Send(Event("dailyTaskEntered").Add("sceneName", Scenes.Active.Name));

    public static void RecordDailyTaskGoTapped(int dailyTaskID) => Send(Event("dailyTaskGoTapped").Add("dailyTaskID", dailyTaskID));

    public static void RecordDailyTaskGetReward(int dailyTaskID)
    {
        DAEventData data = Event("dailyTaskRewardClaimed").Add("dailyTaskID", dailyTaskID);
        Send(data);
        // Writes the whole event to the log as JSON, including the clientVersion that each event
        // starts with.
        Log.Info($"{data.EventName} {JsonSerializer.Serialize(data.Params)}");
    }

    public static void RecordActivityTaskImpression(string activityName, int activityTaskID) =>
        SendWithTwin("activityTaskImpression", new() { ["activityName"] = activityName, ["activityTaskID"] = activityTaskID });

    public static void RecordActivityTaskCompleted(string activityName, int activityTaskID) =>
        SendWithTwin("activityTaskCompleted", new() { ["activityName"] = activityName, ["activityTaskID"] = activityTaskID });

    public static void RecordActivityDecoChanged(int activitydecoID, int userDecoTicket) =>
        SendWithTwin("activityDecoChanged", new() { ["activitydecoID"] = activitydecoID, ["userDecoTicket"] = userDecoTicket });

    /// <summary>
    /// Goes to the sink None only, so the engagement service does not receive it.
    /// </summary>
    public static void RecordJoinActivity(int activityID) => KeepLocally(Event("joinActivity").Add("activityID", activityID));

    /// <summary>
    /// The event is called takeReward, unlike the method; search for that name when following it
    /// outside the code.
    /// </summary>
    public static void RecordTaskReward(int activityID) => KeepLocally(Event("takeReward").Add("activityID", activityID));

    /// <summary>For the events that the publisher's kit gets under the same name and with the same parameters.</summary>
    internal static void SendWithTwin(string name, EventParams parameters)
    {
        DAEventData data = Event(name);
        // Copied one by one because the event already holds clientVersion. The kit gets the
        // caller's own set, without it. Add throws on a repeated key, so the parameters must not
        // contain clientVersion themselves.
        foreach ((string key, object? value) in parameters)
            data.Add(key, value);
        Send(data);
        SendToKit(name, parameters);
    }
}
