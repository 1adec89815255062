using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>
/// Notices that the player's clock goes by another place. Whoever flies far ahead, over the date line or through the night, skips a date:
/// he could not come on it, and so he has not missed it.
/// </summary>
internal static class TimeZoneChange
{
    private const double FarAhead = 6 * 60 * 60;

    /// <summary>He has arrived somewhere since the last <see cref="Apply"/>.</summary>
    public static bool HasHappened =>
        PlayerRuntimeData.SaveDataRef is { } record && record.Clock.WallAheadOfUtc != PlayerDay.AheadOfUtc.TotalSeconds;

    /// <summary>Comes before anything is told of the new day.</summary>
    public static void Apply(TmSaveData.TableItem record)
    {
        double now = PlayerDay.AheadOfUtc.TotalSeconds;
        double before = record.Clock.WallAheadOfUtc ?? now;
        record.Clock.WallAheadOfUtc = now;
        DateTime yesterday = PlayerDay.Today.AddDays(-1);
        if (now - before < FarAhead || SaveDates.Parse(record.LastResettingTime) >= yesterday)
            return;
        foreach (IMendsSave feature in FeatureList.Of<IMendsSave>())
            Log.Guard(() => feature.DateSkipped(record, yesterday), feature);
    }
}
