namespace Harborbite.Content.Audio.Synthesis;

/// <summary>Chance that is the same in every build, and quick enough to make noise of.</summary>
internal sealed class RepeatableRandom : Random
{
    private ulong state = 0x9E3779B97F4A7C15;

    /// <summary>A number from 0 up to 1, without 1.</summary>
    protected override double Sample()
    {
        state ^= state << 13;
        state ^= state >> 7;
        state ^= state << 17;
        return (state >> 11) * (1.0 / (1ul << 53));
    }

    public override double NextDouble() => Sample();

    public override int Next(int maxValue) => (int)(Sample() * maxValue);
}
