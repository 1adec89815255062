using Harborbite.Core.Language;
using Harborbite.Engine.Text;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Seeing;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery;

/// <summary>The pictures of one stop, and the flaws seen in them.</summary>
/// <param name="lookout">Is shown the panels of every picture.</param>
public sealed class Album(GameDriver game, string folder, string stop, Lookout lookout)
{
    /// <summary>The names of the files written.</summary>
    public List<string> Pictures { get; } = [];

    public List<string> Flaws { get; } = [];

    /// <summary>Writes the present frame as "stop-name.png", or "stop.png" without a name, and looks its texts over.</summary>
    public void Take(string? name = null)
    {
        string file = name is null ? $"{stop}.png" : $"{stop}-{name}.png";
        game.SavePicture(Path.Combine(folder, file));
        Pictures.Add(file);
        foreach (Label label in Scenes.FindAll<Label>().Where(label => label is { IsRunning: true, Overflows: true }))
            Flaws.Add($"{file}: \"{label.Text}\" overflows {label.Node.Path}.");
        foreach (UIText text in Scenes.FindAll<UIText>().Where(text => text is { Key: > 0, Txt: { IsRunning: true, Text: "" } }))
            Flaws.Add($"{file}: {text.Node.Path} is blank in place of text {text.Key}.");
        Flaws.AddRange(game.MissingTexts.Select(key => $"{file}: there is no text {key}."));
        game.MissingTexts.Clear();
        lookout.Look(PanelSubjects.InFront(), file);
        lookout.NoteDeadButtons(PanelSubjects.DeadButtons(), file);
    }

    /// <summary>Plays on, and writes an area of the frames at these seconds from now side by side.</summary>
    public void TakeStrip(string name, SKRectI area, IReadOnlyList<double> seconds, float scale = 1)
    {
        (int width, int height) = ((int)(area.Width * scale), (int)(area.Height * scale));
        using var strip = new SKBitmap(width * seconds.Count, height);
        using var canvas = new SKCanvas(strip);
        for (int i = 0; i < seconds.Count; i++)
        {
            game.Seconds(seconds[i] - (i > 0 ? seconds[i - 1] : 0));
            using SKBitmap frame = Snapshot.Take();
            using SKImage cut = SKImage.FromBitmap(frame);
            canvas.DrawImage(cut, area, SKRect.Create(i * width, 0, width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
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
        game.WaitUntil(() => game.IsShown("LoadProgressTxt") && game.Text("LoadProgressTxt") == "60%");
        Take("loading");
    }

    private void Add(SKBitmap picture, string file)
    {
        Snapshot.Save(picture, Path.Combine(folder, file));
        Pictures.Add(file);
    }
}
