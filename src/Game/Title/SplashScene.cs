using Harborbite.ConfigureTable;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Templates;
using Harborbite.UI.Widgets;

namespace Harborbite.Title;

/// <summary>
/// The first thing shown: a bar that fills when the start scene, which loads behind it, is as good as there. Nothing begins before the
/// player's files have been read.
/// </summary>
public sealed class SplashScene : Component
{
    public const string SceneName = "Splash";

    private const float RestSeconds = 1;
    private const float ShareOfLoading = 0.7f;

    [Child] private readonly ProgressBar loadSlider = null!;

    protected override void Start() => Run(Load());

    private IEnumerator<Wait> Load()
    {
        yield return Wait.Frame;
        StoredFiles files = Session.Get<StoredFiles>();
        files.Read();
        CDManager.DecodeAhead();
        SceneLoad load = Scenes.Load(Common.GameStartupScene, held: true);
        yield return Wait.Seconds(RestSeconds);
        while (load is { IsDone: false, Progress: < SceneLoad.Ready })
        {
            yield return Wait.Frame;
            loadSlider.Value = ShareOfLoading * load.Progress;
        }
        yield return Wait.For(BarRamp.FillUp(load.Progress, share => loadSlider.Value = share));
        yield return Wait.For(files);
        while (files.Refused is { } name)
        {
            yield return Wait.For(FilesRefused.Tell(name, Node.Parent!));
            files.Read();
            yield return Wait.For(files);
        }
        load.Release();
    }
}
