using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>
/// A feature that keeps dates in the save by which something waits or ends. The runs of an event need none of this: see
/// <see cref="RunShelf"/>.
/// </summary>
public interface IKeepsDates
{
    /// <summary>The clock was turned since the latest save: what had time left then has as much left now.</summary>
    void ClockTurned(TmSaveData.TableItem record, ClockTurn turn);
}

/// <summary>The same moment on the clock as it was and as it is. Times are local.</summary>
public readonly record struct ClockTurn(DateTime From, DateTime To)
{
    public TimeSpan By => To - From;

    /// <summary>Where an end lies now. One that was past stays as it is.</summary>
    public double Move(double end) => end > SaveDates.SecondsSinceYear1(From) ? end + By.TotalSeconds : end;
}
