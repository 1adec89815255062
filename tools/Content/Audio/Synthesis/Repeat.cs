namespace Harborbite.Content.Audio.Synthesis;

/// <summary>Its layers many times over, in step or scattered: ticks, coins, bubbles, crackle, applause.</summary>
/// <param name="Times">How often they sound.</param>
/// <param name="Over">The seconds that the repeats share.</param>
internal sealed record Repeat(IReadOnlyList<Layer> Layers, int Times, double Over) : Layer
{
    /// <summary>From 0, all alike and in step, to 1, uneven in time and strength.</summary>
    public double Scatter { get; init; }

    /// <summary>Semitones by which each repeat may be higher or lower.</summary>
    public double Spread { get; init; }

    /// <summary>Semitones by which the last repeat lies above the first.</summary>
    public double Rise { get; init; }

    /// <summary>Above 1 the repeats slow down, below 1 they hurry.</summary>
    public double Slowing { get; init; } = 1;

    /// <summary>The course of their strength.</summary>
    public Curve? Shape { get; init; }

    public override bool IsHeld => Layers.Any(layer => layer.IsHeld);

    public override float[] Render(Note note, Random random)
    {
        var buffer = new SampleBuffer();
        for (var turn = 0; turn < Times; turn++)
        {
            var progress = turn / Math.Max(1.0, Times - 1);
            var position = (turn + (turn == 0 ? 0 : Scatter * random.NextSigned())) / Times;
            var shift = Dsp.Shift((Rise * progress) + (Spread * random.NextSigned()));
            var strength = (Shape?.At(progress) ?? 1) * (1 - (0.8 * Scatter * random.NextDouble()));
            float[] sound = Mix(Layers, note with { Shift = note.Shift * shift }, random).ToArray();
            buffer.Add(sound, Over * Math.Pow(position, Slowing), strength);
        }
        return buffer.ToArray();
    }
}
