/*
 * Turns the .csv and .xml files of the tables folder into row objects and hands each one, with its
 * place, to the shared TableSources. Run finds the table by the file's name and draws the rows
 * from ReadCsv or ReadXml; both are iterators, so a row is added before the next one is filled.
 * Mistakes go to build.Fault and reading goes on where it can, so that one run reports many of
 * them. TableStep packs the collected rows in the Assembly stage.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;
using Microsoft.VisualBasic.FileIO;

namespace Harborbite.Content.Tables;

/// <summary>Reads content/tables. A file's name up to its first dot is its row list: "StoreInfo.csv", "TutorialInfo.forced.xml".</summary>
public sealed class TableFileStep : ContentStep
{
    public override void Run(ContentBuild build)
    {
        var sources = build.Shared<TableSources>();
        foreach (var file in build.Files("tables", "*").Where(file => Path.GetExtension(file) is ".csv" or ".xml"))
        {
            var name = Path.GetFileName(file).Split('.')[0];
            if (sources.Tables.FirstOrDefault(table => table.RowListName == name) is not { } table)
            {
                build.Fault(new SourcePlace(file), $"there is no table of \"{name}\"");
                continue;
            }
            bool isCsv = Path.GetExtension(file) == ".csv";
            foreach (var (row, place) in isCsv ? ReadCsv(build, file, table.RowType) : ReadXml(build, file, table))
                sources.Add(table, row, place);
        }
    }

    private static IEnumerable<(object Row, SourcePlace Place)> ReadXml(ContentBuild build, string file, ConfigTable table)
    {
        var reader = new RowReader(build, file);
        foreach (var element in build.ReadXml(file)?.Elements() ?? [])
        {
            if (element.Name == "Row")
                yield return (reader.Fill(Activator.CreateInstance(table.RowType)!, element), SourcePlace.Of(file, element));
            else
                build.Fault(SourcePlace.Of(file, element), "expected <Row>");
        }
    }

    /// <summary>The first line names the keys; an empty cell leaves its key out.</summary>
    internal static IEnumerable<(object Row, SourcePlace Place)> ReadCsv(ContentBuild build, string file, Type rowType)
    {
        var reader = new RowReader(build, file);
        // ToList reads the whole file first, so unclosed quotation marks are reported even if the
        // header then fails. A file with no usable line yields no rows and no fault.
        if (Lines(build, file).ToList() is not [var (keys, header), .. var lines] || !CheckKeys(build, reader, rowType, keys, header))
            yield break;
        foreach (var (cells, place) in lines)
        {
            // Cells are matched to keys by position alone, so the counts must agree. Under three
            // keys "1,2" is a fault, while "1,2," passes with its last cell empty.
            if (cells.Length != keys.Length)
            {
                build.Fault(place, $"expected {keys.Length} cells, not {cells.Length}");
                continue;
            }
            // Each line needs an object of its own: TableSources files the place under the row's
            // identity and would throw if one object were added twice.
            var row = Activator.CreateInstance(rowType)!;
            // Under the keys a,b,c the line "1,,3" sets a and c, and b keeps the value that the
            // row type's constructor gave it.
            foreach (var (key, cell) in keys.Zip(cells).Where(column => column.Second != ""))
                reader.Set(row, key, cell, place);
            yield return (row, place);
        }
    }

    /// <summary>Reports keys that are unknown or given twice. False if the row type lacks one of them.</summary>
    private static bool CheckKeys(ContentBuild build, RowReader reader, Type rowType, string[] keys, SourcePlace place)
    {
        if (keys.Distinct().Count() != keys.Length)
            build.Fault(place, "a column is given twice");
        bool areKnown = true;
        // The &= evaluates its right side even after a failure, so every key is looked up, not
        // just those before the first unknown one.
        foreach (string key in keys)
            areKnown &= reader.ResolveProperty(rowType, key, place) is not null;
        return areKnown;
    }

    /// <summary>The cells of each line that is neither empty nor a "#" comment.</summary>
    private static IEnumerable<(string[] Cells, SourcePlace Place)> Lines(ContentBuild build, string file)
    {
        // Lines are numbered before the filter drops any, so a place still counts blank lines and
        // comments. Because of the Trim, an indented "#" begins a comment too.
        foreach (var (index, line) in File.ReadLines(file).Index().Where(line => line.Item.Trim() is not ("" or ['#', ..])))
        {
            var place = new SourcePlace(file, index + 1);
            if (Cells(line) is { } cells)
                yield return (cells, place);
            else
                build.Fault(place, "a quotation mark is not closed");
        }
    }

    private static string[]? Cells(string line)
    {
        // Every line gets its own parser, so a quoted cell cannot run on into the next line.
        using var parser = new TextFieldParser(new StringReader(line)) { Delimiters = [","] };
        try
        {
            return parser.ReadFields();
        }
        catch (MalformedLineException)
        {
            return null;
        }
    }
}
