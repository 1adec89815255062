/*
 * Checks the rules that link ingredients, recipes and dishes: stacking, prices, towers, order
 * weights and lookups by city. The constructor puts one small set of ingredients and dishes into
 * CDManager for each test, and the expected numbers all follow from those rows. Changing a row
 * there can therefore upset several tests at once.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Tests.Config;

public sealed class KitchenTableTests : EngineTest
{
    private const int Cake = 3000101;
    private const int Cream = 3000102;
    private const int Cherry = 3000103;

    private readonly DishInfoTable dishes;

    public KitchenTableTests()
    {
        CDManager.Put(new IngredientInfoTable
        {
            Rows =
            [
                new() { id = Cake, cityId = 1, region = 1, num = 1, dishGroup = 1, gold = [5, 7, 9] },
                new() { id = Cream, cityId = 1, region = 1, num = 2, dishGroup = 1, gold = [2, 3,
                    4], useImg = "cream", storeImgScale = 85 },
                new() { id = Cherry, cityId = 1, region = 1, num = 3, dishGroup = 2, gold = [1, 2, 3] },
                new() { id = 3000501, cityId = 2, region = 5, num = 1 },
            ],
        });
        dishes = CDManager.Put(new DishInfoTable
        {
            Rows =
            [
                new() { id = 1, region = 1, minLevel = 1, foods = [Cake], weights = [9, 4] },
                new() { id = 2, region = 1, minLevel = 3, foods = [Cake, Cream, Cherry], weights = [0, 6] },
                new() { id = 3, region = 1, minLevel = 3, foods = [Cake], dishes = [1, 2] },
            ],
        });
    }

    [Fact]
    public void An_ingredient_goes_only_on_the_one_before_it_in_a_recipe()
    {
        // The number 42 is in neither table, so it also tests the answers for an unknown id.
        int[] all = [Cake, Cream, Cherry, 42];
        List<List<int>> paths = [];
        dishes.GetTransfers(Cream, paths);

        // All 16 pairs are tried. Cherry on Cake is refused although dish 2 holds both, because
        // Cream comes between them.
        var pairs = all.SelectMany(_ => all, (below, above) => (below, above)).Where(pair => dishes.IsCanOverring(pair.below, pair.above));
        Assert.Equal([(Cake, Cream), (Cream, Cherry)], pairs);
        Assert.Equal([Cake], all.Where(dishes.IsPivotalIngredient));
        Assert.Equal([[Cake, Cream]], paths);
        // Dish 2 costs the first price of each of its foods, 5 + 2 + 1 = 8, and an unknown dish
        // costs 0.
        Assert.Equal((8, 0), (dishes.GetDishPrice(1, 2), dishes.GetDishPrice(1, 42)));
    }

    [Fact]
    public void A_tower_is_found_by_its_plates_in_order()
    {
        Assert.Equal(3, dishes.FindTrustDishFromDishList([1, 2], 1, isOrder: true));
        Assert.Equal(0, dishes.FindTrustDishFromDishList([2, 1], 1, isOrder: true));
        // A single plate is returned as it is, without being looked up: neither dish 42 nor region
        // 9 exists.
        Assert.Equal(42, dishes.FindTrustDishFromDishList([42], 9, isOrder: true));
    }

    [Fact]
    public void The_weights_of_dishes_change_as_the_menu_grows()
    {
        Assert.True(dishes.GetDishWeightDic(dishes.DishesForRegionAndLevel(1, 2), out var early));
        Assert.True(dishes.GetDishWeightDic([1, 2], out var later));

        // The number of dishes on the menu picks the weight: alone, dish 1 uses its first, 9; with
        // two dishes, each uses its second, 4 and 6. At level 2 the other dishes are not open yet,
        // and a dish listed twice makes the call fail.
        Assert.Equal([9], early.Values);
        Assert.Equal([4, 6], later.Values);
        Assert.False(dishes.GetDishWeightDic([1, 1], out _));
    }

    [Fact]
    public void Ingredients_are_grouped_by_city_and_a_repeated_id_keeps_the_first_row()
    {
        var ingredients = CDManager.Table<IngredientInfoTable>();
        // This row repeats Cream's id with no prices or image, so the values checked below would
        // be lost if it replaced the first.
        ingredients.AddActivityInfoTable([new() { id = Cream, region = 701 }]);

        Assert.Equal([" Same Key: 3000102"], TakeErrors());
        Assert.Equal([5], ingredients.GetRestaurantFromCity(2).Keys);
        Assert.Equal(new() { [1] = 1, [2] = 3 }, ingredients.GetIngredientSkinIDDic(1));
        Assert.Equal("Assets/Textures/Ingredients/cream2.png", ingredients.GetIngredientImagePath(Cream, 2));
        // The scale is stored in percent, so 85 gives 0.85, and a row that sets none gets 1.
        Assert.Equal((0.85f, 1f), (ingredients.GetStoreImageScale(Cream), ingredients.GetStoreImageScale(Cake)));
        // Grades count from 1, so grade 3 reads the third price, 4. An unknown ingredient gives
        // -1, unlike an unknown dish, which gives 0.
        Assert.Equal((4, -1), (ingredients.GetPrice(Cream, 3), ingredients.GetPrice(42, 3)));
    }
}
