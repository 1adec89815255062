using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Commands;

/// <summary>A quick look at a scene or a template while working on it.</summary>
public sealed class ShotVerb : IVerb
{
    public string Name => "shot";

    public string Usage => "OUT.png [--scene NAME] [--template PATH] [--seconds S] [--tap PATH] [--width PIXELS] [--language CODE]";

    public string Summary => "Draws a scene, a template (over the scene, if both are given) or the starting game after S seconds.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        string file = arguments.Word(0, "The picture's file");
        double seconds = arguments.Number<double>("--seconds", 1);
        int width = arguments.Number<int>("--width", Snapshot.FullWidth);
        using GameDriver game = Start(arguments);

        // Half-finished work is just what one wants to look at, so its faults are told beside the picture.
        var faults = game.ExpectFaults(() =>
        {
            if (arguments.Text("--scene") is { } scene && !SceneWays.StandsAlone(scene))
                game.EnterScene(scene);
            if (arguments.Text("--template") is { } template)
                Show(template);
            game.Seconds(seconds);
            if (arguments.Text("--tap") is { } target)
            {
                game.TapWhenReady(target);
                game.Seconds(seconds);
            }
            game.SavePicture(file, width);
        }).Distinct().ToList();

        faults.ForEach(output.WriteLine);
        return new Verdict(faults.Count == 0, $"{Path.GetFullPath(file)}, {faults.Count} faults");
    }

    private static GameDriver Start(Arguments arguments)
    {
        DriverOptions options = LanguageOption.Read(arguments);
        if (arguments.Text("--scene") is { } scene)
            return SceneWays.StandsAlone(scene) ? GameDriver.InScene(scene, options) : new GameDriver(options);
        return new GameDriver(arguments.Text("--template") is null ? options : options with { Begin = () => { } });
    }

    private static void Show(string template)
    {
        var canvas = new Node("ShotCanvas") { Layer = HarborbiteGame.SortingLayers[^1] };
        canvas.Add<Canvas>();
        Assets.Load<Template>(Template.FullPath(template))?.Instantiate(canvas, active: true);
    }
}
