using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Core.TmNetwork;
using Harborbite.Save;

namespace Harborbite.Online.Legacy;

/// <summary>The client of the older user server. It composes its messages and sends none, so nothing may wait for an answer.</summary>
public sealed class MessageLogicClient
{
    public List<Action<List<ServerEvent>>> NewEventCallback { get; } = [];

    public List<Action<int>> GetTopRewardCallback { get; } = [];

    public Action? mQueryMyRankCallback { get; private set; }

    public Action<bool>? mGetEventRewardCallback { get; private set; }

    private static (string, object) GameID => ("GameID", PlayerRuntimeData.PlayerGameID());

    private static bool IsRegistered => PlayerRuntimeData.PlayerGameID() != 0;

    public void Login()
    {
        if (PlayerRuntimeData.PlayerLocalName() == ProfileSave.PlaceholderName)
            PlayerRuntimeData.PlayerLocalName(ProfileSave.AnonymousName, needUp: true);
        string name = SpecialWordManager.Instance.ReplSpecialSign(PlayerRuntimeData.PlayerLocalName());
        PlayerStatus.ChangeConnectStatus(EPlayerConnectStatus.EPCS_Logining);
        SendMessage(
            ClientMessage.MSG_C_LOGIN, ("Name", name), ("OS", (int)EOS.E_Other), GameID,
            ("FacebookID", PlayerRuntimeData.GetFacebookID() ?? "0"));
    }

    public void UpdateScore(int score) => SendIfRegistered(ClientMessage.MSG_C_UPDATE_SCORE, ("GameScore", score));

    public void QueryEvent(Action? callback) => SendIfRegistered(ClientMessage.MSG_C_EVENT);

    public void UpdateCookingLevel(int clevel) => SendIfRegistered(ClientMessage.MSG_C_UPDATE_COOKINGLEVEL, ("CookingLevel", clevel));

    public void UpdateMyEvent(int EventID, int Count, int City, int Level)
    {
        if (EventID < 1 || Count < 1)
            return;
        SendIfRegistered(
            ClientMessage.MSG_C_UPDATE_MY_EVENT,
            ("EventID", EventID), ("Count", Count), ("City", City), ("Level", Level),
            ("CookingLevel", PlayerRuntimeData.GetCookingLevel()));
    }

    public void QueryMyEventRank(int EventID, Action? callback)
    {
        mQueryMyRankCallback = callback ?? mQueryMyRankCallback;
        if (EventID > 0)
            SendMessage(ClientMessage.MSG_C_QUERY_MY_EVENT_RANK, GameID, ("EventID", EventID));
    }

    public void GetEventReward(int EventID, Action<bool>? callback)
    {
        mGetEventRewardCallback = callback;
        if (EventID > 0)
            SendMessage(ClientMessage.MSG_C_GET_EVENT_REWARD, GameID, ("EventID", EventID));
    }

    public void RecordLog(string log) => SendIfRegistered(ClientMessage.MSG_C_LOG, ("log", log));

    public void ListenerNewEvent(Action<List<ServerEvent>>? listener)
    {
        if (listener is not null && !NewEventCallback.Exists(known => ReferenceEquals(known, listener)))
            NewEventCallback.Add(listener);
    }

    public void DelListenEventReward(Action<int>? listener) => GetTopRewardCallback.RemoveAll(known => known == listener);

    private static void SendIfRegistered(ClientMessage message, params ReadOnlySpan<(string, object)> fields)
    {
        if (IsRegistered)
            SendMessage(message, [GameID, .. fields]);
    }

    private static void SendMessage(ClientMessage message, params ReadOnlySpan<(string, object)> fields)
    {
        if (!CheckNetwork.Check())
            Log.Info("current network was not connected!!");
    }
}
