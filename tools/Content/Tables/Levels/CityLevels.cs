/*
 * Turns the cities' levels.xml files into level rows. Read parses them into a RestaurantPlan for
 * each restaurant, and Generate takes the plans through a Menu and a LevelMaker into the activity
 * table or the common one. Values come in layers: the restaurant's recipe, the Block around the
 * level, the Special for one sub-level, and last that Special's Row elements, which LevelMaker
 * applies to the finished row through Overrides. Bad input becomes a build fault at its place, and
 * reading goes on with what is left.
 */
using System.Xml.Linq;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Tables.Levels;

/// <summary>The planned rows of a restaurant, each with the place where it is written, and what the tuner has found for them.</summary>
public sealed record RestaurantPlan(int Id, IReadOnlyList<(RowPlan Plan, SourcePlace Place)> Rows, HardnessFile Tuned)
{
    /// <summary>
    /// A hardness written in the Special wins over the tuned one; the guess serves rows that have
    /// neither.
    /// </summary>
    public float HardnessOf(RowPlan plan) => plan.Special?.Hardness ?? Tuned[plan]?.Hardness ?? plan.GuessedHardness;
}

/// <summary>Reads a city's recipe, and turns it into level rows.</summary>
public sealed class CityLevels(ContentBuild build, string file, int city)
{
    private const string FileName = "levels.xml";

    private readonly RowReader reader = new(build, file);

    /// <summary>The restaurants of all cities.</summary>
    public static List<RestaurantPlan> Read(ContentBuild build) =>
        [.. build.Files("cities", FileName).SelectMany(file => Read(build, file))];

    public static void Generate(ContentBuild build, TableSources sources)
    {
        foreach (var restaurant in Read(build))
        {
            var menu = new Menu(sources.Rows<DishInfo>(), sources.Rows<IngredientInfo>(), restaurant.Id);
            ConfigTable table = Common.CheckIsActivityRegion(restaurant.Id)
                ? sources.Table<ActivityLevelInfoTable>()
                : sources.Table<LevelInfoTable>();
            foreach (var (plan, place) in restaurant.Rows)
            {
                var maker = new LevelMaker(plan, menu, restaurant.HardnessOf(plan));
                var row = maker.Make();
                sources.Add(table, row, place);
                // Make has already applied the Special's Row changes, so this judges the row with
                // its hand-written values.
                if (maker.FaultOf(row) is { } fault)
                    build.Fault(place, $"{row.id}: {fault}");
            }
        }
    }

    private static IEnumerable<RestaurantPlan> Read(ContentBuild build, string file)
    {
        if (build.ReadXml(file) is not { } root)
            return [];
        // Exactly one attribute is allowed, so an extra one beside City is a fault too.
        if (root.Attributes().Count() != 1 || !int.TryParse((string?)root.Attribute("City"), out var city))
        {
            build.Fault(SourcePlace.Of(file, root), "expected <Levels City=\"number\">");
            return [];
        }

        var levels = new CityLevels(build, file, city);
        // Select is lazy: a restaurant is read, and its faults reported, only as the caller
        // enumerates. OfType drops the nulls of those that failed.
        return levels.ReadChildren(root, "Restaurant").Select(levels.ReadRestaurant).OfType<RestaurantPlan>();
    }

    private RestaurantPlan? ReadRestaurant(XElement element)
    {
        if (ReadRecipe(new RestaurantRecipe(), element) is not { } recipe)
            return null;

        List<(RowPlan, SourcePlace)> rows = [];
        var blocks = ReadBlocks(recipe, element);
        List<(XElement Xml, SpecialLevel Changes)> specials = [];
        foreach (XElement xml in ReadChildren(element, "Special", "Block"))
            specials.Add((xml, reader.FillValues(new SpecialLevel(), xml)));
        for (var level = recipe.FirstLevel; level <= recipe.LastLevel; level++)
        {
            // Levels outside the blocks fall back to the restaurant's own recipe; where blocks
            // overlap, the first one wins.
            RestaurantRecipe block = blocks.Find(block => level >= block.FirstLevel && level <= block.LastLevel) ?? recipe;
            for (var subLevel = 1; subLevel <= recipe.SubLevels; subLevel++)
            {
                // Without a match Find gives a default pair with a null Xml, which Remove does not
                // find in the list. A match leaves the list, so a second Special for the same
                // sub-level stays behind and is reported after the loop.
                var special = specials.Find(special => special.Changes.Level == level && special.Changes.SubLevel == subLevel);
                specials.Remove(special);
                var plan = new RowPlan(city, block.At(level, subLevel, recipe), level, subLevel, special.Changes)
                {
                    Restaurant = recipe,
                    Overrides = row => ApplyRows(special.Xml, row),
                };
                rows.Add((plan, SourcePlace.Of(file, special.Xml ?? element)));
            }
        }
        foreach (var (unused, _) in specials)
            build.Fault(SourcePlace.Of(file, unused), "the restaurant has no such level, or it is given twice");
        return new RestaurantPlan(recipe.Id, rows, new HardnessFile(build, file, recipe));
    }

    /// <summary>Stretches of levels, each with the restaurant's knobs but for those that it changes.</summary>
    private List<RestaurantRecipe> ReadBlocks(RestaurantRecipe recipe, XElement element)
    {
        List<RestaurantRecipe> blocks = [];
        var nextLevel = recipe.FirstLevel;
        foreach (var xml in element.Elements("Block"))
        {
            // ReadRecipe writes into the object it is given, so each block gets a copy; otherwise
            // its values would leak into the restaurant and the next block.
            if (ReadRecipe(recipe with { }, xml) is not { } block)
                continue;
            // After a block for levels 1 to 10 nextLevel is 11: one that starts at 10 is a fault,
            // while one from 15 leaves a permitted gap.
            if (block.FirstLevel < nextLevel || block.LastLevel > recipe.LastLevel)
                build.Fault(SourcePlace.Of(file, xml), "blocks follow each other within their restaurant");
            nextLevel = block.LastLevel + 1;
            blocks.Add(xml.Attribute(nameof(block.Rhythm)) is null ? block.GoingOnFrom(recipe) : block);
        }
        return blocks;
    }

    private RestaurantRecipe? ReadRecipe(RestaurantRecipe recipe, XElement element)
    {
        reader.FillValues(recipe, element);
        if (recipe.LastLevel >= recipe.FirstLevel
            && recipe is { Goals: not [], Prohibitions: not [], Rhythm: not [], Keys: not [], Tickets: not [] })
            return recipe;
        build.Fault(SourcePlace.Of(file, element), "a restaurant needs at least one level, and an entry in each of its lists");
        return null;
    }

    /// <summary>With a reader of its own, since the tuner makes rows on many threads.</summary>
    private void ApplyRows(XElement? special, LevelInfo row)
    {
        foreach (var changes in special is null ? [] : ReadChildren(special, "Row"))
            new RowReader(build, file).Fill(row, changes);
    }

    private IEnumerable<XElement> ReadChildren(XElement parent, string name, string? alsoAllowed = null)
    {
        // Unexpected elements are reported but do not stop the reading. The loop runs at the call,
        // not on enumeration, because the method does not yield.
        foreach (var unexpected in parent.Elements().Where(child => child.Name != name && child.Name != alsoAllowed))
            build.Fault(SourcePlace.Of(file, unexpected), $"expected <{name}>");
        return parent.Elements(name);
    }
}
