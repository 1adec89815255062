using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Text;
using Harborbite.UI;

namespace Harborbite.Playtest.Seeing;

/// <summary>Finds what has to be seen of the panels: their buttons and texts.</summary>
public static class PanelSubjects
{
    /// <summary>Those of the dialog in front or, without one, of all bars and menus. A panel that is coming or going has none.</summary>
    public static IEnumerable<Subject> InFront()
    {
        List<WinBase> panels = [.. Scenes.FindAll<WinBase>().Where(panel => panel.IsOpened || panel.IsAnimationing)];
        if (FrontDialog(panels) is { } dialog)
            panels = [dialog];
        return panels.Where(panel => !panel.IsAnimationing).SelectMany(panel => Of(panel.Node));
    }

    /// <summary>A dialog keeps the taps off all that lies behind it.</summary>
    private static WinBase? FrontDialog(List<WinBase> panels)
    {
        var list = new DrawList();
        list.Collect();
        return Enumerable.Range(0, list.Count).Select(index => list[index].Graphic).Where(graphic => graphic.CatchesTaps)
            .Select(graphic => panels.Find(panel => panel.Node == graphic.Node)).LastOrDefault(panel => panel is not null);
    }

    private static IEnumerable<Subject> Of(Node panel)
    {
        var buttons = panel.AllBelow<Button>().Where(button => button.IsRunning && button.Node != panel && HasFace(button.Node));
        var texts = panel.AllBelow<Label>().Where(label => label.IsRunning && !string.IsNullOrWhiteSpace(label.Text));
        return buttons.Select(button => Named("the button", button.Node)).Concat(texts.Select(label => Named("the text", label.Node)));
    }

    /// <summary>Some buttons are only an area over what others draw.</summary>
    private static bool HasFace(Node button) =>
        button.AllBelow<Graphic>().Exists(graphic => graphic is not (HitArea or Image { Sprite: null }));

    /// <summary>A panel has to be seen in each sort of scene in which it opens. The rows of a scrolling list count as one.</summary>
    private static Subject Named(string what, Node node)
    {
        string scene = string.Concat(Scenes.Active.Name.TakeWhile(char.IsLetter));
        string path = IsInList(node) ? string.Concat(node.Path.Where(letter => !char.IsDigit(letter))) : node.Path;
        return new Subject($"{what} {path} in {scene}", node);
    }

    private static bool IsInList(Node? node) => node is not null && (node.Get<Clipping>() is not null || IsInList(node.Parent));
}
