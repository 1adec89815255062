using Harborbite.Analytics;
using Harborbite.Core.Gating;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.GameAds;
using Harborbite.Online;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shop;
using Harborbite.Tutorial;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Shell.Loading;

/// <summary>Covers a change of scene and carries it out: the old scene and its bundles go, the new ones come.</summary>
public sealed class AsyncLoadPanel : WinBase, ILoadingScreen
{
    private const float UnloadedProgress = 0.3f;
    private const float TidiedProgress = 0.5f;
    private const float BundlesLoadedProgress = 0.6f;
    private const float SceneLoadedProgress = 0.9f;

    [Child("LoadingBG")] private readonly Node LoadingBG = null!;

    private LoadingPicture picture = null!;
    private SceneLoad? load;
    private double openedAt;

    /// <summary>Whose picture is shown: that of the place ahead. Restaurants have their city's.</summary>
    private static string PictureName => SceneKinds.Of(Global.NextSceneName) switch
    {
        SceneKind.WorldMap => "WorldMap",
        { IsHome: true } => "Yacht",
        _ => $"{PlayerRuntimeData.PlayerSelectedWorld}",
    };

    public override void Open()
    {
        Node.Active = true;
        base.Open();
        openedAt = Time.Unscaled;
        TouchEventsManager.SetEventsEnable(TouchEventsType.OpenPanel, this, enable: false);
        TouchEventsManager.SetEventsEnable(TouchEventsType.JumpScene, Global.Instance, enable: true);
        Global.FBPFmanager.SetNewGiftCallback(null);
        ResourceManager.ClearCityDownloadItems();
        Run(ChangeScene());
    }

    /// <summary>Leads back to where the change began or, if the way back has failed too, to the title.</summary>
    public void LoadAssetsFailedEnd()
    {
        StopRoutines();
        load?.Cancel();
        TouchEventsManager.CheckEventsAfterTutorialEnd();
        Global.IsJumpingScene = false;
        bool wasWayBack = SceneKinds.Of(Global.PreSceneName) == SceneKind.Loading;
        if (wasWayBack || !Global.JumpSceneAsync(Global.PreSceneName, isAdditive: false))
            Global.JumpSceneAsync(Common.GameStartupScene, isAdditive: false);
    }

    protected override void Init()
    {
        base.Init();
        picture = Assets.Load<Template>($"Assets/Prefabs/UI/LoadUI{PictureName}.prefab")!.Instantiate(LoadingBG).Require<LoadingPicture>();
        picture.Node.Name = "LoadUI";
    }

    /// <summary>Each permission of the engagement service is good for one ad.</summary>
    private static void ShowInterstitialAds()
    {
        const AdPlacement Placement = AdPlacement.InterstitialMissionCompleted;
        if (!Global.IsCanShowInterstitialAds || PlayerRuntimeData.GetSpecialDoneFlag(SthSpecialDoneFlag.SSDF_NoAds)
            || !AdsManager.IsInterstitialAdReady(Placement))
            return;
        AdsManager.ShowInterstitialAd(Placement);
        Global.IsCanShowInterstitialAds = false;
    }

    /// <summary>The large panels that open in the midst of play, where a late frame would be seen.</summary>
    private static IReadOnlyList<string> PanelsOf(SceneKind scene) => scene switch
    {
        SceneKind.Level => [Common.GameWinPanel, Common.PlayerInfoPanel, Common.GameFailReasonPanel, Common.WaitFinishPanel],
        _ when scene.IsMap => [Common.LevelSelectPanel, Common.ShopPanel, Common.DianosMesDialog],
        _ => [],
    };

    private IEnumerator<Wait> ChangeScene()
    {
        yield return Wait.Frame;
        if (SceneKinds.Of(Global.PreSceneName) != SceneKind.Loading)
            Scenes.Unload(Global.PreSceneName);
        if (Global.PreSceneName != Global.NextSceneName)
            AssetsManager.DelScene(Global.PreSceneName);
        yield return Show(UnloadedProgress);

        // The next scene waits, or a level would begin behind the ad.
        ShowInterstitialAds();
        while (AdsManager.IsShowing)
            yield return Wait.Frame;
        if (!BeginnerGuideManager.Inited)
            PlayerRuntimeData.DelayLoad(ResourceManager.IsConfigUpdate, reloadBeginnerGuide: false);
        yield return Show(TidiedProgress);

        List<Bundle> bundles = AssetsManager.LoadScene(Global.NextSceneName.ToLowerInvariant());
        if (AssetsManager.IsLoadFailed)
        {
            // The dialog about it is open, and leads back when it closes.
            bundles.ForEach(bundle => bundle.Dispose());
            yield break;
        }
        AssetsManager.AddScene(bundles);
        yield return Show(BundlesLoadedProgress);
        yield return Wait.For(LoadScene());
    }

    private IEnumerator<Wait> LoadScene()
    {
        load = Scenes.Load(Global.NextSceneName, held: true);
        while (load is { IsDone: false, Progress: < SceneLoad.Ready })
            yield return Show(float.Lerp(BundlesLoadedProgress, SceneLoadedProgress, load.Progress));
        if (load.HasFailed)
        {
            LoadAssetsFailedEnd();
            yield break;
        }

        SceneKind next = SceneKinds.Of(Global.NextSceneName);
        if (next == SceneKind.Level)
        {
            foreach (Rig customer in AssetsManager.GetCustomerBinaryDBDatas(Global.NextSceneName))
            {
                customer.LoadParts();
                yield return Wait.Frame;
            }
        }
        if (AssetsManager.IsLoadFailed)
            yield break;

        foreach (string panel in PanelsOf(next))
        {
            UIManager.Preload(panel);
            yield return Wait.Frame;
        }

        float progress = float.Lerp(BundlesLoadedProgress, SceneLoadedProgress, load.Progress);
        yield return Wait.For(BarRamp.FillUp(progress, picture.SetSliderValue));
        DataAnalysis.RecordSceneEntered(Time.Unscaled - openedAt);
        Global.IsJumpingScene = false;
        TouchEventsManager.ClearAll();
        Dissolve.Into(load, picture.Node);
    }

    /// <summary>Moves the bar and waits for the frame that shows it.</summary>
    private Wait Show(float progress)
    {
        picture.SetSliderValue(progress);
        return Wait.Frame;
    }
}
