using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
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
        Take("sign-in");
        game.Tap("ContinueBtn");
        game.WaitFor(Common.ConnectToFaceBookPanel);
        Take("gift");
        game.Tap("ConnectToFaceBookPanel/BG/ContinueBtn");
        game.WaitUntilGone(Common.ConnectToFaceBookPanel);

        foreach (HeadImageInfo won in CDManager.Table<HeadImageInfoTable>().Rows.Where(picture => picture.itemID > 0))
            Wallet.Pay([new(won.itemID, 1)]);
        UIManager.OpenPanel(Common.SettingPanel);
        Take("settings");
        game.TapWhenReady("ProfileBtn");
        game.TapWhenReady("Photo3");
        Take("profile");
        game.Wheel(-100, "Photo3");
        game.Seconds(1);
        game.Tap("Photo-999");
        Take("more-pictures");
        game.TapWhenReady("PencilBtn");
        Take("name");
        game.Tap("ModifyNameDialog/BG/EnterBtn");
        Take("name-refused");
        game.Tap("HideBtn");
        game.Tap("ModifyNameDialog/BG/CloseBtn");

        game.PlayElsewhere(copy => (copy.PlayerDiamons, copy.PlayerWorldInfos[0].Golds) = (140, 12850));
        game.TapWhenReady("RestoreArchiveBtn");
        game.WaitFor(Common.GameProgressReplaceDialog);
        Take("two-saves");
        game.Tap("serverBtn");
        Take("warning");
        game.Tap("Warnning/ConfirmBtn");
        Take("chosen");

        void Take(string name)
        {
            game.Seconds(0.8);
            album.Take(name);
        }
    }
}
