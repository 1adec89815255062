/*
 * Takes the city's panels in a series of bare cities, each entered with the level its next
 * pictures need. Purse and boosters are set at the title, before the first city is entered. Three
 * local functions do the repeated work: Click taps and pictures what follows, Open opens a panel
 * by name, and OpenLevel goes through the game's own check for a level. Within one city the steps
 * build on each other, as panels stay open until they are closed or another city is entered.
 */
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The status bar, the side menu, the backpack, the level panel and the upgrade panels.</summary>
public sealed class CityPanelsStop : IGalleryStop
{
    private const int TimedNoBurn = 101001;

    public string Name => "city-panels";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        PlayerRuntimeData.PlayerGolds(130, IsInc: false);
        PlayerRuntimeData.PlayerDiamons(12, IsInc: false);
        PlayerRuntimeData.PlayerEnergy(-1);
        foreach (EProp booster in (EProp[])[EProp.EP_PropSpeed, EProp.EP_PropGreenFood, EProp.EP_PropSnack, EProp.EP_PropCandy])
            PropManager.AddProp((int)booster, 3);

        game.EnterBareCity(new LevelStart(6));
        Click("StarBGImg", "tickets");
        game.TapAndSettle("DianosMesDialog/BG/CloseBtn");
        Click("FlexibleBtn", "menu");
        Click("BackpackBtn_4", "backpack");
        game.TapAndSettle("BackpackPanel/BG/CloseBtn");

        OpenLevel(6, "level-early");
        game.TapAndSettle("Btns/Normal/UpgradeBtn");
        Click("DeviceToggle", "devices");
        Click("Device_2/UpgradableObject", "device");
        game.Tap("GoldUpgradeBtn");
        // The short delay catches the upgrade while it is still under way.
        album.TakeAfter(0.85, "upgrading");
        Click("IngredientToggle", "ingredients");
        Click("Ingredient_5/UpgradableObject", "locked");
        game.TapAndSettle("StoreLockItemPanel/BG/CloseBtn");
        // The device comes before the ingredient because its upgrade draws on the 130 gold; the
        // ingredient's is then the one that falls short.
        Click("Ingredient_3/UpgradableObject", "ingredient");
        Click("GoldUpgradeBtn", "gold-short");

        game.EnterBareCity(new LevelStart(10, SubLevel: 2) { Upgrades = Upgrades.Full });
        OpenLevel(10, "level-hard");
        Click("booster100204", "booster-locked");
        Click("Btns/Normal/UpgradeBtn", "devices-full");
        Click("Device_2/UpgradableObject", "device-full");

        game.EnterBareCity(new LevelStart(22, SubLevel: 3));
        // The booster is added before the level panel opens, so the panel finds it in stock.
        PropManager.AddProp(TimedNoBurn, 1);
        OpenLevel(22, "level");
        Click("booster100202", "boosters");

        game.EnterBareCity(new LevelStart(22) { Change = level => level.levelType = (int)LevelType.LT_Tournament });
        Open(Common.LevelSelectPanel, "level-tournament");

        game.EnterBareCity(new LevelStart(22));
        const int Speed = (int)EProp.EP_PropSpeed;
        CDManager.Table<StoreInfoTable>().GetStoreInfoFromPropID(Speed, out int storeID, out int count, out int cost, out _);
        // The panel is fetched and filled before it is opened, with the store's ID, count and cost
        // for the speed booster. It must therefore exist while still closed.
        UIManager.GetPanelByName<LevelSelectEnterBuyItemPanel>(Common.LevelSelectEnterBuyItemPanel)!.FillInfo(storeID, Speed, count, cost);
        Open(Common.LevelSelectEnterBuyItemPanel, "pack");
        game.TapAndSettle("CancleBtn");
        Open(Common.RewardInfosDialog, "reward-arrived");

        void Open(string panel, string picture)
        {
            UIManager.OpenPanel(panel);
            album.TakeAfter(1.5, picture);
        }

        void Click(string path, string picture)
        {
            game.TapAndSettle(path);
            album.Take(picture);
        }

        void OpenLevel(int level, string picture)
        {
            UIManager.CheckOpenLevelPanel(level);
            album.TakeAfter(1.5, picture);
        }
    }
}
