using Harborbite.Save;

namespace Harborbite.Items;

/// <summary>
/// The proof in the save that a reward was paid: "goldenhat-2981", or "goldenhat-2981/box3" for one of several in a run.
/// The save remembers the runs of each series that paid last, so the marks do not grow with the years.
/// </summary>
/// <param name="Series">The feature that pays.</param>
/// <param name="Run">Its week, month or day. What is paid once for good has a series of its own, and the run 0.</param>
public readonly record struct PaidMark(string Series, long Run = 0, string? Part = null)
{
    public const int RememberedRuns = 16;

    private const char PartSign = '/';

    public bool IsPaid => PlayerRuntimeData.SaveDataRef?.PaidMarks?.GetValueOrDefault(Series)?.Contains(ToString()) == true;

    public override string ToString() => Part is null ? $"{Series}-{Run}" : $"{Series}-{Run}{PartSign}{Part}";

    /// <summary>Forgets a payment, for what is paid again and then only what is missing.</summary>
    internal void Unmark() => PlayerRuntimeData.SaveDataRef?.PaidMarks?.GetValueOrDefault(Series)?.Remove(ToString());

    /// <summary>False if the save has it already, or none is loaded.</summary>
    internal bool TryMarkPaid()
    {
        if (IsPaid || PlayerRuntimeData.SaveDataRef is not { } record)
            return false;

        // By the order of payment and not by number, or a calendar that was once set ahead would push out every real run.
        record.PaidMarks ??= [];
        List<string> marks = [.. record.PaidMarks.GetValueOrDefault(Series) ?? [], ToString()];
        HashSet<string> latest = [.. Enumerable.Reverse(marks).Select(RunOf).Distinct().Take(RememberedRuns)];
        record.PaidMarks[Series] = marks.FindAll(mark => latest.Contains(RunOf(mark)));
        return true;
    }

    private static string RunOf(string mark) => mark.Split(PartSign)[0];
}
