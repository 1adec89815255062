namespace Harborbite.Save.TolmiraFile;

// Offers, gifts, advertisements and the gold exchange. Property names are the keys in the file.
public sealed partial class TmSaveData
{
    /// <summary>The growth package as it was announced, and what the player has had of it.</summary>
    public sealed class GrowthPackagePlayerData
    {
        public string? title { get; set; }
        public int missionUID { get; set; }
        public string? startDate { get; set; }
        public string? endDateForPurchase { get; set; }
        public string? buyBasicRewardDate { get; set; }

        /// <summary>The first of the player's days. Older versions count from the date above, by UTC.</summary>
        public string? firstDay { get; set; }

        public bool isPurchasedBasicReward { get; set; }
        public bool isReceivedFinalReward { get; set; }
        public string? productId { get; set; }
        public int basicRewardId { get; set; }
        public int basicRewardCount { get; set; }
        public int discount { get; set; }
        public List<int>? dailyRewardAmountList { get; set; }
        public List<int>? dailyRewardIsReceivedList { get; set; }
        public List<int>? finalRewardIdsList { get; set; }
        public List<int>? finalRewardAmountList { get; set; }

        /// <summary>The clock was wrong on one of its days. Since then no day is missed: each waits until it is collected.</summary>
        public bool? daysWait { get; set; }
    }

    /// <summary>The sale packs that the engagement service announced.</summary>
    public sealed class DDNACtrlSalePackData
    {
        public List<DDNACtrlSalePackInf> DnaCtrlPackInfList { get; set; } = [];
    }

    /// <summary>A sale pack under its name.</summary>
    public record struct DDNACtrlSalePackInf
    {
        public string? SalePackName { get; set; }
        public SalePackData SalePackData { get; set; }
    }

    /// <summary>What a sale pack offers, and until when.</summary>
    public record struct SalePackData
    {
        public int Titlekey { get; set; }
        public string? ActivityName { get; set; }
        public int LevelUID { get; set; }
        public int DuraSeconds { get; set; }
        public string? ProductnName { get; set; }
        public int Discount { get; set; }
        public Dictionary<string, string>? RewardsDic { get; set; }
        public double EndTime { get; set; }
        public int RefreshInterval { get; set; }
    }

    /// <summary>The heroine's daily heart: 0 not asked for, 2 waiting, 1 taken.</summary>
    public sealed class Ruz
    {
        public int SendHeartToPlayer { get; set; }
    }

    /// <summary>The diamonds earned by watching advertisements in one month.</summary>
    public sealed class AdsActivityInfo
    {
        public int UpateMonth { get; set; }
        public int EarnDiamods { get; set; }
    }

    /// <summary>The advertisement task that is sometimes offered after a home task.</summary>
    public sealed class AdsTaskInfo
    {
        public int TotalComplMTCount { get; set; }
        public int ActionByTask { get; set; }
        public int IsShow { get; set; }
        public int Count { get; set; }
    }

    /// <summary>How much of the advertisement rewards is used up.</summary>
    public sealed class AdvertisingLocalData
    {
        public Dictionary<int, RestaurantAdvertisingData> consumeValueDic { get; set; } = [];
        public int bubbleConsumeNum { get; set; }
        public int yachtConsumeNum { get; set; }
        public string? lastUpdateDate { get; set; }
        public string? lastUpdateBubbleDate { get; set; }
    }

    /// <summary>The advertisement budget of one restaurant.</summary>
    public sealed class RestaurantAdvertisingData
    {
        public int consumeValue { get; set; }
        public int dailyLimit { get; set; }
    }

    /// <summary>The exchanges of a finished city's gold.</summary>
    public sealed class LastCityExchange
    {
        public List<ExchangeItemsInfoData> ExchangeList { get; set; } = [];

        public int Count => ExchangeList.Count;

        public ExchangeItemsInfoData this[int index]
        {
            get => ExchangeList[index];
            set => ExchangeList[index] = value;
        }

        public void Add(ExchangeItemsInfoData exchange) => ExchangeList.Add(exchange);
    }

    /// <summary>The exchange of one city.</summary>
    public sealed class ExchangeItemsInfoData
    {
        public int cityId { get; set; }
        public int activateState { get; set; }
        public string? activateTime { get; set; } = "";
        public List<CityGoldExchangeItemData> CityGoldExchangeItems { get; set; } = [];
    }

    /// <summary>How often one item of an exchange was bought.</summary>
    public sealed class CityGoldExchangeItemData
    {
        public int propId { get; set; }
        public int usedNum { get; set; }
    }

    /// <summary>The piggy bank.</summary>
    public sealed class PiggyBankData
    {
        /// <summary>When it closes, in whole seconds since the year 1.</summary>
        public double close { get; set; }

        public int stock { get; set; }

        /// <summary>How much of the stock was ordered; it leaves the bank when the purchase is paid.</summary>
        public int ordered { get; set; }
    }
}
