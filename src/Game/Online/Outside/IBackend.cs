namespace Harborbite.Online.Outside;

/// <summary>The owner of cloud files.</summary>
public sealed record EntityKey(string Id, string Type);

/// <summary>An accepted login.</summary>
public sealed record LoginResult(string PlayFabId, string SessionTicket, EntityKey Entity)
{
    /// <summary>Leaves out the ticket, which is a secret.</summary>
    public override string ToString() => $"Login of {PlayFabId}";
}

/// <summary>A gift in the player's inventory. <paramref name="CustomData"/> maps item ids to amounts, both in digits.</summary>
public sealed record ItemInstance(string ItemInstanceId, string DisplayName, Dictionary<string, string> CustomData);

/// <summary>The backend's errors that the game acts on.</summary>
public static class BackendError
{
    public const int AccountNotFound = 1001;
    public const int NotAuthenticated = 1074;
    public const int FileOperationPending = 1350;

    /// <summary>The message, which has no code of its own, of a group that nobody has written to yet.</summary>
    public const string InvalidSharedGroupId = "InvalidSharedGroupId";
}

/// <summary>Keeps accounts, their cloud files and their inventory. A link takes the identity away from any other account.</summary>
public interface IBackend
{
    void LoginWithDevice(string deviceId, bool createAccount, Action<ServiceReply<LoginResult>> done);

    void LoginWithSocial(string accessToken, bool createAccount, Action<ServiceReply<LoginResult>> done);

    void LinkSocial(string? ticket, string accessToken, Action<ServiceReply<Done>> done);

    void LinkDevice(string? ticket, string deviceId, Action<ServiceReply<Done>> done);

    void LinkCustomId(string? ticket, string customId, Action<ServiceReply<Done>> done);

    void RegisterPushToken(string? ticket, string pushToken, Action<ServiceReply<Done>> done);

    void GetDisplayName(string? ticket, Action<ServiceReply<string>> done);

    void UpdateDisplayName(string? ticket, string name, Action<ServiceReply<Done>> done);

    void UpdateAvatarUrl(string? ticket, string address, Action<ServiceReply<Done>> done);

    /// <summary>Answers each file's name with the address to GET it from.</summary>
    void ListFiles(string? ticket, EntityKey? owner, Action<ServiceReply<Dictionary<string, string>>> done);

    /// <summary>Answers the address to PUT the file to. It replaces the old one only when the upload is finalized.</summary>
    void InitiateUpload(string? ticket, EntityKey? owner, string fileName, Action<ServiceReply<string>> done);

    void FinalizeUpload(string? ticket, EntityKey? owner, string fileName, Action<ServiceReply<Done>> done);

    void AbortUpload(string? ticket, EntityKey? owner, string fileName, Action<ServiceReply<Done>> done);

    void GetInventory(string? ticket, Action<ServiceReply<List<ItemInstance>>> done);

    /// <summary>Answers the keys of a group to which other players write.</summary>
    void GetSharedGroupData(string? ticket, string groupId, Action<ServiceReply<List<string>>> done);

    /// <summary>Runs a function of the backend's own. An error within it counts as the call's.</summary>
    void ExecuteCloudScript(string? ticket, string function, object argument, Action<ServiceReply<Done>> done);

    void ConsumeItem(string? ticket, string? itemInstanceId, int count, Action<ServiceReply<Done>> done);
}
