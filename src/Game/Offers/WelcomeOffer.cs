using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Engagement;
using Harborbite.Events;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shop;
using Harborbite.UI;

namespace Harborbite.Offers;

/// <summary>The first special offer, which runs once, from the day on which the player has come far enough.</summary>
public sealed class WelcomeOffer : Offer<WelcomeOffer>, ICampaignListener, IMendsSave
{
    public const string welcomeSale = "welcomeSale";

    private const string PackName = nameof(EBoughtGiftType.EBGT_Notice);
    private const int Activity = 100011;

    /// <summary>As it was announced, or as the content has it if nobody could be reached until now.</summary>
    public static TmSaveData.SalePackData Pack =>
        PlayerRuntimeData.GetNotictGiftDDNAPackData(PackName) is { ProductnName: not null } announced
            ? announced
            : CDManager.Table<SalePackInfoTable>().Of("welcome")[0].ToPack();

    public static int SecondsLeft => Math.Max(0, LocalActivityManager.GetActivityRemainSec(ELocalActType.ELAT_NoticeGiftDialog));

    private static ActivityInfoTable Activities => CDManager.Table<ActivityInfoTable>();

    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome is { IsWon: true, IsCityLevel: true })
            CheckNoticeGiftAct(outcome.Level.id);
    }

    /// <param name="source">What has led the player to the offer.</param>
    public static void Show(EShopEnterSource source)
    {
        UIManager.Open(new NoticeGiftDialog.Args(Type: 0));
        DataAnalysis.RecordShopEntered(source, nameof(EShopName.BEGINNER_OFFER));
    }

    // Once it has begun, its end is never 0 again.
    public IEnumerable<SavedEnd> EndsIn(TmSaveData.TableItem record) => record.SpecialOfferEndTime > 0
        ? [new SavedEnd(welcomeSale, () => record.SpecialOfferEndTime, end => record.SpecialOfferEndTime = Math.Max(1, end))]
        : [];

    public void Announced(Announcement announcement) => announcement.Read(welcomeSale, ApplyWelcomeSale, alias: "welcomeValue");

    protected override Action? GetShowIfDue()
    {
        const SthSpecialDoneFlag Shown = SthSpecialDoneFlag.SSDF_WelcomeOfferShown;
        if (PlayerRuntimeData.GetSpecialDoneFlag(Shown) || !Activities.isCurrentActivity(Activity))
            return null;
        return static () =>
        {
            Show(EShopEnterSource.AUTO_OPEN);
            PlayerRuntimeData.SetSpecialDoneFlag(Shown);
        };
    }

    private static void ApplyWelcomeSale(string text)
    {
        var json = CampaignJson.Parse(text);
        PlayerRuntimeData.SetNotictGiftDDNAInfo(
            PackName, json.Text("missionUID"), json.Text("durationInSeconds"), json.Text("productName"), json.Number("discount"),
            json.Map("rewards"));
    }

    /// <summary>Starts the clock once the player has come far enough.</summary>
    private static void CheckNoticeGiftAct(int levelId)
    {
        if (PlayerRuntimeData.GetNoticeGiftEndTime() > 0)
            return;
        PlayerRuntimeData.GetNotictGiftDDNAInfo(PackName, out var fromLevel, out var seconds);
        if (fromLevel == 0 || seconds == 0)
        {
            fromLevel = Common.DefNoticeGiftUnlockLevelUID;
            seconds = Common.DefNoticeGiftCdTime;
        }
        if (levelId >= fromLevel)
            PlayerRuntimeData.SetNoticeGiftEndTime(seconds);
    }
}
