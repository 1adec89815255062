using Harborbite.Engine.Inputs;
using Harborbite.Profile;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Title;
using Harborbite.Tutorial;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Shell;

/// <summary>
/// Tells of trouble with the save, and has the player choose between two, at a moment when it covers nothing: not in a level, and not over
/// another panel.
/// </summary>
public sealed class SaveNotices : Component
{
    private const float SecondsBetweenLooks = 1;

    private static bool CanBeShown => Global.GameInitialized && Scenes.Kind != SceneKind.Level && !Input.IsLocked
        && !BackKey.IsBackKeyBarred && BackKey.TopPanel() is null && Global.Title?.IsLeaving != true;

    private bool? mayOffer;

    protected override void Start() => Every(0, SecondsBetweenLooks, OfferSecondSave);

    protected override void Update(float seconds)
    {
        if (!PlayerRuntimeData.HasSaveNotice || !CanBeShown)
            return;
        SaveNotice notice = PlayerRuntimeData.TakeSaveNotice()!;
        Common.ShowMessage(notice.TitleKey, notice.MessageKey);
    }

    private void OfferSecondSave()
    {
        if (Global.GameInitialized)
            mayOffer ??= PlayerRuntimeData.HadSecondSave;
        if (mayOffer != true || !CanBeShown || BeginnerGuideManager.IsTutorialOpening)
            return;
        TmSaveData.TableItem? second = PlayerRuntimeData.CheckSecondSave();
        if (second is not null)
            UIManager.Open(new ReplaceProgressDialog.Args(second));
    }
}
