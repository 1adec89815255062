/*
 * Builds a small invented restaurant from an XML description and puts it in place of restaurant 3
 * in a running game. The constructor stores the description and calls Enter, which opens the last
 * level and passes Install along. Install has Compile run the real content steps on a temporary
 * project, then lays the compiled assets over the existing ones and swaps the table rows. Derived
 * classes choose the description and work with the result through Slot, Put and Raise.
 */
using System.Text.RegularExpressions;
using Harborbite.ConfigureTable;
using Harborbite.Content;
using Harborbite.Content.Animation;
using Harborbite.Content.Art;
using Harborbite.Content.Kitchens;
using Harborbite.Content.Tables;
using Harborbite.Content.Templates;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Kitchen;
using Harborbite.Playtest.Driving;
using Harborbite.Restaurants;
using Harborbite.Save;
using Harborbite.Tests.Restaurants;

namespace Harborbite.Tests.Kitchen;

/// <summary>A restaurant with no rules of its own.</summary>
public sealed class TestKitchenController : KitchenController;

/// <summary>
/// The base of tests in a kitchen of the things that no real restaurant has yet: skewers on a grill, a pizza that is put together raw,
/// and a boat of ice cream. It goes through the content compiler, and takes the seafood restaurant's place.
/// </summary>
public abstract class TestKitchen : KitchenPlay
{
    /// <summary>
    /// Restaurant must equal the Restaurant attribute of each description, since it selects the
    /// table rows to be replaced. BurnSeconds repeats the value of device 1.
    /// </summary>
    protected const int Restaurant = 3, BurnSeconds = 10;
    /// <summary>
    /// These are the ingredient numbers of Grillroom. A class that passes its own description
    /// numbers its ingredients anew, so the names do not fit there.
    /// </summary>
    protected const int Meat = 1, Pepper = 2, Sauce = 3, Dough = 4, Cheese = 5, Vanilla = 6, Mint = 7, Berry = 8, Wafer = 9;

    protected const int LastLevel = 70;
    /// <summary>
    /// Two prices lead through three upgrade levels, which is why lists such as CookSeconds hold
    /// three values.
    /// </summary>
    protected const string Upgrade = """Icon="dot" Gold="1 2" Recommended="2 3" """;

    /// <summary>
    /// Covers the ways to describe a kitchen: layers for the raw, cooked and burnt states and for
    /// single places, layouts by rank or ingredient, and rows with or without a clock or a tap
    /// area. Its picture names are also read by Compile, which draws a file for each.
    /// </summary>
    private const string Grillroom = $"""
        <Kitchen Restaurant="3" City="1" Controller="TestKitchenController" Art="test" Back="dot" Front="dot" SpecialIngredients="2">
          <Device Number="1" {Upgrade} Portions="1 1 1" CookSeconds="4 4 4" BurnSeconds="10 10 10"/>
          <Device Number="2" {Upgrade} Portions="3 3 3"/>
          <Ingredient Number="1" {Upgrade} Cooks="true" Turns="true">
            <Layer Picture="meat" Raw="meat-raw" Puppet="test/sizzle" SecondLevelOfDevice="1" In="Stove"/>
            <Layer Picture="meat-sliced" In="Plate"/>
            <Layer Picture="meat-icon" In="Order"/>
            <Layer Picture="plate" IsPlate="true" Depth="-1"/>
          </Ingredient>
          <Ingredient Number="2" {Upgrade} Cooks="true" Reddens="false">
            <Layer Picture="pepper" Burnt="pepper-burnt" OffsetPos="1 0; 2 0"/>
          </Ingredient>
          <Ingredient Number="3" {Upgrade} NeverBurns="true"><Layer Picture="sauce-*-#"/><MultiLayer Picture="sauces"/></Ingredient>
          <Ingredient Number="4" {Upgrade}><Layer Picture="pizza" Raw="dough"/></Ingredient>
          <Ingredient Number="5" {Upgrade}><Layer Picture="melted" Raw="cheese"/></Ingredient>
          <Ingredient Number="6" {Upgrade}><Layer Picture="vanilla"/></Ingredient>
          <Ingredient Number="7" {Upgrade}><Layer Picture="mint"/></Ingredient>
          <Ingredient Number="8" {Upgrade}><Layer Picture="berry-#" SecondLevelOfBase="true"/></Ingredient>
          <Ingredient Number="9" {Upgrade}><Layer Picture="wafer"/></Ingredient>
          <Group Number="31" Devices="1 2">
            <Dish Number="1" Of="1 3"/>
            <Dish Number="2" Of="2 3"/>
            <Dish Number="3" Of="4 5"/>
          </Group>
          <Group Number="2" Devices="2"><Dish Number="4" Of="6 7 8 9"/></Group>
          <Layout Group="2" Ignores="9" Ranked="2"><Place Rank="1" At="-50 0"/><Place Rank="2" At="50 0"/></Layout>
          <Layout Group="2" Ignores="9" Ranked="3">
            <Place Rank="1" At="-60 0" Raised="true"/><Place Rank="-1" At="60 0" Scale="0.5"/>
          </Layout>
          <Layout MinItems="3" MaxItems="3"><Place Ingredient="9" At="20 0"/></Layout>
          <Row Name="Grill" Device="1" At="300 700" Cooks="true" BurnsEach="true" Onto="Plates" Clock="0 0" Tap="90 90"/>
          <Row Name="Pan" Device="1" At="400 700" Cooks="true"/>
          <Row Name="Oven" Device="1" At="500 700" Cooks="true" TimedByMachine="true"/>
          <Row Name="Board" Device="2" At="700 700; 800 700; 900 700" KeepsRaw="true" Onto="Plates" Tap="90 90"/>
          <Row Name="Plates" Device="2" At="1100 700; 1200 700; 1300 700" Serves="true" Tap="90 90"/>
          <Station Name="Meat" Ingredient="1" At="300 900" Onto="Grill" Tap="90 90"/>
          <Station Name="Sauce" Ingredient="3" At="500 900" Onto="Plates" AnyOf="1 2" Tap="90 90"/>
          <Station Name="Dough" Ingredient="4" At="700 900" Onto="Board" Tap="90 90"/>
          <Station Name="Cheese" Ingredient="5" At="900 900" Onto="Board" Needs="4" Tap="90 90"/>
          <Station Name="Pepper" Ingredient="2" At="1100 900" Onto="Plates" Tap="90 90"/>
          <Station Name="Scoops" Ingredient="6" Also="7 8 9" At="1300 900" Onto="Plates" Tap="90 90"/>
        </Kitchen>
        """;

    /// <summary>It has no clip for the cooked meat.</summary>
    private const string Sizzle = """
        <Puppet art="test/dot">
          <Clip name="prework" length="9"/>
          <Clip name="predone" length="9"/>
          <Clip name="work" length="9"/>
          <Clip name="work1_2" length="9"/>
          <Clip name="burn" length="9"/>
        </Puppet>
        """;

    /// <summary>
    /// Stands in for each picture, since the compiler needs the files to exist and their look does
    /// not matter here.
    /// </summary>
    private const string Dot = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2 2"><circle r="1"/></svg>""";

    private readonly string description;

    protected TestKitchen(string description = Grillroom, Upgrades upgrades = Upgrades.AsSaved)
    {
        // Must be set before Enter, because the installation compiles this text.
        this.description = description;
        Enter(upgrades);
    }

    protected static void Raise(int ingredient, int toLevel)
    {
        // Buys one level at a time and counts from level 1: toLevel 3 makes two purchases, toLevel
        // 1 makes none.
        for (int level = 1; level < toLevel; level++)
            PlayerRuntimeData.PlayerUpgradeIngredient(Restaurant, ingredient);
    }

    /// <summary>
    /// The assembly of the tests is named as a source of components, so that TestKitchenController,
    /// which the description gives only by name, can be found. A game that is already open must be
    /// disposed by the caller first.
    /// </summary>
    protected void Enter(Upgrades upgrades) =>
        Open(LastLevel, upgrades, Install, new() { ComponentAssemblies = [typeof(TestKitchen).Assembly] });

    protected TmProductContainer Slot(string row, int index = 0) => Shop.Row(row).Slots[index];

    protected void Put(string row, params int[] ingredients)
    {
        // Adds the ingredients one after another to the first slot of the row, without any taps or
        // cooking.
        foreach (int ingredient in ingredients)
            Shop.MakeRestaurantProduct(Slot(row), ingredient, IsAchievement: false);
    }

    private void Install()
    {
        ContentBuild build = Compile();
        // Stops here when the description does not compile, so that a mistake in it shows up as a
        // compiler message and not as an odd failure later on.
        Assert.Empty(build.Faults);
        // The present source is handed to the overlay before being replaced by it, so entries that
        // were not compiled here are still found.
        Assets.Source = new Overlay(build.CompiledAssets.ToDictionary(asset => asset.Entry, asset => asset.Data), Assets.Source);
        var scene = build.Shared<TemplateSources>().Single();
        Assets.Put(scene.Path, Template.Parse(scene.Xml.ToString()));
        Replace(CDManager.Table<MachineInfoTable>(), row => row.region);
        Replace(CDManager.Table<IngredientInfoTable>(), row => row.region);
        Replace(CDManager.Table<DishInfoTable>(), row => row.region);
        Replace(CDManager.Table<DishGroupInfoTable>(), row => row.region);
        // Orders the dish with number 1, which both descriptions define, in place of orders for
        // dishes whose rows have just been removed.
        PlayerRuntimeData.LevelInfo!.orders.fixedOrders = [[6010301]];

        void Replace<TRow>(ConfigTable<TRow> table, Func<TRow, int> restaurantOf) where TRow : class
        {
            // Keeps the rows of the other restaurants and appends the compiled ones. The directory
            // is made afterwards, so that it covers the new rows.
            table.Rows = [.. table.Rows.Where(row => restaurantOf(row) != Restaurant), .. build.Shared<TableSources>().Rows<TRow>()];
            table.MakeDirectory();
        }
    }

    private ContentBuild Compile()
    {
        // Each call gets a new folder with its own cache, so no earlier result can be reused by
        // mistake.
        string project = Directory.CreateTempSubdirectory("harborbite-test-").FullName;
        var build = new ContentBuild(project, Path.Combine(project, "cache"));
        Write("kitchens/test.xml", description);
        Write("animations/test/sizzle.xml", Sizzle);
        // Collects the picture names from the description itself, so a new picture there needs no
        // change here.
        var pictures = Regex.Matches(description, "(?:Icon|Picture|Raw|Burnt)=\"(.+?)\"").Select(match => match.Groups[1].Value);
        foreach (string picture in pictures.SelectMany(Levels).Distinct())
            Write($"art/test/{picture}.svg", Dot);
        Write("art/kitchen/cover-linen.svg", Dot);
        Write("art/kitchen/cover-machine.svg", Dot);
        Array.ForEach<ContentStep>([new ArtStep(), new AnimationStep(), new KitchenStep()], step => step.Run(build));
        // The folder is gone before Install reads the result, so the build must hold its assets in
        // memory by now.
        TempFolder.Delete(project);
        return build;

        // Fills the level marks with 1 to 3: "sauce-*-#" gives nine names, "berry-#" gives three
        // names three times each, and "dot" gives itself nine times. Distinct in the caller
        // removes the repeats.
        static IEnumerable<string> Levels(string picture) =>
            from first in "123" from second in "123" select picture.Replace('*', first).Replace('#', second);

        void Write(string file, string text)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(build.PathOf(file))!);
            File.WriteAllText(build.PathOf(file), text);
        }
    }

    /// <summary>
    /// Looks among the compiled entries first and falls back to the source below. Listing a bundle
    /// goes straight to the source below, so compiled entries are reached by name only.
    /// </summary>
    private sealed class Overlay(Dictionary<string, byte[]> entries, IAssetSource below) : IAssetSource
    {
        public bool Contains(string entry) => entries.ContainsKey(entry) || below.Contains(entry);

        public byte[]? Read(string entry) => entries.GetValueOrDefault(entry) ?? below.Read(entry);

        public IEnumerable<string> EntriesOf(string bundleName) => below.EntriesOf(bundleName);
    }
}
