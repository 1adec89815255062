/*
 * Sets up the title once, when the component is created: it loads the language table and then the
 * language settings, starts the city music, writes the version and hooks up the play button. From
 * then on, each change of the button's state runs ShowButtonState, which redraws the button from
 * its present state.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.Core.Title;

/// <summary>Gives the title its texts, its music and a button that answers, until the start-up sequence takes that over.</summary>
[NotYet]
public sealed class TitlePreview : Component
{
    private const float PressedScale = 0.92f;
    private const float HoverHighlight = 0.25f;
    private const float SpringSeconds = 0.2f;

    private static readonly Color pressedTint = Color.Rgb(0xDDDDDD);

    [Child("MainLogo/LoginAnimation/LocalLoginBtn/LocalLoginBtn")] private readonly Button play = null!;
    [Child("MainLogo/VersionText")] private readonly Label version = null!;

    protected override void Created()
    {
        CDManager.LoadData(nameof(MultiLanguageInfoTable));
        LanguageManager.Instance.LoadLanguageConfig();
        VoiceManager.PlayCityBg();
        version.Text = $"v{typeof(TitlePreview).Assembly.GetName().Version!.ToString(3)}";
        play.StateChanged += ShowButtonState;
        play.Clicked.Add(() => VoiceManager.PlayTouch());
    }

    private void ShowButtonState()
    {
        Image face = play.Node.Require<Image>();
        // A press outranks hovering: the highlight goes out while the tint is on.
        face.Highlight = play.IsHovered && !play.IsPressed ? HoverHighlight : 0;
        face.Color = play.IsPressed ? pressedTint : Color.White;
        // Ends a spring still under way, so that a quick press and release does not leave two
        // tweens pulling at the scale.
        Tween.StopAll(play.Node);
        play.Node.ScaleTo(play.IsPressed ? PressedScale : 1, SpringSeconds).Eased(Ease.OutBack);
    }
}
