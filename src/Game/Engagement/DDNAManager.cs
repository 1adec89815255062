using System.Collections.Frozen;
using System.Globalization;
using Harborbite.Analytics;
using Harborbite.Online.Outside;
using Harborbite.Save;

namespace Harborbite.Engagement;

/// <summary>The game's side of the engagement service: events go out, and the campaigns that they trigger come back.</summary>
public static partial class DDNAManager
{
    private const string TierMark = "tier";

    /// <summary>The currencies whose smallest unit is not a hundredth, with the number of such units in a whole one.</summary>
    private static readonly FrozenDictionary<string, int> minorUnits = ListMinorUnits().ToFrozenDictionary();

    public static string UserID => Service?.UserId ?? "";

    public static string DeviceToken => Service?.DeviceToken ?? "";

    private static IEngagement? Service => Session.Find<IEngagement>();

    private static Campaigns State => Session.Get<Campaigns>();

    public static void Init()
    {
        if (State.isSDKStarted)
            return;
        Service?.Start(DefaultGameParameterHandler, DefaultImageMessageHandler);
        State.isSDKStarted = true;
    }

    /// <summary>Records the event. The campaigns that it triggers reach their handlers before this returns.</summary>
    /// <param name="productsSpent">For a purchase: its price under the code of its currency.</param>
    public static bool Record(DAEventData data, IReadOnlyDictionary<string, decimal>? productsSpent = null)
    {
        if (productsSpent is { Count: > 0 })
        {
            (string code, decimal price) = productsSpent.First();
            long amount = (long)Math.Round(price * minorUnits.GetValueOrDefault(code, 100));
            var currency = new EventParams { ["realCurrencyType"] = code, ["realCurrencyAmount"] = amount };
            data.Add("productsSpent", new EventParams { ["realCurrency"] = currency });
        }
        Service?.Record(data.EventName, data.Params);
        return true;
    }

    /// <inheritdoc cref="CampaignLock.FirstLevel"/>
    public static int GetLockLevelID(out int lastDay) => CampaignLock.FirstLevel(out lastDay);

    /// <summary>The number with which a product's name ends after "tier", or 0.</summary>
    public static int GetProductTier(string? product)
    {
        if (product is null)
        {
            Log.Warning("[GetProductTier] Parse product tier error!");
            return 0;
        }
        int mark = product.IndexOf(TierMark, StringComparison.Ordinal);
        return mark >= 0 && int.TryParse(product.AsSpan(mark + TierMark.Length), CultureInfo.InvariantCulture, out int tier) ? tier : 0;
    }

    private static Dictionary<string, int> ListMinorUnits()
    {
        Dictionary<string, int> units = [];
        foreach (string code in "BIF CLP DJF GNF ISK JPY KMF KRW PYG RWF UGX VND VUV XAF XOF XPF".Split(' '))
            units[code] = 1;
        foreach (string code in "BHD IQD JOD KWD LYD OMR TND".Split(' '))
            units[code] = 1000;
        return units;
    }

    /// <summary>What campaigns have sent in this run. None of it is saved: the service sends it again.</summary>
    private sealed class Campaigns
    {
        public readonly Dictionary<int, ImageMessage> IMGMessage = [];
        public readonly List<ImageMessage> NoticeImgMsgList = [];
        public bool isSDKStarted;
    }
}
