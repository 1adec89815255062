/*
 * Plays the same level twice with the same fixed tower orders, first with boosters and then with
 * the recommended upgrades. In the second run, taps on named devices build a full tower and send
 * it off. OrderTowers changes the level's data before each run.
 */
using Harborbite.ConfigureTable;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>
/// The afternoon tea's largest orders, as drinks under the short boosters and as they are, and a full tower before and in its flight.
/// </summary>
public sealed class TeaTowerStop : IGalleryStop
{
    public string Name => "tower";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        game.EnterLevel(new LevelStart(85, City: 2)
        {
            Boosters = [EProp.EP_PropAddMoreTip, EProp.EP_PropAutoServer, EProp.EP_PropOnlyDrink],
            Change = OrderTowers,
        });
        album.TakeAfter(9, "boosters");

        game.EnterLevel(new LevelStart(85, City: 2) { Upgrades = Upgrades.Recommended, Change = OrderTowers });
        Tap("Dough Dough Dough Slicer Cabinet Blueberries Urn");
        game.Seconds(3);
        Tap(
            "Trays1 Trays2 Trays3 Jam Jam Kitchen/Cream Kitchen/Salmon Cucumbers "
            + "SconePlates1 SandwichPlates1 CakePlate1 Cabinet Chocolate Dough");
        album.TakeAfter(1, "full");
        // Tap waits 0.3 seconds after each name, so the picture below catches the tower that long
        // after its tap.
        Tap("Slicer Kitchen/Tower");
        album.Take("flight");

        void Tap(string names)
        {
            foreach (string name in names.Split(' '))
            {
                game.Tap(name);
                game.Seconds(0.3);
            }
        }
    }

    private static void OrderTowers(LevelInfo level)
    {
        // Equal limits leave no choice in the number spawned.
        level.orders.minSpawn = 1;
        level.orders.maxSpawn = 1;
        level.orders.fixedOrders =
        [
            [Tower(2, 7, 9), Dish(12)], [Tower(5, 9), Tower(6, 8)], [Tower(4, 8), Dish(11), Dish(1)], [Tower(3, 6, 8)],
        ];

        static int Dish(int number) => 6020700 + number;

        // Plates are looked up as a set of dishes: Tower(5, 9) asks the table for the dish made of
        // 6020705 and 6020709.
        static int Tower(params int[] plates) => CDManager.Table<DishInfoTable>().FindTrustDishFromDishList([.. plates.Select(Dish)], 7);
    }
}
