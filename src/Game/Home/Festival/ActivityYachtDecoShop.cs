/*
 * Lists the current festival's decorations and sells them for its tokens. Fill builds one row per
 * skin and hands it Buy, which the row calls with itself. A purchase is noted in the player's data
 * for the deck to show, while a lack of tokens opens the panel that leads to more.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Festival;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Home.Festival;

/// <summary>Sells the festival's decorations, and leads to the deck where they stand.</summary>
public sealed class ActivityYachtDecoShop : StandardPanel
{
    public const int FestivalFloor = 4;

    private const string RowTemplate = Template.Folder + "Yacht/DecoShopItem";
    private const int EntersPanel = 17;

    [Child("BG/Items")] private readonly Node yachtItemContent = null!;
    [Child("BG/CountDown/Text")] private readonly Label timeTxt = null!;

    private int eventID;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        BeginnerGuideManager.CheckTutorial(TriggerType.EnterPanel, EntersPanel);
    }

    public void JumpToActivityHomeScene() => Global.JumpSceneToHome(FestivalFloor);

    protected override void Fill()
    {
        // Kept for Buy, which must charge the same festival's tokens. A number without a currency
        // gives an empty list.
        eventID = FestivalActivityData.Instance.GetFestivalID();
        yachtItemContent.DestroyChildren();
        Template row = Assets.Load<Template>(RowTemplate)!;
        // False sorts before true, so skins still for sale stand above owned ones.
        var skins = ActivityYachtData.SkinsOf(eventID).OrderBy(ActivityYachtData.IsOwned).ThenBy(skin => skin.id);
        foreach (SingleActivityYachtDecoInfo skin in skins)
            row.Instantiate(yachtItemContent).Require<YachtDecoShopItem>().Init(skin, Buy);
        EverySecond(() => timeTxt.Text = Common.GetActivityRemainTimeTxt(FestivalActivityData.Instance.MapSecondsLeft));
    }

    /// <summary>The deck shows what was bought last as soon as the player comes there.</summary>
    private void Buy(YachtDecoShopItem row)
    {
        if (ActivityYachtData.TryBuy(row.BaseInfo, eventID))
        {
            // Stored as the deck needs it: the spot's index, which is the id less 1, and the
            // festival as skin number. Skin 3 gives index 2.
            PlayerRuntimeData.SetNewlyPurchasedYachtDecoItemID(row.BaseInfo.id - 1, eventID, row.BaseInfo.typeActivity.itemId);
            row.ShowBought();
        }
        else if (!ActivityYachtData.IsOwned(row.BaseInfo))
        {
            // TryBuy also answers false for an owned skin, and that case must not send the player
            // for tokens.
            UIManager.Open(new ActivityCurrencyGetNavigation.Args());
        }
    }
}
