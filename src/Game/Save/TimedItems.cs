using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>
/// The unlimited boosters and the super heart on a clock that was turned. One that ran out between two starts may have done so only because
/// the second was under a clock that ran ahead, so it is remembered, with what it had left. What ran out in play is over.
/// </summary>
internal static class TimedItems
{
    private const int SuperHeart = 0;
    private const int MostRemembered = 8;

    public static void Move(TmSaveData.TableItem record, ClockTurn turn)
    {
        double now = SaveDates.SecondsSinceYear1(turn.To);
        foreach (TmSaveData.PropInfoNode item in record.PropInfos.PropInfoNodes)
            item.endTime = turn.Move(item.endTime) is var end && end != item.endTime ? end : Math.Min(end, now);
        if (EndOfSuperHeart(record) > SaveDates.SecondsSinceYear1(turn.From))
            record.UseSuperHeartTime = SaveDates.ToText(SaveDates.Parse(record.UseSuperHeartTime)!.Value + turn.By);
        else
            record.SuperHeartTime = 0;
    }

    public static void NoteRunOut(TmSaveData.TableItem record, DateTime lastSave, DateTime now)
    {
        (double then, double until) = (SaveDates.SecondsSinceYear1(lastSave), SaveDates.SecondsSinceYear1(now));
        List<TmSaveData.RunOutTimer> runOut = record.Clock.RunOut;
        foreach (TmSaveData.PropInfoNode item in record.PropInfos.PropInfoNodes)
            Note(item.ID, item.endTime);
        Note(SuperHeart, EndOfSuperHeart(record));
        runOut.RemoveRange(0, Math.Max(0, runOut.Count - MostRemembered));

        void Note(int item, double end)
        {
            if (end > then && end <= until)
                runOut.Add(new() { Item = item, End = end, Left = end - then });
        }
    }

    /// <summary>Goes on with what would still last by this clock.</summary>
    public static void BringBack(TmSaveData.TableItem record, DateTime now)
    {
        double seconds = SaveDates.SecondsSinceYear1(now);
        List<TmSaveData.RunOutTimer> back = record.Clock.RunOut.FindAll(timer => timer.End > seconds);
        foreach (TmSaveData.RunOutTimer timer in back)
        {
            double left = Math.Min(timer.Left, timer.End - seconds);
            if (timer.Item == SuperHeart)
                (record.UseSuperHeartTime, record.SuperHeartTime) = (SaveDates.ToText(now), record.SuperHeartTime + (int)left);
            else
                record.PropInfos.PropInfoNodes.Find(item => item.ID == timer.Item)?.endTime = seconds + left;
        }
        record.Clock.RunOut.RemoveAll(back.Contains);
    }

    private static double EndOfSuperHeart(TmSaveData.TableItem record) =>
        record.SuperHeartTime > 0 && SaveDates.Parse(record.UseSuperHeartTime) is { } start
            ? SaveDates.SecondsSinceYear1(start) + record.SuperHeartTime
            : 0;
}
