namespace Harborbite.ConfigureTable;

/// <summary>The phases of the home tasks, one for each room, and the gifts along them.</summary>
public sealed class YachtRewardsPhaseInfoTable : ConfigTable<YachtRewardsPhaseInfo>
{
    public OrderedDictionary<int, YachtRewardsPhaseInfo> YachtRewardsPhaseInfoDic { get; } = [];

    /// <summary>The stages whose gift is not known to be received.</summary>
    public List<int> AllGiftIDs { get; } = [];

    public override void MakeDirectory()
    {
        YachtRewardsPhaseInfoDic.Clear();
        AllGiftIDs.Clear();
        foreach (var row in Rows)
        {
            if (YachtRewardsPhaseInfoDic.TryAdd(row.id, row))
                AllGiftIDs.AddRange(row.Stage.Select(stage => stage.stageID));
            else
                Log.Error("组号重复");
        }
    }

    /// <summary>The phase of that number, or without <paramref name="isGroup"/> the phase that a count of finished tasks is in.</summary>
    public YachtRewardsPhaseInfo? GetGroupInfos(int param, bool isGroup) =>
        isGroup ? YachtRewardsPhaseInfoDic.GetValueOrDefault(param) : FirstPhaseWith(stage => stage.TasksCount >= param);

    /// <summary>Strikes off the received gifts and answers the phase of the first one left, or the last phase.</summary>
    public int CheckBeforeGroupGiftNotReceive(IEnumerable<int> saveGifts)
    {
        if (Rows.Count == 0)
            return -1;
        foreach (var received in saveGifts)
            AllGiftIDs.Remove(received);
        AllGiftIDs.Sort();
        int lastPhase = YachtRewardsPhaseInfoDic.Count;
        return AllGiftIDs.Count > 0 ? FirstPhaseWith(stage => stage.stageID == AllGiftIDs[0])?.id ?? lastPhase : lastPhase;
    }

    /// <summary>The finished tasks, over all phases, that end this one.</summary>
    public int GetMaxTaskCountByGroupID(int groupID) => GetGroupInfos(groupID, isGroup: true)?.Stage.LastOrDefault()?.TasksCount ?? 0;

    public int GetCurrentGroupTaskCount(int groupID) => GetMaxTaskCountByGroupID(groupID) - GetMaxTaskCountByGroupID(groupID - 1);

    public int GetRoomNameIDByRoom(int room) => Rows.Find(row => row.room == room)?.roomLanguageID ?? -1;

    private YachtRewardsPhaseInfo? FirstPhaseWith(Predicate<stageItem> isWanted) =>
        YachtRewardsPhaseInfoDic.Values.FirstOrDefault(phase => phase.Stage.Exists(isWanted));
}
