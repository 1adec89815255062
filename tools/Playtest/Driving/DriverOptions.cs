using System.Reflection;

namespace Harborbite.Playtest.Driving;

/// <summary>How a driven game starts.</summary>
public sealed record DriverOptions
{
    public int Seed { get; init; } = 1;

    /// <summary>The calendar at the first start; from there it moves with the frames.</summary>
    public DateTime StartUtc { get; init; } = new AppOptions().StartUtc;

    /// <summary>A test that counts on certain ones says so.</summary>
    public Circumstances Circumstances { get; init; } = Circumstances.Present;

    /// <summary>Where the player is at the first start. <see cref="GameDriver.Travel"/> takes him elsewhere.</summary>
    public TimeZoneInfo Zone
    {
        get => Circumstances.Zone;
        init => Circumstances = Circumstances with { Zone = value };
    }

    /// <summary>A folder to play on, which is kept. Without one the game gets a new folder that goes with the driver.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Whether the game has its files. A play that nobody looks into afterwards is cheaper without.</summary>
    public bool KeepsFiles { get; init; } = true;

    /// <summary>The package to play, for a test that takes bundles away.</summary>
    public string ContentFolder { get; init; } = new AppOptions().ContentFolder;

    /// <summary>What earlier games have loaded, for a tool that plays thousands of levels.</summary>
    public WarmContent? Warm { get; init; }

    /// <summary>The language of the pretended system, such as "de" or "zh-TW".</summary>
    public string SystemLanguage { get; init; } = "en";

    public bool IsDeveloper { get; init; }

    /// <summary>
    /// Whether the tutorial runs, as it does for a real player. Without it, the game plays as if every step were finished.
    /// </summary>
    public bool Tutorial { get; init; }

    /// <summary>Where the components of a test's own templates are.</summary>
    public IReadOnlyList<Assembly> ComponentAssemblies { get; init; } = [];

    /// <summary>Runs at every start, when the engine is there and the game has not begun: the place to lay out files and servers.</summary>
    public Action? Prepare { get; init; }

    /// <summary>Begins the game. Replace it to play a single scene or template.</summary>
    public Action Begin { get; init; } = HarborbiteGame.Start;
}
