/*
 * Requests the version list from the download server and holds input until the outcome is known.
 * Open starts the check through Reconnect. A failed reply brings up the retry window, and any
 * other outcome closes the panel and destroys its node.
 */
using Harborbite.Core.Gating;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Web;
using Harborbite.UI;

namespace Harborbite.Resources.Dialogs;

/// <summary>Holds input while it tries the download server, and offers to try again if that does not answer.</summary>
public sealed class InternetCheckDialog : CoverPanel
{
    private const int TimeoutSeconds = 6;

    [Child("ReconnectWindow")] private readonly Node ReconnectWindow = null!;
    [Child("Spinner")] private readonly Node spinner = null!;

    public override void Open()
    {
        base.Open();
        Node.MoveToFront();
        Reconnect();
    }

    public override void Close()
    {
        base.Close();
        // Releases input even if the panel closes while the spinner still holds it.
        HoldInput(false);
    }

    public void Reconnect()
    {
        // Ends a check that is still running, so that its late outcome cannot interfere with the
        // new one.
        StopRoutines();
        ShowReconnectWindow(false);
        Run(CheckInternet());
    }

    public void ShowReconnectWindow(bool isShown)
    {
        ReconnectWindow.Active = isShown;
        spinner.Active = !isShown;
        // The retry window needs input, so it is held only while the spinner shows.
        HoldInput(!isShown);
    }

    private void HoldInput(bool held) =>
        TouchEventsManager.SetEventsEnable(TouchEventsType.CheckInternet, this, !held);

    /// <summary>Without a server everything is built in, and there is nothing to reach.</summary>
    private IEnumerator<Wait> CheckInternet()
    {
        WebRequest probe = WebRequest.Get(DownloadServer.GetABVersionUrl()) with { TimeoutSeconds = TimeoutSeconds };
        WebCall? call = DownloadServer.IsSet ? probe.Send() : null;
        // Waits a frame even without a call, so the panel is not destroyed in the frame that
        // opened it.
        yield return call is null ? Wait.Frame : Wait.For(call);
        if (call?.Reply is { Succeeded: false })
        {
            ShowReconnectWindow(true);
            yield break;
        }

        Close();
        Node.Destroy();
    }
}
