using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>Asks whether to quit. Quitting saves, as closing the window does; if the disk refuses that by now, the panel says so.</summary>
public sealed class QuitGamePanel : StandardPanel
{
    [Child("BG/DescriptionTxt")] private readonly UIText description = null!;

    public void QuitGame() => CloseAfter(App.Current.RequestQuit);

    protected override void Fill() =>
        description.ChangeKey(PlayerRuntimeData.IsSaveFailing ? SaveNotice.CannotWrite.MessageKey : TextIds.QuitInfo);
}
