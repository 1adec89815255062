/*
 * Walks one new game from the login through the sign-in gift, the settings and profile, and the
 * dialog that sets two saves against each other. Some panels are opened directly and others by
 * taps, and each step relies on the panel that the one before it left open. The second half first
 * shows the save dialog with the game's own save, then brings it up again through a save changed
 * elsewhere.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Profile;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Signing in with its gift, the profile and the name, and the choice between two saves.</summary>
public sealed class AccountStop : IGalleryStop
{
    public string Name => "account";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForLogin();
        game.EnterCity(keys: 3);
        game.WaitForQuietMap();
        UIManager.OpenPanel(Common.RemindToLogFaceBookPanel);
        album.TakeAfter(0.8, "sign-in");
        game.Tap("ContinueBtn");
        game.WaitFor(Common.ConnectToFaceBookPanel);
        album.TakeAfter(0.8, "gift");
        game.Tap("ConnectToFaceBookPanel/BG/ContinueBtn");
        game.WaitUntilGone(Common.ConnectToFaceBookPanel);

        // Pays one of each head picture that has an item, before the profile is opened and its
        // pictures are taken.
        foreach (HeadImageInfo won in CDManager.Table<HeadImageInfoTable>().Rows.Where(picture => picture.itemID > 0))
            Wallet.Pay([new(won.itemID, 1)]);
        UIManager.OpenPanel(Common.SettingPanel);
        album.TakeAfter(0.8, "settings");
        game.TapWhenReady("ProfileBtn");
        game.TapWhenReady("Photo3");
        album.TakeAfter(0.8, "profile");
        game.Wheel(-100, "Photo3");
        game.Seconds(1);
        game.Tap("Photo-999");
        album.TakeAfter(0.8, "more-pictures");
        game.TapWhenReady("PencilBtn");
        album.TakeAfter(0.8, "name");
        // No name has been entered before this tap, so the dialog shows its refusal. HideBtn has
        // to be tapped before the dialog's own close button.
        game.Tap("ModifyNameDialog/BG/EnterBtn");
        album.TakeAfter(0.8, "name-refused");
        game.Tap("HideBtn");
        game.Tap("ModifyNameDialog/BG/CloseBtn");

        UIManager.Open(new ReplaceProgressDialog.Args(PlayerRuntimeData.SaveDataRef!));
        album.TakeAfter(0.8, "two-saves-here");
        UIManager.ClosePanel(Common.GameProgressReplaceDialog);
        game.WaitUntilGone(Common.GameProgressReplaceDialog);

        // The copy gets 140 diamonds and 12850 gold, so the two sides of the dialog differ when
        // RestoreArchiveBtn brings it up.
        game.PlayElsewhere(copy =>
        {
            copy.PlayerDiamons = 140;
            copy.PlayerWorldInfos[0].Golds = 12850;
        });
        game.TapWhenReady("RestoreArchiveBtn");
        game.WaitFor(Common.GameProgressReplaceDialog);
        album.TakeAfter(0.8, "two-saves");
        game.Tap("serverBtn");
        album.TakeAfter(0.8, "warning");
        game.Tap("Warnning/ConfirmBtn");
        album.TakeAfter(0.8, "chosen");
    }
}
