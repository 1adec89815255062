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
        var tape = new Tape();
        foreach (var (start, own) in Notes)
            tape.Add(Instrument.Play(own with { Shift = own.Shift * note.Shift, Force = note.Force }, random), start, 1);
        var part = tape.Cut();
        Instrument.Body?.Resound(part);
        return part;
    }
}
