namespace Harborbite.Playtest.Balance;

/// <summary>Has players who keep losing play the keys, and sees whether the game helps them.</summary>
public sealed class StuckVerb : KeysVerb
{
    public override string Name => "stuck";

    public override string Summary =>
        "Plays the keys as usual, after a run of losses and in a much easier try; fails where help is too little.";

    protected override string Heading => HelpReport.Heading;

    protected override void Play(RowRecord key, int tries)
    {
        HelpReport.Play(key, tries);
        if (key.Row.IsCityLevel() && key.Rate(CookTrial.Helped) <= CookTrial.Helped.MinFairRate)
            key.PlayForFairness(CookTrial.Helped);
    }

    protected override IKeysReport ReportOf(IReadOnlyList<RowRecord> keys) => new HelpReport(keys);
}
