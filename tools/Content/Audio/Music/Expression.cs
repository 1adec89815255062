namespace Harborbite.Content.Audio.Music;

/// <summary>A few bars that the band plays in one breath.</summary>
/// <param name="Level">Their section's loudness in decibels against the others.</param>
internal sealed record Breath(double Beat, double Beats, double Level);

/// <summary>How a band plays what is written: now louder, now softer, and never quite by the clock.</summary>
/// <param name="BeatsInBar">For the accents, which a bar's first beat has most of.</param>
/// <param name="Breaths">All of the piece, without a gap.</param>
internal sealed record Expression(int BeatsInBar, IReadOnlyList<Breath> Breaths)
{
    /// <summary>Of a breath, when it is loudest.</summary>
    private const double Height = 0.6;

    /// <summary>Decibels that a singer adds for each semitone upwards, and the most that he adds or takes away.</summary>
    private const double LiftPerSemitone = 0.2;
    private const double MaxLift = 2;

    /// <summary>The share of the accent that a bar's other whole beats go without.</summary>
    private const double LesserBeat = 0.4;

    /// <summary>Decibels by which the middle of a breath is louder than its ends.</summary>
    public double Swell { get; init; }

    /// <summary>Decibels by which a bar's first beat is louder than what falls between the beats.</summary>
    public double Accent { get; init; }

    /// <summary>The share by which the tempo slackens between two breaths; their middle makes up for it.</summary>
    public double Rubato { get; init; }

    public double Beats => Breaths[^1].Beat + Breaths[^1].Beats;

    /// <summary>The beat of a steady clock at which a written beat comes.</summary>
    public double Bend(double beat)
    {
        var breath = At(beat);
        return beat + (Rubato * breath.Beats * Math.Sin(Math.Tau * (beat - breath.Beat) / breath.Beats) / Math.Tau);
    }

    /// <summary>The decibels that a stroke gets for its place.</summary>
    /// <param name="semitones">How far it lies above its player's middle.</param>
    public double DecibelsAt(double beat, double semitones)
    {
        var breath = At(beat);
        var inBar = (beat - breath.Beat) % BeatsInBar;
        var weakness = WeaknessOf(inBar);
        var fullness = Math.Sin(Math.PI * Math.Pow((beat - breath.Beat) / breath.Beats, Math.Log(0.5) / Math.Log(Height)));
        return breath.Level + (Swell * (fullness - 1)) - (Accent * weakness)
            + Math.Clamp(LiftPerSemitone * semitones, -MaxLift, MaxLift);
    }

    /// <summary>The share of the accent that a stroke goes without.</summary>
    private static double WeaknessOf(double beatInBar)
    {
        if (beatInBar == 0)
            return 0;
        return beatInBar % 1 == 0 ? LesserBeat : 1;
    }

    private Breath At(double beat) => Breaths.Last(breath => breath.Beat <= beat);
}
