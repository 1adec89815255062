using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;

namespace Harborbite.UI.Widgets;

/// <summary>On a click, hides the nearest sheet that its object lies on: a canvas, or a branch with a drawing order of its own.</summary>
public sealed class CloseParent : Component, IClickHandler
{
    void IClickHandler.PointerClicked(PointerEvent pointer)
    {
        Node? sheet = Node;
        while (sheet is { Order: null } && sheet.Get<Canvas>() is null)
            sheet = sheet.Parent;
        sheet?.Active = false;
    }
}
