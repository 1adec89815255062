namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A few notes on an instrument, inside a sound: a chime, a fanfare, or a single knock.</summary>
/// <param name="Notes">Each with its start in seconds.</param>
internal sealed record Phrase(Instrument Instrument, IReadOnlyList<(double Start, Note Note)> Notes) : Layer
{
    /// <summary>Who plays it in the takes of the sound, one after the other.</summary>
    public IReadOnlyList<Instrument> Substitutes { get; init; } = [Instrument];

    public override bool IsHeld => false;

    public override Layer InTake(int number) => this with { Instrument = Substitutes[number % Substitutes.Count] };

    public override float[] Render(Note note, Random random)
    {
        var buffer = new SampleBuffer();
        foreach (var (start, inner) in Notes)
            buffer.Add(Instrument.Play(inner with { Shift = inner.Shift * note.Shift, Force = note.Force }, random), start, 1);
        var part = buffer.ToArray();
        Instrument.Body?.AddResonance(part);
        return part;
    }
}
