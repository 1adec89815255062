/*
 * Indexes the lock rows by their id when MakeDirectory runs, so that Get can answer without a
 * scan, or null for an unknown id.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The locks on the map's feature buttons.</summary>
public sealed class UnOpenFuncInfoTable : ConfigTable<UnOpenFuncInfo>
{
    public Dictionary<int, UnOpenFuncInfo> unOpenFuncInfos { get; } = [];

    public override void MakeDirectory() => IndexRows(unOpenFuncInfos, row => row.id);

    public UnOpenFuncInfo? Get(int id) => unOpenFuncInfos.GetValueOrDefault(id);
}
