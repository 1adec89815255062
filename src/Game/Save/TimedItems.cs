/*
 * Gives access to end times through pairs of delegates that read and write the record itself, so a
 * change made through a SavedEnd lands in the save.
 */
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>Until when the unlimited boosters and the super heart of a record last.</summary>
internal static class TimedItems
{
    public static IEnumerable<SavedEnd> EndsIn(TmSaveData.TableItem record)
    {
        // If an ID is repeated, only its first node is offered.
        foreach (TmSaveData.PropInfoNode item in record.PropInfos.PropInfoNodes.DistinctBy(item => item.ID))
            yield return new SavedEnd($"item {item.ID}", () => item.endTime, end => item.endTime = end);
        yield return new SavedEnd("super heart", () => EndOfSuperHeart(record), end => SetSuperHeart(record, end));
    }

    private static double EndOfSuperHeart(TmSaveData.TableItem record) =>
        record.SuperHeartTime > 0 && SaveDates.Parse(record.UseSuperHeartTime) is { } start
            ? SaveDates.SecondsSinceYear1(start) + record.SuperHeartTime
            : 0;

    private static void SetSuperHeart(TmSaveData.TableItem record, double end)
    {
        // Stored as a duration from now, so the start must move too: end 1600 set at 1500 leaves
        // 100, a past end 0.
        record.SuperHeartTime = (int)Math.Max(0, end - Global.GetLocalSeconds());
        record.UseSuperHeartTime = PlayerRuntimeData.NowText;
    }
}
