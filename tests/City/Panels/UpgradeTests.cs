using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Kitchen;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.City.Panels;

public sealed class UpgradeTests : CityPanelTest
{
    private const string Panel = "DeviceUpgradePanel_1";
    private const string OvenCard = "Device_2/UpgradableObject";
    private const string BuyButton = "GoldUpgradeBtn";

    private static Upgrade Oven => Upgrade.DevicesOf(1)[1];

    [Fact]
    public void ADoubleClickBuysOnceAndTheNextLevelHasTheBetterOven()
    {
        Purse = (1000, 0);
        int price = Oven.CostGold;
        OpenLevel(4);
        Game.TapAndSettle("Btns/Normal/UpgradeBtn");
        Game.TapAndSettle("DeviceToggle");
        Game.TapAndSettle(OvenCard);
        Assert.Equal(["Cooking time", "6s", "5s", "Portions", "2", "4"], Game.Texts("UpdateBenefitInfo"));

        Vector2 button = Game.Find(BuyButton).ScreenPosition;
        Game.TapAt(button);
        Game.TapAt(button);
        Game.Seconds(2);
        Assert.Equal((2, 1000 - price), (Oven.Level, Purse.Gold));
        Assert.Equal($"{1000 - price}", Game.Text("GoldsBGImg/GoldsTxt"));
        Assert.True(Game.IsShown($"{OvenCard}/ItemStars/Star2/Lit"));

        Game.TapAndSettle($"{Panel}/BG/CloseBtn");
        Game.TapWhenReady("Btns/Normal/PlayBtn");
        Game.WaitForScene(Common.GameScene1Name);
        Game.Frames(2);
        Assert.Contains(Scenes.FindAll<TmDevice>(), device => device.DeviceGameID == Oven.Number && device.GetItemLevel() == 2);
    }

    [Fact]
    public void QuittingAsThePriceIsPaidKeepsBothTheStepAndThePayment()
    {
        Purse = (Oven.CostGold, 0);
        OpenOven();
        Game.Tap(BuyButton);
        Game.Restart();
        Game.WaitForTitle();
        Assert.Equal((2, 0), (Oven.Level, Purse.Gold));
    }

    [Fact]
    public void NothingIsPaidForAStepThatIsRefused()
    {
        Purse = (1000, 0);
        OpenOven();
        PlayerRuntimeData.SaveDataRef!.PlayerWorldInfos.Worlds[0].Shops[0].Devices.Clear();
        Game.TapAndSettle(BuyButton);
        Assert.Equal((1000, 0), Purse);
    }

    [Theory]
    [InlineData(20, 5, 2, 0, 2)]
    [InlineData(20, 2, 1, 15, 2)]
    [InlineData(0, 5, 1, 15, 5)]
    public void MissingGoldIsPaidInDiamondsIfThereIsARateAndEnoughOfThem(int rate, int diamonds, int level, int goldLeft, int diamondsLeft)
    {
        CDManager.Put(new CityInfoTable { Rows = [new() { id = 1, regions = [new() { id = 1, exchangeRate = rate }] }] });
        Oven.Row.upgradeGold[0] = 60;
        Purse = (15, diamonds);
        OpenOven();
        Game.TapAndSettle(BuyButton);
        Assert.Equal("15/60", Game.Text("Info/Text"));

        Game.Find<NotEnoughCoinDialog>(Common.NotEnoughCoinDialog).UpGradeItem();
        Game.Seconds(2);
        Assert.Equal((level, (goldLeft, diamondsLeft)), (Oven.Level, Purse));
        Assert.Equal(level == 2, Game.IsShown($"{OvenCard}/ItemStars/Star2/Lit"));
    }

    [Fact]
    public void TheAdviceGoesByLevelThenByTheTablesOrderThenByPrice()
    {
        Purse = (100000, 0);
        Game.EnterBareCity(new LevelStart(3));
        List<Upgrade> all = Upgrade.IngredientsOf(1)[..3];
        (all[0].Row.recomLevels[0], all[1].Row.recomLevels[0], all[2].Row.recomLevels[0]) = (5, 5, 4);
        (all[0].Row.upgradeGold[0], all[1].Row.upgradeGold[0]) = (20, 10);

        List<int> order = [];
        while (UpgradeAdvice.Best(Upgrade.IngredientsOf(1)[..5]) is { } next && next.Buy(next.CostGold, 0))
            order.Add(next.Number);
        Assert.Equal([3, 2, 1], order[..3]);
        Assert.Equal(6, order.Count);
    }

    [Fact]
    public void TheFirstPageIsOneWithSomethingLeftAndAFullKitchenIsRecorded()
    {
        Purse = (100000, 0);
        Game.EnterBareCity(new LevelStart(10));
        UIManager.SetPanelParam(2);
        Assert.False(OpensOnDevices());
        Assert.True(OpensOnDevices());

        BuyAll(Upgrade.DevicesOf(1));
        Assert.False(OpensOnDevices());
        Assert.True(UpgradeAdvice.IsAnyOverdue(1, passedLevel: 9));

        BuyAll(Upgrade.IngredientsOf(1));
        Assert.True(OpensOnDevices());
        Assert.False(UpgradeAdvice.IsAnyOverdue(1, passedLevel: 9));
        Assert.Equal(1, PlayerRuntimeData.SaveDataRef!.StoreDic!["1"]);
    }

    private static void BuyAll(List<Upgrade> upgrades) => upgrades.ForEach(upgrade => Assert.True(upgrade.Buy(1, 0) && upgrade.Buy(1, 0)));

    private bool OpensOnDevices()
    {
        Open(Panel);
        bool isDevices = Game.IsShown("DeviceGroup");
        Assert.NotEqual(isDevices, Game.IsShown("IngredientGroup"));
        Game.TapAndSettle($"{Panel}/BG/CloseBtn");
        return isDevices;
    }

    private void OpenOven()
    {
        Game.EnterBareCity(new LevelStart(4));
        Open(Panel);
        Game.TapAndSettle(OvenCard);
    }
}
