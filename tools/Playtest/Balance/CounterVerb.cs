namespace Harborbite.Playtest.Balance;

/// <summary>Has cooks play the keys, and sees whether there is always something to do.</summary>
public sealed class CounterVerb : KeysVerb
{
    public override string Name => "counter";

    public override string Summary => "Plays the keys; fails where the counter is empty for too long, or seldom has two guests.";

    protected override string Heading => CounterReport.Heading;

    protected override void Play(RowRecord key, int tries) => CounterReport.Play(key, tries);

    protected override IKeysReport ReportOf(IReadOnlyList<RowRecord> keys) => new CounterReport(keys);
}
