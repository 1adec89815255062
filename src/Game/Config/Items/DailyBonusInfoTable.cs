namespace Harborbite.ConfigureTable;

/// <summary>All reward packages, and the draw of the login calendar.</summary>
public sealed class DailyBonusInfoTable : ConfigTable<DailyBonusInfo>
{
    /// <summary>The packages by calendar day.</summary>
    public OrderedDictionary<int, List<DailyBonusInfo>> DailyBonusInfos { get; } = [];

    public Dictionary<int, DailyBonusInfo> DailyBounsInfoIDKeys { get; } = [];

    public override void MakeDirectory()
    {
        DailyBonusInfos.Clear();
        DailyBounsInfoIDKeys.Clear();
        foreach (var row in Rows)
        {
            DailyBonusInfos.Group(row.days).Add(row);
            DailyBounsInfoIDKeys[row.id] = row;
        }
    }

    /// <summary>The package's own list: copy it before changing it.</summary>
    public List<BonusItem>? GetBonusItemsByTreasureID(int treasureID) => DailyBounsInfoIDKeys.GetValueOrDefault(treasureID)?.items;

    public bool GetBonusItemsByTreasureID(int treasureID, out List<BonusItem> bonusItems)
    {
        var package = DailyBonusInfos.Values.SelectMany(day => day).FirstOrDefault(row => row.id == treasureID);
        bonusItems = [.. package?.items ?? []];
        return package is not null;
    }

    /// <summary>Draws one of a day's packages by weight and answers the number of its items.</summary>
    public int GetTreasure(int sort, out List<BonusItem> bonuses, out int treasureID)
    {
        var package = DailyBonusInfos.TryGetValue(sort, out var day) ? Pick(day, Rng.Value) : null;
        bonuses = package?.items ?? [];
        treasureID = package?.id ?? -1;
        return bonuses.Count;
    }

    private static DailyBonusInfo? Pick(List<DailyBonusInfo> packages, float draw)
    {
        float sum = packages.Sum(row => row.weight);
        var share = 0f;
        foreach (var row in packages.TakeWhile(row => row.id != 0))
        {
            share += row.weight / sum;
            if (draw <= share || row == packages[^1])
                return row;
        }
        return null;
    }
}
