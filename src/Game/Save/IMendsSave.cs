using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>
/// A feature whose part of the save a wrong clock or an older copy could harm. The runs of an event are safe without: see
/// <see cref="RunStorage"/>.
/// </summary>
public interface IMendsSave
{
    /// <summary>What lasts until a time. It keeps what it had left when the clock was wrong for a while.</summary>
    IEnumerable<SavedEnd> EndsIn(TmSaveData.TableItem record) => [];

    /// <summary>The clock is behind the latest save: it is wrong now, or was wrong then. Both times are local.</summary>
    void ClockSetBack(TmSaveData.TableItem record, DateTime from, DateTime to)
    {
    }

    /// <summary>The player has flown over a date, which then stands for no missed day.</summary>
    void DateSkipped(TmSaveData.TableItem record, DateTime date)
    {
    }

    /// <summary>
    /// The cloud's copy takes the save's place. What was ordered on this device may still be paid, and is then due to whoever plays on.
    /// </summary>
    void KeepOrders(TmSaveData.TableItem replaced, TmSaveData.TableItem copy)
    {
    }
}

/// <summary>Until when something lasts, in local seconds since the year 1. A time that is past stands for nothing.</summary>
public sealed record SavedEnd(string Name, Func<double> Get, Action<double> Set);
