/*
 * Shows a title, a description and a confirm button, all fed by the Args of the present opening.
 * Fill writes the texts and wires the button; onConfirm and onClose then read the same Args again
 * to decide which callback goes to CloseAfter.
 */
using Harborbite.Core.Gating;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.UI.Dialogs;

/// <summary>Asks for a confirmation. <c>Common.OpenNormalPopUpDialog</c> opens it.</summary>
public sealed class GeneralPopUpDialog : StandardDialog
{
    [Child("BG/TitleImg/TitleTxt")] private readonly Label mTitle = null!;
    [Child("BG/DescriptionTxt")] private readonly Label mDes = null!;

    [Child("BG/EnterBtn")]
    public Button EnterBtn { get; private set; } = null!;

    public void onConfirm() => CloseAfter(Given<Args>()?.Confirmed);

    /// <summary>Counts as a confirmation, unless the opener asked for a normal close.</summary>
    public void onClose() => CloseAfter(Given<Args>() is { NormalClose: false } question ? question.Confirmed : null);

    protected override void Fill()
    {
        // Without Args both texts become null, and confirming hands CloseAfter a null callback.
        mTitle.Text = Given<Args>()?.Title;
        mDes.Text = Given<Args>()?.Description;
        EnterBtn.Clicked.Set(onConfirm);
        CloseBtn!.Clicked.Clear();
    }

    protected override void Closing() => TouchEventsManager.CheckEventsAfterTutorialEnd();

    /// <summary>
    /// With NormalClose true, onClose passes no callback; with false it passes Confirmed, just as
    /// onConfirm does.
    /// </summary>
    public sealed record Args(string Title, string Description, Action? Confirmed, bool NormalClose) : PanelArgs(Common.GeneralPopUpDialog);
}
