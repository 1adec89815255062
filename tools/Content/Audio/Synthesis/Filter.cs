namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A two-pole state-variable filter, which stays calm while its frequency moves.</summary>
internal sealed class Filter
{
    /// <summary>The sharpness at which a low or high pass has no bump.</summary>
    public const double Flat = 0.707;

    private double slope;
    private double damping;
    private double scale;
    private double first;
    private double second;

    public Filter(double hertz, double sharpness = Flat) => Tune(hertz, sharpness);

    public void Tune(double hertz, double sharpness)
    {
        slope = Math.Tan(Math.PI * Math.Min(hertz, Dsp.Ceiling) / Dsp.Rate);
        damping = 1 / sharpness;
        scale = 1 / (1 + (slope * (slope + damping)));
    }

    public (double Low, double Band, double High) Pass(double input)
    {
        var band = scale * (first + (slope * (input - second)));
        var low = second + (slope * band);
        first = (2 * band) - first;
        second = (2 * low) - second;
        return (low, band * damping, input - (damping * band) - low);
    }
}
