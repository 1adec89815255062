/*
 * Writes a kitchen's rows into the game's config tables. The public Add walks the devices,
 * ingredients, groups with their dishes, and last the tower's stacks; a RowOf overload builds each
 * row, and the private Add puts it into the city or the festival table. Building a device or
 * ingredient row also registers its icons with the build. Rows refer to one another by table ID,
 * so an ID must come from the same helper wherever it is written.
 */
using Harborbite.ConfigureTable;
using Harborbite.Content.Tables;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using Harborbite.Kitchen.Description;

namespace Harborbite.Content.Kitchens;

/// <summary>A kitchen's rows in the device, ingredient, dish and dish group tables, and the pictures that those name.</summary>
internal sealed class KitchenRows(ContentBuild build, KitchenDescription kitchen, RowReader reader)
{
    /// <summary>The recommended level of the step beyond the last upgrade.</summary>
    private const int Never = 999;

    /// <summary>Orders take the dishes of a group equally often, whatever the table says.</summary>
    private const int DishWeight = 10;

    /// <summary>Enough that even a restaurant of plain dishes has room below, for a player who keeps losing.</summary>
    private const int ComplexityPerStep = 2;

    public void Add()
    {
        foreach (var device in kitchen.Devices)
            Add<MachineInfoTable, ActivityMachineInfoTable>(RowOf(device), device);
        foreach (var ingredient in kitchen.Ingredients)
            Add<IngredientInfoTable, ActivityIngredientInfoTable>(RowOf(ingredient), ingredient);
        foreach (var group in kitchen.Groups)
        {
            Add<DishGroupInfoTable, ActivityDishGroupInfoTable>(RowOf(group), group);
            foreach (var dish in group.Dishes)
                Add<DishInfoTable, ActivityDishInfoTable>(RowOf(dish, group), dish);
        }
        // A stack sits in none of the groups walked above, so it gets a group made for the
        // occasion that carries only the number. The place reported for the row is the tower's,
        // which must therefore exist wherever there are stacks.
        foreach (var stack in kitchen.Stacks)
            Add<DishInfoTable, ActivityDishInfoTable>(RowOf(stack, new GroupSpec { Number = TowerSpec.StackGroup }), kitchen.Tower!);
    }

    /// <summary>
    /// The row is passed as an object, so the compiler doesn't check that it suits the two tables
    /// named by the caller. The spec is used only to look up its place in the source file.
    /// </summary>
    private void Add<TCity, TFestival>(object row, object spec)
        where TCity : ConfigTable
        where TFestival : ConfigTable
    {
        var sources = build.Shared<TableSources>();
        ConfigTable table = Common.CheckIsActivityRegion(kitchen.Restaurant) ? sources.Table<TFestival>() : sources.Table<TCity>();
        sources.Add(table, row, reader.PlaceOf(spec));
    }

    /// <summary>An entry for each level. The last has no step, and where nothing is sold none costs anything.</summary>
    private static List<int> CostsOf(List<int> steps, int levels) =>
        [.. Enumerable.Range(1, levels).Select(level => level < levels ? steps.ElementAtOrDefault(level - 1) : 0)];

    private int DeviceId(int number) => MachineInfoTable.GetPlayerCurrentDeviceTableIDFormGameID(kitchen.Restaurant, number);

    private int IngredientId(int number) => IngredientInfoTable.MakeIngredientTableID(kitchen.Restaurant, number);

    /// <summary>
    /// The number of portions sets the number of levels, and CostsOf fits the prices to it: three
    /// portions with gold steps 100 and 250 give 100, 250, 0. A device counts as a machine here
    /// only if some machine with its number also has a row.
    /// </summary>
    private MachineInfo RowOf(DeviceSpec device)
    {
        string icon = AddIcons(device, MachineInfoTable.PictureFolder, $"Device_{DeviceId(device.Number)}_");
        // Both time lists are cut to this length below, so each needs at least as many entries, or
        // the cut throws.
        int levels = device.Portions.Count;

        // Plates and pans get one more of their kind dropped on them; a machine changes into its next look.
        bool drops = !kitchen.Machines.Exists(machine => machine.Device == device.Number && machine.Row is not null);
        return new MachineInfo
        {
            id = DeviceId(device.Number),
            cityId = kitchen.City,
            region = kitchen.Restaurant,
            text = device.Name,
            textId = device.Text,
            useImg = icon,
            storeImg = icon,
            dropAnim = drops,
            dropUseImg = drops,
            minLevel = device.From,
            portions = device.Portions,
            cookTime = device.CookSeconds[..levels],
            overcook = device.BurnSeconds[..levels],
            upgradeGold = CostsOf(device.Gold, levels),
            upgradeDiamond = CostsOf(device.Diamonds, levels),
            recomLevels = [.. device.Recommended, Never],
        };
    }

    private IngredientInfo RowOf(IngredientSpec ingredient)
    {
        // An ingredient that rises with another takes that one's upgrade costs, but keeps its own
        // prices, and their count still sets how many cost entries it gets.
        IngredientSpec priced = ingredient.RisesWith > 0 ? kitchen.Ingredient(ingredient.RisesWith) : ingredient;
        string icon = AddIcons(ingredient, IngredientInfoTable.PictureFolder, $"Ingredient_{IngredientId(ingredient.Number)}_");
        return new IngredientInfo
        {
            id = IngredientId(ingredient.Number),
            cityId = kitchen.City,
            region = kitchen.Restaurant,
            num = ingredient.Number,
            dishGroup = kitchen.GroupOf(ingredient.Number),
            name = ingredient.Name,
            textId = ingredient.Text,
            useImg = icon,
            storeImg = icon,
            minLevel = ingredient.From,
            gold = ingredient.Price,
            upgradeGold = CostsOf(priced.Gold, ingredient.Price.Count),
            upgradeDiamond = CostsOf(priced.Diamonds, ingredient.Price.Count),
            risesWith = ingredient.RisesWith,
            recomLevels = [.. ingredient.Recommended, Never],
        };
    }

    private DishGroupInfo RowOf(GroupSpec group) => new()
    {
        id = DishGroupInfoTable.MakeGroupID(kitchen.City, kitchen.Restaurant, group.Number),
        cityId = kitchen.City,
        region = kitchen.Restaurant,
        weight = group.Weight,
        machines = group.Devices.ConvertAll(DeviceId),
        dishes = group.Dishes.ConvertAll(dish => kitchen.DishId(dish.Number)),
    };

    private DishInfo RowOf(DishSpec dish, GroupSpec group)
    {
        // Counts the different levels at which grouped dishes first appear, as the row needs one
        // weight for each. Dishes starting at levels 1, 1, 4 and 7 make three stages, hence the
        // weights 10, 10, 10.
        int stages = kitchen.Groups.SelectMany(other => other.Dishes, (other, each) => FirstLevelOf(each, other)).Distinct().Count();
        // Without a Work of its own, a dish counts 2 for each ingredient that cooks and 1 for each
        // other. One cooked and two plain ingredients make 4, doubled to a complexity of 8.
        return new DishInfo
        {
            id = kitchen.DishId(dish.Number),
            cityID = kitchen.City,
            region = kitchen.Restaurant,
            num = dish.Number,
            name = dish.Name,
            dishGroup = group.Number,
            minLevel = FirstLevelOf(dish, group),
            cmplx = ComplexityPerStep * (dish.Work ?? IngredientsOf(dish).Sum(ingredient => ingredient.Cooks ? 2 : 1)),
            foods = [.. IngredientsOf(dish).Select(ingredient => IngredientId(ingredient.Number))],
            dishes = dish.Stacks.Count > 0 ? dish.Stacks.ConvertAll(kitchen.DishId) : null,
            weights = [.. Enumerable.Repeat(DishWeight, stages)],
        };
    }

    /// <summary>
    /// The dish's own ingredients come first, then those of its plates. A plate stacked twice adds
    /// its ingredients twice, and a plate number that no dish has makes First throw.
    /// </summary>
    private IEnumerable<IngredientSpec> IngredientsOf(DishSpec dish) =>
        dish.Of.Concat(dish.Stacks.SelectMany(number => kitchen.Dishes.First(plate => plate.Number == number).Of))
            .Select(kitchen.Ingredient);

    /// <summary>A stack can be ordered as soon as all its plates can.</summary>
    private int FirstLevelOf(DishSpec dish, GroupSpec group)
    {
        if (dish.Stacks is [])
            return kitchen.FirstLevelOf(dish, group);
        // The latest plate decides: plates from levels 3 and 8 give 8. Each plate is measured with
        // its own group, not the stack's.
        int level = 0;
        foreach (GroupSpec other in kitchen.Groups)
        {
            foreach (DishSpec plate in other.Dishes.Where(plate => dish.Stacks.Contains(plate.Number)))
                level = Math.Max(level, FirstLevelOf(plate, other));
        }
        return level;
    }

    /// <summary>Gives the icon of each level the path under which the upgrade panel asks for it.</summary>
    private string AddIcons(UpgradeSpec item, string folder, string stem)
    {
        // Registers every level up to the maximum, even for an item with fewer upgrades. A picture
        // must be found for each, since its data is read at once.
        for (int level = 1; level <= Common.MaxVaildDeviceLv; level++)
            build.Add<Sprite>(folder + stem + level, build.Find<Sprite>(kitchen.PicturePath(item.Icon, level))!.Data, reader.PlaceOf(item));
        return stem;
    }
}
