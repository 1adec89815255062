namespace Harborbite.ConfigureTable;

/// <summary>Halves of a proposed name. Only the leading rows have a first half.</summary>
public sealed class RandomNameInfo
{
    public string? first { get; init; }
    public string? last { get; init; }
}

/// <summary>Proposes names for a new player.</summary>
public sealed class RandomNameInfoTable : ConfigTable<RandomNameInfo>
{
    private int mPreLen;
    private int mSufLen;

    public override void Init()
    {
        mPreLen = Rows.TakeWhile(row => row.first is not null).Count();
        mSufLen = Rows.Count;
    }

    public IEnumerable<string> AllNames() => Rows.Take(mPreLen).SelectMany(_ => Rows, (first, last) => first.first + last.last);

    public string GetRandomName() => Rows[Rng.Range(0, mPreLen)].first + Rows[Rng.Range(0, mSufLen)].last;
}
