/*
 * Times one load of the configuration tables with the level table padded to its full size. Measure
 * writes a bundle into a temporary folder, starts the game on that folder, times CDManager.Load
 * and then counts the level rows, so a fast time over too few rows still misses a limit.
 * FullSizeBundle takes the entries of the default content folder and replaces only the level
 * entry, with what WithAllLevels returns. The padding has to be done before the stopwatch starts.
 */
using System.Text;
using System.Text.Json.Nodes;
using Harborbite.ConfigureTable;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Loading;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench;

/// <summary>Loads all tables, with the levels of the finished game. It pays for cold code as a player's start does.</summary>
public sealed class TableLoading : IMeasurement
{
    private const int FullLevelRows = 2460;
    private const double LimitMilliseconds = 200;

    public string Name => "tables";

    public int ColdProcesses => 1;

    public IEnumerable<Figure> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("harborbite-bench-").FullName;
        try
        {
            File.WriteAllBytes(Path.Combine(folder, TableFormat.BundleName), FullSizeBundle());
            using var app = HarborbiteGame.Create(new AppOptions { DataFolder = folder, ContentFolder = folder });
            double load = Timing.Measure(() => CDManager.Load()).TotalMilliseconds;
            return
            [
                Figure.AtMost("loading all tables", load, LimitMilliseconds, "ms"),
                Figure.AtLeast("levels loaded", CDManager.Table<LevelInfoTable>().LevelInfos.Count, FullLevelRows, "rows"),
            ];
        }
        finally
        {
            // The game is disposed at the end of the try block, so it is gone before its folder is
            // deleted, even when the load throws.
            TempFolder.Delete(folder);
        }
    }

    private static byte[] FullSizeBundle()
    {
        using var bundle = new Bundle(Path.Combine(new AppOptions().ContentFolder, TableFormat.BundleName));
        var entries = bundle.Entries.ToDictionary(entry => entry, entry => bundle.Read(entry)!);
        var levels = Assets.EntryName(TableFormat.AssetPath(nameof(LevelInfoTable)), TextAsset.Kind);
        entries[levels] = Encoding.ASCII.GetBytes(WithAllLevels(Encoding.ASCII.GetString(entries[levels])));
        return Bundle.Pack(entries);
    }

    /// <summary>Repeats the rows in further cities. It works on plain JSON, so as not to warm up the reader that is measured.</summary>
    private static string WithAllLevels(string cipherText)
    {
        var table = JsonNode.Parse(Rijandel.RijndaelDecrypt(cipherText, Rijandel.TmpTestKey))!;
        var rows = table[nameof(LevelInfo)]!.AsArray();
        int missing = FullLevelRows - rows.Count;
        // The list grows while it is read, so copies are copied in turn. From 1000 rows, 1460 are
        // missing: row 1000 is the copy of row 0, and its own copy lies two masks and 20 cities
        // above the first. A table that is long enough already gets no more rows.
        for (int i = 0; i < missing; i++)
        {
            // A JSON node can have only one parent, so adding the row itself would throw.
            var copy = rows[i]!.DeepClone();
            copy[nameof(LevelInfo.id)] = (int)copy[nameof(LevelInfo.id)]! + LevelInfoTable.TableMask;
            copy[nameof(LevelInfo.cityId)] = (int)copy[nameof(LevelInfo.cityId)]! + 10;
            rows.Add(copy);
        }
        return Rijandel.RijndaelEncrypt(table.ToJsonString(), Rijandel.TmpTestKey);
    }
}
