using System.Xml.Linq;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Tables.Levels;

/// <summary>Turns a city's recipe into level rows.</summary>
public sealed class CityLevels(ContentBuild build, string file, TableSources sources, int city)
{
    public const string FileName = "levels.xml";

    private readonly RowReader reader = new(build, file);

    public static void Generate(ContentBuild build, string file, TableSources sources)
    {
        if (build.ReadXml(file) is not { } root)
            return;
        if (root.Attributes().Count() != 1 || !int.TryParse((string?)root.Attribute("City"), out var city))
        {
            build.Fault(SourcePlace.Of(file, root), "expected <Levels City=\"number\">");
            return;
        }

        var levels = new CityLevels(build, file, sources, city);
        foreach (var restaurant in levels.Children(root, "Restaurant"))
            levels.AddRestaurant(restaurant);
    }

    private void AddRestaurant(XElement element)
    {
        var recipe = reader.FillValues(new RestaurantRecipe(), element);
        if (recipe.LastLevel < recipe.FirstLevel
            || recipe is { Goals: [] } or { Prohibitions: [] } or { Rhythm: [] } or { Keys: [] } or { Tickets: [] })
        {
            build.Fault(SourcePlace.Of(file, element), "a restaurant needs at least one level, and an entry in each of its lists");
            return;
        }

        var menu = new Menu(sources, recipe.Id);
        var specials = Children(element, "Special").Select(xml => (Xml: xml, Knobs: reader.FillValues(new SpecialLevel(), xml))).ToList();
        for (var level = recipe.FirstLevel; level <= recipe.LastLevel; level++)
        {
            for (var subLevel = 1; subLevel <= LevelTable.SubLevelCount; subLevel++)
            {
                var special = specials.Find(special => (special.Knobs.Level, special.Knobs.SubLevel) == (level, subLevel));
                specials.Remove(special);
                AddRow(new LevelMaker(city, recipe, menu, level, subLevel, special.Knobs).Make(), special.Xml, element);
            }
        }
        foreach (var (unused, _) in specials)
            build.Fault(SourcePlace.Of(file, unused), "the restaurant has no such level, or it is given twice");
    }

    /// <summary>A special level's Row has the last word: it sets keys of the finished row.</summary>
    private void AddRow(LevelInfo row, XElement? special, XElement restaurant)
    {
        foreach (var changes in special is null ? [] : Children(special, "Row"))
            reader.Fill(row, changes);
        sources.Add<LevelInfoTable>(row, SourcePlace.Of(file, special ?? restaurant));
    }

    private IEnumerable<XElement> Children(XElement parent, string name)
    {
        foreach (var stranger in parent.Elements().Where(child => child.Name != name))
            build.Fault(SourcePlace.Of(file, stranger), $"expected <{name}>");
        return parent.Elements(name);
    }
}
