using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Loading;
using Harborbite.Save;

namespace Harborbite.Resources;

/// <summary>Readies bundles, tables and the save at start-up, and runs the downloads.</summary>
[NotYet]
public sealed partial class ResourceManager : Component
{
    /// <summary>Stops and drops every running download.</summary>
    public static void ClearAllDownloader()
    {
    }

    public static bool IsNeedUpdataStartGame() => false;

    public static bool IsNeedUpdateCityMainRes(int city) => false;

    /// <summary>Shows the download of the bundles needed to play, or says why there is none. True if it runs.</summary>
    public static bool DownloadStartGameForTitle() => false;

    public static void OfferRestaurantDownload(int restaurant)
    {
    }

    /// <summary>Runs the start-up sequence, at the start and on every return to the title.</summary>
    public void Init() => Run(InitResourceManager());

    private static IEnumerator<Wait> InitResourceManager()
    {
        if (!Global.GameInitialized)
        {
            foreach (TextAsset table in CDManager.LoadAysncBegin())
            {
                CDManager.LoadAysncPerTable(table);
                yield return Wait.Frame;
            }
            CDManager.LoadAysncEnd();
            LanguageManager.Instance.LoadLanguageConfig();
        }

        PlayerRuntimeData.Load();
        DataAnalysis.RecordSceneEntered(Time.Unscaled);
        VoiceManager.PlayCityBg();
        Global.LoginAnimLoaded = true;
        Global.Title?.CheckPFID();
        Global.GameInitSuccessHandle();
    }
}
