namespace Harborbite.UI.Dialogs;

/// <summary>Opens the pages that the game links to.</summary>
public static class WebPages
{
    extension(Common)
    {
        /// <summary>Shows a page: one that has an address in the browser, else the game's own text.</summary>
        public static void OpenWebInGame(EWebType webType)
        {
            if (Common.AddressOf(webType) is { Length: > 0 } address)
                Common.OpenWebAddress(address);
            else if (webType == EWebType.EWT_TermsOfSevice)
                WebView.Show(TextPage.Terms);
            else if (webType == EWebType.EWT_PrivacyPolicy)
                WebView.Show(TextPage.Privacy);
            else
                Log.Warning("open web in game failure");
        }
    }
}
