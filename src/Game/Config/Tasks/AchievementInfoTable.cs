/*
 * Answers questions about achievements by id, from an index of the rows whose flag is 1.
 * MakeDirectory fills that index and has to run before the lookups, which read it and not Rows.
 * Find therefore gives null for a disabled id as for an unknown one, and the getters turn that
 * null into their own fallback. A condition takes a second step: Condition picks it by position
 * from the row that Find gave.
 */
using static Harborbite.ConfigureTable.EAchievementEventType;

namespace Harborbite.ConfigureTable;

/// <summary>The achievements. Conditions are addressed by their position, from 0.</summary>
public sealed class AchievementInfoTable : ConfigTable<AchievementInfo>
{
    public const int contNameIDMul = 10;

    public List<AchievementInfo> AchievementInfo => Rows;

    /// <summary>The enabled achievements.</summary>
    public OrderedDictionary<int, AchievementInfo> AchievementInfos { get; } = [];

    public override void MakeDirectory()
    {
        // Emptied first, so that a second run drops rows that are gone or now disabled. With a
        // duplicate id the later row replaces the earlier one.
        AchievementInfos.Clear();
        foreach (var row in Rows.Where(row => row.flag == 1))
            AchievementInfos[row.id] = row;
    }

    public int GetAllAchievementCount() => AchievementInfos.Count;
    public int GetCity(int id) => Find(id)?.cityId ?? -1;
    public int GetRegion(int id) => Find(id)?.region ?? -1;
    public int GetTipsID(int id) => Find(id)?.tips ?? -1;
    /// <summary>
    /// The product with a missing row stays null, so an unknown id gives −1 and not −10; id 12
    /// gives 120.
    /// </summary>
    public int GetNameID(int id) => Find(id)?.id * contNameIDMul ?? -1;
    public int GetGroupNumber(int id) => Find(id)?.groupNumber ?? -1;
    public int GetGroupOfAchievement(int id) => Find(id)?.groupNumber ?? 0;
    public int GetLevel(int id) => Find(id)?.lvl ?? -1;
    public int GetAchievementLv(int id) => Find(id)?.lvl ?? 0;
    public int GetDescribeID(int id) => Find(id)?.desTextId ?? -1;
    public int GetActype(int id) => Find(id)?.tabGroup ?? 0;
    public int GetFlag(int id) => Find(id)?.flag ?? 0;
    public AchievementRewards? GetRewards(int id) => Find(id)?.achievementRewards;
    public int GetTreasureBoxId(int id) => GetRewards(id)?.itemId ?? -1;
    public string GetAchievementTitle(int id) => GetRewards(id)?.title ?? "null";

    public List<CompleteCondition>? GetCompleteCondition(int id) => Find(id)?.completeCondition;
    public int GetCompleteCondiType(int id, int index) => Condition(id, index)?.type ?? -1;
    public int GetCompleteCondiCondi(int id, int index) => Condition(id, index)?.condition ?? -1;
    public int GetCompleteCondiNum(int id, int index) => Condition(id, index)?.num ?? -1;

    /// <summary>The goal shown for a condition: its count, or 1 for one that is either met or not.</summary>
    public int GetCondiMaxNum(int id, int index) => (EAchievementEventType)GetCompleteCondiType(id, index) switch
    {
        EAET_FinishedLevel or EAET_UsableInCity or EAET_UpgradeMachines or EAET_UpgradeIngredients or EAET_Tasks => 1,
        > EAET_Invalid and <= EAET_Activity => GetCompleteCondiNum(id, index),
        _ => 0,
    };

    private AchievementInfo? Find(int id) => AchievementInfos.GetValueOrDefault(id);

    /// <summary>
    /// A position below 0 or past the end gives null, as an unknown id does. The getters then
    /// return −1, and GetCondiMaxNum turns that type into a goal of 0.
    /// </summary>
    private CompleteCondition? Condition(int id, int index) => GetCompleteCondition(id)?.ElementAtOrDefault(index);
}
