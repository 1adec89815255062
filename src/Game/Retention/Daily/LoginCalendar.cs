/*
 * Once a day, gives the player the next reward of the login week as a gift that waits to be
 * opened. Tick asks LoginWeek for the day's number, Bring queues the gift, and the package is then
 * written into the save's list, where LoginWeek looks for the first 0 to number the next day.
 */
using Harborbite.ConfigureTable;
using Harborbite.Friends;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Retention.Daily;

/// <summary>The reward for coming back, one for each day.</summary>
public sealed class LoginCalendar : Feature<LoginCalendar>, IMendsSave
{
    /// <summary>Until so many levels are won, the first lessons have the player for themselves.</summary>
    private const int LevelsBefore = 5;

    public static bool IsOffered => PlayerRuntimeData.CanSelectWorld() > 1 || PlayerRuntimeData.PlayerPassedMaxLevel() >= LevelsBefore;

    public DayGifts Gifts { get; } = new("login");

    /// <summary>For developers: brings the reward of one day of a week.</summary>
    public static void ShowDay(int number)
    {
        // Numbers past the end of the week wrap round: one more than MaxSeqLoginDays brings day 1.
        Instance.Bring((number - 1) % Common.MaxSeqLoginDays + 1, earlier: []);
        ShowOldest();
    }

    public override void Tick()
    {
        // IsOffered has to be tested before AdvanceTo, which marks the day as handled even if no
        // gift follows.
        if (!Presence.IsToday || LoginWeek.IsHandled(Presence.Day) || !IsOffered)
            return;
        if (LoginWeek.AdvanceTo(Presence.Day) is not { } number)
            return;
        // The list is read after AdvanceTo, which may have swapped or emptied the week. On day 3
        // it gives the two packages before.
        int package = Bring(number, PlayerRuntimeData.GetDailyRewardList().Take(number - 1));
        PlayerRuntimeData.AddReward2SaveData(number, package);
    }

    public override MapNews? GetNews() => Gifts.Oldest is null ? null : new MapNews(NewsKind.Gift, ShowOldest);

    public void DateSkipped(TmSaveData.TableItem record, DateTime date) => LoginWeek.Skip(record, date);

    private static void ShowOldest()
    {
        UIManager.OpenPanel(Common.DailyRewardPanel);
        PlayerRuntimeData.ReSetClearWatchAdsFlag();
        SocialSignIn.Instance.RemindSoon();
    }

    private int Bring(int number, IEnumerable<int> earlier)
    {
        CDManager.Table<DailyBonusInfoTable>().GetTreasure(number, out _, out int package);
        Gifts.Add(Presence.Day, number, Reward.Package(package), earlier);
        return package;
    }
}
