using Harborbite.Core.Gating;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI;

namespace Harborbite.Resources.Dialogs;

/// <summary>Asks before a download on a metered connection.</summary>
public sealed class DownloadConfirmDialog : StandardDialog
{
    [Child("BG/FileSizeTxt")] private readonly Label mFileSize = null!;

    private bool isConfirmed;

    public void onConfirm() => CloseAfter(() =>
    {
        isConfirmed = true;
        Given<Args>()?.Agreed();
    });

    protected override void Fill()
    {
        isConfirmed = false;
        TouchEventsManager.SetEventsEnable(TouchEventsType.WarnningDialog, this, enable: true);
        mFileSize.Text = Given<Args>()?.FileSize is { Length: > 0 } size ? $"({size})" : "";
    }

    protected override void Closing()
    {
        TouchEventsManager.CheckEventsAfterTutorialEnd();
        ResourceManager.IsCloseDonwloadConfirmDialog = true;

        // Whoever declines on the title, by the cross or by the back key, starts with what the game has.
        if (!isConfirmed && Scenes.Kind == SceneKind.Title)
            Global.GameInitSuccessHandle();
    }

    public sealed record Args(string FileSize, Action Agreed) : PanelArgs(Common.DownloadConfirmDialog);
}
