/*
 * Keeps the festival decorations in two lookups: each row by its id, and the offers grouped by
 * festival index. MakeDirectory builds both from the rows and has to run before the getters, which
 * read only these dictionaries. A decoration or skin that is not found gives null or −1 instead of
 * an exception.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The decorations of the festival floor. A skin's number is the index of its festival; −1 is the plain look.</summary>
public sealed class ActivityYachtDecoInfoTable : ConfigTable<ActivityYachtDecoInfo>
{
    public const string normalPrePtah = "yachtItem_";

    public OrderedDictionary<int, ActivityYachtDecoInfo> ActivityYachtDecoInfoDic { get; } = [];

    /// <summary>What each festival offers.</summary>
    public Dictionary<int, List<SingleActivityYachtDecoInfo>> SingleActivityYachtDecoInfoDic { get; } = [];

    public override void MakeDirectory()
    {
        IndexRows(ActivityYachtDecoInfoDic, row => row.id);
        SingleActivityYachtDecoInfoDic.Clear();
        foreach (var row in ActivityYachtDecoInfoDic.Values)
        {
            // The place of a skin in its row is its festival number, so a row with two skins adds
            // one offer under 0 and one under 1.
            foreach (var (festival, skin) in row.typeActivity.Index())
                SingleActivityYachtDecoInfoDic.Group(festival).Add(new SingleActivityYachtDecoInfo(row.id, skin));
        }
    }

    public int GetActivityYachtDecoCount() => ActivityYachtDecoInfoDic.Count;
    public string? GetActivityYachtDecoIconPath(int id, int skinid) => Skin(id, skinid)?.iconPath;
    public int GetActivityYachtDecoUnlockItemID(int id, int skinid) => Skin(id, skinid)?.itemId ?? -1;

    public string? GetActivityYachtDecoDecorationPath(int id, int skinid, out int decoType)
    {
        var skin = Skin(id, skinid);
        // For skin −1 no skin is found, so decoration 5 gives type 1 and "yachtItem_5", even if no
        // row has that id.
        decoType = skin?.decorativeType ?? 1;
        return skinid == -1 ? normalPrePtah + id : skin?.decorationAddress;
    }

    public List<SingleActivityYachtDecoInfo>? GetSingleActivityYachtInfoListByActivityID(int id) =>
        SingleActivityYachtDecoInfoDic.GetValueOrDefault(id);

    private Typeactivity? Skin(int id, int skinid) =>
        ActivityYachtDecoInfoDic.GetValueOrDefault(id)?.typeActivity.ElementAtOrDefault(skinid);
}
