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

    /// <summary>The game's name is to be read, also where everything is there at once.</summary>
    private const float MinSeconds = 1;

    [Child] private readonly ProgressBar loadSlider = null!;

    protected override void Start() => Run(Load());

    private IEnumerator<Wait> Load()
    {
        yield return Wait.Frame;
        Session.Get<FilePreloader>().Start();
        CDManager.DecodeAhead();
        SceneLoad load = Scenes.Load(Common.GameStartupScene, held: true);
        float elapsedShare = 0;
        while (elapsedShare < 1 || load is { IsDone: false, Progress: < SceneLoad.Ready })
        {
            // The ship sails all that time, however soon the scene is there.
            loadSlider.Value = Math.Min(load.Progress, SceneLoad.Ready * elapsedShare);
            yield return Wait.Frame;
            elapsedShare += Time.Delta / MinSeconds;
        }
        yield return Wait.For(BarRamp.FillUp(load.Progress, share => loadSlider.Value = share));
        yield return Wait.For(FilesRefused.WaitForFiles(Node.Parent!));
        Session.Get<StoredFiles>().Begin();
        Dissolve.Into(load, Node.Parent!);
    }
}
