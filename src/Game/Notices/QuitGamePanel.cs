using Harborbite.Core.Language;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Templates;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>
/// Asks whether to quit, and says whether the progress is saved: it saves by itself first, and waits for the disk's answer.
/// </summary>
public sealed class QuitGamePanel : StandardPanel
{
    /// <summary>A disk that has not answered by then may not do so before the game has ended either.</summary>
    private const double MaxSilenceSeconds = 1;

    [Child("BG/DescriptionTxt")] private readonly UIText description = null!;

    public void QuitGame() => CloseAfter(App.Current.RequestQuit);

    protected override void Fill()
    {
        FileWriter.For(TmFileManager.SaveFilePath, isAwaited: true);
        PlayerRuntimeData.Save();
        description.Txt!.Text = "";
        Run(ShowSaveResult());
    }

    private IEnumerator<Wait> ShowSaveResult()
    {
        double end = Time.Unscaled + MaxSilenceSeconds;
        yield return Wait.Until(() => !PlayerRuntimeData.IsSavePending || Time.Unscaled >= end);
        bool isSaved = !PlayerRuntimeData.IsSavePending && !PlayerRuntimeData.IsSaveFailing;
        description.ChangeKey(isSaved ? TextIds.QuitInfo : SaveNotice.CannotWrite.MessageKey);
    }
}
