/*
 * Runs start-up as one routine, which Init begins anew on each visit to the title.
 * InitResourceManager loads the local data, tries the cloud save, waits for the client version,
 * then has the server's list fetched and compared, and ends in a download or in
 * GameInitSuccessHandle. Global.GameInitialized tells a first start from a return: only the first
 * reads lists, tables and languages and logs in. The steps share the bar through panel and
 * progress.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Loading;
using Harborbite.Notices;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Resources.Dialogs;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Resources;

/// <summary>Readies bundles, tables and the save at start-up, and runs the downloads.</summary>
public sealed partial class ResourceManager : Component
{
    /// <summary>How often start-up asks a silent service again, each time after telling the player, before it goes on without.</summary>
    private const int Retries = 2;
    private const float ServerListRetrySeconds = 1;

    private ForceDownloadDialog? panel;
    /// <summary>
    /// Share of the bar from 0 to 1, kept even without a panel, since each table adds to it.
    /// </summary>
    private float progress;

    public static ResourceManager Instance => Global.Instance.Node.GetOrAdd<ResourceManager>();

    /// <summary>Reads the two lists of the download folder and opens the asset layer on them.</summary>
    public static void LoadAssets()
    {
        // Must precede UpdateVersionText, which takes its hash from what is read here. A failure
        // is only recorded, and start-up goes on.
        if (!TmFileManager.Instance.Read(TmFileManager.ListPattern))
            DataAnalysis.RecordBadInput("[LoadAssets] load ini files failed!");
        AssetsManager.Init();
        UpdateVersionText();
    }

    /// <summary>Runs the start-up sequence, at the start and on every return to the title.</summary>
    public void Init()
    {
        StopRoutines();
        Run(InitResourceManager());
    }

    /// <summary>The dialog about a missing bundle has closed. A change of scene that it interrupted turns back.</summary>
    public void LoadAssetsFailedEnd()
    {
        AssetsManager.IsLoadFailed = false;
        (UIManager.GetExistencePanelByName<WinBase>(Common.AsyncLoadPanel) as ILoadingScreen)?.LoadAssetsFailedEnd();
    }

    private static void UpdateVersionText()
    {
        if (TmFileManager.Instance.GetReadResultFromName(Common.VersionFileName) is TmVersion { items.Count: > 0 } versions)
            Scenes.Find<VersionTextGetVersion>()?.UpdateVersionText(HarborbiteGame.Version, versions.GetConfigHashShort());
        else
            DataAnalysis.RecordBadInput("[UpdateVersionText] versionData is null!");
    }

    /// <summary>
    /// Each request sets IsServerVersionPerpare afresh, so the loop judges the latest one. With
    /// start bundles missing or a new version installed there are up to 1 + 2 = 3 requests;
    /// otherwise there is one, and its failure shows no dialog.
    /// </summary>
    private static IEnumerator<Wait> TryLoadServerABInfo()
    {
        int retriesLeft = CheckIfMustLoadServerABInfo() ? Retries : 0;
        yield return Wait.For(LoadServerAbInfo());
        while (!IsServerVersionPerpare && retriesLeft > 0)
        {
            yield return ShowModalPanel(Common.NetOffLineDialog);
            yield return Wait.Seconds(ServerListRetrySeconds);
            yield return Wait.For(LoadServerAbInfo());
            retriesLeft--;
        }
    }

    /// <summary>
    /// The panel opens at the call itself; the caller must yield the returned wait to be held until
    /// it closes.
    /// </summary>
    private static Wait ShowModalPanel(string name, PanelArgs? args = null)
    {
        UIManager.OpenPanel(name, args?.ToParam());
        return Wait.Until(() => !UIManager.CheckPanelOpeningByName(name));
    }

    private IEnumerator<Wait> InitResourceManager()
    {
        // All three requests start before the local load, so that they can run while the tables
        // are read.
        var cloudSave = new PlayFabSaveFetcher();
        var clientVersion = new DDNAClientVersionFetcher();
        var announcement = new DDNAAnnoucementFetcher();
        cloudSave.Fetch();
        clientVersion.Fetch();
        announcement.Fetch("TitleScreen");

        yield return Wait.For(LoadLocalData());
        yield return Wait.For(cloudSave.TryRestoreSaveFromPlayFab(showLoading: false));
        FeatureList.Tell(feature => feature.GameStarted());
        DataAnalysis.RecordSceneEntered(Time.Unscaled);
        VoiceManager.PlayCityBg();
        // Shares such as 1/3 added up as floats can miss 1, so the bar is filled here.
        ShowProgress(1);
        Global.LoginAnimLoaded = true;

        while (clientVersion.IsFetching)
            yield return Wait.Frame;
        // A forced update ends the sequence: no server list, login or GameInitSuccessHandle
        // follows.
        if (clientVersion.ForceUpdate)
        {
            UIManager.Open(new UpdateNewVersionPanel.Args(IsForced: true));
            yield break;
        }
        if (clientVersion.UpdateAvailable)
            yield return ShowModalPanel(Common.UpdateNewVersionPanel, new UpdateNewVersionPanel.Args(IsForced: false));
        // Nothing waits for this answer: an announcement not available by now is passed over.
        if (announcement.AnnouncementAvailable)
            UIManager.Open(new AnnouncementPanel.Args(announcement.Heading, announcement.Message));

        if (DownloadServer.IsSet)
        {
            yield return Wait.For(TryLoadServerABInfo());
            CompareServerABVersion();
        }
        if (!Global.GameInitialized)
            Global.FBPFmanager.LoginPlayFabWithDeviceID();
        // Raised a second time, as the first, in LoadLocalData, came before the cloud save and the
        // login.
        Global.FBPFmanager.IdentityChanged.Raise();
        if (!TryToDownloadStartGameAB())
            Global.GameInitSuccessHandle();
    }

    private IEnumerator<Wait> LoadLocalData()
    {
        if (Global.GameInitialized)
        {
            // A newly created label shows only the program's version, so the hash of the tables
            // has to be added again.
            UpdateVersionText();
        }
        else
        {
            LocalVersions.CheckABInfoFiles();
            LoadAssets();

            // Without a server start-up is over in a moment, and a bar would only flash across the title.
            panel = DownloadServer.IsSet ? UIManager.OpenPanel(Common.ForceDownloadDialog) as ForceDownloadDialog : null;
            List<TextAsset> tables = CDManager.LoadAysncBegin();
            foreach (TextAsset table in tables)
            {
                CDManager.LoadAysncPerTable(table);
                // With 40 tables each adds 0.025. An empty list skips the loop, so nothing is
                // divided by 0.
                ShowProgress(progress + 1f / tables.Count);

                // Only a bar needs the time to be seen.
                if (panel.IsAlive())
                    yield return Wait.Frame;
            }
            CDManager.LoadAysncEnd();
            LanguageManager.Instance.LoadLanguageConfig();
        }

        // The save is read again on a return to the title too. If that fails, start-up goes on
        // without a log line.
        if (PlayerRuntimeData.Load())
            Log.Info("[InitializeArchive] LocalArchive Load Success!");
        Global.FBPFmanager.IdentityChanged.Raise();
    }

    private void ShowProgress(float share)
    {
        progress = share;
        panel.Alive()?.SetSliderValue(share);
    }
}
