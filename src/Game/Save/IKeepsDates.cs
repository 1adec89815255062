using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>
/// A feature that keeps dates in the save by which something ends or is missed. The runs of an event need none of this: see
/// <see cref="RunShelf"/>.
/// </summary>
public interface IKeepsDates
{
    /// <summary>What lasts until a time. It keeps what it had left when the clock was wrong for a while.</summary>
    IEnumerable<SavedEnd> EndsIn(TmSaveData.TableItem record) => [];

    /// <summary>The clock is behind the latest save: it is wrong now, or was wrong then. Both times are local.</summary>
    void ClockSetBack(TmSaveData.TableItem record, DateTime from, DateTime to)
    {
    }
}

/// <summary>Until when something lasts, in local seconds since the year 1. A time that is past stands for nothing.</summary>
public sealed record SavedEnd(string Name, Func<double> Get, Action<double> Set);
