using Harborbite.ConfigureTable;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Shop;

/// <summary>
/// The store's transactions whose goods are in the record, so that one which the store hands over again is not granted again.
/// </summary>
public static class PurchaseSave
{
    extension(PlayerRuntimeData)
    {
        public static bool IsTransactionGranted(string id) => SaveDataRef?.GrantedTransactions?.Contains(id) ?? false;

        public static void SetTransactionGranted(string id) =>
            ChangeAndSave(SaveDataRef, record => record.GrantedTransactions = Remember(record.GrantedTransactions, id));

        /// <summary>Whether the item with this store id was bought before.</summary>
        public static bool GetShopFirstBuy(int mallId) =>
            SaveDataRef?.ShopFirstBuy.ElementAtOrDefault(mallId % StoreInfoTable.CategoryMask - 1) ?? false;

        /// <summary>Records a purchase, by the item's number (from 1) within its category.</summary>
        public static void SetShopFirstBuy(int id, bool bought)
        {
            if (id < 1 || SaveDataRef is not { ShopFirstBuy: var purchases })
                return;
            PadTo(purchases, id);
            purchases[id - 1] = bought;
            PlayerRuntimeData.Save();
        }

        public static void SetSpecialDoneFlag(SthSpecialDoneFlag flag) =>
            ChangeAndSave(SaveDataRef, record => record.SpecailDoneFlag |= Bit((int)flag));

        public static bool GetSpecialDoneFlag(SthSpecialDoneFlag flag) => (SaveDataRef?.SpecailDoneFlag & Bit((int)flag)) > 0;
    }
}
