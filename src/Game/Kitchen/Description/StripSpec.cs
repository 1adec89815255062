namespace Harborbite.Kitchen.Description;

/// <summary>A row of frames for the gallery, which shows a device at work at its highest level.</summary>
public sealed class StripSpec
{
    public string Name { get; set; } = "";

    /// <summary>What is tapped beforehand, and the seconds to wait in between: "Batter 6 Trays1".</summary>
    public string Taps { get; set; } = "";

    /// <summary>The upper left corner of what is shown.</summary>
    public Vector2 Corner { get; set; }

    public Vector2 Size { get; set; }

    /// <summary>The moments of the frames, after the last tap.</summary>
    public List<double> Seconds { get; set; } = [];
}
