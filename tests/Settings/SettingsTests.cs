/*
 * Checks the settings, dialogs and small helpers that a player meets around the game: language and
 * sound, web pages, rating, forced updates, the age gate, country, photos and mail. Each test gets
 * its own GameDriver, which the constructor brings to the title and Dispose closes. Most tests
 * open a panel, by tapping or through UIManager, press its buttons and read what is shown or
 * stored. Pages that the game wants to open are collected in game.OpenedAddresses, and network
 * replies are served by the tests themselves.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Sound;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Web;
using Harborbite.Notices;
using Harborbite.Online.Account;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;
using SkiaSharp;

namespace Harborbite.Tests.Settings;

public sealed class SettingsTests : IDisposable
{
    private const string Page = "https://example.org/a";

    private readonly GameDriver game = new();

    public SettingsTests() => game.WaitForTitle();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Language_and_music_chosen_on_the_title_hold_after_quitting_and_the_player_stays_a_new_one()
    {
        Back();
        game.WaitFor("QuitBtn");
        // Kept in the first language, to be compared once German is chosen. The next press of the
        // back key closes this dialog again.
        string quit = game.Text("QuitBtn");
        Back();
        game.Seconds(1);
        game.Tap("SettingsBtn");
        game.TapWhenReady("MusicCtrlToggle");
        game.Tap("SoundCtrlToggle");
        game.Frames(2);
        Assert.DoesNotContain(["MusicCtrlToggle/On", "SoundCtrlToggle/On"], game.IsShown);
        Assert.DoesNotContain(["ReviewBtn", "ContactUsBtn", "ComunityToggle"], game.IsShown);
        game.Tap("LanguageBtn");
        game.TapWhenReady("Content/German");
        game.Seconds(2);
        Assert.Equal("Spielen", game.Text(GameDriver.PlayButton));
        Assert.False(Global.IsBackToStart);

        // Three presses lead out of the panels that are open and on to the quit dialog.
        for (int i = 0; i < 3; i++)
            Back();
        game.WaitFor("QuitBtn");
        Assert.NotEqual(quit, game.Text("QuitBtn"));
        game.TapWhenReady("QuitBtn");
        Assert.True(game.App.WantsToQuit);
        // Clears what was heard so far, so that the check below covers only the time after the
        // restart.
        game.Hearing.Forget();
        game.Restart();
        game.WaitForTitle();
        // Leaves music and effects enough time to start, if a switch had been forgotten.
        game.Seconds(15);
        Assert.Empty(game.Hearing.Heard);
        Assert.Equal("Spielen", game.Text(GameDriver.PlayButton));
        Assert.False(VoiceManager.GetMusicSet());
        Assert.False(VoiceManager.GetSoundSet());
    }

    [Theory]
    [InlineData("MusicCtrlToggle", true)]
    [InlineData("SoundCtrlToggle", false)]
    public void A_switch_silences_its_own_kind_on_a_map_at_once_is_found_as_it_was_left_and_brings_it_back(string toggle, bool isMusic)
    {
        game.EnterCity(keys: 9);
        game.WaitForQuietMap();
        game.Seconds(5);
        // Playing yields true for each music source and false for each effect, so isMusic itself
        // is the value looked for.
        Assert.Contains(isMusic, Playing());
        // The switch is tapped at the first opening only; the second has to find it as it was
        // left.
        for (int opening = 0; opening < 2; opening++)
        {
            UIManager.OpenPanel(Common.SettingPanel);
            game.Seconds(1);
            if (opening == 0)
                game.Tap(toggle);
            game.Seconds(1);
            // Only the tapped switch may be off: for music the pair is (false, true), for effects
            // (true, false).
            Assert.Equal((!isMusic, isMusic), (game.IsShown("MusicCtrlToggle/On"), game.IsShown("SoundCtrlToggle/On")));
            Assert.DoesNotContain(isMusic, Playing());
            UIManager.ClosePanel(Common.SettingPanel);
            game.Seconds(5);
            Assert.DoesNotContain(isMusic, Playing());
        }

        UIManager.OpenPanel(Common.SettingPanel);
        game.TapWhenReady(toggle);
        UIManager.ClosePanel(Common.SettingPanel);
        // Waits instead of checking at once, since an effect is heard only when something on the
        // map next makes a sound.
        game.WaitUntil(() => Playing().Contains(isMusic));

        static IEnumerable<bool> Playing() =>
            Scenes.FindAll<SoundSource>().Where(source => source.IsPlaying).Select(source => Hearing.IsMusic(source.Clip!.Name));
    }

    [Theory]
    [InlineData(Page + " b", Page + "%20b")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("mailto:someone@example.org", null)]
    public void An_announcement_opens_only_web_pages(string address, string? opened)
    {
        var panel = (AnnouncementPanel)UIManager.OpenPanel(Common.AnnouncementPanel)!;
        panel.PopupConfiguration = new(actionButton: new PopupButton(action: "OpenURL", actionValue: address, enable: true));
        game.TapWhenReady("OKBtn");
        // SingleOrDefault gives null when nothing was opened, as for the file and mail addresses,
        // and throws if a page was opened twice.
        Assert.Equal(opened, game.OpenedAddresses.SingleOrDefault());
    }

    [Theory]
    [InlineData("LaterBtn", false, Global.RateUsDeclinedAfterWin)]
    [InlineData("EnterBtn", false, Global.RateUsDone)]
    [InlineData("EnterBtn", true, 0)]
    [InlineData("CloseBtn", false, 0)]
    public void The_rate_dialog_remembers_only_an_answer(string button, bool offline, int marks)
    {
        Addresses.Current.Store = Page;
        CheckNetwork.IsOffline = offline;
        ((RateDialog)UIManager.OpenPanel(Common.RateDialog)!).SetRateFlag(Global.RateUsDeclinedAfterWin);
        game.TapWhenReady($"RateDialog/BG/{button}");
        // LaterBtn stores the mark handed to SetRateFlag and EnterBtn stores RateUsDone. CloseBtn
        // stores nothing, and neither does EnterBtn while offline, where the offline dialog
        // appears in place of the store page.
        Assert.Equal(marks, PlayerRuntimeData.GetCanAutoRateUs());
        Assert.Equal(offline, game.IsShown(Common.NetOffLineDialog));
        Assert.Equal(marks == Global.RateUsDone, game.OpenedAddresses.Contains(Page));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_back_key_does_not_get_past_a_forced_update(bool force)
    {
        UIManager.Open(new UpdateNewVersionPanel.Args(force));
        Back();
        // The panel stays open exactly when the update is forced; an optional one closes on the
        // back key.
        Assert.Equal(force, UIManager.CheckPanelOpeningByName(Common.UpdateNewVersionPanel));
    }

    [Fact]
    public void The_age_gate_needs_both_ticks_and_answers_a_double_click_once()
    {
        int calls = 0;
        UIManager.Open(new AgeGateDialog.Args(16, () => calls++));
        game.TapWhenReady("Terms/Toggle");
        Assert.False(game.CanTap("AgeGateDialog/BG/EnterBtn"));
        game.Tap("Privacy/Toggle");
        // The position is taken before the first tap, because the button may be gone by the
        // second. Both taps then hit the same point, as a double click would.
        Vector2 confirm = game.Find("AgeGateDialog/BG/EnterBtn").ScreenPosition;
        game.TapAt(confirm);
        game.TapAt(confirm);
        Assert.Equal(1, calls);
        Assert.False(PlayerRuntimeData.IsShowNotice(EGameNoticeType.EGNT_FirstEnterGame));
    }

    [Theory]
    [InlineData(200, """{"country":"Italy","countryCode":"IT"}""", "IT")]
    [InlineData(200, """{"country":"Italy"}""", "")]
    [InlineData(200, "<html>", "")]
    [InlineData(500, """{"countryCode":"IT"}""", "")]
    public void The_country_is_taken_only_from_a_sound_reply(int status, string body, string code)
    {
        Addresses.Current.CountryService = Page;
        // The reply has to be in place before the query starts. The case with status 500 carries a
        // good body, which must still be ignored.
        Network.Serve(Page, _ => WebReply.Ok(body) with { Status = status });
        var detector = new ClientCountryDetector();
        Global.Instance.Run(detector.QueryCountryCode());
        game.Seconds(1);
        Assert.Equal(code, detector.CountryCode);
        // Without a code the detector must not report itself ready, even when the reply was valid
        // JSON.
        Assert.Equal(code != "", detector.IsReady);
    }

    [Theory]
    [InlineData("7", "A1", true, "business")]
    [InlineData(Page, "A1", true, "A1")]
    [InlineData(Page, "./A1", false, "normalPic")]
    [InlineData(Page, "Damaged", false, "normalPic")]
    [InlineData("", "A1", false, "normalPic")]
    public void A_photo_is_a_portrait_or_a_sound_file_in_the_data_folder(string address, string player, bool found, string picture)
    {
        using var bitmap = new SKBitmap(4, 4);
        // A real picture and a text file are stored under the two player names. "./A1" would lead
        // to the same picture by another path, and has to be refused.
        File.WriteAllBytes(Common.DownloadedPhotoPath("A1")!, bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        File.WriteAllText(Common.DownloadedPhotoPath("Damaged")!, "no picture");
        var photo = new Node("PhotoNode");
        // The nodes "Frame" and "Photo/Icon" give the method the tree that it fills; the picture
        // is read from the icon afterwards.
        new Node("Frame", photo).Add<Image>();
        Image icon = new Node("Icon", new Node("Photo", photo)).Add<Image>();

        Assert.Equal(found, Common.CheckAndSetPlayerLocalPhoto(photo, address, player, avatarFrame: 99));
        // "7" chooses a built-in portrait although a file for A1 exists; only a web address leads
        // to the file, and the other cases end with the default picture.
        Assert.Equal(picture, icon.Sprite?.Name, ignoreCase: true);
    }

    [Fact]
    public void A_mail_without_an_address_goes_to_the_support()
    {
        Addresses.Current.SupportMail = "help@example.org";
        Common.SendMail("");

        string mail = Assert.Single(game.OpenedAddresses);
        Assert.StartsWith("mailto:help@example.org?subject=Feedback%20for%20Version", mail);
        // Unescaped, the body has to hold carriage return and line feed pairs, not bare line
        // feeds.
        Assert.Contains("suggestions:\r\n\r\n\r\n___", Uri.UnescapeDataString(mail));
    }

    [Fact]
    public void The_last_two_days_of_an_event_are_shown_as_a_clock()
    {
        // 172800 seconds are exactly 48 hours and already read "3 days", since the day begun is
        // counted too; one second less is still shown as a clock.
        Assert.Equal(["00:00:05", "47:59:59", "3 days"], ((int[])[5, 172799, 172800]).Select(Common.GetActivityRemainTimeTxt));
    }

    /// <summary>
    /// DateTime.MinValue stands for a missing date, and must give 0 and not a huge negative number.
    /// </summary>
    [Fact]
    public void An_event_that_was_never_announced_is_not_counted_down_to() => Assert.Equal(0, Global.SecondsUntil(DateTime.MinValue));

    /// <summary>
    /// Lets 0.6 seconds pass before the key, so that presses in a row each meet a settled screen.
    /// </summary>
    private void Back()
    {
        game.Seconds(0.6);
        game.Press(Key.Back);
    }
}
