/*
 * Shows a title and a text from Args, and lets a PopupConfiguration change what the buttons do.
 * Created gives the OK button its default, which is to close; setting the configuration runs
 * Apply, which may swap that for opening an address, change the label or bring up the mail button.
 * OpenUrl reads the stored configuration only when clicked.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Online.HarborbiteApi;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>The announcement at start-up. Its opener may say what its buttons do.</summary>
public sealed class AnnouncementPanel : StandardPanel
{
    [Child("BG/OKBtn")] private readonly Button okBtn = null!;
    [Child("BG/OKBtn/Text")] private readonly UIText OkBtnTxt = null!;
    [Child("BG/HelpBtn")] private readonly Button helpBtn = null!;

    [Child("BG/Scroll View/Viewport/Content/contentTxt")]
    public Label ContentTxt { get; private set; } = null!;

    [Child("BG/TitleImg/TitleTxt")]
    public Label TitleTxt { get; private set; } = null!;

    /// <summary>Runs when the panel has gone.</summary>
    public Action? endCallBack { get; set; }

    /// <summary>Takes effect as it is set; null is ignored.</summary>
    public PopupConfiguration? PopupConfiguration
    {
        get;
        set
        {
            // Returning here keeps the last configuration, so the getter gives null only until a
            // first one is set.
            if (value is null)
                return;
            field = value;
            Apply(value);
        }
    }

    /// <summary>The address comes from a server, so only a web page is opened.</summary>
    public void OpenUrl() => Common.OpenWebAddress(PopupConfiguration?.actionButton?.actionValue);

    public override void ReviveAnimFinishCallback()
    {
        base.ReviveAnimFinishCallback();
        endCallBack?.Invoke();
    }

    protected override void Created() => okBtn.Clicked.Set(Close);

    protected override void Fill()
    {
        TitleTxt.Text = Given<Args>()?.Title ?? "";
        ContentTxt.Text = Given<Args>()?.Info ?? "";
    }

    /// <summary>
    /// Called on the wanted word because the action may be null, which then simply does not match.
    /// </summary>
    private static bool Is(string? action, string wanted) => wanted.Equals(action, StringComparison.OrdinalIgnoreCase);

    private void Apply(PopupConfiguration configuration)
    {
        if (configuration.actionButton is { } ok)
        {
            okBtn.Node.Active = ok.enable;
            // "OpenURL" matches too, as case is ignored; any other action, or none, closes the
            // panel.
            okBtn.Clicked.Set(Is(ok.action, "openurl") ? OpenUrl : Close);
            // A text id of 0 or less leaves the label as it is.
            if (ok.textId > 0)
                OkBtnTxt.ChangeKey(ok.textId);
        }
        if (Is(configuration.background?.action, "none"))
            Node.Get<Button>()?.Clicked.Clear();
        if (configuration.helpButton is { } help && Is(help.action, "mail"))
        {
            helpBtn.Node.Active = true;
            helpBtn.Clicked.Set(() => Common.SendMail(help.actionValue));
        }
    }

    public sealed record Args(string Title, string Info) : PanelArgs(Common.AnnouncementPanel);
}
