using System.Globalization;
using System.Text.Json;
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Online.Gifts;
using Harborbite.Online.Outside;

namespace Harborbite.Engagement;

/// <summary>
/// The game's side of the app services: the download channel of the remote configuration, and push messages with their gifts.
/// </summary>
public sealed class FirebaseManager : Component
{
    public const string ChannelsKey = "channels_info";

    /// <summary>The value of <see cref="ChannelsKey"/> until one has been fetched.</summary>
    public const string RemoteConfigDefaults = $$"""[{"channelName":"{{Common.PlatformName}}","resourceUrl":"","minVersion":""}]""";

    private const float FetchTimeout = 4;

    private static readonly TimeSpan cacheExpiration = TimeSpan.FromHours(1);
    private static readonly PerStart<FirebaseManager?> instance = new();

    private IAppServices suite = null!;
    private Channel? channel;
    private string? messagingToken;
    private bool isInitialized;
    private bool isDataRetrieved;
    private bool messagingInited;

    public static bool IsInitialized => instance.Value is { isInitialized: true };

    public static bool IsDataRetrieved => instance.Value is { isDataRetrieved: true };

    /// <summary>The download channel of this platform; an empty one while the configuration names none.</summary>
    public static Channel Channel => instance.Value is { } manager ? manager.channel ??= manager.FindChannel() : new();

    public static string? MessagingToken => instance.Value?.messagingToken;

    /// <summary>Starts the app services, once in a run.</summary>
    public static void Initialize()
    {
        if (instance.Value is not null || Session.Find<IAppServices>() is not { } suite)
            return;
        var node = new Node("FirebaseInitializer");
        node.MakePersistent();
        FirebaseManager manager = node.Add<FirebaseManager>();
        instance.Value = manager;
        manager.suite = suite;
        suite.CheckDependencies(manager.OnDependenciesChecked);
    }

    public void InitializeMessaging()
    {
        if (!messagingInited)
            suite.Listen(OnTokenReceived, OnMessageReceived);
        messagingInited = true;
    }

    public Channel FindChannel()
    {
        if (!isInitialized)
            return new();
        try
        {
            List<Channel?>? channels = JsonSerializer.Deserialize<List<Channel?>>(suite.GetValue(ChannelsKey));
            return channels?.Find(entry => entry?.channelName == Common.PlatformName) is { resourceUrl: not null } found ? found : new();
        }
        catch (JsonException error)
        {
            DataAnalysis.RecordBadInput($"[FindChannel] {error.Message}");
            return new();
        }
    }

    private static bool IsKnownItem(KeyValuePair<string, string> entry)
    {
        bool isItem = int.TryParse(entry.Key, CultureInfo.InvariantCulture, out int item)
            && CDManager.Table<BoosterInfoTable>().GetInfoItem(item) is not null;
        return isItem && int.TryParse(entry.Value, CultureInfo.InvariantCulture, out int count) && count > 0;
    }

    private void OnDependenciesChecked(ServiceReply<Done> reply)
    {
        if (!reply.Succeeded)
        {
            DataAnalysis.RecordBadInput($"[Firebase] Could not resolve all Firebase dependencies: {reply.Error.Message}");
            return;
        }

        Log.Info("[Firebase] Initialized");
        suite.SetCrashUserId(DDNAManager.UserID);
        InitializeMessaging();
        suite.SetDefaults(new Dictionary<string, string> { [ChannelsKey] = RemoteConfigDefaults });
        suite.Fetch(cacheExpiration, OnFetched);
        After(FetchTimeout, RetrieveData);
        isInitialized = true;
    }

    private void OnFetched(ServiceReply<DateTime> reply)
    {
        if (!reply.Succeeded)
        {
            Log.Warning($"[Firebase] The remote data could not be fetched: {reply.Error.Message}");
            return;
        }
        Log.Info($"[Firebase] Remote data loaded and ready (last fetch time {reply.Value:u}).");
        RetrieveData();
    }

    /// <summary>Runs at the fetch or at the time-out, whichever comes first, so that the channel does not change in mid-run.</summary>
    private void RetrieveData()
    {
        if (isDataRetrieved)
            return;
        isDataRetrieved = true;
        suite.Activate();
        channel = FindChannel();
    }

    private void OnTokenReceived(string token)
    {
        Log.Info("Received Registration Token");
        messagingToken = token;
    }

    /// <summary>A message is a gift only if it comes from the game's own sender and holds nothing but known items.</summary>
    private void OnMessageReceived(PushMessage message)
    {
        Log.Info($"Received a new message from: {message.From}");
        bool isOwn = message.From == suite.SenderId && Global.GameInitialized;
        if (isOwn && message.Data is { Count: > 0 } data && data.All(IsKnownItem))
            PushGiftManager.Instance.AddGiftInfo(new PushGiftInfo(RewardGiftType.RGT_PushNotificationGift, "", new(data)));
    }
}
