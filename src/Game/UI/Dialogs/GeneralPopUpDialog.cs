using Harborbite.Core.Gating;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.UI.Dialogs;

/// <summary>Asks for a confirmation. <see cref="Common.OpenNormalPopUpDialog(string, string, Action, bool)"/> opens it.</summary>
public sealed class GeneralPopUpDialog : StandardDialog
{
    [Child("BG/TitleImg/TitleTxt")] private readonly Label mTitle = null!;
    [Child("BG/DescriptionTxt")] private readonly Label mDes = null!;

    [Child("BG/EnterBtn")]
    public Button EnterBtn { get; private set; } = null!;

    public void onConfirm() => CloseAfter(mParam?.Get<Action>("callback"));

    /// <summary>Counts as a confirmation, unless the opener asked for a "normalClose".</summary>
    public void onClose() => CloseAfter(mParam?.Get<bool>("normalClose") == false ? mParam.Get<Action>("callback") : null);

    protected override void Fill()
    {
        mTitle.Text = mParam?.Get<string>("title");
        mDes.Text = mParam?.Get<string>("des");
        EnterBtn.Clicked.Set(onConfirm);
        CloseBtn!.Clicked.Clear();
    }

    protected override void Closing() => TouchEventsManager.CheckEventsAfterTutorialEnd();
}
