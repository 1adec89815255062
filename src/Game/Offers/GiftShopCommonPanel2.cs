/*
 * Shows a single sale pack in a layout shared by two sources. A pack with a positive refresh
 * interval counts as the merchant's, which decides the title, the position and the countdown. Fill
 * has to set the pack first, since the properties here read it.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Offers;

/// <summary>One sale pack, from the gift shop or from the merchant.</summary>
public sealed class GiftShopCommonPanel2 : SalePackPanel
{
    /// <summary>So far the panel moves aside for the merchant and his cart.</summary>
    private const float RoomForMerchant = 190;

    [Child("BG/TitleImg/TitleTxt")] private readonly Label title = null!;
    [Child("BG/Merchant")] private readonly Node merchant = null!;
    private TmSaveData.SalePackData shown;

    protected override IReadOnlyList<TmSaveData.SalePackData> Packs => [shown];

    /// <summary>
    /// The merchant may leave before the sale of his pack ends, so his own countdown is shown.
    /// </summary>
    protected override int SecondsLeft => IsMerchants ? BeCtrlMysteryShopManager.Instance.SecondsLeft : base.SecondsLeft;

    private bool IsMerchants => shown.RefreshInterval > 0;

    protected override void Fill()
    {
        // Without new arguments the pack already shown stays.
        shown = Given<Args>()?.DataInfo ?? shown;
        merchant.Active = IsMerchants;
        mBaseBg!.AnchoredPosition = mBaseBg.AnchoredPosition with { X = IsMerchants ? RoomForMerchant : 0 };
        title.Text = LanguageManager.Instance.GetText(IsMerchants ? TextIds.MysteryMerchant : TextIds.SpecialOffer);
        base.Fill();
    }

    public sealed record Args(TmSaveData.SalePackData DataInfo) : PanelArgs(Common.GiftShopCommonPanel2);
}
