using Harborbite.Engine.Inputs;
using Harborbite.Save;
using Harborbite.Title;
using Harborbite.UI.Dialogs;

namespace Harborbite.Shell;

/// <summary>Tells of trouble with the save at a moment when it covers nothing: not in a level, and not over another panel.</summary>
public sealed class SaveNotices : Component
{
    protected override void Update(float seconds)
    {
        if (!PlayerRuntimeData.HasSaveNotice || !Global.GameInitialized || Scenes.Kind == SceneKind.Level || Input.IsLocked
            || BackKey.IsBackKeyBarred)
            return;
        if (BackKey.TopPanel() is null && Global.Title?.IsLeaving != true && PlayerRuntimeData.TakeSaveNotice() is { } notice)
            Common.ShowMessage(notice.TitleKey, notice.MessageKey);
    }
}
