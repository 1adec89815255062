using Harborbite.Engine.Templates;

namespace Harborbite.Content.Tables.Levels;

/// <summary>What the tuner has found for one row.</summary>
public sealed record TunedRow
{
    public int Level { get; set; }
    public int SubLevel { get; set; }
    public float Hardness { get; set; }

    /// <summary>The percentage of his tries that the cook is expected to win.</summary>
    public int Wins { get; set; }

    /// <summary>The plays that it rests on; 0 for a row that waits to be tuned again.</summary>
    public int Plays { get; set; }
}

/// <summary>The tuned rows of a restaurant, in a file beside its city's recipe.</summary>
public sealed class HardnessFile
{
    private const string Heading = "# Written by the tuner: see docs/balance.md.";
    private const string PrintMark = "# Plays as ";

    private readonly string path;
    private readonly SortedDictionary<(int Level, int SubLevel), TunedRow> rows = [];
    private string? print;

    public HardnessFile(ContentBuild build, string recipeFile, RestaurantRecipe recipe)
    {
        path = Path.Combine(Path.GetDirectoryName(recipeFile)!, $"hardness-{recipe.Id}.csv");
        foreach (var (row, place) in File.Exists(path) ? TableFileStep.ReadCsv(build, path, typeof(TunedRow)) : [])
            Add(build, recipe, (TunedRow)row, place);
        if (File.Exists(path))
            print = File.ReadLines(path).FirstOrDefault(line => line.StartsWith(PrintMark))?[PrintMark.Length..];
    }

    /// <summary>
    /// A fingerprint of the restaurant's plays, from when it was last tuned. If they have another one now, the kitchen or its rules have
    /// changed since.
    /// </summary>
    public string? Fingerprint
    {
        get => print;
        set
        {
            print = value;
            Write();
        }
    }

    public TunedRow? this[RowPlan plan] => rows.GetValueOrDefault((plan.Level, plan.SubLevel));

    /// <summary>Writes the file anew with these rows changed.</summary>
    public void Update(params IEnumerable<TunedRow> changed)
    {
        foreach (var row in changed)
            rows[(row.Level, row.SubLevel)] = row;
        Write();
    }

    /// <summary>In place of the old file, so that it is whole at any moment.</summary>
    private void Write()
    {
        var lines = rows.Values.Select(row => $"{row.Level},{row.SubLevel},{row.Hardness:0.00},{row.Wins},{row.Plays}\n");
        string mark = print is null ? "" : $"{PrintMark}{print}\n";
        File.WriteAllText(path + ".new", $"{Heading}\n{mark}Level,SubLevel,Hardness,Wins,Plays\n{string.Concat(lines)}");
        File.Move(path + ".new", path, overwrite: true);
    }

    private void Add(ContentBuild build, RestaurantRecipe recipe, TunedRow row, SourcePlace place)
    {
        bool exists = row.Level >= recipe.FirstLevel && row.Level <= recipe.LastLevel
            && row.SubLevel is > 0 and <= ConfigureTable.LevelTable.SubLevelCount;
        if (!exists || !rows.TryAdd((row.Level, row.SubLevel), row))
            build.Fault(place, "the restaurant has no such level, or it is given twice");
        if (row.Hardness is < RowPlan.MinHardness or > RowPlan.MaxHardness)
            build.Fault(place, $"a hardness lies between {RowPlan.MinHardness} and {RowPlan.MaxHardness}");
    }
}
