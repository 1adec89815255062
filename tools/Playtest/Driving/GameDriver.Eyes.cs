using Harborbite.Engine.Inputs;
using Harborbite.Engine.Text;
using Harborbite.Playtest.Seeing;

namespace Harborbite.Playtest.Driving;

// What a player sees. A path is a name, or names joined by "/" that begin at any shown object: "SettingPanel/BG/CloseBtn".
public sealed partial class GameDriver
{
    /// <summary>The shown object at the path; fails if there is none.</summary>
    public Node Find(string path) => Scenes.Find(path) ?? throw Failure($"\"{path}\" is not shown.");

    public T Find<T>(string path) where T : class => Find(path).Get<T>() ?? throw Failure($"\"{path}\" has no {typeof(T).Name}.");

    /// <summary>Whether the object is active in the tree. <see cref="IsSeen"/> also asks the picture.</summary>
    public bool IsShown(string path) => Scenes.Find(path) is not null;

    /// <summary>Whether most of the object really shows in the frame: not transparent, not off the screen, not behind something.</summary>
    public bool IsSeen(string path) => Scenes.Find(path) is { } node && Sight.Measure([node]).Share >= Sighting.Half;

    /// <summary>The text of the object's label, or of the first one below it.</summary>
    public string Text(string path) => Find(path).GetBelow<Label>()?.Text ?? throw Failure($"\"{path}\" shows no text.");

    /// <summary>All texts that are shown at and below the path, or anywhere.</summary>
    public IReadOnlyList<string> Texts(string? path = null)
    {
        List<Label> labels = path is null ? Scenes.FindAll<Label>() : Find(path).AllBelow<Label>();
        return [.. labels.Select(label => label.Text).Where(text => text != "")];
    }

    /// <summary>
    /// Whether a tap on the object would reach it now, and count: it is shown, uncovered and switched on, and input is not locked. A player
    /// also had time to see it, and his hand has rested since it clicked there.
    /// </summary>
    public bool CanTap(string path) =>
        !Input.IsLocked && Scenes.Find(path) is { } node && node.Get<IPointerHandler>()?.Interactable != false
        && Aim.Reaching(node) is { } point && PointerDispatcher.AcceptsClickAt(point);

    /// <summary>Plays until the object is shown.</summary>
    public Node WaitFor(string path, double timeout = DefaultTimeout)
    {
        WaitUntil(() => IsShown(path), timeout, $"{path} to be shown");
        return Find(path);
    }

    public void WaitUntilGone(string path, double timeout = DefaultTimeout) => WaitUntil(() => !IsShown(path), timeout, $"{path} to go");

    /// <summary>Writes the present frame as a PNG.</summary>
    public void SavePicture(string file, int width = Snapshot.FullWidth)
    {
        Snapshot.Save(file, width);
        FailOnFaults();
    }
}
