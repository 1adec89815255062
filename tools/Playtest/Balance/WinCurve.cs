namespace Harborbite.Playtest.Balance;

/// <summary>
/// What is known of how a row's chance of a win falls with its hardness. It weighs a few thousand S-shaped curves by how well each explains
/// all plays so far, so that a play at one hardness tells about every other.
/// </summary>
public sealed class WinCurve
{
    private const double MinMiddle = -0.8;
    private const double MiddleStep = 0.025;
    private const int Middles = 120;

    /// <summary>The weight that a middle keeps however far it lies from the expected one: a row may surprise.</summary>
    private const double Surprise = 0.01;

    /// <summary>The hardness over which the odds fall to 1/e, and the share that is won at best, with how usual each is.</summary>
    private static readonly IReadOnlyList<(double Spread, double Ceiling, double Weight)> shapes =
    [
        .. from spread in new[] { (0.025, 0.1), (0.04, 0.25), (0.06, 0.28), (0.09, 0.2), (0.14, 0.1), (0.22, 0.05), (0.4, 0.02) }
           from ceiling in new[] { (0.998, 0.6), (0.97, 0.26), (0.9, 0.11), (0.7, 0.03) }
           select (spread.Item1, ceiling.Item1, spread.Item2 * ceiling.Item2),
    ];

    private readonly double[] weights = new double[shapes.Count * Middles];

    /// <param name="middle">The hardness at which half of the plays are expected to be won.</param>
    /// <param name="doubt">By how much that may well be off.</param>
    /// <param name="kin">Curves of like rows, whose shapes this one probably shares.</param>
    public WinCurve(double middle, double doubt, IReadOnlyList<WinCurve> kin)
    {
        const int UsualCountsAs = 3;
        for (int shape = 0; shape < shapes.Count; shape++)
        {
            double weight = UsualCountsAs * shapes[shape].Weight + kin.Sum(curve =>
                curve.weights.Skip(shape * Middles).Take(Middles).Sum());
            for (int i = shape * Middles; i < (shape + 1) * Middles; i++)
                weights[i] = weight * (Math.Exp(-Math.Pow((MiddleOf(i) - middle) / doubt, 2) / 2) + Surprise);
        }
        Normalise();
    }

    public double Middle => weights.Select((weight, i) => weight * MiddleOf(i)).Sum();

    public void Note(double hardness, bool won)
    {
        for (int i = 0; i < weights.Length; i++)
            weights[i] *= won ? Chance(i, hardness) : 1 - Chance(i, hardness);
        Normalise();
    }

    /// <summary>The share of plays that are expected to be won.</summary>
    public double WinsAt(double hardness)
    {
        double sum = 0;
        for (int i = 0; i < weights.Length; i++)
            sum += weights[i] < 1e-7 ? 0 : weights[i] * Chance(i, hardness);
        return sum;
    }

    /// <summary>The hardness within the limits, in hundredths, that comes nearest to this share of wins.</summary>
    public float HardnessFor(double wins, double least, double most)
    {
        while (most - least > 0.004)
        {
            double between = (least + most) / 2;
            if (WinsAt(between) > wins)
                least = between;
            else
                most = between;
        }
        return (float)Math.Round((least + most) / 2, 2) + 0f;
    }

    private static double MiddleOf(int i) => MinMiddle + i % Middles * MiddleStep;

    private static double Chance(int i, double hardness)
    {
        (double spread, double ceiling, _) = shapes[i / Middles];
        return ceiling / (1 + Math.Exp((hardness - MiddleOf(i)) / spread));
    }

    private void Normalise()
    {
        double sum = weights.Sum();
        for (int i = 0; i < weights.Length; i++)
            weights[i] /= sum;
    }
}
