using System.Reflection;
using Harborbite.Engine.Loading;

namespace Harborbite.Engine;

/// <summary>What the host (the window, or the play driver) decides about one start of the game.</summary>
public sealed record AppOptions
{
    /// <summary>Where the player's files lie.</summary>
    public string DataFolder { get; init; } = "";

    /// <summary>Where the compiled bundles lie.</summary>
    public string ContentFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>
    /// What earlier starts on the same content have loaded; no two may use it at once. It takes in what this start loads.
    /// </summary>
    public WarmAssets? WarmAssets { get; init; }

    /// <summary>
    /// Whether the player's files are read and written. Without them the game begins as for a new player, and leaves nothing behind.
    /// </summary>
    public bool KeepsFiles { get; init; } = true;

    /// <summary>The same seed and the same input give the same run.</summary>
    public int Seed { get; init; }

    /// <summary>The calendar clock. Without one the calendar starts at <see cref="StartUtc"/> and moves with the frames.</summary>
    public TimeProvider? Clock { get; init; }

    public DateTime StartUtc { get; init; } = new(2027, 3, 1, 10, 0, 0, DateTimeKind.Utc);

    /// <summary>What the frames' clocks show at the start, for a test of what only works while they are near 0.</summary>
    public double SecondsOn { get; init; }

    /// <summary>The player's time zone, unless the <see cref="Clock"/> knows it.</summary>
    public TimeZoneInfo Zone { get; init; } = TimeZoneInfo.Utc;

    public bool IsDeveloper { get; init; }

    /// <summary>Such as "en", "pt-BR" or "zh-TW".</summary>
    public string SystemLanguage { get; init; } = "en";

    /// <summary>Becomes the device's id if the data folder has none yet. Without it the id follows from the seed.</summary>
    public string? NewDeviceId { get; init; }

    /// <summary>Hands an address to the browser or the mail program, and answers whether that worked.</summary>
    public Func<string, bool>? OpenAddress { get; init; }

    /// <summary>The names of the sorting layers, from back to front.</summary>
    public IReadOnlyList<string> SortingLayers { get; init; } = ["Default"];

    /// <summary>The assemblies, beside the engine's own, whose components may stand in templates.</summary>
    public IReadOnlyList<Assembly> ComponentAssemblies { get; init; } = [];
}
