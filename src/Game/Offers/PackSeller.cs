using Harborbite.Engine.Drawing;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shop;

namespace Harborbite.Offers;

/// <summary>
/// Sells the packs of all offers. What was ordered stands in the save before the store is asked, so that a purchase which was cut off is
/// delivered at the next start, whatever has become of its offer.
/// </summary>
public sealed class PackSeller : Feature<PackSeller>, ICampaignGoods, IMendsSave
{
    public static void Buy(TmSaveData.SalePackData pack, Image picture, string name, Action onEnd)
    {
        PlayerRuntimeData.SetCommonGiftDDNAInfo(new() { SalePackName = pack.ProductnName!, SalePackData = pack });
        PurchaseManager.OnPurchaseClicked(pack.ProductnName!, OnResult, banDialog: false, picture, name, giftImage: null);

        void OnResult(bool isSuccess, string info, int giftID)
        {
            if (isSuccess)
            {
                Payment paid = Deliver(pack);
                BuyResultDialog.Shown?.ShowItems(paid);
            }
            onEnd();
        }
    }

    public bool Sells(string productId) => OrderOf(productId).EndTime >= 0;

    public void GrantLate(string productId) => new RewardsPanel.Show().Begin(Deliver(OrderOf(productId)));

    public void KeepOrders(TmSaveData.TableItem replaced, TmSaveData.TableItem copy)
    {
        List<TmSaveData.DDNACtrlSalePackInf> packs = copy.DDNACtrlSalePackData.DnaCtrlPackInfList;
        foreach (TmSaveData.DDNACtrlSalePackInf pack in replaced.DDNACtrlSalePackData.DnaCtrlPackInfList)
        {
            bool isOrder = pack.SalePackName == pack.SalePackData.ProductnName;
            if (isOrder && !packs.Exists(known => known.SalePackName == pack.SalePackName))
                packs.Add(pack);
        }
    }

    private static TmSaveData.SalePackData OrderOf(string product) => PlayerRuntimeData.GetNotictGiftDDNAPackData(product);

    /// <summary>Pays the goods, and notes in the same save that they were bought.</summary>
    private static Payment Deliver(TmSaveData.SalePackData pack)
    {
        if (pack.ProductnName == WelcomeOffer.Pack.ProductnName)
            PlayerRuntimeData.RechargeGift(EBoughtGiftType.EBGT_Notice);
        PayTerms terms = PayTerms.ToHighestCity;

        // Should the store ever sell a pack twice, the second one is owed as well.
        return Wallet.Pay(pack.Mark, pack.Goods, terms: terms) ?? Wallet.Pay(pack.Goods, terms: terms);
    }
}
