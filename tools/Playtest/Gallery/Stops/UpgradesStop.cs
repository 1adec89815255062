/*
 * Takes pictures of the device upgrade panel in two gallery stops. The first sets the gold and
 * diamonds, enters the city again and then taps through an upgrade, an ingredient and a diamond
 * price in one running scene, so its taps build on the state left by those before. The second
 * enters a bare city for each restaurant that has devices, opens the panel directly and notes
 * which item sprites its two pages show.
 */
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The upgrade panel over the map: a new ingredient, a purchase, and prices in diamonds.</summary>
public sealed class UpgradesStop : IGalleryStop
{
    public string Name => "upgrades";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        Global.IsNeedDiamondUpgrade = true;
        game.EnterCity(keys: 7);
        PlayerRuntimeData.LastEnterMaxLevel(7);
        PlayerRuntimeData.PlayerGolds(440, IsInc: false);
        PlayerRuntimeData.PlayerDiamons(12, IsInc: false);
        game.EnterCity();
        game.WaitForQuietMap();
        UIManager.OpenPanel(Common.DeviceUpgradePanel + 1);

        game.TapAndSettle("Device_1/UpgradableObject");
        game.Tap("GoldUpgradeBtn");
        game.WaitFor("UpgradeAnim/Image");
        // The two waits add up, so the second picture comes about 0.45 seconds after the
        // animation's image appears.
        album.TakeAfter(0.2, "drop");
        album.TakeAfter(0.25, "burst");

        game.TapWhenReady("IngredientToggle");
        album.TakeAfter(0.5, "unlocking");
        album.TakeAfter(0.5, "unlocked");

        game.TapAndSettle("DeviceToggle");
        game.TapAndSettle("Device_2/UpgradableObject");
        game.TapAndSettle("GoldUpgradeBtn");
        album.TakeAfter(1, "diamond-price");
        game.TapAndSettle("Device_2/UpgradableObject");
        album.Take("diamond-dialog");
    }
}

/// <summary>Both pages of every restaurant's upgrade panel, two thirds through its levels.</summary>
public sealed class ShelvesStop : IGalleryStop
{
    public string Name => "shelves";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        var restaurants = CDManager.Table<LevelInfoTable>().Rows.GroupBy(level => level.region);
        foreach (IGrouping<int, LevelInfo> restaurant in restaurants.Where(levels => Upgrade.DevicesOf(levels.Key).Count > 0))
        {
            // Integer arithmetic picks the row: of 30 levels index 20, of a single level index 0.
            // A group is never empty, so the index stays in range.
            LevelInfo late = restaurant.ElementAt(restaurant.Count() * 2 / 3);
            game.EnterBareCity(new LevelStart(late.lvl, City: late.cityId) { Upgrades = Upgrades.Recommended });
            PlayerRuntimeData.PlayerGolds(800, IsInc: false);
            UIManager.OpenPanel(Common.DeviceUpgradePanel + restaurant.Key);
            foreach (string page in (string[])["Device", "Ingredient"])
            {
                game.TapAndSettle($"{page}Toggle");
                string name = $"{restaurant.Key}-{page.ToLowerInvariant()}s";
                album.TakeWithoutDescription(name);
                // The query is lazy and runs in the join below, while this page is still showing.
                // An image without a sprite leaves an empty entry.
                var items = Scenes.FindAll<Image>().Where(image => image.Node.Name == "ItemImg");
                album.Note(name, "items", string.Join(", ", items.Select(image => image.Sprite?.Name)));
            }
        }
    }
}
