namespace Harborbite.Content.Audio.Synthesis;

/// <summary>
/// The box or the skin that strings set ringing, by which the ear knows one from the other. It answers all notes alike, so it is worked
/// out once for a whole part.
/// </summary>
/// <param name="Resonances">The decibels by which it lifts what lies about a frequency, or takes it away.</param>
internal sealed record Body(IReadOnlyList<(double Hertz, double Decibels)> Resonances)
{
    private const double Sharpness = 2.2;
    private const double WarmUpSeconds = 0.05;

    /// <summary>Lets it ring with a part. It comes from the part's end, where a loop goes on and any other part is silent.</summary>
    public void AddResonance(float[] part)
    {
        var filters = Resonances.Select(resonance => new Filter(resonance.Hertz, Sharpness)).ToArray();
        var lifts = Resonances.Select(resonance => Dsp.Gain(resonance.Decibels) - 1).ToArray();
        var hiss = Dsp.Hiss;
        for (var i = -Math.Min(part.Length, Dsp.Samples(WarmUpSeconds)); i < part.Length; i++)
        {
            var sound = part[i < 0 ? part.Length + i : i] + hiss;
            var answer = 0.0;
            for (var n = 0; n < filters.Length; n++)
                answer += filters[n].Process(sound).Band * lifts[n];
            if (i >= 0)
                part[i] += (float)answer;
            hiss = -hiss;
        }
    }
}
