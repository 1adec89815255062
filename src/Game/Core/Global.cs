using Harborbite.Analytics;
using Harborbite.Core.Gating;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Online.Legacy;
using Harborbite.Resources;

namespace Harborbite.Core;

/// <summary>The manager that outlives every scene: start-up, scene changes, the clock, and what subsystems leave for each other.</summary>
public sealed partial class Global : Component
{
    private static readonly PerStart<Global?> instance = new();

    /// <summary>The start scene's manager. A scene that is played without the start scene gets one on first use.</summary>
    public static Global Instance => instance.Value ?? new Node(nameof(Global)).Add<Global>();

    public static TmFacebookPlayFabManager FBPFmanager => Session.Get<TmFacebookPlayFabManager>();

    public static AgeGateSettings PublisherSettings => Session.Get<AgeGateSettings>();

    public static MessageLogicClient MsgClient => Session.Get<MessageLogicClient>();

    private static bool IsOnTitle => Scenes.Kind == SceneKind.Title;

    /// <summary>Sends the save to the cloud, if the player is online and logged in.</summary>
    public static void SaveNetData()
    {
        if (TmNetwork.CheckNetwork.Check() && FBPFmanager.IsPFLogined(social: false))
            FBPFmanager.StartToUpLoadFile();
    }

    protected override void Created()
    {
        LoginAnimLoaded = false;
        if (instance.Value is { } live)
        {
            Node.Root.Destroy();
            live.BackToStartResourceLoadCallback();
            return;
        }

        instance.Value = this;
        Node.MakePersistent();
        if (!IsOnTitle)
            return;
        Node.Add<ResourceManager>();
        SetServerTimeUtc(Time.UtcNow);
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_WaitCompareVersion);
        PlayerStatus.ChangeConnectStatus(EPlayerConnectStatus.EPCS_Offline);
    }

    protected override void Start()
    {
        if (!IsOnTitle || IsBackToStart)
            return;
        InitializeServices();
        Node.Require<ResourceManager>().Init();
    }

    /// <summary>Starts the social network, analytics, ads and the other outside services, once in a run.</summary>
    private static void InitializeServices()
    {
        TmFacebookPlayFabManager.InitializeFB();
        DataAnalysis.InitializeServices();
    }

    private void BackToStartResourceLoadCallback()
    {
        IsBackToStart = true;

        // The new scene's other objects are not created yet.
        After(0, Node.GetOrAdd<ResourceManager>().Init);
    }
}
