using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Texts;

/// <summary>How small gains are shown, such as the points of the last level.</summary>
public static class Gains
{
    private const float Seconds = 1.4f;
    private const float Way = 60;

    /// <summary>Lets the text rise from where the label stands, and fade.</summary>
    public static void Rise(this Label gain, string text)
    {
        gain.Text = text;
        gain.Node.Active = true;
        gain.Node.LocalPosition = Vector2.Zero;
        gain.Node.Opacity = 1;
        gain.Node.MoveBy(Vector2.UnitY * Way, Seconds);
        gain.Node.FadeTo(0, Seconds).Eased(Ease.InQuad);
    }
}
