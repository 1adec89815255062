/*
 * Opens the shared dialogs one after another over the title, without entering a city, then lays
 * out the kit of parts. TakeAndClose pictures each dialog and clears it away before the next is
 * opened. The kit is put straight under the UI root and stays there, so it has to come last.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Playtest.Driving;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The dialogs and covers that all features share, over the title, and the kit of parts.</summary>
public sealed class CommonDialogsStop : IGalleryStop
{
    public string Name => "common";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        game.Seconds(2);
        LanguageManager texts = LanguageManager.Instance;

        Common.OpenNormalPopUpDialog(LanguageManager.contNotEnoughDiamondsTitleID, LanguageManager.contNotEnoughDiamondsInfoID, null);
        TakeAndClose(Common.GeneralPopUpDialog, "confirmation");

        UIManager.Open(new CommonSmallDialog.Args(
            texts.GetText(LanguageManager.contNetConnectFailed), texts.GetText(LanguageManager.contRankContinueButNetErrorID)));
        TakeAndClose(Common.CSDialog, "message");

        UIManager.OpenPanel(Common.BusyPanel);
        TakeAndClose(Common.BusyPanel, "busy");
        UIManager.OpenPanel(Common.BusynessDialog);
        TakeAndClose(Common.BusynessDialog, "busy-until-idle");

        // Samples have nothing to do, which would be a fault of any other button.
        Node samples = Assets.Load<Template>(Template.FullPath("Samples/PartsKit"))!.Instantiate(UIManager.UIRoot);
        samples.AllBelow<Button>().ForEach(sample => sample.Clicked.Add(() => { }));
        game.Frames(2);
        // The flag stays raised for the last two pictures. Any picture added after them that
        // follows the chosen language would need it lowered first.
        album.IsInEnglish = true;
        album.Take("parts");
        game.Tap("PartsKit/Dialog/City");
        // The tap before this opens the drop-down, and the message floats only briefly, so one
        // early picture holds both.
        MessageDig.MakeMessage(UIManager.UIRoot, LanguageManager.contPurchaseFailureID);
        album.TakeAfter(0.3, "drop-down-and-floating-message");

        void TakeAndClose(string panel, string picture)
        {
            album.TakeAfter(0.5, picture);
            UIManager.ClosePanel(panel);
            // Waiting until the panel is gone keeps it out of the next picture.
            game.WaitUntilGone(panel);
        }
    }
}
