using Harborbite.Developer;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Text;
using Harborbite.UI;

namespace Harborbite.Playtest.Seeing;

/// <summary>Finds what has to be seen of the panels: their buttons and texts.</summary>
public static class PanelSubjects
{
    private static List<WinBase> OpenPanels => Scenes.FindAll<WinBase>().FindAll(panel => panel.IsOpened || panel.IsAnimationing);

    /// <summary>Those of the dialog in front or, without one, of all bars and menus. A panel that is coming or going has none.</summary>
    public static IEnumerable<Subject> FindInFront()
    {
        List<WinBase> panels = FindFrontDialog() is { } dialog ? [dialog] : OpenPanels;
        return panels.Where(panel => !panel.IsAnimationing).SelectMany(panel => SubjectsOf(panel.Node));
    }

    /// <summary>
    /// The buttons anywhere on the screen that promise an answer, and have nobody who would give one. The developers' switches are
    /// only read.
    /// </summary>
    public static IEnumerable<string> FindDeadButtons() =>
        Scenes.FindAll<Button>().Where(IsDead).Select(button => NameOf(button.Node));

    /// <summary>A dialog is a panel that keeps the taps off all that lies behind it.</summary>
    public static WinBase? FindFrontDialog()
    {
        List<WinBase> panels = OpenPanels;
        WinBase? front = null;
        foreach (Graphic graphic in Sight.BackToFront().Where(graphic => graphic.CatchesTaps))
            front = panels.Find(panel => panel.Node == graphic.Node) ?? front;
        return front;
    }

    private static bool IsDead(Button button)
    {
        bool promisesAnswer = button is { IsRunning: true, Interactable: true } && IsVisible(button);
        bool isHeard = button.HasListener || button.Node.Components.Any(component => component is IClickHandler && component != button);
        return promisesAnswer && !isHeard && button.Node.GetAbove<DeveloperPanel>() is null;
    }

    private static IEnumerable<Subject> SubjectsOf(Node panel) =>
    [
        .. SubjectsOf("the button", panel.AllBelow<Button>().Where(IsVisible)),
        .. SubjectsOf("the text", panel.AllBelow<Label>().Where(label => !string.IsNullOrWhiteSpace(label.Text))),
    ];

    /// <summary>Some buttons are only an area, over what others draw or over the whole screen.</summary>
    private static bool IsVisible(Button button) => button.Node.Rect.Width < View.ScreenSize.X
        && button.Node.AllBelow<Graphic>().Exists(graphic => graphic is not (HitArea or Image { Sprite: null }));

    /// <summary>The numbered rows of a list count as one, and those that are scrolled away not at all.</summary>
    private static IEnumerable<Subject> SubjectsOf(string kind, IEnumerable<Component> components)
    {
        foreach (Node node in components.Where(component => component.IsRunning).Select(component => component.Node))
        {
            if (node.GetAbove<Clipping>() is not { } list || list.Node.WorldRect.Contains(node.WorldRect.Center))
                yield return new Subject($"{kind} {NameOf(node)}", node);
        }
    }

    private static string NameOf(Node node) => node.GetAbove<Clipping>() is null
        ? node.Path
        : string.Concat(node.Path.Where(letter => letter is not (>= '0' and <= '9' or '-')));
}
