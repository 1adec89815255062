using System.Collections.Immutable;
using Harborbite.Developer;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Storage;
using Harborbite.Resources;
using Harborbite.Save.Binary;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shell;
using Harborbite.Title;
using SkiaSharp;

namespace Harborbite;

/// <summary>The way into the game, for the window and the play driver alike.</summary>
public static class HarborbiteGame
{
    private const int RehearsedWidth = 1280;
    private const int RehearsedHeight = 720;

    /// <summary>From back to front.</summary>
    public static readonly ImmutableArray<string> SortingLayers =
    [
        "Default", "TmBackgroundLayer", "TmCustomerLayer", "TmForegroundLayer", "TmContainerLayer", "TmProductLayer", "TmUILayer",
        "TmBeginnerGuideLayer",
    ];

    /// <summary>The application version, such as "1.3.0".</summary>
    public static string Version { get; } = typeof(HarborbiteGame).Assembly.GetName().Version!.ToString(3);

    /// <summary>Makes an engine that knows the game's components, layers and features. No scene is loaded yet.</summary>
    public static App Create(AppOptions options)
    {
        var app = new App(options with
        {
            SortingLayers = SortingLayers,
            ComponentAssemblies = [typeof(HarborbiteGame).Assembly, .. options.ComponentAssemblies],
        });
        Session.Set<IShell>(new GameShell(node =>
        {
            if (!options.IsDeveloper)
                return;
            node.Add<DeveloperKey>();
            node.Add<MemoryDisplay>();
        }));
        FeatureList.Add(GameFeatures.All);
        FilePreloader files = Session.Get<FilePreloader>();
        files.Require(Common.PlayerSaveFileName, TmSaveFile.IsValid);
        files.Expect(TmFileManager.StoredListPattern);
        files.Expect(BinarySave.Pattern);
        return app;
    }

    /// <summary>
    /// Plays the first frame in a game of its own on another thread. A host that has yet to open its window finds the code of that frame
    /// compiled then, and its files at hand.
    /// </summary>
    public static Task RehearseStart(AppOptions options) => Task.Run(() =>
    {
        // As on a first start: two games at once must not both mend the player's files.
        using App rehearsal = Create(options with { DataFolder = Path.Combine(options.DataFolder, "rehearsal") });
        using var nowhere = new SKNoDrawCanvas(RehearsedWidth, RehearsedHeight);
        Start();
        rehearsal.Step(seconds: 0);
        Renderer.Draw(nowhere, RehearsedWidth, RehearsedHeight);
    });

    /// <summary>
    /// For a host that shows every frame to a player: does early, or behind the loading screen, what would make a frame late. The task
    /// ends when all code is compiled; nobody has to wait for it.
    /// </summary>
    public static Task AvoidHitches()
    {
        // Not once the scene is there: its first frames take longest as it is. The window's host has collected what the last scene left,
        // and given back its room, 20 MB in a kitchen. Doing that only now would save a collection, but the level would have to ask for
        // room anew, and its slowest frame take 35 ms in place of 20.
        Scenes.Released += _ => GC.Collect();
        return Task.WhenAll(ColdCode.Compile(typeof(App).Assembly, typeof(HarborbiteGame).Assembly), Task.Run(SaveJson.WarmUp));
    }

    /// <summary>Begins the game in the engine made by <see cref="Create"/>.</summary>
    public static void Start()
    {
        AssetsManager.Install();
        Scenes.Load(SplashScene.SceneName);
    }
}
