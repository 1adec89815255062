using Harborbite.Core.Language;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Offers;

/// <summary>Shows the packs of an offer for as long as it has time. It goes with its last pack.</summary>
public abstract class SalePackPanel : StandardPanel
{
    [Child("BG/Packs")] private readonly Node cards = null!;
    [Child("BG/TimeTxt")] private readonly Label timeText = null!;

    /// <summary>What a pack's card is made from.</summary>
    public string Card { get; set; } = "Offers/Pack";

    protected abstract IReadOnlyList<TmSaveData.SalePackData> Packs { get; }

    protected virtual int SecondsLeft => Packs.Select(pack => pack.SecondsLeft).DefaultIfEmpty().Max();

    protected override void Fill()
    {
        cards.DestroyChildren();
        foreach (TmSaveData.SalePackData pack in Packs)
            Assets.Load<Template>(Template.FullPath(Card))!.Instantiate(cards).Require<SalePackCard>().Show(pack);
        EverySecond(ShowTime);
    }

    private void ShowTime()
    {
        int left = SecondsLeft;
        timeText.Text = LanguageManager.Instance.GetText(TextIds.OfferEndsIn, Common.GetActivityRemainTimeTxt(left));
        if (left <= 0 || Packs.All(pack => pack.IsBought))
            Close();
    }
}
