using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.UI.Widgets;

/// <summary>Shows the state of a button on its picture: lit under the pointer, pushed in while held, grey while not interactable.</summary>
public sealed class ButtonLook : Component
{
    private const float HoverLight = 0.12f;
    private const float SinkDepth = 6;

    [Child] private readonly Control button = null!;
    [Child] private readonly Image face = null!;
    [Child("Text", Optional = true)] private readonly Label? caption = null;

    private Sprite? usualSprite;
    private Color? usualOutline;
    private bool isSunk;
    private bool isGrey;

    public Sprite? Pressed { get; set; }

    /// <summary>Without it the usual picture is drawn in grey.</summary>
    public Sprite? Unavailable { get; set; }

    protected override void Created()
    {
        button.StateChanged += Show;
        Show();
    }

    private void Show()
    {
        bool isHeld = button is { IsPressed: true, Interactable: true };
        face.Highlight = button is { IsHovered: true, Interactable: true, IsPressed: false } ? HoverLight : 0;
        ShowSprite(SpecialSprite(isHeld));
        Sink(isHeld && Pressed is not null);
        Grey(!button.Interactable);
    }

    /// <summary>The picture of the present state; null if that has the usual one.</summary>
    private Sprite? SpecialSprite(bool isHeld)
    {
        if (!button.Interactable)
            return Unavailable;
        return isHeld ? Pressed : null;
    }

    private void ShowSprite(Sprite? special)
    {
        // Others may change the usual picture, so it is only remembered while a special one stands in its place.
        Sprite? usual = usualSprite ?? face.Sprite;
        face.Sprite = special ?? usual;
        usualSprite = special is null ? null : usual;
    }

    private void Sink(bool sunk)
    {
        if (sunk == isSunk)
            return;
        isSunk = sunk;
        foreach (Node child in Node.Children.Where(child => child.Name is "Text" or "Icon" or "Price"))
            child.AnchoredPosition += Vector2.UnitY * (sunk ? -SinkDepth : SinkDepth);
    }

    private void Grey(bool grey)
    {
        if (grey == isGrey)
            return;
        isGrey = grey;
        foreach (Image image in Node.AllBelow<Image>(includeHidden: true).Where(image => image != face || Unavailable is null))
            image.Grey = grey ? 1 : 0;
        if (caption is null)
            return;
        usualOutline = grey ? caption.Outline : usualOutline;
        caption.Outline = grey ? BtnTxtAddShadowOutline.GreyOutline : usualOutline!.Value;
    }
}
