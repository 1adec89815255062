/*
 * Reads the table of layers from ARCHITECTURE.md and compares it with the folders under src/Game
 * and with the types that the compiled game uses. A row's place is its rank, and a use of a higher
 * rank is a fault unless the row names that layer. UsesOfLaterLayers gathers such uses by placing
 * both types with LayerOf, which goes by the second part of the namespace.
 */
using System.Text.RegularExpressions;

namespace Harborbite.Tests.Architecture;

/// <summary>Holds the compiled game to the table of layers in ARCHITECTURE.md.</summary>
public class LayerTests
{
    /// <summary>
    /// Skips the heading and the line under it, and ends at the first line that is no row. The
    /// leading bar leaves cells[0] empty, so cells[1] is the first column.
    /// </summary>
    private readonly List<Layer> layers =
    [
        .. File.ReadLines(Path.Combine(Repository.Root, "ARCHITECTURE.md"))
            .SkipWhile(line => !line.StartsWith("| layer |")).Skip(2).TakeWhile(line => line.StartsWith('|'))
            .Select(line => line.Split('|', StringSplitOptions.TrimEntries))
            .Select((cells, rank) => new Layer(rank, cells[1], Quoted(cells[2]), Quoted(cells[4]))),
    ];

    /// <summary>
    /// Both sides are sorted and keep duplicates, so a folder listed in two rows fails too.
    /// </summary>
    [Fact]
    public void The_table_has_every_folder_of_the_game() => Assert.Equal(
        Directory.GetDirectories(Path.Combine(Repository.Root, "src", "Game")).Select(Path.GetFileName).Order(),
        layers.SelectMany(layer => layer.Folders).Order());

    /// <summary>
    /// Works both ways: a use missing from the table is a fault, and so is an entry that no use
    /// needs any more.
    /// </summary>
    [Fact]
    public void A_layer_uses_of_later_ones_just_what_the_table_says()
    {
        List<Use> uses = UsesOfLaterLayers();

        AssertNone(
        [
            .. uses.Where(use => !use.From.Reaches.Contains(use.Used.Name)).Select(use => $"{use}"),
            .. from layer in layers
               from name in layer.Reaches.Except(uses.Where(use => use.From == layer).Select(use => use.Used.Name))
               select $"\"{layer.Name}\" no longer uses {name}: take it out of the table",
        ]);
    }

    /// <summary>
    /// Stricter than the table: a use that reaches the features layer or a later one fails even if
    /// its row allows it.
    /// </summary>
    [Fact]
    public void The_frame_names_no_feature()
    {
        Layer features = layers.Single(layer => layer.Name == "features");

        AssertNone([.. UsesOfLaterLayers().Where(use => use.To.Rank >= features.Rank).Select(use => $"{use}")]);
    }

    private static void AssertNone(string[] faults) =>
        Assert.True(faults.Length == 0, $"See ARCHITECTURE.md:\n{string.Join('\n', faults)}");

    /// <summary>
    /// Takes only single words in backquotes, so "`Core` and `Level`" gives two names and a cell
    /// without any gives none.
    /// </summary>
    private static string[] Quoted(string cell) => [.. Regex.Matches(cell, @"`(\w+)`").Select(match => match.Groups[1].Value)];

    private List<Use> UsesOfLaterLayers() =>
    [
        .. from user in typeof(HarborbiteGame).Assembly.GetTypes()
           let own = LayerOf(user)
           where own is not null && !user.IsNested
           from used in TypeUses.Of(user)
           let other = LayerOf(used)
           where other?.Rank > own.Rank
           select new Use(own, user, other, used),
    ];

    /// <summary>Null for a type that lies in no folder of the game.</summary>
    private Layer? LayerOf(Type type) => type.Assembly == typeof(HarborbiteGame).Assembly && type.Namespace?.Split('.') is [_, var name, ..]
        ? layers.Find(layer => layer.Folders.Contains(name == nameof(Harborbite.ConfigureTable) ? "Config" : name))
        : null;

    private sealed record Layer(int Rank, string Name, string[] Folders, string[] Reaches);

    private sealed record Use(Layer From, Type User, Layer To, Type Used)
    {
        public override string ToString() => $"{User.Name} of \"{From.Name}\" uses {Used.Name} of \"{To.Name}\"";
    }
}
