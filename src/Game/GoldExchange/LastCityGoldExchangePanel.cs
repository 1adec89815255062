/*
 * Lists the offers of the exchange in use, one ExchangeOffer card each, beside the gold left from
 * the city before. Fill makes the cards and then calls Refresh; a card that has sold something
 * calls it again, so that the gold and all cards follow. Update rewrites the count-down when the
 * seconds change, and closes the panel once no exchange is in use.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI;

namespace Harborbite.GoldExchange;

/// <summary>The offers of the running gold exchange. It closes itself when the time is up.</summary>
public sealed class LastCityGoldExchangePanel : StandardPanel
{
    [Child("BG/Info")] private readonly Label info = null!;
    [Child("BG/Gold/Icon")] private readonly Image goldIcon = null!;
    [Child("BG/Gold/Text")] private readonly Label gold = null!;
    [Child("BG/Time/Text")] private readonly Label timeLeft = null!;
    [Child("BG/Offers")] private readonly Node offers = null!;

    private int shownSeconds = -1;

    /// <summary>The coin of the city that was left.</summary>
    public static Sprite? OldGoldIcon => Assets.Load<Sprite>($"UI/Icons/Gold/{Exchange.ActivityCityID - 1}");

    private static ExchangeLastCityGoldManager Exchange => ExchangeLastCityGoldManager.Instance;

    public void Refresh()
    {
        gold.Text = $"{Exchange.Gold}";
        offers.AllBelow<ExchangeOffer>().ForEach(offer => offer.Refresh());
    }

    protected override void Fill()
    {
        // Without an exchange there is no city before to name and no offer to list; Update closes
        // the panel.
        if (Exchange.ActivityCityID == 0)
            return;
        info.Text = LanguageManager.Instance.GetText(
            TextIds.GoldExchangeInfo, LanguageManager.Instance.GetCityName(Exchange.ActivityCityID - 1));
        goldIcon.Sprite = OldGoldIcon;
        // Cards from an earlier Fill have to go, or each offer would appear twice.
        offers.DestroyChildren();
        foreach (ExchangeItem item in Exchange.Offers)
            Assets.Load<Template>(Template.FullPath("World/ExchangeOffer"))!.Instantiate(offers).Require<ExchangeOffer>().Show(item);
        // Show leaves stock, price and the buttons' response unset, so this has to follow the
        // making of the cards.
        Refresh();
    }

    protected override void Update(float seconds)
    {
        if (Exchange.ActivityCityID == 0)
            Close();
        else if (shownSeconds != ExchangeLastCityGoldManager.ExchangeActivityTime)
        {
            shownSeconds = ExchangeLastCityGoldManager.ExchangeActivityTime;
            timeLeft.Text = ExchangeLastCityGoldManager.CountDownText;
        }
    }
}
