using Harborbite.Save;

namespace Harborbite.ConfigureTable;

/// <summary>The built-in profile pictures.</summary>
public sealed class HeadImageInfoTable : ConfigTable<HeadImageInfo>
{
    private const int AlwaysAvailable = -1;

    private readonly List<HeadImageInfo> tempList = [];

    public OrderedDictionary<int, HeadImageInfo> HeadImageInfoDic { get; } = [];

    public override void MakeDirectory() => IndexRows(HeadImageInfoDic, row => row.id);

    public OrderedDictionary<int, HeadImageInfo> GetHeadImageInfoDic() => HeadImageInfoDic;
    public string GetHeadImageInfoRouteByID(int id) => HeadImageInfoDic.GetValueOrDefault(id)?.route ?? "None";
    public string GetHeadImageInfoDAvatareByID(int id) => HeadImageInfoDic.GetValueOrDefault(id)?.dAvatar ?? "";

    /// <summary>Whether the player owns the item that unlocks a picture, or another that includes it.</summary>
    public bool CheckItemUnLock(int id) => PlayerRuntimeData.Owns(id) || (IncludedIn(id) is { } other && PlayerRuntimeData.Owns(other));

    /// <summary>The pictures that the player may choose now. The list is reused by the next call.</summary>
    public List<HeadImageInfo> GetUnLockHeadImageInfoList()
    {
        tempList.Clear();
        tempList.AddRange(Rows.Where(row => row.itemID == AlwaysAvailable || CheckItemUnLock(row.itemID)));
        return tempList;
    }

    private static int? IncludedIn(int item) => item switch
    {
        101301 => 101305,
        101304 => 101306,
        _ => null,
    };
}
