namespace Harborbite.Playtest.Balance;

/// <summary>Has cooks play the keys, and sees whether there is always something to do, and never too much for the kitchen.</summary>
public sealed class CounterVerb : KeysVerb
{
    public override string Name => "counter";

    public override string Summary => "Plays the keys; fails where the counter is often empty, or a new kitchen too slow for its guests.";

    protected override string Heading => CounterReport.Heading;

    protected override void Play(RowRecord key, int tries) => CounterReport.Play(key, tries);

    protected override IKeysReport ReportOf(IReadOnlyList<RowRecord> keys) => new CounterReport(keys);
}
