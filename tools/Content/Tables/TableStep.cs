using System.Text;
using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Tables;

/// <summary>Generates the levels, now that the kitchens are known, and enciphers every table into its bundle.</summary>
public sealed class TableStep : ContentStep
{
    public override Stage Stage => Stage.Assembly;

    public override void Run(ContentBuild build)
    {
        var sources = build.Shared<TableSources>();
        CityLevels.Generate(build, sources);

        foreach (var table in sources.Tables)
        {
            // A table without rows is packed all the same, so that the game finds every one; unless a step has packed it itself.
            var path = TableFormat.AssetPath(table.Name);
            if (table.RowList.Count == 0 && build.Find<TextAsset>(path) is not null)
                continue;
            var place = table.RowList.Count > 0 ? sources.PlaceOf(table.RowList[0]!) : new SourcePlace(build.PathOf("tables"));
            build.Add<TextAsset>(path, Encoding.ASCII.GetBytes(TableFormat.Encode(table)), place);
        }
    }
}
