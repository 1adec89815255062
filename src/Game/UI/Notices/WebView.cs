using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;

namespace Harborbite.UI.Notices;

/// <summary>The pages to read. Each value is the key of the page's title, and its text has the next.</summary>
public enum TextPage
{
    Terms = 535100,
    Privacy = 535102,
    Help = 535104,
}

/// <summary>Shows one of the game's own pages as a text that scrolls.</summary>
public sealed class WebView : StandardPanel
{
    [Child("BG/TitleImg/TitleTxt")] private readonly UIText title = null!;
    [Child("BG/Page")] private readonly ScrollView scroll = null!;
    [Child("BG/Page/Viewport/Content/Text")] private readonly UIText text = null!;

    public static void Show(TextPage page) => UIManager.Open(new Args(page));

    protected override void Fill()
    {
        int key = (int)(Given<Args>()?.Page ?? TextPage.Privacy);
        title.ChangeKey(key);
        text.ChangeKey(key + 1);
        scroll.StopMovement();
        scroll.Content!.AnchoredPosition = Vector2.Zero;
    }

    public sealed record Args(TextPage Page) : PanelArgs(Common.WebViewObject);
}
