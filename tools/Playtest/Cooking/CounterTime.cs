namespace Harborbite.Playtest.Cooking;

/// <summary>How long a cook had how many open orders before him, from the first order to the end of a level, in seconds.</summary>
/// <param name="Idle">How long there was nothing that he could have done.</param>
public sealed record CounterTime(double Empty = 0, double Single = 0, double Busy = 0, double Idle = 0)
{
    public double Seconds => Empty + Single + Busy;

    public double Share(double seconds) => seconds / Math.Max(1, Seconds);

    public static CounterTime Of(IEnumerable<CounterTime> times) => times.Aggregate(new CounterTime(), (sum, time) =>
        new(sum.Empty + time.Empty, sum.Single + time.Single, sum.Busy + time.Busy, sum.Idle + time.Idle));

    public CounterTime With(int openOrders, double seconds) => openOrders switch
    {
        0 => this with { Empty = Empty + seconds },
        1 => this with { Single = Single + seconds },
        _ => this with { Busy = Busy + seconds },
    };
}
