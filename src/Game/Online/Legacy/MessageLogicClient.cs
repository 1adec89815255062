/*
 * Keeps the older client's methods callable, for HbLog among others, while they do only local
 * work. Most come down to a guard on the arguments or the player's game id, followed by a log line
 * if the network is missing. Login also changes the player's name and status, and a few methods
 * store or remove callbacks.
 */
using Harborbite.Core.Gating;
using Harborbite.Core.TmNetwork;
using Harborbite.Save;

namespace Harborbite.Online.Legacy;

/// <summary>
/// The client of the older user server, which is gone. Nothing is sent there, so no callback that is kept here is ever called.
/// </summary>
public sealed class MessageLogicClient
{
    public List<Action<List<ServerEvent>>> NewEventCallback { get; } = [];

    public List<Action<int>> GetTopRewardCallback { get; } = [];

    public Action? mQueryMyRankCallback { get; private set; }

    public Action<bool>? mGetEventRewardCallback { get; private set; }

    private static bool IsRegistered => PlayerRuntimeData.PlayerGameID() != 0;

    /// <summary>Gives a player without a name the anonymous one.</summary>
    public void Login()
    {
        if (PlayerRuntimeData.PlayerLocalName() == ProfileSave.PlaceholderName)
            PlayerRuntimeData.PlayerLocalName(ProfileSave.AnonymousName, needUp: true);
        // Set ahead of the network check, so the status changes offline as well.
        PlayerStatus.ChangeConnectStatus(EPlayerConnectStatus.EPCS_Logining);
        LogIfOffline();
    }

    public void UpdateScore(int score) => LogIfRegisteredAndOffline();

    public void QueryEvent(Action? callback) => LogIfRegisteredAndOffline();

    public void UpdateCookingLevel(int clevel) => LogIfRegisteredAndOffline();

    public void UpdateMyEvent(int EventID, int Count, int City, int Level)
    {
        if (EventID > 0 && Count > 0)
            LogIfRegisteredAndOffline();
    }

    public void QueryMyEventRank(int EventID, Action? callback)
    {
        // A null callback keeps the earlier one, whereas GetEventReward overwrites its callback
        // even with null.
        mQueryMyRankCallback = callback ?? mQueryMyRankCallback;
        if (EventID > 0)
            LogIfOffline();
    }

    public void GetEventReward(int EventID, Action<bool>? callback)
    {
        mGetEventRewardCallback = callback;
        if (EventID > 0)
            LogIfOffline();
    }

    public void RecordLog(string log) => LogIfRegisteredAndOffline();

    public void ListenerNewEvent(Action<List<ServerEvent>>? listener)
    {
        // Compares by reference, so the same delegate object is held once, but two delegates made
        // separately from one instance method are both added.
        if (listener is not null && !NewEventCallback.Exists(known => ReferenceEquals(known, listener)))
            NewEventCallback.Add(listener);
    }

    /// <summary>
    /// Delegate equality compares target and method, so a newly made delegate for the same method
    /// also matches.
    /// </summary>
    public void DelListenEventReward(Action<int>? listener) => GetTopRewardCallback.RemoveAll(known => known == listener);

    private static void LogIfRegisteredAndOffline()
    {
        if (IsRegistered)
            LogIfOffline();
    }

    private static void LogIfOffline()
    {
        if (!CheckNetwork.Check())
            Log.Info("current network was not connected!!");
    }
}
