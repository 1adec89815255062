namespace Harborbite.ConfigureTable;

/// <summary>The daily tasks and the gifts for finishing them.</summary>
public sealed class DailyTaskInfoTable : ConfigTable<DailyTaskInfo>
{
    /// <summary>The enabled rows.</summary>
    public OrderedDictionary<int, DailyTaskInfo> DailyTaskInfos { get; } = [];

    public override void MakeDirectory()
    {
        DailyTaskInfos.Clear();
        foreach (var row in Rows.Where(row => row.flag > 0))
            DailyTaskInfos[row.id] = row;
    }

    public int GetAllDailyTaskCount() => DailyTaskInfos.Count;
    public int GetFlag(int id) => Find(id)?.flag ?? 0;
    public int GetUnlockLv(int id) => Find(id)?.unlockLv ?? 0;
    public int GetTitleID(int id) => Find(id)?.titleId ?? -1;
    public int GetDesTextID(int id) => Find(id)?.desTextId ?? -1;
    public int GetCompleteType(int id) => Find(id)?.completeType ?? 0;
    public int GetCompleteParam(int id) => Find(id)?.completeParam ?? -1;
    public string GetUseImgName(int id) => Find(id)?.useImg ?? "";
    public int GetRewardID(int id) => Find(id)?.rewardId ?? -1;

    /// <summary>The rows of the three gifts of a day of the month (below 0: today); none when a tier is short of rows.</summary>
    public List<int> GetGiftRewardIDByDay(int day = -1)
    {
        if (day < 0)
            day = PlayerDay.Today.Day;

        // The tiers turn at different speeds, so that 27 days in a row get 27 different sets.
        int[] positions = [(day - 1 - (day - 1) / 9) % 3, (day - (day - 1) / 3) % 3, day % 3];
        var tiers = DailyTaskInfos.Values.Where(row => row.flag == (int)EDailyTaskFlag.EDTF_Target).ToLookup(row => row.groupID);
        List<int> gifts = [];
        for (int tier = 1; tier <= positions.Length; tier++)
        {
            if (tiers[tier].ElementAtOrDefault(positions[tier - 1]) is not { } gift)
                return [];
            gifts.Add(gift.id);
        }
        return gifts;
    }

    private DailyTaskInfo? Find(int id) => DailyTaskInfos.GetValueOrDefault(id);
}
