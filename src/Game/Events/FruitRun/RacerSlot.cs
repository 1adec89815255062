/*
 * Shows one fruit of the choice and passes its clicks on through Chosen. A click alone changes
 * nothing here; the look follows only when SetSelected is called.
 */
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Events.FruitRun;

/// <summary>One of the racers to choose from. It waits, and begins to run when it is chosen.</summary>
public sealed class RacerSlot : Component
{
    private static readonly Color selectedFontColor = Color.Parse("#FFF200");

    [Child] private readonly Button button = null!;
    [Child("Selected")] private readonly Node highlight = null!;
    [Child("Figure")] private readonly Puppet figure = null!;
    [Child("NameText")] private readonly Label nameText = null!;

    public Signal Chosen => button.Clicked;

    public void SetSelected(bool isSelected)
    {
        // The highlight itself remembers the state. Repeating the same choice returns here, so the
        // clip is not played anew.
        if (isSelected == highlight.Active)
            return;
        highlight.Active = isSelected;
        figure.Play(isSelected ? Racers.Jogging : Racers.Waiting);
        nameText.Color = isSelected ? selectedFontColor : Color.White;
    }
}
