/*
 * Lists the ways to more festival tokens and sells one pack of them for diamonds. Ways reads the
 * state of the season, the festival and the gift shop anew, and Fill pairs its entries with the
 * template's rows by position. Unless the Args hide the buttons, a row leads on through Follow,
 * which closes this panel and the yacht's shop. BuyCallBack takes the diamonds, pays the pack and
 * closes, or leads to the diamond shop.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Festival;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.LevelUI;
using Harborbite.Offers;
using Harborbite.Retention.Season;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.UI;

namespace Harborbite.Home.Festival;

/// <summary>Tells a player who has too few tokens where there are more, leads there, and sells some for diamonds.</summary>
public sealed class ActivityCurrencyGetNavigation : StandardPanel
{
    private const int PackOfTokens = 401;
    private const float EnterSeconds = 1, LeaveSeconds = 0.4f;

    [Child("BG/Ways")] private readonly Node navigationNode = null!;
    [Child("BG/Pack")] private readonly Node shopNode = null!;
    [Child("BG/Pack/Count")] private readonly Label itemCount = null!;
    [Child("BG/Pack/BuyBtn/Price/Text")] private readonly Label costCount = null!;
    [Child("GirlAnim")] private readonly SlideIn ruz = null!;

    /// <summary>
    /// Null if the table has no such entry. Buying then does nothing, and the labels show no
    /// number.
    /// </summary>
    private static StoreInfo? Pack => CDManager.Table<StoreInfoTable>().GetStoreInfo(PackOfTokens);

    private static FestivalActivityData Festival => FestivalActivityData.Instance;

    private static BattlePassActivity Season => BattlePassActivity.Instance;

    /// <summary>In the order of the template.</summary>
    private static TokenWay[] Ways =>
    [
        new(Season.CheckIfNotTimeOut() && Season.GetActivityType() == (int)BattlePassActivity.ActivityType.Christmas,
            Season.SecondsToStart, () => UIManager.OpenPanel(Season.GetDialogName())),
        new(Festival.IsMapOpen, Global.SecondsUntil(Festival.GetFestivalStartTime()), GoToMap),
        new(Festival.AreTasksOpen, Global.SecondsUntil(Festival.GetFestivalTaskStartTime()),
            () => UIManager.OpenPanel(Common.ChristmasTaskPanel)),
        new(KeyOfPack >= 0, 0, () => BeCtrlGiftShopManager.OpenGiftPanel($"{KeyOfPack}")),
    ];

    /// <summary>
    /// Ways takes a key below 0 to mean that the gift shop has no pack for this festival.
    /// </summary>
    private static int KeyOfPack => BeCtrlGiftShopManager.Instance.GetTitleKeyByActivityName(FestivalActivityData.ActivityName);

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        ruz.Enter(EnterSeconds);
    }

    /// <summary>Without enough diamonds the shop opens.</summary>
    public void BuyCallBack()
    {
        if (!IsOpened || Pack is not { } pack)
            return;
        // Exactly enough is enough: at a price of 50, 50 diamonds buy the pack and 49 lead to the
        // shop.
        if (PlayerRuntimeData.PlayerDiamons() < pack.price)
        {
            CloseAfter(() => ShopPanel.Enter(EShopEnterSource.MENU_UPGRADE)?.SetCannotOpenAdsPanelAfterClose());
            return;
        }
        PlayerRuntimeData.PlayerDiamons(-pack.price, expendTargetType: EExpendTargetType.Exchange, tarID: pack.itemId);
        // The flight starts at the pack's node, so it is set up and paid with before the panel
        // closes.
        Flight flight = Flight.From(shopNode) with { Icons = IconCount.UpToFive, Order = Flight.AbovePanel };
        Wallet.Pay([new Reward(pack.itemId, pack.itemCount)], flight);
        Close();
    }

    protected override void Fill()
    {
        // Stays out of sight until OpenAnimFinishCallback lets it slide in.
        ruz.Hide();
        itemCount.Text = $"x{Pack?.itemCount}";
        costCount.Text = $"{Pack?.price}";
        // Opened without Args, the panel shows its buttons.
        bool isOnlyTold = Given<Args>()?.HidesButtons == true;
        // Hidden rows are included because the pairing goes by position; leaving one out would
        // move each later way up a row. Zip stops at the shorter side, so a new way needs a row in
        // the template as well.
        foreach ((TokenWayRow row, TokenWay way) in navigationNode.AllBelow<TokenWayRow>(includeHidden: true).Zip(Ways))
            row.Show(way, isOnlyTold ? null : () => Follow(way));
    }

    protected override void Closing() => ruz.Leave(LeaveSeconds);

    private static void GoToMap()
    {
        // On the festival map already, closing the panels is all that is needed, and the scene is
        // not loaded again.
        if (Scenes.Kind != SceneKind.FestivalMap)
            Global.JumpActivitySceneAsync((int)EActivityCityType.Christmas);
    }

    private void Follow(TokenWay way) => CloseAfter(() =>
    {
        UIManager.ClosePanel(Common.ActivityYachtDecoShop);
        way.Go();
    });

    /// <param name="HidesButtons">The ways are only told, as on the yacht, from where they do not lead.</param>
    public sealed record Args(bool HidesButtons = false) : PanelArgs(Common.ActivityCurrencyGetNavigation);
}
