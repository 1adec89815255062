/*
 * Gives tests of a level's verdict and numbers a small, fixed set of tables and a way to run a
 * level by hand. PutTables loads the real data and then puts its own cities, ingredients, dishes
 * and groups over it, so that a test can work out its sums. A test builds a level with Row, starts
 * it with Play, and then moves the clock or sets counters. The level's state is static, so Play
 * must come before any counter is set.
 */
using Harborbite.ConfigureTable;
using Harborbite.Level;
using Harborbite.Tests.Config;
using Harborbite.Tests.Save;

namespace Harborbite.Tests.Level;

/// <summary>Base of the tests of a level's numbers: the real items, and a small menu whose prices and complexities are known.</summary>
public abstract class RulesTest : PlayerTest
{
    protected const int Cake = 6010101;
    protected const int IcedCake = 6010102;
    protected const int Juice = 6010103;
    /// <summary>
    /// Sits in the Cakes group like the others, but its minLevel of 5 lies above the lvl 1 that Row
    /// gives.
    /// </summary>
    protected const int LateCake = 6010104;
    protected const int Cakes = 5010101;
    protected const int Drinks = 5010102;

    protected const int Scone = 6020701;
    protected const int Tart = 6020702;
    protected const int Macaron = 6020703;
    protected const int Tower = 6020704;

    /// <summary>The first level of the game, with a key, and with the given goals and limits.</summary>
    protected static LevelInfo Row(Goals? goals = null, Limits? limits = null, int subLevel = 1) => new()
    {
        id = LevelInfoTable.MakeLevelID(1, 1, subLevel),
        cityId = 1,
        region = 1,
        lvl = 1,
        subLvl = subLevel,
        goals = goals ?? new() { gold = 100 },
        limits = limits ?? new(),
        orders = new() { minWait = 10, maxWait = 20, startWait = 1, minSpawn = 2, maxSpawn = 4, minDensity = 1, maxDensity = 2 },
    };

    /// <summary>Sets a level up and starts it, as a restaurant does.</summary>
    protected static void Play(LevelInfo level)
    {
        // The resets come before the status moves, and EGSPresent before EGSRunning, because a
        // fresh game refuses to run straight away. StartTime is taken last, so that played time
        // counts from here.
        PlayerLevelData.Initialize();
        GameInstance.Initialize();
        GameModeBase.Initialize(level);
        GameInstance.SwitchStatus(EGameStatus.EGSPresent);
        GameInstance.SwitchStatus(EGameStatus.EGSRunning);
        GameInstance.StartTime = Time.Now;
    }

    /// <summary>
    /// Lets the clock run while the game is paused, then books the measured span in PauseTime.
    /// Without that last step a time limit would count the paused seconds as played.
    /// </summary>
    protected void Pause(double seconds)
    {
        var began = Time.Now;
        GameInstance.SwitchStatus(EGameStatus.EGSPaused);
        Game.Seconds(seconds);
        GameInstance.SwitchStatus(EGameStatus.EGSRunning);
        GameInstance.PauseTime += Time.Now - began;
    }

    protected override void PutTables()
    {
        // The real tables must be loaded first, or they would replace the small ones put below.
        CDManager.Load();
        Fixtures.PutCities([10, 20], [30]);
        // The gold of an ingredient rises by its first price: number 2 of restaurant 1 has 5, 10
        // and 15.
        CDManager.Put(new IngredientInfoTable { Rows = [Food(1, 1, 10), Food(1, 2, 5), Food(1, 3, 4), Food(7, 1, 0)] });
        // Tower has no foods of its own; it is put together from three other dishes, and it is in
        // none of the groups below.
        CDManager.Put(new DishInfoTable
        {
            Rows =
            [
                Dish(Cake, 1, cmplx: 2, [1]), Dish(IcedCake, 1, cmplx: 4, [1, 2]), Dish(Juice, 1, cmplx: 1, [3]),
                Dish(LateCake, 1, cmplx: 9, [1, 2, 2], minLevel: 5),
                Dish(Scone, 7, cmplx: 2, [1]), Dish(Tart, 7, cmplx: 2, [1]), Dish(Macaron, 7, cmplx: 2, [1]),
                new() { id = Tower, region = 7, cmplx = 6, dishes = [Macaron, Tart, Scone] },
            ],
        });
        CDManager.Put(new DishGroupInfoTable
        {
            Rows =
            [
                new() { id = Cakes, region = 1, weight = 3, dishes = [Cake, IcedCake, LateCake] },
                new() { id = Drinks, region = 1, weight = 1, dishes = [Juice] },
                new() { id = 5020703, region = 7, dishes = [Scone] },
                new() { id = 5020704, region = 7, dishes = [Tart] },
                new() { id = 5020705, region = 7, dishes = [Macaron] },
            ],
        });
    }

    private static IngredientInfo Food(int restaurant, int number, int price) => new()
    {
        id = IngredientInfoTable.MakeIngredientTableID(restaurant, number),
        region = restaurant,
        num = number,
        gold = [price, 2 * price, 3 * price],
        recomLevels = [4, 8, 999],
    };

    /// <summary>
    /// Takes ingredient numbers within the restaurant and turns them into table ids. A number may
    /// come twice, as in LateCake.
    /// </summary>
    private static DishInfo Dish(int id, int restaurant, double cmplx, int[] foods, int minLevel = 1) => new()
    {
        id = id,
        region = restaurant,
        cmplx = cmplx,
        minLevel = minLevel,
        foods = [.. foods.Select(number => IngredientInfoTable.MakeIngredientTableID(restaurant, number))],
    };
}
