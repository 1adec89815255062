using Harborbite.Content.Tables.Levels;

namespace Harborbite.Playtest.Balance;

/// <summary>
/// The search for one row's hardness. The curve says where to look; but goals and timers are rounded, so the truth runs in steps, and
/// the plays at a very hardness have the last word about it.
/// </summary>
internal sealed class RowSearch(WinCurve curve, double aim)
{
    /// <summary>What the curve says of one hardness counts as this many plays at it.</summary>
    private const int CurveCountsAs = 20;

    private const int HundredthsAround = 4;

    /// <summary>Sure wins tell little about the curve, so a probe is made this much less sure than the aim.</summary>
    private const double ProbeBelow = 0.2;

    private readonly Dictionary<int, (int Wins, int Plays)> byHundredth = [];

    /// <summary>Where a play tells the most about the curve.</summary>
    public float Probe => curve.HardnessFor(Math.Max(Math.Min(0.6, aim), aim - ProbeBelow), RowPlan.MinHardness, RowPlan.MaxHardness);

    /// <summary>The hardness that is likely to miss the aim by the least.</summary>
    public float Best
    {
        get
        {
            int middle = Hundredth(curve.HardnessFor(aim, RowPlan.MinHardness, RowPlan.MaxHardness));
            return Enumerable.Range(middle - HundredthsAround, 2 * HundredthsAround + 1)
                .Where(near => near >= Hundredth(RowPlan.MinHardness) && near <= Hundredth(RowPlan.MaxHardness))
                .Select(near => near / 100f)
                .MinBy(hardness => Math.Pow(WinsAt(hardness) - aim, 2) + aim * (1 - aim) / (At(hardness).Plays + CurveCountsAs));
        }
    }

    public double WinsAt(float hardness) =>
        (At(hardness).Wins + CurveCountsAs * curve.WinsAt(hardness)) / (At(hardness).Plays + CurveCountsAs);

    public void Note(float hardness, bool won)
    {
        curve.Note(hardness, won);
        byHundredth[Hundredth(hardness)] = (At(hardness).Wins + (won ? 1 : 0), At(hardness).Plays + 1);
    }

    private static int Hundredth(float hardness) => (int)MathF.Round(hardness * 100);

    private (int Wins, int Plays) At(float hardness) => byHundredth.GetValueOrDefault(Hundredth(hardness));
}
