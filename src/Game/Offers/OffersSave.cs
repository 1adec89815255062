using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Offers;

/// <summary>What the save keeps of the gift offers and their sale packs. End times are seconds since the year 1.</summary>
public static class OffersSave
{
    /// <summary>The bits of the bought gifts that outlive the clearing of one of them.</summary>
    private const int BoughtGiftBits = 0xFFFF;

    private static List<TmSaveData.DDNACtrlSalePackInf> SalePacks => SaveDataRef?.DDNACtrlSalePackData.DnaCtrlPackInfList ?? [];

    extension(PlayerRuntimeData)
    {
        /// <summary>Records that a one-time gift was bought.</summary>
        public static void RechargeGift(EBoughtGiftType gType) =>
            ChangeAndSave(SaveDataRef, record => record.BoughtGift |= Bit((int)gType));

        public static bool IsRechargedGift(EBoughtGiftType gType) => (SaveDataRef?.BoughtGift & Bit((int)gType)) > 0;

        public static void ClearBoughtFlag(EBoughtGiftType gType) =>
            ChangeAndSave(SaveDataRef, record => record.BoughtGift &= BoughtGiftBits - Bit((int)gType));

        public static double GetNoticeGiftEndTime() => SaveDataRef?.SpecialOfferEndTime ?? 0;

        /// <summary>Lets the notice gift end so many seconds from now; the two setters below take the end itself.</summary>
        public static void SetNoticeGiftEndTime(double endTime) =>
            SaveDataRef?.SpecialOfferEndTime = Global.GetLocalSeconds() + endTime;

        public static double GetExGiftEndTime() => SaveDataRef?.ExquisiteEndTime ?? 0;

        public static void SetExGiftEndTime(double endTime) => SaveDataRef?.ExquisiteEndTime = endTime;

        public static double GetLeGiftEndTime() => SaveDataRef?.LegendaryEndTime ?? 0;

        public static void SetLeGiftEndTime(double endTime) => SaveDataRef?.LegendaryEndTime = endTime;

        /// <summary>Stores an announced sale pack, unless one of its name is there or its numbers cannot be read.</summary>
        public static void SetNotictGiftDDNAInfo(
            string packname, string UnlockLevelUID, string timeSeconds,
            string? productname, int discount, Dictionary<string, string>? rewardsdic)
        {
            if (IndexOfSalePack(packname) >= 0 || !int.TryParse(UnlockLevelUID, out var level)
                || !int.TryParse(timeSeconds, out var seconds))
                return;
            SetCommonGiftDDNAInfo(new()
            {
                SalePackName = packname,
                SalePackData = new()
                {
                    LevelUID = level,
                    DuraSeconds = seconds,
                    ProductnName = productname,
                    Discount = discount,
                    RewardsDic = rewardsdic,
                },
            });
        }

        /// <summary>Stores a sale pack in place of the one of its name.</summary>
        public static void SetCommonGiftDDNAInfo(TmSaveData.DDNACtrlSalePackInf info)
        {
            int index = IndexOfSalePack(info.SalePackName);
            if (index >= 0)
                SalePacks[index] = info;
            else
                SalePacks.Add(info);
            PlayerRuntimeData.Save();
        }

        public static void RemoveCommonGiftDDNAInfo(EBoughtGiftType gType)
        {
            // The last kind shares its number with the count of kinds, so the enumeration itself may give it either name.
            var name = gType == EBoughtGiftType.EBGT_ImageMessage ? nameof(EBoughtGiftType.EBGT_ImageMessage) : gType.ToString();
            if (SalePacks.RemoveAll(pack => pack.SalePackName == name) > 0)
                PlayerRuntimeData.Save();
        }

        /// <summary>From which level on a pack is offered and for how many seconds; both 0 when there is no such pack.</summary>
        public static void GetNotictGiftDDNAInfo(string packname, out int LevelUID, out int DurTime)
        {
            var pack = GetNotictGiftDDNAPackData(packname);
            LevelUID = pack.LevelUID;
            DurTime = pack.DuraSeconds;
        }

        /// <summary>A copy of a pack; its end time is -1 when there is no such pack.</summary>
        public static TmSaveData.SalePackData GetNotictGiftDDNAPackData(string packname)
        {
            int index = IndexOfSalePack(packname);
            return index >= 0 ? SalePacks[index].SalePackData : new() { EndTime = -1 };
        }
    }

    private static int IndexOfSalePack(string? name) => SalePacks.FindIndex(pack => pack.SalePackName == name);
}
