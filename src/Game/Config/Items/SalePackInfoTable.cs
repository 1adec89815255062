namespace Harborbite.ConfigureTable;

/// <summary>All packs of all offers.</summary>
public sealed class SalePackInfoTable : ConfigTable<SalePackInfo>
{
    public SalePackInfo? Get(string? product) => Rows.Find(row => row.product == product);

    /// <summary>The packs of an offer, in the order in which they are shown.</summary>
    public List<SalePackInfo> Of(string offer) => Rows.FindAll(row => row.offer == offer);
}
