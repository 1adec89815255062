/*
 * Create instantiates the UI/ImageMessage template under the given parent, fills it from the
 * message and returns its node, which the caller keeps so as to destroy the card later.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Online.Outside;

namespace Harborbite.Engagement;

/// <summary>Shows an image message: its heading, its picture and its text.</summary>
public sealed class ImageMessageCard : Component
{
    [Child("TitleImg/TitleTxt")] private readonly Label heading = null!;
    [Child("Picture")] private readonly Image picture = null!;
    [Child("Text")] private readonly Label text = null!;

    public static Node Create(ImageMessage message, Node parent)
    {
        ImageMessageCard card =
            Assets.Load<Template>(Template.FullPath("UI/ImageMessage"))!.Instantiate(parent).Require<ImageMessageCard>();
        card.heading.Text = message.Heading;
        card.text.Text = message.Text;
        // A picture that cannot be loaded leaves the template's own sprite in place, and the card
        // still appears.
        if (Assets.TryLoad<Sprite>(message.Picture) is { } sprite)
            card.picture.Sprite = sprite;
        return card.Node;
    }
}
