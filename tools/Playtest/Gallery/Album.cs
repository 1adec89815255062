using Harborbite.Core;
using Harborbite.Core.Language;
using Harborbite.Engine.Text;
using Harborbite.Playtest.Accepted;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Seeing;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery;

/// <summary>The pictures of one stop, and the flaws seen in them.</summary>
/// <param name="folder">Where the pictures go; without one they are only described.</param>
/// <param name="lookout">Is shown the panels of every picture.</param>
public sealed class Album(GameDriver game, string? folder, string stop, Lookout lookout)
{
    /// <summary>The names of the files written.</summary>
    public List<string> Pictures { get; } = [];

    public List<string> Flaws { get; } = [];

    public List<Description> Descriptions { get; } = [];

    /// <summary>Set while pictures show words that nobody translates: for developers, or as a sender has written them.</summary>
    public bool IsInEnglish { get; set; }

    /// <summary>Somebody who wants to look at each picture's moment himself.</summary>
    public Action? PictureTaken { get; init; }

    /// <summary>Writes the present frame as "stop-name.png", or "stop.png" without a name, looks its texts over and describes it.</summary>
    /// <param name="branch">The branch of the scene of which alone the description tells.</param>
    public void Take(string? name = null, string? branch = null)
    {
        TakePicture(name);
        Describe(name, branch);
    }

    /// <summary>As <see cref="Take"/>, but without a description, for what has come about by chance or is told in a note.</summary>
    public void TakeWithoutDescription(string? name = null)
    {
        TakePicture(name);
        game.Hearing.Forget();
    }

    /// <summary>Tells what the present frame shows, and what has been heard since the last time.</summary>
    public void Describe(string? name = null, string? branch = null)
    {
        SortedDictionary<string, Looks> parts = FrameDescriber.Describe();
        if (branch is not null)
        {
            foreach (string other in parts.Keys.Where(part => part != $"{game.SceneName}.{branch}").ToList())
                parts.Remove(other);
        }
        parts[Description.Sound] = FrameDescriber.Listen(game.Hearing);
        game.Hearing.Forget();
        Descriptions.Add(new Description(NameOf(name), stop, parts));
    }

    /// <summary>Describes a picture by something that only the stop can tell, or adds that to its description.</summary>
    public void Note(string name, string subject, string look)
    {
        if (Descriptions.LastOrDefault()?.Name != NameOf(name))
            Descriptions.Add(new Description(NameOf(name), stop, new(StringComparer.Ordinal)));
        SortedDictionary<string, Looks> parts = Descriptions[^1].Parts;
        parts.TryAdd("Notes", []);
        parts["Notes"][subject] = look;
    }

    /// <summary>Plays on, and writes an area of the frames at these seconds from now side by side.</summary>
    /// <param name="branch">The branch of the scene of which each frame is described; without one none is.</param>
    public void TakeStrip(string name, SKRectI area, IReadOnlyList<double> seconds, float scale = 1, string? branch = null)
    {
        int width = (int)(area.Width * scale);
        int height = (int)(area.Height * scale);
        using var strip = new SKBitmap(width * seconds.Count, height);
        using var canvas = new SKCanvas(strip);
        for (int i = 0; i < seconds.Count; i++)
        {
            double before = i > 0 ? seconds[i - 1] : 0;
            game.Seconds(seconds[i] - before);
            using SKBitmap frame = Snapshot.Take();
            using SKImage cut = SKImage.FromBitmap(frame);
            canvas.DrawImage(cut, area, SKRect.Create(i * width, 0, width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
            if (branch is not null)
                Describe($"{name}-{i + 1}", branch);
        }
        Add(strip, $"{stop}-{name}.png");
    }

    /// <summary>Writes a sheet that the stop has put together.</summary>
    public void TakeSheet(SKBitmap sheet) => Add(sheet, $"{stop}.png");

    /// <summary>Plays on before it takes the picture.</summary>
    public void TakeAfter(double seconds, string? name = null)
    {
        game.Seconds(seconds);
        Take(name);
    }

    /// <summary>Takes the loading picture of a change of scene that has just begun.</summary>
    public void TakeLoading()
    {
        game.WaitUntil(() => game.IsShown("LoadProgressTxt") && game.Text("LoadProgressTxt") == LocalNumbers.Percent(60));
        Take("loading");
    }

    private void TakePicture(string? name)
    {
        string file = $"{NameOf(name)}.png";
        if (folder is not null)
            game.SavePicture(Path.Combine(folder, file));
        Pictures.Add(file);
        List<Label> labels = Scenes.FindAll<Label>().FindAll(label => label.IsRunning);
        foreach (Label label in labels.Where(label => label.Overflows))
            Flaws.Add($"{file}: \"{label.Text}\" overflows {label.Node.Path}.");
        List<UIText> texts = Scenes.FindAll<UIText>().FindAll(text => text is { Key: > 0, Txt.IsRunning: true });
        foreach (UIText text in texts.Where(text => text.Txt!.Text == ""))
            Flaws.Add($"{file}: {text.Node.Path} is blank in place of text {text.Key}.");
        if (!IsInEnglish)
        {
            foreach (string text in UntranslatedTexts.FindIn(labels.Select(label => label.Text)))
                Flaws.Add($"{file}: \"{text}\" is not translated.");
        }
        Flaws.AddRange(game.MissingTexts.Select(key => $"{file}: there is no text {NameOf(key)}."));
        game.MissingTexts.Clear();
        lookout.NoteDeadButtons(PanelSubjects.FindDeadButtons(), file);
        if (folder is not null)
            lookout.Look(PanelSubjects.FindInFront(), file);
        PictureTaken?.Invoke();
    }

    private string NameOf(string? name) => name is null ? stop : $"{stop}-{name}";

    private void Add(SKBitmap picture, string file)
    {
        if (folder is not null)
            Snapshot.Save(picture, Path.Combine(folder, file));
        Pictures.Add(file);
    }

    private static string NameOf(int text) =>
        typeof(TextIds).GetFields().FirstOrDefault(name => (int)name.GetRawConstantValue()! == text)?.Name ?? $"{text}";
}
