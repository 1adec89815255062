/*
 * Walks through the settings and their pages from the title, then opens the notices one after
 * another. Most pictures go through TakeAndGoBack, which leaves the panel by the Back key so that
 * the next one starts from the screen below. The settings are opened twice, the second time after
 * the outside addresses have been filled in.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Language;
using Harborbite.Engine.Inputs;
using Harborbite.Notices;
using Harborbite.Playtest.Driving;
using Harborbite.Resources.Dialogs;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The settings with their pages, without and with outside addresses, and the notices.</summary>
public sealed class SettingsStop : IGalleryStop
{
    public string Name => "settings";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        game.TapWhenReady("SettingsBtn");
        Take(null);
        foreach (string button in (string[])["Language", "HelpAndSuggest", "Terms", "Privacy"])
        {
            game.Tap($"Rows/{button}Btn");
            TakeAndGoBack(button.ToLowerInvariant());
        }
        // The pages are closed by now. The first Back leaves the settings, and the second, on the
        // title, brings up the question about quitting, which is pictured and left by a third.
        GoBack();
        GoBack();
        TakeAndGoBack("quit");

        // The addresses are filled in before the settings open again, so that the panel finds them
        // there.
        Addresses addresses = Addresses.Current;
        addresses.Store = "https://example.org";
        addresses.Facebook = "https://example.org";
        addresses.Twitter = "https://example.org";
        addresses.Youtube = "https://example.org";
        addresses.SupportMail = "help@example.org";
        game.Tap("SettingsBtn");
        // Rows are switched on by hand, so the picture holds them all, whatever the panel itself
        // chose to show.
        game.Find("SettingsPanel/Rows").Children.ToList().ForEach(row => row.Active = true);
        Take("every-row");
        game.Tap("ComunityToggle");
        TakeAndGoBack("community");

        string[] notices =
        [
            Common.RateDialog, Common.NetOffLineDialog, Common.UpdateNewVersionPanel, Common.AgeGateDialog, Common.PrivacyPolicyDialog,
            Common.PermissionPromptDialog,
        ];
        foreach (string notice in notices)
        {
            // Only the age gate is opened with arguments, here 13; the others get null.
            UIManager.OpenPanel(notice, notice == Common.AgeGateDialog ? new AgeGateDialog.Args(13).ToParam() : null);
            TakeAndGoBack(notice);
        }

        var announcement = (AnnouncementPanel)UIManager.OpenPanel(Common.AnnouncementPanel)!;
        announcement.TitleTxt.Text = LanguageManager.Instance.GetText(TextPage.Help.Title);
        announcement.ContentTxt.Text = LanguageManager.Instance.GetText(TextPage.Help.Body);
        TakeAndGoBack("announcement");

        var check = (InternetCheckDialog)UIManager.OpenPanel(Common.InternetCheckDialog)!;
        // The dialog's own routines are stopped first, so that they can't change the window before
        // its picture is taken.
        check.StopRoutines();
        check.ShowReconnectWindow(true);
        Take("reconnect");

        void Take(string? name)
        {
            album.TakeAfter(0.6, name);
        }

        void GoBack()
        {
            game.Press(Key.Back);
            game.Seconds(0.5);
        }

        void TakeAndGoBack(string name)
        {
            Take(name);
            GoBack();
        }
    }
}
