using System.Runtime.CompilerServices;

namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A two-pole state-variable filter, which stays calm while its frequency moves.</summary>
internal sealed class Filter
{
    /// <summary>The sharpness at which a low or high pass has no bump.</summary>
    public const double Flat = 0.707;

    private double slope;
    private double damping;
    private double first;
    private double second;

    // What the two memories and the input give to the band and to the next memories. A processor that is told these beforehand
    // has each sample ready in a third of the time.
    private double firstToBand;
    private double inputToBand;
    private double firstToFirst;
    private double inputToFirst;
    private double inputToSecond;

    public Filter(double hertz, double sharpness = Flat) => Tune(hertz, sharpness);

    public void Tune(double hertz, double sharpness)
    {
        slope = Math.Tan(Math.PI * Math.Min(hertz, Dsp.Ceiling) / Dsp.Rate);
        damping = 1 / sharpness;
        firstToBand = 1 / (1 + (slope * (slope + damping)));
        inputToBand = firstToBand * slope;
        firstToFirst = (2 * firstToBand) - 1;
        inputToFirst = 2 * inputToBand;
        inputToSecond = inputToFirst * slope;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public (double Low, double Band, double High) Process(double input)
    {
        double previousFirst = first;
        double previousSecond = second;
        first = (firstToFirst * previousFirst) + (inputToFirst * (input - previousSecond));
        second = previousSecond + (inputToFirst * previousFirst) + (inputToSecond * (input - previousSecond));
        var band = (firstToBand * previousFirst) + (inputToBand * (input - previousSecond));
        var low = previousSecond + (slope * band);
        return (low, band * damping, input - (damping * band) - low);
    }
}
