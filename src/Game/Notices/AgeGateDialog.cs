/*
 * Holds the player at the age and terms notice: the confirm button works only while both toggles
 * are on. The opener passes the age limit and an optional callback in Args, which Fill copies into
 * fields. Confirm records the notice as shown, saves, closes the panel and then runs the callback.
 */
using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Notices;

/// <summary>States the least age, and has terms and privacy policy ticked.</summary>
public sealed class AgeGateDialog : StandardPanel
{
    [Child("BG/DescriptionTxt")] private readonly Label desText = null!;
    [Child("BG/Terms/Toggle")] private readonly Toggle termsToggle = null!;
    [Child("BG/Privacy/Toggle")] private readonly Toggle privacyToggle = null!;
    [Child("BG/EnterBtn")] private readonly Button sureBtn = null!;

    private int needAgeLimit;
    private Action? onClose;

    public void Read(EWebType page) => Common.OpenWebInGame(page);

    public void Confirm()
    {
        PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_FirstEnterGame, 1);
        PlayerRuntimeData.Save();
        Close();
        onClose?.Invoke();
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        termsToggle.Changed.Add(_ => AllowConfirming());
        privacyToggle.Changed.Add(_ => AllowConfirming());
        // Sets the button's starting state, as the handlers above run only on a change. One toggle
        // on and one off still leaves it disabled.
        AllowConfirming();
    }

    protected override void Fill()
    {
        // Without Args both fields keep what they held, which is 0 and no callback if none were
        // ever given.
        if (Given<Args>() is { } given)
        {
            needAgeLimit = given.AgeLimit;
            onClose = given.Confirmed;
        }
        desText.Text = LanguageManager.Instance.GetText(TextIds.ConfirmAge, needAgeLimit);
    }

    protected override void Closing() => TouchEventsManager.CheckEventsAfterTutorialEnd();

    private void AllowConfirming() => sureBtn.Interactable = termsToggle.IsOn && privacyToggle.IsOn;

    public sealed record Args(int AgeLimit, Action? Confirmed = null) : PanelArgs(Common.AgeGateDialog);
}
