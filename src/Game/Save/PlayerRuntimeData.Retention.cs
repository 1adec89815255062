/*
 * Keeps the progress of three timed events in parts of the live record, each of which may be
 * absent. Getters then answer a fixed value, and setters do nothing. Creating an event's data,
 * buying the ticket and changing the piggy bank ask for a save themselves; the other changes stay
 * in memory until a caller saves. A season is first checked against the stored end and created if
 * later; wins then add score, and claimed rewards are listed per track.
 */
using Harborbite.Events;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

// The jackpot wheel, the season pass and the piggy bank. End times are whole seconds since the year 1.
public static partial class PlayerRuntimeData
{
    private const int LastJackpotWheelState = 2;

    /// <summary>
    /// Looked up anew at each use, so a record or event that has been replaced is seen at once.
    /// </summary>
    private static TmSaveData.JackpotPlayerData? Jackpot => SaveDataRef?.JackpotPlayerData;
    private static TmSaveData.BattlePassPlayerData? Season => SaveDataRef?.BattlePassPlayerData;
    private static ActivityForPiggyBank.PiggyBankData? PiggyBank => SaveDataRef?.PiggyBankData;
    /// <summary>
    /// Stands in for a season date that is absent or unreadable: 1970-01-01 08:00.
    /// </summary>
    private static DateTime NoSeasonDate => DateTime.UnixEpoch.AddHours(8);

    /// <summary>
    /// Puts a new object in place of the old one, so no wheel, streak or roll count carries over.
    /// </summary>
    public static void CreatNewJackpotDataInfo(double endtimeticks) =>
        ChangeAndSave(SaveDataRef, record => record.JackpotPlayerData = new() { EndTimeTicks = endtimeticks });

    public static double GetJackPotDataInfoEndTimeTicks() => Jackpot?.EndTimeTicks ?? 0;

    public static int GetJackpotLuckyWheelState() => Jackpot?.LuckyWheelSate ?? 0;

    public static void SetJackpotLuckyWheelState(int state) => Jackpot?.LuckyWheelSate = state;

    /// <summary>Moves on to the next wheel and begins a new streak.</summary>
    public static void JackpotLuckyWheelDonePart()
    {
        // The wheel goes from 0 to 1 to 2 and then stays at 2. Without jackpot data the getter
        // answers 0 and the setter drops the result.
        SetJackpotLuckyWheelState(Math.Min(GetJackpotLuckyWheelState() + 1, LastJackpotWheelState));
        SetJackpotDataSequenWinTimes(false);
    }

    public static int GetJackpotDataSequenWinTimes() => Jackpot?.SequenWinTimes ?? 0;

    /// <summary>Lengthens the winning streak, or ends it.</summary>
    public static void SetJackpotDataSequenWinTimes(bool isafterwin) =>
        Jackpot?.SequenWinTimes = isafterwin ? Jackpot.SequenWinTimes + 1 : 0;

    public static int GetJackpotDataRollTimes() => Jackpot?.VezevRollTimes ?? 0;

    public static void SetJackpotDataRollTimes(int times) => Jackpot?.VezevRollTimes = times;

    /// <summary>
    /// The lists begin empty, so claims and first wins of the season before do not count in this
    /// one. The dates are kept as text and parsed again at each question.
    /// </summary>
    public static void CreatNewBattlePassDataInfo(string startTime, string endtime, string? rewardEndtime, int phaseNum, int eventType) =>
        ChangeAndSave(SaveDataRef, record => record.BattlePassPlayerData = new()
        {
            eventType = eventType,
            endtime = endtime,
            startTime = startTime,
            phaseNum = phaseNum,
            payRewardGetList = [],
            freeRewardGetList = [],
            passedLevelIDLIst = [],
        });

    /// <summary>Whether a season with this end is later than the stored one.</summary>
    public static bool CheckRefreshBattlePassDataInfo(DateTime endTime)
    {
        // No season, or an end that cannot be parsed, counts as outdated, so that a new one can
        // take its place.
        if (SaveDates.Parse(Season?.endtime) is not { } storedEnd)
            return true;
        Log.Info($"【BattlePass】存档时间 ： {SaveDates.ToText(storedEnd)}");
        Log.Info($"【BattlePass】收到活动时间 ： {SaveDates.ToText(endTime)}");
        // An equal end answers false, which keeps the progress of a season that is announced
        // again.
        return storedEnd < endTime;
    }

    public static int GetBattlePassDataEventType() => Season?.eventType ?? 0;

    /// <summary>Whether the gold ticket was bought.</summary>
    public static bool GetBattlePassDataTicksState() => Season?.ticksState ?? false;

    /// <summary>
    /// False when there is no season to hold the ticket.
    /// </summary>
    public static bool BuyBattlePassTicks() => ChangeAndSave(Season, season => season.ticksState = true);

    public static string GetBattlePassDataInfoEndTime() => Season?.endtime ?? "";

    public static DateTime GetBattlePassStartTime() => SaveDates.Parse(Season?.startTime) ?? NoSeasonDate;

    public static DateTime GetBattlePassEndTime() => SaveDates.Parse(Season?.endtime) ?? NoSeasonDate;

    public static int GetBattlePassPhaseNum() => Season?.phaseNum ?? 0;

    public static int GetBattlePassDataInfoPhaseNum() => GetBattlePassPhaseNum();

    /// <summary>Notes that a level was won in this season.</summary>
    public static void CheckUpdateBattlePassFirstWinList(int levelID)
    {
        // Ask for the win's score before this: once the level is listed, its first-win point is
        // gone.
        if (Season is { } season)
            AddOnce(season.passedLevelIDLIst ??= [], levelID);
    }

    /// <summary>
    /// Without a season nothing is a first win; with one, a missing list means that no level was
    /// won yet.
    /// </summary>
    public static bool CheckBattlePassIsFirstWin(int levelID) =>
        Season is { } season && season.passedLevelIDLIst?.Contains(levelID) != true;

    /// <summary>What a win of the level scores: more for a harder one, and one more for its first win of the season.</summary>
    public static int GetBattlePassWinScore(int levelID, bool isPass = false)
    {
        // Without this, a win outside a season would still score the base 1.
        if (Season is null)
            return 0;
        // A level that the table does not know falls to the last case and scores 1.
        var score = AllLevels.GetLevelInfo(levelID)?.diff switch
        {
            2 => 4,
            1 => 3,
            _ => 1,
        };
        // With diff 2, the first win gives 4 + 1 = 5 and later ones 4.
        return CheckBattlePassIsFirstWin(levelID) ? score + 1 : score;
    }

    public static int GetBattlePassScore() => Season?.score ?? 0;

    /// <summary>
    /// The right side is evaluated only when there is a season, so reading its score there cannot
    /// fail.
    /// </summary>
    public static void AddBattlePassScore(int addScore) => Season?.score = Changed(Season.score, addScore, true);

    /// <summary>
    /// Only asks; the similarly named method below is the one that claims.
    /// </summary>
    public static bool CheckBattlePassRewardIsReceived(int id, bool isPayReward) => ClaimedOnTrack(isPayReward)?.Contains(id) == true;

    /// <summary>Claims a stage's reward; false when it was claimed before. The caller grants it and saves.</summary>
    public static bool GetBattlePassRewardIsReceived(int id, bool isPayReward) =>
        ClaimedOnTrack(isPayReward) is { } claimed && AddOnce(claimed, id);

    public static void CreatePiggyBankData(double endTimeTicks) =>
        ChangeAndSave(SaveDataRef, record => record.PiggyBankData = new() { close = endTimeTicks });

    /// <summary>
    /// -1 tells a missing bank from one whose value is 0.
    /// </summary>
    public static double GetPiggyBankClose() => PiggyBank?.close ?? -1;

    public static void SetPiggyBankClose(double value) => ChangeAndSave(PiggyBank, bank => bank.close = value);

    public static int GetPiggyBankStock() => PiggyBank?.stock ?? -1;

    public static void SetPiggyBankStock(int value) => ChangeAndSave(PiggyBank, bank => bank.stock = Balance(value));

    /// <summary>
    /// A missing list is stored in the season as it is created, so that a claim added to the result
    /// lands in the record. The null case comes first, which lets the other two use the season
    /// unchecked.
    /// </summary>
    private static List<int>? ClaimedOnTrack(bool isPaid) => Season switch
    {
        null => null,
        var season when isPaid => season.payRewardGetList ??= [],
        var season => season.freeRewardGetList ??= [],
    };
}
