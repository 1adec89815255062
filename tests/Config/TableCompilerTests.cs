/*
 * Runs the table compiler on small files written into the test's data folder and looks at the
 * tables and faults that come out. Write puts down a source file, Compile runs the build steps and
 * the chosen checks over it, and Compiled decodes a finished table and makes it the live one for
 * lookups. The faults gather in the one ContentBuild of the test instance, so a test compiles once
 * and then reads them. Most cases feed in a single mistake and expect a message that names it.
 */
using Harborbite.ConfigureTable;
using Harborbite.Content;
using Harborbite.Content.Tables;
using Harborbite.Content.Tables.Checks;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Tests.Config;

public sealed class TableCompilerTests : EngineTest
{
    private const string Recipe = "cities/1/levels.xml";
    private const string Cafe =
        """<Levels City="1"><Restaurant Id="1" FirstLevel="1" LastLevel="20" Goals="Gold TimedDishes Likes HoldOut">""";
    private const string End = "</Restaurant></Levels>";
    private const string FirstLevel = Cafe + """<Special Level="1" SubLevel="1">""";
    private const string LevelEnd = "</Special>" + End;

    private readonly ContentBuild build;

    /// <summary>
    /// Sources and build output share the test's data folder.
    /// </summary>
    public TableCompilerTests() => build = new ContentBuild(DataFolder, DataFolder);

    [Fact]
    public void Rows_come_out_of_the_cipher_as_they_were_written()
    {
        // Covers a comment line, a comma inside quotes, a blank line, a constant's name in place
        // of a number (EP_PropCandy becomes 100103) and an empty last cell, which becomes an empty
        // string.
        Write("tables/HeadImageInfo.csv", "# Pictures\nid,itemID,route\n1,-1,\"a, b\"\n\n2,EP_PropCandy,");
        Write("tables/TutorialInfo.first.xml", """
            <Rows><Row id="1001" pause="true" mask="MaskType.Mask"><action><dialogue pos="3 -4"/></action></Row></Rows>
            """);
        // In a nested list the semicolon parts the orders and the space the dishes, so "1 2; 3" is
        // two orders. A pair such as "7:2" becomes key "7" with value 2.
        Write(Recipe, FirstLevel + """<Row><orders fixedOrders="1 2; 3" dishGroupWeight="7:2"/></Row>""" + LevelEnd);

        Compile();

        // Faults are looked at first, since a fault explains a missing or wrong table better than
        // the comparisons below would.
        Assert.Empty(build.Faults);
        Assert.Equal(
            [(1, -1, "a, b"), (2, 100103, "")], Compiled<HeadImageInfoTable>().Rows.Select(row => (row.id, row.itemID, row.route)));
        var steps = Compiled<TutorialInfoTable>();
        Assert.Equal(1, steps.GetPause(1001));
        Assert.Equal(1, steps.GetMask(1001));
        Assert.Equal(new Vector2(3, -4), steps.GetDialoguePos(1001));
        var orders = Compiled<LevelInfoTable>().GetLevelOrder(10010011)!;
        Assert.Equal([[1, 2], [3]], orders.fixedOrders!);
        Assert.Equal((2, 1), (orders.dishGroupWeight!["7"], orders.type));
    }

    [Theory]
    [InlineData("tables/Stores.csv", "id", 1, "no table of \"Stores\"")]
    [InlineData("tables/StoreInfo.csv", "# Shop\nid,prize\n1,2", 2, "StoreInfo has no \"prize\"")]
    [InlineData("tables/StoreInfo.csv", "id,price\n\n1,2.5", 3, "expected a whole number")]
    [InlineData("tables/StoreInfo.csv", "id,price\n1", 2, "expected 2 cells")]
    [InlineData("tables/StoreInfo.csv", "id,price\n1,\"2", 2, "not closed")]
    [InlineData("tables/BoosterInfo.xml", "<Rows><Row>\n<effect\nnoburn='true'/></Row></Rows>", 3, "Effect has no \"noburn\"")]
    [InlineData("tables/BoosterInfo.xml", "<Rows><Row><effect/>\n<effect/></Row></Rows>", 2, "given twice")]
    [InlineData("tables/BoosterInfo.xml", "<Rows><Row>\n<id/></Row></Rows>", 2, "as an attribute")]
    [InlineData(Recipe, Cafe + "\n<Special Level='21' SubLevel='1'/>" + End, 2, "no such level")]
    [InlineData(Recipe, Cafe + "\n<Block FirstLevel='11' LastLevel='21'/>" + End, 2, "within their restaurant")]
    [InlineData(Recipe, "<Levels City='1'>\n<Restaurant Goals=''/></Levels>", 2, "an entry in each of its lists")]
    public void A_mistake_in_a_file_is_reported_with_its_line(string file, string text, int line, string message)
    {
        Write(file, text);

        Compile();

        // Exactly one fault may come out, so a mistake must not set off further messages about its
        // consequences.
        var fault = Assert.Single(build.Faults);
        Assert.Equal(build.PathOf(file), fault.Place.File);
        Assert.Equal(line, fault.Place.Line);
        Assert.Contains(message, fault.Message);
    }

    [Fact]
    public void Generated_levels_grow_harder_ease_off_after_a_hard_one_and_follow_the_kitchens_prices()
    {
        Write(Recipe, """<Levels City="1"><Restaurant Id="1" FirstLevel="1" LastLevel="20" Goals="Gold">""" + End);
        // Fixes the hardness of one sub-level by hand, level 7, sub-level 3; its effect shows
        // below as 20 visitors.
        Write("cities/1/hardness-1.csv", "Level,SubLevel,Hardness\n7,3,1");
        // The kitchen's rows go straight into the shared sources instead of through files. They
        // must be there before Compile, because the generated gold goals are worked out from their
        // prices.
        var sources = build.Shared<TableSources>();
        var kitchen = new SourcePlace("kitchen");
        sources.Add<DishInfoTable>(new DishInfo { region = 1, minLevel = 1, foods = [7] }, kitchen);
        // The price is 100 up to level 4 and 200 from level 5. Level 1 thus earns 14 x 100 x 1.13
        // = 1582 and asks for 1580; level 5 earns 21 x 200 x 1.13 = 4746 and asks for 4745. The
        // last step, at 999, lies beyond all 20 levels.
        sources.Add<IngredientInfoTable>(new IngredientInfo { id = 7, gold = [100, 200, 300], recomLevels = [5, 15, 999] }, kitchen);

        Compile(new CheckKeysAndGates(), new CheckLevelGoals(), new CheckLevelOrders());

        Assert.Empty(build.Faults);
        var levels = Compiled<LevelInfoTable>();
        Assert.Equal(20, levels.GetLevelInfo(1, 7, 3).limits.visitors);
        // Hardness is read off the shortest wait between guests, negated so that a shorter wait
        // gives a larger number: 3 seconds give -300, 2.5 give -250.
        int Hardness(int level, int sub) => -(int)(100 * levels.GetLevelInfo(1, level, sub).orders.minWait);
        Assert.All(Enumerable.Range(1, 20), level => Assert.True(Hardness(level, 1) < Hardness(level, 3)));
        Assert.All(Enumerable.Range(1, 10), level => Assert.True(Hardness(level, 1) < Hardness(level + 10, 1)));
        // Without a rhythm of its own in the recipe, the restaurant has a hard third sub-level at
        // every fifth level.
        Assert.Equal([5, 10, 15, 20], levels.Rows.Where(row => row is { diff: > 0, subLvl: 3 }).Select(row => row.lvl));
        // Level 20 is left out because no level follows it.
        Assert.All([5, 10, 15], level => Assert.True(Hardness(level + 1, 1) < Hardness(level, 1)));

        // 14 dishes at 100, and 21 at 200 once the upgrade is recommended, each with 13 % of tips.
        Assert.Equal((1580, 4745), (levels.GetLevelGoal(1, 1, 1).gold, levels.GetLevelGoal(1, 5, 1).gold));
    }

    [Fact]
    public void A_block_goes_on_with_its_restaurants_rhythm_or_has_its_own_and_opens_as_no_new_restaurant_does()
    {
        // The restaurant's rhythm makes only its eighth level hard. The block at 7 to 9 names no
        // rhythm and so keeps the count, leaving 8 hard. The block at 11 has its own "3 0", which
        // starts at its first level: 11, 13 and so on up to 19, while 16, the restaurant's next
        // eighth, stays easy.
        Write(Recipe, """
            <Levels City="1"><Restaurant Id="2" FirstLevel="1" LastLevel="20" Rhythm="0 0 0 0 0 0 0 3">
              <Block FirstLevel="7" LastLevel="9" Customers="12 20"/>
              <Block FirstLevel="11" LastLevel="20" Goals="Likes" Rhythm="3 0"/>
            </Restaurant></Levels>
            """);

        Compile();

        // One row per level is enough here, so the other sub-levels are dropped.
        List<LevelInfo> keys = Compiled<LevelInfoTable>().Rows.FindAll(row => row.subLvl == 1);
        Assert.Equal(Enumerable.Range(11, 10), keys.Where(row => row.goals.likes > 0).Select(row => row.lvl));
        Assert.Equal([8, 11, 13, 15, 17, 19], keys.Where(row => row.diff > 0).Select(row => row.lvl));
    }

    [Theory]
    [InlineData("SubLevel='2'><Row><limits timer='20'/></Row>", "guests, who would have to come every")]
    [InlineData("SubLevel='1'><Row><orders maxCombo='1000'/></Row>", "worth less than its goal")]
    public void A_level_that_not_even_perfect_play_wins_at_the_highest_difficulty_is_reported(string change, string message)
    {
        // The change begins inside the Special tag: it supplies the SubLevel attribute, the
        // closing bracket and the row.
        Write(Recipe, $"{Cafe}\n<Special Level='9' {change}{LevelEnd}");

        // No check is passed, so the fault has to come out of the compile itself.
        Compile();

        var fault = Assert.Single(build.Faults);
        Assert.Equal(2, fault.Place.Line);
        Assert.Contains(message, fault.Message);
    }

    /// <summary>
    /// The changed row overrides single values of an otherwise generated level. Setting goldCard to
    /// 0, for example, takes away the key that the generator gave it, and only the named check is
    /// run to find that.
    /// </summary>
    [Theory]
    [InlineData(typeof(CheckKeysAndGates), "<Row><rewards goldCard='0'/></Row>", "exactly one key")]
    [InlineData(typeof(CheckKeysAndGates), "<Row><rewards star='1'/></Row>", "different sub-levels")]
    [InlineData(typeof(CheckKeysAndGates), "<Row goldCardsNeeded='5'/>", "asks for 0 keys")]
    [InlineData(typeof(CheckLevelLayout), "<Row subLvl='2'/>", "sub-levels 1, 2 and 3")]
    [InlineData(typeof(CheckLevelLayout), "<Row lvl='4'/>", "without gaps")]
    [InlineData(typeof(CheckLevelGoals), "<Row><goals fruit='3'/></Row>", "cannot be won")]
    [InlineData(typeof(CheckLevelGoals), "<Row><limits visitors='0'/></Row>", "a timer or a number of customers")]
    [InlineData(typeof(CheckLevelOrders), "<Row><orders maxDensity='3.5'/></Row>", "maxDensity")]
    [InlineData(typeof(CheckLevelOrders), "<Row><orders fixedOrders=''/></Row>", "one to three dishes")]
    [InlineData(typeof(CheckReferences), "<Row><orders fixedOrders='6010199'/></Row>", "no dish \"6010199\"")]
    public void A_level_that_breaks_a_rule_is_reported(Type check, string change, string message)
    {
        Write(Recipe, FirstLevel + change + LevelEnd);

        // The checks are made by reflection because an attribute can hold a type but no object;
        // they need a constructor without parameters.
        Compile((TableCheck)Activator.CreateInstance(check)!);

        // Other faults are allowed beside the expected one, as one changed value can break several
        // rules.
        Assert.Contains(build.Faults, fault => fault.Message.Contains(message));
    }

    /// <summary>
    /// Each case writes one table and runs one check. Things that the row points to, such as item 5
    /// or the picture Devices/oven3, are not written, and that is what the reference and picture
    /// cases rely on.
    /// </summary>
    [Theory]
    [InlineData(typeof(CheckUniqueKeys), "StoreInfo", "<Row id='1'/><Row id='1'/>", "the same id")]
    [InlineData(typeof(CheckReferences), "DailyBonusInfo", "<Row><items itemId='5'/></Row>", "no item \"5\"")]
    [InlineData(typeof(CheckPicturesAndSounds), "MachineInfo", "<Row useImg='oven'/>", "Devices/oven3")]
    [InlineData(typeof(CheckUpgrades), "MachineInfo", "<Row id='2000101' region='1' portions='1 2'/>", "has 2 entries")]
    [InlineData(typeof(CheckUpgrades), "MachineInfo", "<Row id='2000101' region='1' recomLevels='2 5 9'/>", "no fourth level")]
    [InlineData(typeof(CheckUpgrades), "IngredientInfo", "<Row id='3000202' region='1' num='2'/>", "not one of its restaurant's")]
    [InlineData(typeof(CheckUpgradeWorth), "MachineInfo", "<Row portions='1 2 2' cookTime='5 4 4' overcook='9 9 9'/>", "changes nothing")]
    [InlineData(typeof(CheckUpgradeWorth), "IngredientInfo", "<Row gold='3 5 5'/>", "does not raise")]
    [InlineData(typeof(CheckDishes), "DishInfo", "<Row foods='1 2'/><Row foods='2 1 1'/>", "the same ingredients")]
    [InlineData(typeof(CheckDishGroups), "DishInfo", "<Row id='1'/>", "exactly one dish group")]
    [InlineData(typeof(CheckFestivalMap), "ActivityLevelInfo", "<Row id='1' lvl='1' nextId='1'/>", "later ones")]
    [InlineData(typeof(CheckCities), "CityInfo", "<Row id='1'><regions id='1' combo='10 20'/></Row>", "six rising")]
    [InlineData(typeof(CheckBoosters), "BoosterInfo", "<Row type='1'/>", "needs an effect")]
    [InlineData(typeof(CheckBoosters), "BoosterInfo", "<Row id='7' type='1'/>", "BigProp/prop_big_7")]
    [InlineData(typeof(CheckRewardPackages), "DailyBonusInfo", "<Row id='1' days='1' weight='1'/>", "day 2")]
    [InlineData(typeof(CheckTutorials), "TutorialInfo", "<Row id='2002'/><Row id='2001' nextId='2002'/>", "must stand below")]
    [InlineData(
        typeof(CheckTutorialTargets), "TutorialInfo", "<Row><action><circleClick assetPath='Bin'/></action></Row>", "no object \"Bin\"")]
    [InlineData(typeof(CheckTutorialTargets), "TutorialInfo", "<Row id='2001' finishCondition='ClickBtn'/>", "needs one")]
    [InlineData(typeof(CheckAchievements), "AchievementInfo", "<Row flag='1'><completeCondition type='9'/></Row>", "never reports")]
    [InlineData(typeof(CheckDailyTasks), "DailyTaskInfo", "<Row flag='999' completeParam='4'/>", "only 0 kinds")]
    [InlineData(typeof(CheckHomeTasks), "TaskInfo", "<Row id='1' nextTaskIds='2'/><Row id='2'/>", "preTaskIds")]
    [InlineData(typeof(CheckFurniture), "YachtDecoInfo", "<Row diamond='0 -1 5'/>", "at the end")]
    [InlineData(typeof(CheckActivities), "ActivityInfo", "<Row dateType='1' startDate='2027-03-01'/>", "two dates")]
    [InlineData(typeof(CheckRandomNames), "RandomNameInfo", "<Row first='A'/><Row/><Row first='B'/>", "leading rows")]
    public void A_row_that_breaks_a_rule_is_reported(Type check, string table, string rows, string message)
    {
        Write($"tables/{table}.xml", $"<Rows>{rows}</Rows>");

        Compile((TableCheck)Activator.CreateInstance(check)!);

        // The fault must also be placed in the table's own file, not just carry the right words.
        Assert.Contains(build.Faults, fault => fault.Message.Contains(message) && fault.Place.File.EndsWith($"{table}.xml"));
    }

    [Fact]
    public void A_topping_that_does_not_pay_back_is_reported()
    {
        Write(Recipe, Cafe + End);
        // Ingredient 1 is in both dishes and ingredient 2 only in the second, which makes 2 the
        // topping.
        Write("tables/DishInfo.csv", "region,foods\n1,1\n1,1 2");
        // The topping's first step, for 900 gold, serves levels 2 to 20 and earns 19 x 50 / 2 x 2
        // = 950, so it pays. The second serves only 19 and 20 and falls one gold short of its 101.
        // The 9000 gold steps of ingredient 1 are not reported.
        Write("tables/IngredientInfo.csv", """
            id,region,gold,upgradeGold,recomLevels
            1,1,9 10 11,9000 9000 0,2 19 999
            2,1,3 5 7,900 101 0,2 19 999
            """);

        Compile(new CheckUpgradeWorth());

        // Two levels of 50 dishes, half of them with the topping, at 2 gold more.
        Assert.Contains("the step for 101 gold earns 100", Assert.Single(build.Faults).Message);
    }

    private void Write(string file, string text)
    {
        // Recipes lie in nested folders that a fresh data folder does not have yet.
        Directory.CreateDirectory(Path.GetDirectoryName(build.PathOf(file))!);
        File.WriteAllText(build.PathOf(file), text);
    }

    /// <summary>
    /// The order matters: the files are read, then turned into tables, and only then can the checks
    /// look at the result. The build's own reference check comes last and runs even when no check
    /// is passed.
    /// </summary>
    private void Compile(params TableCheck[] checks)
    {
        new TableFileStep().Run(build);
        new TableStep().Run(build);
        Array.ForEach(checks, check => check.Run(build));
        build.CheckReferences();
    }

    /// <summary>
    /// Finds the asset by the table type's name and decodes it, so a test sees what survived the
    /// encoding and not the rows in memory. Throws if the table was not compiled.
    /// </summary>
    private T Compiled<T>() where T : ConfigTable => CDManager.Put((T)TableFormat.Decode(
        typeof(T), build.Find<TextAsset>(TableFormat.AssetPath(typeof(T).Name))!.Data)!);
}
