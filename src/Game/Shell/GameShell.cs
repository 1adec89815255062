using Harborbite.City;
using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Storage;
using Harborbite.Online;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.Title;
using Harborbite.UI;

namespace Harborbite.Shell;

/// <summary>Holds the parts of the game together: it starts them, and leads from the title into the game and from scene to scene.</summary>
/// <param name="addTools">Adds the components of the developers' tools, which lie above the shell.</param>
internal sealed class GameShell(Action<Node> addTools) : IShell
{
    public void Attach(Global manager)
    {
        manager.Node.Add<BackKey>();
        addTools(manager.Node);
        manager.Node.Add<SaveNotices>();
        manager.Node.Add<CloudUpkeep>();
        manager.Node.Add<Interruptions>();
        manager.Node.Add<Heartbeat>();
        if (!Global.IsOnTitle)
            return;
        manager.Node.Add<StartUp>();
        manager.Node.Add<ResourceManager>();
        Global.SetServerTimeUtc(Time.UtcNow);
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_WaitCompareVersion, manager);
        PlayerStatus.ChangeConnectStatus(EPlayerConnectStatus.EPCS_Offline);
    }

    // Delayed, as the new scene's other objects are not created yet.
    public void BackAtTitle(Global manager) => manager.After(0, manager.Node.GetOrAdd<ResourceManager>().Init);

    public void GameInitSuccessHandle()
    {
        UIManager.ClosePanel(Common.ForceDownloadDialog);
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Idle, Global.Instance);
        Global.Title?.ShowButtons();
        PlayerRuntimeData.InitLiveTime();
        Global.GameInitialized = true;
        PurchaseManager.InitializePurchasing();
        StoredSettings.SetString("Version", HarborbiteGame.Version);
    }

    public bool JumpGameMainScene()
    {
        PlayerRuntimeData.InitLiveTime();
        if (!Global.IsBackToStart && !AssetsManager.LoadPersistantGameABs())
            return false;

        if (PlayerRuntimeData.LastEnterMaxLevelByWorld(1) == 0)
        {
            BeginFirstGame();
            return true;
        }

        int city = PlayerRuntimeData.GetLastActiveCity();
        if (!Global.IsBackToStart)
            PlayerRuntimeData.PlayerSelectedLevel = PlayerRuntimeData.PlayerLastChooseMaxLevel(city);
        return Global.JumpSceneAsync(Common.GetCitySceneName(city));
    }

    public bool PrepareFor(string sceneName)
    {
        if (SceneKinds.Of(sceneName) == SceneKind.Level)
        {
            if (!Global.FBPFmanager.IsPFLogined(social: false))
                Global.FBPFmanager.LoginPlayFabJustWithDeviceID();
            return Global.CheckIfHaveRestAb(sceneName[Common.GameScenePreName.Length..].ToInt());
        }

        if (SceneKinds.Of(sceneName) is SceneKind.City or { IsHome: true })
            Global.FBPFmanager.AskPlayFabServerForSth(withPictures: false);
        return true;
    }

    public void SceneLeft() => MainSceneManager.instance?.StopAllGroundSound();

    private static void BeginFirstGame()
    {
        PlayerRuntimeData.PlayerSelectedLevel = 1;
        PlayerRuntimeData.LevelInfo = null;
        PlayerRuntimeData.LastEnterMaxLevel(1, cityId: 1);
        PlayerRuntimeData.MakeShopInfoIfNull(PlayerRuntimeData.GetRegionId(PlayerRuntimeData.PlayerSelectedWorld, 1));
        VoiceManager.StopMusic(gently: true);
        if (Global.Title is { } title)
            title.PlayGameStartAnim(() => Global.JumpSceneAsync(Common.GameScene1Name));
        else
            Global.JumpSceneAsync(Common.GameScene1Name);
    }
}
